using BrindleCove.Framework.Data.Records;
using static BrindleCove.Framework.Data.Patches.Versions.OldExpeditions;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>
/// Levels were new to the far islands: who had sailed there before is given theirs. Everybody has the room for energy that belongs to
/// their level.
/// </summary>
public sealed class VersionPatch_0_16_11 : SavePatch
{
    /// <summary>The farther an island, the higher its level.</summary>
    private static readonly Dictionary<string, int> _levelValuesForExpeditions = new()
    {
        ["VolcanoIsland"] = 11,
        ["FarfarIsland"] = 13,
        ["Dreamland"] = 15,
        ["Desert"] = 17,
    };

    private static readonly (int AboveLevel, int Energy)[] _maxEnergyByLevel = [(1, 51), (3, 53), (7, 54), (9, 56), (11, 57)];

    public override Version PatchVersion { get; } = new(0, 16, 11);

    protected override void Change(IDataStorageModifier save)
    {
        var common = save.Get<WispCommonData>();
        if (GetLevelRearrangeMapIndex(save.Get<WispExpeditionsData>()) is { } farthest
            && Version.Parse(save.Get<WispAppInfoData>().FirstVersion!).Minor <= 14)
            common.Level = Math.Max(common.Level, _levelValuesForExpeditions[farthest]);
        SetMaxEnergyData(save, common.Level);
    }

    /// <summary>The farthest island that the player has come to.</summary>
    private static string? GetLevelRearrangeMapIndex(WispExpeditionsData record) =>
        _levelValuesForExpeditions.OrderByDescending(island => island.Value).Select(island => island.Key).FirstOrDefault(map =>
            record.Expeditions.GetValueOrDefault(map)?.State is EXPEDITION_ACTIVATED_STATE or EXPEDITION_PLAYING_STATE);

    private static void SetMaxEnergyData(IDataStorageModifier save, int level)
    {
        if (MaxEnergy.Find(_maxEnergyByLevel, level) is { } energy) save.Get<WispInventoryData>().Score[MaxEnergy.Key] = energy;
    }
}
