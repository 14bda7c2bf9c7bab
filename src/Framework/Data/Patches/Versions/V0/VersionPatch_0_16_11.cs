using BrindleCove.Framework.Data.Records;
using static BrindleCove.Framework.Data.Patches.Versions.OldExpeditions;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>
/// Levels were new to the far islands: who had sailed there before is given theirs. Everybody has the room for energy that belongs to
/// their level.
/// </summary>
public sealed class VersionPatch_0_16_11 : SavePatch
{
    /// <summary>The farthest first.</summary>
    private static readonly (string Map, int Level)[] LevelValuesForExpeditions =
        [("Desert", 17), ("Dreamland", 15), ("FarfarIsland", 13), ("VolcanoIsland", 11)];

    private static readonly (int AboveLevel, int Energy)[] MaxEnergyByLevel = [(1, 51), (3, 53), (7, 54), (9, 56), (11, 57)];

    public override Version PatchVersion { get; } = new(0, 16, 11);

    protected override void Change(IDataStorageModifier save)
    {
        var common = save.Get<WispCommonData>();
        var expeditions = save.Get<WispExpeditionsData>().Expeditions;
        var (farthest, level) = Array.Find(LevelValuesForExpeditions,
            island => expeditions.GetValueOrDefault(island.Map)?.State is EXPEDITION_ACTIVATED_STATE or EXPEDITION_PLAYING_STATE);
        if (farthest != null && Version.Parse(save.Get<WispAppInfoData>().FirstVersion!).Minor <= 14)
            common.Level = Math.Max(common.Level, level);

        if (MaxEnergy.Find(MaxEnergyByLevel, common.Level) is { } energy) save.Get<WispInventoryData>().Score[MaxEnergy.Key] = energy;
    }
}
