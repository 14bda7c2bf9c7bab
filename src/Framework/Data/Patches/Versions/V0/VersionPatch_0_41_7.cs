using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Buildings have other steps, so some are whole that weren't, and the reverse.</summary>
public sealed class VersionPatch_0_41_7 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 41, 7);

    protected override void Change(IDataStorageModifier save)
    {
        var stages = ShippedTable.Read<Dictionary<string, int>>("0_41_7");
        foreach (var map in save.Get<WispRestorationsByMapData>().RestorationsOfMap.Values)
            foreach (var ruin in map.MapItemRestorations)
                if (ExtractSubType(map.MapIndex ?? "", ruin.MapItemDefinitionId ?? "") is { } subType
                    && stages.TryGetValue(subType, out var whole))
                    ruin.IsRestored = ruin.Stage >= whole ? 1 : 0;
    }

    /// <summary>Ids are made of type, perhaps the map, subtype and two numbers, with "_" between and within them.</summary>
    private static string? ExtractSubType(string mapIndex, string mapItemDefId)
    {
        var parts = mapItemDefId.Split('_');
        if (parts.Length < 4) return null;
        var map = mapIndex.Split('_');
        parts = parts[1..^2];
        return string.Join('_', parts.Length > map.Length && parts[..map.Length].SequenceEqual(map) ? parts[map.Length..] : parts);
    }
}
