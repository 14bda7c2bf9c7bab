using System.Collections.Concurrent;
using System.Text.Json;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Support.Headless;

namespace BrindleCove.Support;

/// <summary>Islands that can be seen whole.</summary>
public static class ClearSky
{
    /// <summary>Many tests change the same islands in the same way. The files of these, which all of them read.</summary>
    private static readonly ConcurrentDictionary<(string File, Action<MapDefinitions> Change), Lazy<string>> Known = new();

    /// <summary>Lifts the fog from all zones, as if everything had been cleared and mended.</summary>
    public static void LiftFog(this TestContent content, string island) => content.ChangeMap(island, LiftFog, isKept: true);

    /// <summary>Leaves nothing but buildings, so that one can walk everywhere.</summary>
    public static void ClearLand(this TestContent content, string island) => content.ChangeMap(island, ClearLand, isKept: true);

    public static void ChangeMap(this TestContent content, string island, Action<MapDefinitions> change) =>
        content.ChangeMap(island, change, isKept: false);

    private static void LiftFog(MapDefinitions map)
    {
        var remarks = map.MetaDefinitionItems.ToDictionary(cell => cell.CellPosition);
        foreach (var cell in map.VisibilityGroups.SelectMany(group => group.GroupedCells)
            .Concat(map.MapItemDefinitions.Select(item => item.Rect.Position)).Distinct())
        {
            if (!remarks.TryGetValue(cell, out var remark)) map.MetaDefinitionItems.Add(remark = new() { CellPosition = cell });
            if (!remark.HasMetaType(MetaType.AlwaysVisible)) remark.MetaList.Add(new(MetaType.AlwaysVisible));
        }
    }

    private static void ClearLand(MapDefinitions map)
    {
        map.MapItemDefinitions.RemoveAll(item => !item.Id!.Contains("Building", StringComparison.Ordinal));
        map.SerializedAllMapItemRewardDicts.Clear();
        map.SerializedRespawnableMapItemRewardDicts.Clear();
    }

    /// <param name="isKept">The change is always the same one.</param>
    private static void ChangeMap(this TestContent content, string island, Action<MapDefinitions> change, bool isKept)
    {
        var (bundle, name) = (BundleHelper.GetMapBundleName(island), BundleHelper.GetMapDataName(island));
        var file = Path.Combine(content.Folder, bundle, name + ".json");
        if (!isKept || SharedFile.OfBuild(file) is not { } built)
        {
            content.Add(bundle, new() { [name] = Change(file, change) });
            return;
        }

        var kept = Known.GetOrAdd((built, change), _ => new(() => SharedFile.Keep(Change(built, change))));
        content.Link(bundle, name, kept.Value);
    }

    private static string Change(string file, Action<MapDefinitions> change)
    {
        var map = JsonSerializer.Deserialize<MapDefinitions>(File.ReadAllBytes(file), ContentFormat.Options)!;
        change(map);
        return JsonSerializer.Serialize(map, ContentFormat.Options);
    }
}
