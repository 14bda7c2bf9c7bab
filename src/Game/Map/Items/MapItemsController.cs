using System.Collections;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Items;

/// <summary>The items of the active map as they stand in the scene, found by the cells they cover.</summary>
public sealed class MapItemsController : Component
{
    /// <summary>
    /// An item shows more than a shape when so many of its neighbours lie outside the deep fog: this share of the cells along its own edge.
    /// </summary>
    private const float ClearShareForGhost = 0.75f;

    [Inject] private readonly MapItemTemplateManager _mapItemTemplateManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly MapMaterialReferences _mapMaterialReferences = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly MapItemOnClickTweenReferences _tweenReferences = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IMapItemQuestVisibilityUpdater _mapItemQuestVisibilityUpdater = null!;

    private readonly Dictionary<Vector2I, MapItem> _mapItemsByPosition = [];
    private readonly Dictionary<Vector2I, MapItem> _mapItemsByMainPosition = [];
    private readonly List<Action?> _removeActions = [];
    private bool _isInstantiating;
    private bool _isDeaf;

    public MapTileGrid Tilemap { get; } = new();

    /// <summary>
    /// The places on which several things stand one after the other, by id. What stands there now bears the same id, and is found by its
    /// cells.
    /// </summary>
    public Dictionary<string, MapItem> ProcessedMapItemDictionary { get; } = new(StringComparer.Ordinal);

    /// <summary>Creates all items that can be seen. Those deep under the fog follow when it opens.</summary>
    public IEnumerator Init()
    {
        var model = _mapPlacementDataManager.GetActiveMapDataModel()!; // the map is active
        yield return _mapItemTemplateManager.HoldSpriteAtlasReferences(model);
        yield return _mapItemTemplateManager.CacheTemplates(model);

        _isInstantiating = true;
        foreach (var definition in model.MapItemDefinitionsByMainPosition.Values.ToList()) CreateIfVisible(definition);
        _isInstantiating = false;

        foreach (var remove in _removeActions.ToList()) remove?.Invoke();
        _removeActions.Clear();
    }

    /// <summary>Puts an item on the map now.</summary>
    /// <exception cref="PositionNotEmptyException">Another item covers one of its cells.</exception>
    public MapItem CreateMapItem(MapItemDefinition definition) =>
        CreateMapItem(definition, _metaManager.GetMapItemFoggySpriteIndex(definition));

    /// <summary>
    /// The same, but none if its kind can't be made: the content has a mistake, or a save knows more than this version. It has been
    /// reported, the map does without the item, and nobody tries that kind again.
    /// </summary>
    public MapItem? TryCreateMapItem(MapItemDefinition definition)
    {
        if (_mapItemTemplateManager.GetTemplate(definition) == null) return null;
        MapItem item;
        try
        {
            item = Spawn(definition);
        }
        catch (Exception error)
        {
            _mapItemTemplateManager.GiveUp(definition);
            LogManager.sendLogErrorEvent(
                "Items of a kind can't be made and were left out", LogPriority.HIGH, nameof(MapItemsController), nameof(TryCreateMapItem),
                new Dictionary<string, object?>(error.GetExtra()) { ["Item"] = definition.Id, ["MapIndex"] = definition.MapIndex });
            return null;
        }

        SetUp(item, definition, _metaManager.GetMapItemFoggySpriteIndex(definition));
        return item;
    }

    /// <summary>
    /// As <see cref="CreateMapItem(MapItemDefinition)"/>, once the template of the item is there; in the fog always with its first look.
    /// </summary>
    public void CreateMapItemAsync(MapItemDefinition definition, Action<MapItem>? completed) => StartRoutine(
        _mapItemTemplateManager.GetTemplateAsync(definition, _ =>
        {
            var item = CreateMapItem(definition, 0);
            completed?.Invoke(item);
        }));

    /// <summary>
    /// For an item whose main cell isn't deep in the fog: it is clear, or lies at the edge beside a clear cell on which one can walk
    /// some day.
    /// </summary>
    public bool IsNonInnerItemSpawnable(MapItemDefinition definition)
    {
        var cell = definition.Rect.Position;
        if (_cloudManager.IsClearPosition(cell)) return true;
        return _cloudManager.IsBoundaryPosition(cell) && new RectIntNeighbourIterator(definition.Rect, includeDiagonal: false).Any(
            neighbour =>
                _cloudManager.IsClearPosition(neighbour) && _navigationManager.IsPositionNavigatable(definition.MapIndex, neighbour));
    }

    /// <summary>Of something that stands there and shows through the fog only a shape is seen.</summary>
    public bool IsSurroundedByDeepFog(RectI rect)
    {
        var around = Math.Max((2 * (rect.Width + rect.Height)) - 4, 1);
        var needed = (int)MathF.Ceiling(ClearShareForGhost * around);
        return new RectIntNeighbourIterator(rect, includeDiagonal: false).Count(cell => !_cloudManager.IsInnerPosition(cell)) < needed;
    }

    /// <summary>An item has its main cell where this one has it.</summary>
    public bool IsItemVisible(MapItemDefinition definition) => _mapItemsByMainPosition.ContainsKey(definition.Rect.Position);

    public MapItem? GetMapItemAtCell(Vector2I cell) => _mapItemsByPosition.GetValueOrDefault(cell);

    /// <summary>None if nothing stands on its main cell, or something else.</summary>
    public MapItem? Find(MapItemDefinition definition) =>
        GetMapItemAtCell(definition.Rect.Position) is { } item && item.Definition == definition ? item : null;

    /// <summary>By cell: an item stands under each of its cells inside the rectangle.</summary>
    public Dictionary<Vector2I, MapItem> GetMapItemsInsideRect(RectI rect)
    {
        var found = new Dictionary<Vector2I, MapItem>();
        foreach (var cell in rect)
        {
            if (GetMapItemAtCell(cell) is { } item) found.Add(cell, item);
        }

        return found;
    }

    /// <summary>A new list.</summary>
    public List<MapItem> GetAllMapItems() => [.. _mapItemsByMainPosition.Values];

    /// <summary>From now on it is found by its cells.</summary>
    /// <exception cref="PositionNotEmptyException">Another item covers one of them.</exception>
    public void AddMapItemToLookUpDictionary(MapItem mapItem)
    {
        var rect = mapItem.Definition.Rect;
        foreach (var cell in rect)
        {
            if (!_mapItemsByPosition.TryAdd(cell, mapItem))
                throw new PositionNotEmptyException($"{mapItem} can't stand on {cell}: {_mapItemsByPosition[cell]} is there");
        }

        _mapItemsByMainPosition[rect.Position] = mapItem;
    }

    /// <summary>Its object stays as it is.</summary>
    public void RemoveMapItemFromLookupDictionary(MapItemDefinition definition)
    {
        foreach (var cell in definition.Rect) _mapItemsByPosition.Remove(cell);
        _mapItemsByMainPosition.Remove(definition.Rect.Position);
    }

    /// <summary>Calls now, or once all items exist if they are just being created. True if it has to wait.</summary>
    public bool AddToRemoveListOrTrigger(Action? remove)
    {
        if (_isInstantiating) _removeActions.Add(remove);
        else remove?.Invoke();
        return _isInstantiating;
    }

    /// <summary>But for what is just being cleared.</summary>
    public void EnableAllColliders()
    {
        _isDeaf = false;
        foreach (var item in _mapItemsByMainPosition.Values)
        {
            item.IsDeaf = false;
            if (item.ViewState != MapItemViewState.Removing) item.EnableColliders();
        }
    }

    /// <summary>Until all are enabled again. People go on clearing: what they let go of or make room for doesn't answer, either.</summary>
    public void DisableAllColliders()
    {
        _isDeaf = true;
        foreach (var item in _mapItemsByMainPosition.Values)
        {
            item.IsDeaf = true;
            item.DisableColliders();
        }
    }

    /// <summary>Takes all items off the map, also those that the story hides. Their objects end with that of the map.</summary>
    public void Clear()
    {
        foreach (var item in _mapItemsByMainPosition.Values.Where(item => item.IsValidObj()))
        {
            item.DisposeBehaviours();
            item.Object.SetActive(false);
        }

        _mapItemsByMainPosition.Clear();
        _mapItemsByPosition.Clear();
    }

    private void CreateIfVisible(MapItemDefinition definition)
    {
        var cell = definition.Rect.Position;
        var isDeep = _cloudManager.IsInnerPosition(cell);
        var showsThroughFog = _metaManager.HasMetaType(definition, MetaType.VisibleUnderCloud);
        if (!showsThroughFog && (isDeep || !IsNonInnerItemSpawnable(definition))) return;
        if (GetMapItemsInsideRect(definition.Rect).Values.FirstOrDefault() is { } other)
        {
            // A new version of the map may have put something where the player's bed stands. The map must load all the same.
            LogManager.sendLogErrorEvent(
                "An item overlaps another one and was left out", LogPriority.HIGH, nameof(MapItemsController), nameof(Init),
                new Dictionary<string, object?>
                {
                    ["Item"] = definition.Id,
                    ["Other"] = other.Definition.Id,
                    ["MapIndex"] = definition.MapIndex
                });
            return;
        }

        if (TryCreateMapItem(definition) is not { } item) return;
        if (_cloudManager.IsBoundaryPosition(cell)) item.SetGhostView();
        else if (showsThroughFog && isDeep && IsSurroundedByDeepFog(definition.Rect)) item.SetFoggyView();
        else if (showsThroughFog && isDeep) item.SetGhostView();
    }

    private MapItem CreateMapItem(MapItemDefinition definition, int foggySpriteIndex)
    {
        var item = Spawn(definition);
        SetUp(item, definition, foggySpriteIndex);
        return item;
    }

    private void SetUp(MapItem item, MapItemDefinition definition, int foggySpriteIndex)
    {
        item.IsDeaf = _isDeaf;
        item.Init(definition, _mapMaterialReferences, _mapInteractionManager, _tweenReferences, foggySpriteIndex);
        item.Object.SetActive(true);
        AddMapItemToLookUpDictionary(item);
        foreach (var behaviour in item.Behavivours.ToList()) behaviour.Init();
        _mapItemQuestVisibilityUpdater.Check(definition.Rect.Position);
        _signalBus.Fire(new MapItemCreatedSignal(item));
    }

    private MapItem Spawn(MapItemDefinition definition)
    {
        var template = _mapItemTemplateManager.GetTemplate(definition)
            ?? throw new InvalidOperationException($"No template for {definition}: {definition.GetTypeTuple()}");
        var item = template.Spawn(Transform, definition.GetLocalPosition());
        item.Transform.Rotation = MapConstants.CameraLookRotation;
        item.Transform.LocalScale = definition.GetLocalScale();
        return item;
    }
}
