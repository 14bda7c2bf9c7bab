/*
 * Builds map definitions through chained calls and then writes them into a test's content. With,
 * WithMeta, Square and Sorted change Definitions in memory; AddTo serializes them as they are at
 * that moment, so later changes don't reach the content. AddGroundTo writes the map's template row
 * with a touchable area, in the place of the plain row that AddTo writes.
 */
using System.Text.Json;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Support;

/// <summary>A map of a few cells with whatever a test puts there.</summary>
public sealed class SmallIsland(string index, int order = 1)
{
    /// <summary>They are loaded ahead on every home island.</summary>
    private static readonly (MapItemType ItemType, string ItemSubType)[] Beds =
        [(MapItemType.FarmBuilding, "Farmbed"), (MapItemType.FarmBuilding, "Flowerbed"), (MapItemType.TreeFarmBed, "TreeFarmBed")];

    /// <summary>
    /// Only for things whose picture isn't simply their sub type in lower case: "PalmTrunk" would
    /// otherwise look for "palmtrunk".
    /// </summary>
    private static readonly Dictionary<string, string[]> Pictures = new()
    {
        ["Farmbed"] = ["farm-bed"],
        ["Flowerbed"] = ["farm-bed"],
        ["TreeFarmBed"] = ["farm-bed"],
        ["PalmTrunk"] = ["palm-trunk"],
        ["Pine"] = ["pine", "pine-2", "pine-3"],
    };

    /// <summary>
    /// The sort list starts without entries from here; Square or Sorted fills it.
    /// </summary>
    public MapDefinitions Definitions { get; } = new()
    {
        Index = index,
        OrderId = order,
        MapRect = new(0, 0, 40, 100),
        CameraRect = new(0, 0, 40, 100),
        CloudRect = new(0, 0, 40, 100),
        GridPivot = new(1, 1),
        ZoomHardLimits = new(6, 15),
    };

    public SmallIsland With(
        MapItemType type, string subType, int x, int y, Action<MapItemDefinition>? change = null, int width = 1, int height = 1)
    {
        // A TreeFarmBed at 3, 4 on an island of order 1 gets "TreeFarmBed_TreeFarmBed_1_3-4". Two
        // things of the same type and sub type on one cell would share an id, unless change gives
        // one of them another.
        var item = new MapItemDefinition(index, type, subType, new(x, y, width, height)) { Id = $"{type}_{subType}_{order}_{x}-{y}" };
        // Runs last, so it can override anything set above, the id included.
        change?.Invoke(item);
        Definitions.MapItemDefinitions.Add(item);
        return this;
    }

    public SmallIsland WithMeta(MetaType type, int x, int y, params string[] data)
    {
        // A cell has one entry that holds all its metas: a second call for the same cell adds to
        // that entry's list.
        var cell = Definitions.MetaDefinitionItems.Find(item => item.CellPosition == new Vector2I(x, y));
        if (cell == null) Definitions.MetaDefinitionItems.Add(cell = new() { CellPosition = new(x, y) });
        cell.MetaList.Add(new(type) { Data = [.. data] });
        return this;
    }

    /// <summary>So many cells wide and high, all of them sorted.</summary>
    public SmallIsland Square(int side)
    {
        // Comes before sorting, which goes through the cells of MapRect.
        Definitions.MapRect = Definitions.CameraRect = Definitions.CloudRect = new(0, 0, side, side);
        return Sorted();
    }

    /// <summary>What stands in front is drawn over what stands behind.</summary>
    public SmallIsland Sorted()
    {
        // Starts afresh, so that sorting again after a change of MapRect leaves no stale or double
        // cells.
        Definitions.MapCellItemSortDataList.Clear();
        // The value falls as x + y grows: cell 0, 0 gets 0 and cell 2, 3 gets -50.
        foreach (var cell in Definitions.MapRect) Definitions.MapCellItemSortDataList.Add(new(cell, -10 * (cell.X + cell.Y)));
        return this;
    }

    /// <summary>All of it can be touched, also where nothing stands.</summary>
    public void AddGroundTo(TestContent content)
    {
        // Call this after AddTo, or pass withScene: false there. Both write a row of the same name
        // and the later one wins, so AddTo would take the ground away again. The size is read now,
        // so Square has to come earlier.
        var (area, name) = (Definitions.MapRect, BundleHelper.GetMapTemplateName(index));
        // One rectangle as x, y, width and height: [0, 0, 40, 100] unless the size was changed.
        var ground = new[] { new { kind = "Ground", rects = new[] { new[] { area.X, area.Y, area.Width, area.Height } } } };
        content.AddRow(BundleHelper.GetMapBundleName(index), new(name, BundleRowKind.Template)
        {
            Use = MapTemplates.Map,
            Arguments = new() { ["ground"] = JsonSerializer.SerializeToElement(ground) },
        });
    }

    /// <param name="content">Gets the map and the pictures of its things.</param>
    /// <param name="withScene">The ground too.</param>
    /// <param name="withFarms">Beds, posts and animals are as in the game, not only pictures.</param>
    public void AddTo(TestContent content, bool withScene = true, bool withFarms = false)
    {
        var bundle = BundleHelper.GetMapBundleName(index);
        content.Add(bundle, new() { [BundleHelper.GetMapDataName(index)] = JsonSerializer.Serialize(Definitions, ContentFormat.Options) });
        if (withScene)
            content.AddRow(bundle, new(BundleHelper.GetMapTemplateName(index), BundleRowKind.Template) { Use = MapTemplates.Map });
        // The beds get rows even if the map has none of them. Distinct spares writing the same row
        // once for each thing of a kind.
        foreach (var kind in Definitions.MapItemDefinitions.Select(item => (item.ItemType, item.ItemSubType)).Concat(Beds).Distinct())
        {
            // No row is written here for these kinds, so a row that the bundle already has for
            // them stays in force. This skips the three beds as well.
            if (withFarms && IsFarm(kind.ItemType)) continue;
            content.AddRow("generated-map-items", new($"{kind.ItemType}-{kind.ItemSubType}", BundleRowKind.Template)
            {
                Use = MapTemplates.SpriteItem,
                Arguments =
                    new()
                    {
                        ["picture"] = JsonSerializer.SerializeToElement(Pictures.GetValueOrDefault(kind.ItemSubType)
                    ?? [kind.ItemSubType.ToLowerInvariant()])
                    },
            });
        }
    }

    /// <summary>
    /// Has to cover every type in Beds, or withFarms would still replace that bed with a mere
    /// picture.
    /// </summary>
    private static bool IsFarm(MapItemType type) =>
        type is MapItemType.FarmBuilding or MapItemType.FarmPost or MapItemType.TreeFarmBed or MapItemType.TreeFarmPost
            or MapItemType.AnimalBuilding;
}
