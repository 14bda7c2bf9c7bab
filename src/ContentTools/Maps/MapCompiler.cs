using BrindleCove.ContentTools.Build;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.ContentTools.Maps;

/// <summary>Works out all that the game wants to know of an island from the little that its author has to write.</summary>
public sealed class MapCompiler(ItemLooks looks, ItemRewards rewards)
{
    public MapDefinitions Compile(MapLayout layout)
    {
        var source = layout.Source;
        foreach (var item in layout.Items)
        {
            item.IsRespawnable = layout.Pieces.ContainsKey(item.Id!)
                ? item.ItemType.IsSpecialChest() || item.ItemType.IsRewardedChest()
                : rewards.PaysResource(item) || rewards.IsCountedAside(item);
        }

        return new()
        {
            Index = source.Name,
            OrderId = source.Order,
            MapRect = source.Map,
            CameraRect = source.Camera,
            CloudRect = source.Map,
            CloudColor = source.Fog,
            SunColor = source.Sun,
            AirColor = source.Air,
            DefaultNaturalElement = source.Weather,
            GridPivot = source.Pivot,
            ZoomHardLimits = source.Zoom,
            FirstView = source.FirstView,
            MapItemDefinitions = layout.Items,
            MultipleItemDefinitions = LayersOf(layout),
            MetaDefinitionItems = MetasOf(layout),
            VisibilityGroups = FogGroups.Of(layout),
            UsedMapItemSpriteAtlasNames = [.. layout.Items.Select(item => looks.AtlasOf(ItemKind.NameOf(item)))
                .Distinct().Order(StringComparer.Ordinal)],
            MapCellItemSortDataList = Sort(layout),
            SerializedAllMapItemRewardDicts = rewards.IndexOf(layout.Items),
            SerializedRespawnableMapItemRewardDicts = rewards.IndexOf(layout.Items.Where(item => item.IsRespawnable)),
            SerializedRewardTypesOfQuests = rewards.QuestsOn(source.Name),
            SpecialChestGroups = ChestGroupsOf(layout),
            RemoteSwitchMapItems = layout.Keys.ToDictionary(item => item.Key, item => new List<string> { item.Value.Id! }),
        };
    }

    /// <summary>The things that are cleared one after the other on one place, the first one included.</summary>
    private static List<MultipleItemDefinition> LayersOf(MapLayout layout) =>
        [.. layout.Layers.Select(item => new MultipleItemDefinition(item.Key) { SubItemTypeTuples = [.. item.Value] })];

    /// <summary>Each kind by itself, in the order of its author, as many to a group as the row of the kind says.</summary>
    private Dictionary<string, int> ChestGroupsOf(MapLayout layout) => layout.Items.Where(item => item.ItemType.IsSpecialChest())
        .GroupBy(ItemKind.NameOf)
        .SelectMany(kind => kind.Chunk(looks.GroupSizeOf(kind.Key)))
        .SelectMany((chests, group) => chests.Select(chest => (chest.Id, Group: group)))
        .ToDictionary(chest => chest.Id!, chest => chest.Group);

    private static List<MetaDefinitionItem> MetasOf(MapLayout layout)
    {
        var metas = new Dictionary<Vector2I, MetaDefinitionItem>();
        foreach (var cell in layout.Source.Map)
        {
            if (layout.IsBlocked(cell)) Add(cell, new(MetaType.NavigationBlock));
        }

        foreach (var item in layout.Items)
        {
            if (layout.Pieces.GetValueOrDefault(item.Id!) is not { Quest: > 0, IsFree: false } piece) continue;
            List<string> quests = piece.OtherPathQuest == 0 ? [$"{piece.Quest}"] : [$"{piece.OtherPathQuest}", $"{piece.Quest}"];
            foreach (var cell in item.Rect) Add(cell, new(MetaType.QuestRequirement) { Data = quests });
        }

        foreach (var meta in layout.Source.Metas)
            foreach (var cell in meta.Cells.SelectMany(rect => rect.ToIEnumerable())) Add(cell, new(meta.Type) { Data = meta.Data });
        foreach (var cell in layout.Shore.OpenSea)
        {
            if (!Has(cell, MetaType.AlwaysVisible)) Add(cell, new(MetaType.AlwaysVisible));
        }

        return [.. metas.Values];

        void Add(Vector2I cell, MetaData meta)
        {
            if (!metas.TryGetValue(cell, out var all)) metas.Add(cell, all = new() { CellPosition = cell });
            if (Has(cell, meta.Type))
                throw new ContentException(
                    $"{layout.File}: the cell [{cell.X}, {cell.Y}] has \"{meta.Type}\" twice. Let the \"cells\" of metas not overlap.");
            all.MetaList.Add(meta);
        }

        bool Has(Vector2I cell, MetaType type) => metas.GetValueOrDefault(cell)?.MetaList.Exists(meta => meta.Type == type) ?? false;
    }

    /// <summary>The order of drawing, from the farthest thing on. Characters need it for every cell that they walk on.</summary>
    private List<MapCellItemSortData> Sort(MapLayout layout)
    {
        var laterBeds = new List<MapItemDefinition>();
        var formerBeds = new List<(MapItemDefinition Bed, MapItemDefinition Other)>();
        foreach (var bed in layout.LaterTreeBeds())
        {
            if (laterBeds.Find(other => other.Rect.Overlaps(bed.Rect)) is { } other) formerBeds.Add((bed, other));
            else laterBeds.Add(bed);
        }

        var shapes = layout.Items.Concat(laterBeds)
            .Select(item => SortingShape.Of(item, looks.ExtentOf(ItemKind.NameOf(item)))).ToList();
        var empty = layout.Ground.Where(cell => layout.ItemAt(cell) == null && !laterBeds.Exists(bed => bed.Rect.Contains(cell)));
        var values = new Dictionary<Vector2I, int>();
        new IsometricSorter().CalculateSorting(shapes, empty, values, null, short.MinValue);
        foreach (var item in layout.Items) item.BaseSortingValue = values[item.Rect.Position];

        // Some players have a bed where none is laid any more. Nothing is laid on the place that it overlaps, so it takes the turn of a bed
        // there, one later: for all others its corner is a cell to walk on, and whoever stands there is in front of that bed.
        foreach (var (bed, other) in formerBeds) values[bed.Rect.Position] = values[other.Rect.Position] + 1;
        return [.. values.Select(value => new MapCellItemSortData(value.Key, value.Value))];
    }
}
