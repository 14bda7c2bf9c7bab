using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buffs.Events;

/// <summary>Clearing costs less energy. The older form, which also answers for each building.</summary>
public sealed class EnergyRequirementBuffHandler()
    : EventBuffHandler(BuffType.EnergyRequirement, "DecreaseEnergyReq", "DecreaseEnergy_Thumbnail", "Buff_energy_decrease_icon"),
        IMapItemTypeSubtypeBuffHandler
{
    public bool CanBuff(KeyValueParameters parameters, MapItemType type, string subType) => true;
}
