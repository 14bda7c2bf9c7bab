using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Ground;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Painting.Ground;

namespace BrindleCove.ContentTools.Maps;

/// <summary>Everything that stands on an island, each with its cells, and the ground between.</summary>
public sealed class MapLayout
{
    private readonly Dictionary<Vector2I, MapItemDefinition> _itemsByCell = [];
    private readonly Lazy<Shore> _shore;

    public MapLayout(MapSource source, ItemLooks looks, KeptFillers fillers, string file)
    {
        Source = source;
        File = file;
        _shore = new(() => new(GroundPlan.Read(Path.Combine(Path.GetDirectoryName(file)!, MapPainter.FileName)), source.Map));
        foreach (var rect in source.Zones.Values.Select(zone => zone.Cells).Concat(source.Corridors))
            foreach (var cell in rect) Ground.Add(cell);
        foreach (var kind in source.Zones.Values.SelectMany(zone => zone.Fillers.Keys)) looks.Check(kind, file);
        foreach (var item in source.Items) Place(item, looks);
        foreach (var item in Items.Where(item => item.ItemType.IsRemoteAltered())) FindKey(item, looks);
        foreach (var sight in source.Zones.Values.SelectMany(zone => zone.Sights)) FindPiece(sight);
        foreach (var (_, kind, number, cell) in fillers.All) PlaceFiller(kind, number, cell, looks, fillers.File);
    }

    public MapSource Source { get; }
    public string File { get; }
    public Shore Shore => _shore.Value;
    public List<MapItemDefinition> Items { get; } = [];

    /// <summary>Those with a place of their own, by id.</summary>
    public Dictionary<string, PlacedItem> Pieces { get; } = [];

    /// <summary>What stands on one place one after the other, by the id of the whole.</summary>
    public Dictionary<string, IReadOnlyList<MapItemTypeTuple>> Layers { get; } = [];

    /// <summary>Things that change when another one is cleared or mended, each with that other one.</summary>
    public Dictionary<string, MapItemDefinition> Keys { get; } = [];

    /// <summary>Zones and corridors, with whatever stands there.</summary>
    public HashSet<Vector2I> Ground { get; } = [];

    /// <summary>The kind of each thing, also of those that another one still covers.</summary>
    public IEnumerable<MapItemTypeTuple> Kinds => Items.Select(item => item.GetTypeTuple()).Concat(Layers.SelectMany(item => item.Value));

    /// <summary>Where players lay beds, now or later.</summary>
    public IEnumerable<Vector2I> BedCells => BedGround.Of(CellsWith);

    /// <summary>Where its author finds it, below the folder "content": trees and stones have a file of their own.</summary>
    public string FileOf(MapItemDefinition item) =>
        $"maps/{Source.Name}/{(Pieces.ContainsKey(item.Id!) ? MapSource.FileName : KeptFillers.FileName)}";

    public MapItemDefinition? ItemAt(Vector2I cell) => _itemsByCell.GetValueOrDefault(cell);

    /// <summary>The first of its kind that has a place of its own.</summary>
    public MapItemDefinition FindPiece(string kind) => Items.Find(item => Pieces.GetValueOrDefault(item.Id!)?.Item == kind)
        ?? throw new ContentException($"{File}: \"{kind}\" is among the \"sights\" of a zone, but not on the map.");

    /// <summary>Beds for trees that players can buy, or once could.</summary>
    public List<MapItemDefinition> LaterTreeBeds()
    {
        if (Items.Find(item => item.ItemType.IsTreeFarmBed()) is not { } first) return [];
        return [.. CellsWith(MetaType.TreeFarmBedPivot).Where(cell => ItemAt(cell) == null)
            .Select(cell => new MapItemDefinition(first.MapIndex, first.ItemType, first.ItemSubType, TreeFarmPlacement.RectOf(cell)))];
    }

    /// <summary>Nobody ever walks here.</summary>
    public bool IsBlocked(Vector2I cell) => !Ground.Contains(cell) && !_itemsByCell.ContainsKey(cell);

    private IEnumerable<Vector2I> CellsWith(MetaType type) =>
        Source.Metas.Where(meta => meta.Type == type).SelectMany(meta => meta.Cells).SelectMany(cells => cells.ToIEnumerable());

    private void Place(PlacedItem piece, ItemLooks looks)
    {
        looks.Check(piece.Item, File);
        var kind = ItemKind.Parse(piece.Item, File);
        var size = piece.Size ?? looks.SizeOf(piece.Item);
        var stays = kind.Type.IsBuilding() || kind.Type.IsDecorationSlot();
        var item = New(kind, piece.Number, new(piece.At.X, piece.At.Y, size.X, size.Y));
        item.IsDestroyable = !stays || piece.Crossing;
        item.IsNavigatable = !(stays || kind.Type.IsRemoteAltered()) || piece.Crossing;
        item.IsEssential = !stays && (piece.Quest != 0 || kind.Type.IsEncounter());
        Add(item, File);
        Pieces.Add(item.Id!, piece);
        if (kind.Type.IsMultiStateMapItem())
            Layers.Add(item.Id!, [.. looks.LayersOf(piece.Item).Select(layer => ItemKind.Parse(layer, File))]);
    }

    /// <summary>Equal numbers belong together.</summary>
    private void FindKey(MapItemDefinition item, ItemLooks looks)
    {
        var piece = Pieces[item.Id!];
        var kind = looks.KeyOf(piece.Item);
        Keys.Add(item.Id!, Items.Find(other => Pieces[other.Id!] is var key && key.Item == kind && key.Number == piece.Number)
            ?? throw new ContentException(
                $"{File}: {item.Id} is opened by {kind ?? "a \"key\" that its row doesn't name"} number {piece.Number}, which isn't on the map."));
    }

    private void PlaceFiller(string kind, int number, Vector2I cell, ItemLooks looks, string file)
    {
        looks.Check(kind, file);
        var size = looks.SizeOf(kind);
        var item = New(ItemKind.Parse(kind, file), number, new(cell.X, cell.Y, size.X, size.Y));
        FillerLook.Vary(item);
        Add(item, file);
    }

    private MapItemDefinition New(MapItemTypeTuple kind, int number, RectI cells) =>
        new(Source.Name, kind.Type, kind.Subtype, cells) { Id = $"{kind.Type}_{kind.Subtype}_{Source.Order}_{number}" };

    private void Add(MapItemDefinition item, string file)
    {
        if (Items.Exists(other => other.Id == item.Id))
            throw new ContentException($"{file}: two items are called {item.Id}. Give the new one a \"number\" of its own.");
        foreach (var cell in item.Rect)
        {
            if (!_itemsByCell.TryAdd(cell, item))
                throw new ContentException(
                    $"{file}: {item.Id} and {_itemsByCell[cell].Id} both stand on the cell [{cell.X}, {cell.Y}]. Move one of them.");
        }

        Items.Add(item);
    }
}
