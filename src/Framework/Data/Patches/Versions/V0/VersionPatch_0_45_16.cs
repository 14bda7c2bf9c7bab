using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Room for energy is bought at the lighthouse, on top of what a level brings. No buff outlives the change.</summary>
public sealed class VersionPatch_0_45_16 : SavePatch
{
    private const int LeastEnergy = 50;
    private const int EnergyPerStage = 3;

    public override Version PatchVersion { get; } = new(0, 45, 16);

    protected override void Change(IDataStorageModifier save)
    {
        var scores = save.Get<WispInventoryData>().Score;
        var energy = (MaxEnergy.OfLevel(save.Get<WispCommonData>().Level) ?? LeastEnergy)
            + (EnergyPerStage * save.Get<WispEnergyCapacityData>().Stage);
        LogManager.sendLogEvent($"Setting max energy from {scores.GetValueOrDefault(MaxEnergy.Key)} to {energy}", LogPriority.NORMAL);
        scores[MaxEnergy.Key] = energy;

        var buffs = save.Get<WispBuffsData>();
        buffs.BuffsList.Clear();
        buffs.BuffsListWithString.Clear();
    }
}
