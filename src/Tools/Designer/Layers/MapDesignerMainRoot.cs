using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Tools.Designer.Layers;

/// <summary>An island as layers of painted cells, so that its designer sees what the game will read.</summary>
public sealed class MapDesignerMainRoot
{
    private readonly Dictionary<MetaType, MetaTilemapLayer> _metaLayers = [];

    private readonly IReadOnlyDictionary<string, int> _givenNumbers;

    private MapDesignerMainRoot(MapDefinitions definitions, IReadOnlyList<Zone> zones, IReadOnlyDictionary<string, int> givenNumbers) =>
        (Definitions, Zones, _givenNumbers) = (definitions, zones, givenNumbers);

    /// <summary>The island as the game has read it.</summary>
    public MapDefinitions Definitions { get; }
    public IReadOnlyList<Zone> Zones { get; }
    public IEnumerable<MetaTilemapLayer> MetaLayers => _metaLayers.Values.OrderBy(layer => layer.GetMetaType());
    public VisibilityGroupLayer VisibilityGroups { get; } = new();

    /// <summary>Group n is zone n, counted from 1.</summary>
    public ReportGroupLayer ReportGroups { get; } = new();
    public MetaTilemapLayer? NotInteractableMetaLayer => _metaLayers.GetValueOrDefault(MetaType.NotInteractable);

    /// <summary>For each kind of item, the highest number that was ever given on this island: the next one is free.</summary>
    public IReadOnlyDictionary<string, int> LatestDefinitionIdIndexMap => field ??= Definitions.MapItemDefinitions
        .Select(item => KeyValuePair.Create(KindOf(item), NumberOf(item))).Concat(_givenNumbers)
        .GroupBy(given => given.Key).ToDictionary(given => given.Key, given => given.Max(number => number.Value), StringComparer.Ordinal);

    /// <param name="definitions">What the game has read.</param>
    /// <param name="zones">As its author wrote them.</param>
    /// <param name="givenNumbers">The highest of each kind, also of things that are gone.</param>
    public static MapDesignerMainRoot Of(MapDefinitions definitions, IReadOnlyList<Zone> zones,
        IReadOnlyDictionary<string, int> givenNumbers)
    {
        var root = new MapDesignerMainRoot(definitions, zones, givenNumbers);
        foreach (var item in definitions.MetaDefinitionItems)
            foreach (var meta in item.MetaList) root.LayerOf(meta.Type).AddTile(new MetaTileData(item.CellPosition, meta));
        foreach (var group in definitions.VisibilityGroups) root.VisibilityGroups.Paint(group.Group, group.GroupedCells);
        foreach (var (place, zone) in zones.Index()) root.ReportGroups.Paint(place + 1, zone.Cells.ToIEnumerable());
        return root;
    }

    /// <summary>As authors write it: "Tree-Palm".</summary>
    public static string KindOf(MapItemDefinition item) => item.GetTypeTuple().GetName();

    /// <summary>Tells it from others of its kind. It ends the id.</summary>
    public static int NumberOf(MapItemDefinition item) =>
        int.TryParse(item.Id![(item.Id!.LastIndexOf('_') + 1)..], System.Globalization.CultureInfo.InvariantCulture, out var number)
            ? number
            : 0;

    private MetaTilemapLayer LayerOf(MetaType type)
    {
        if (!_metaLayers.TryGetValue(type, out var layer)) _metaLayers.Add(type, layer = new(new(type)));
        return layer;
    }
}
