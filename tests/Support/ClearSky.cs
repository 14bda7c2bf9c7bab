using System.Text.Json;
using BrindleCove.Framework.Content;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Support;

/// <summary>Islands that can be seen whole.</summary>
public static class ClearSky
{
    /// <summary>Lifts the fog from all zones, as if everything had been cleared and mended.</summary>
    public static void LiftFog(this TestContent content, string island) => content.ChangeMap(island, map =>
    {
        var remarks = map.MetaDefinitionItems.ToDictionary(cell => cell.CellPosition);
        foreach (var cell in map.VisibilityGroups.SelectMany(group => group.GroupedCells).Concat(map.MapItemDefinitions.Select(item => item.Rect.Position)).Distinct())
        {
            if (!remarks.TryGetValue(cell, out var remark)) map.MetaDefinitionItems.Add(remark = new() { CellPosition = cell });
            if (!remark.HasMetaType(MetaType.AlwaysVisible)) remark.MetaList.Add(new(MetaType.AlwaysVisible));
        }
    });

    /// <summary>Leaves nothing but buildings, so that one can walk everywhere.</summary>
    public static void ClearLand(this TestContent content, string island) => content.ChangeMap(island, map =>
    {
        map.MapItemDefinitions.RemoveAll(item => !item.Id!.Contains("Building", StringComparison.Ordinal));
        map.SerializedAllMapItemRewardDicts.Clear();
        map.SerializedRespawnableMapItemRewardDicts.Clear();
    });

    public static void ChangeMap(this TestContent content, string island, Action<MapDefinitions> change)
    {
        var (bundle, name) = (BundleHelper.GetMapBundleName(island), $"ProcessedMap{island}_Data");
        var map = JsonSerializer.Deserialize<MapDefinitions>(File.ReadAllText(Path.Combine(content.Folder, bundle, name + ".json")), ContentFormat.Options)!;
        change(map);
        content.Add(bundle, new() { [name] = JsonSerializer.Serialize(map, ContentFormat.Options) });
    }
}
