using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions;

/// <summary>
/// Takes the player's tree beds off the home island and pays for them. One corner, where something else will stand, is as if nobody had
/// cleared it. The coins lie in the save itself and not in a letter: each copy of the save is paid for its own beds.
/// </summary>
internal static class TreeBedClearance
{
    private const string MAP_INDEX = "Base";
    private const string Bed = "PlayerPlacedMapItem-Base-TreeFarmBed";
    private const string BedOfTrees = Bed + "-TreeFarmBed";
    private const int CoinsForTrees = 150;
    private const int CoinsForBed = 500;

    private const int Left = 96;
    private const int Right = 110;
    private const int Bottom = 4;
    private const int Top = 38;

    /// <summary>Somebody has cleared ground there.</summary>
    public static bool IsAnythingCleared(IDataStorageModifier save) =>
        save.Get<WispMapClearDictData>().MapClears.GetValueOrDefault(MAP_INDEX) is { } ground
        && (ground.ClearedChunks.Exists(IsThere) || ground.ClearedPositions.Exists(IsThere));

    public static void Clear(IDataStorageModifier save)
    {
        save.Get<WispGeneralUnlocksData>().UnlockIds.RemoveAll(id => id.Contains("MapItem_" + Bed, StringComparison.Ordinal));
        if (save.Get<WispMapClearDictData>().MapClears.GetValueOrDefault(MAP_INDEX) is { } ground)
        {
            ground.ClearedPositions.RemoveAll(IsThere);
            ground.ClearedChunks.RemoveAll(IsThere);
        }
        save.Get<WispTimeEntryData>()
            .RemoveOf(timer => timer.ClientName?.Contains("TreeFarmManager-MapBase", StringComparison.Ordinal) == true);

        var trees = save.Get<WispTreeFarmsByMapData>().TreeFarmsOfMapDict.GetValueOrDefault(MAP_INDEX)?.TreeFarms
            .RemoveAll(farm => IsBedOfTrees(farm.MapItemDefinitionId)) ?? 0;
        var beds = save.Get<WispMapPlacementsDictData>().MapPlacements.GetValueOrDefault(MAP_INDEX)?.Placements
            .RemoveAll(thing => IsBedOfTrees(thing.MapItemDefinitionId)) ?? 0;
        var coins = (trees * CoinsForTrees) + (beds * CoinsForBed);
        var scores = save.Get<WispInventoryData>().Score;
        if (coins > 0) scores["1"] = scores.GetValueOrDefault("1") + coins;
    }

    private static bool IsBedOfTrees(string? id) => id?.Contains(BedOfTrees, StringComparison.Ordinal) == true;
    private static bool IsThere(WispClearedPositionData cell) => cell.X is >= Left and <= Right && cell.Y is >= Bottom and <= Top;

    private static bool IsThere(WispClearedChunkData square) =>
        square.X <= Right && square.X + square.Width >= Left && square.Y <= Top && square.Y + square.Height >= Bottom;
}
