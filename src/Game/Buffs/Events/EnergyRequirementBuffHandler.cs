using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buffs.Events;

/// <summary>The older form, which also answers for each building.</summary>
public sealed class EnergyRequirementBuffHandler : DecreaseEnergyRequirementBuffHandler, IMapItemTypeSubtypeBuffHandler
{
    public bool CanBuff(KeyValueParameters parameters, MapItemType type, string subType) => true;
}
