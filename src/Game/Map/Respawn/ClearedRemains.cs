using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Respawn;

/// <summary>
/// What stays of things that were cleared: a tree of which only the fruit was taken, until it comes back with new fruit, or a hedge that
/// was woken; and what something hung on, until that comes back or the player leaves the island. Nobody can touch it, and people walk
/// over it, but nobody stops where it stands up.
/// </summary>
public sealed class ClearedRemains : Component
{
    private const float SmallestShare = 0.8f;
    private const float StretchSeconds = 0.5f;

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly MapItemTemplateManager _mapItemTemplateManager = null!;

    /// <summary>By the id of the item.</summary>
    private readonly Dictionary<string, SceneObject> _remains = new(StringComparer.Ordinal);
    private readonly Dictionary<Vector2I, PolygonCollider> _outlines = [];

    /// <summary>None where nothing stays, or only what lies flat.</summary>
    public PolygonCollider? OutlineAt(Vector2I cell) => _outlines.GetValueOrDefault(cell).Alive();

    protected override void OnEnable()
    {
        Listen<MapItemsCreatedSignal>(ShowAll);
        Listen<MapItemRemoveProcessEndedSignal>(signal =>
        {
            if (signal.IsCompletelyRemoved && signal.MapItem.Alive() is { } cleared
                && cleared.Definition.MapIndex == _mapLoadManager.GetActiveMapIndex()) ShowRemainsOf(cleared);
        });
        Listen<MapItemCreatedSignal>(signal => Hide(signal.MapItem.Definition.Id!));
        Listen<MapUnloadingStartedSignal>(() =>
        {
            foreach (var id in _remains.Keys.ToList()) Hide(id);
            _outlines.Clear();
        });
    }

    private void ShowAll()
    {
        if (_mapPlacementDataManager.GetActiveMapDataModel() is not { } map) return;
        foreach (var definition in map.MapDefinitionsRawData.MapItemDefinitions) Show(definition, PicturesOf(definition));
    }

    private void ShowRemainsOf(MapItem cleared)
    {
        if (cleared.Remains is { } picture) Show(cleared.Definition, [picture]);
        else Stretch(Show(cleared.Definition, PicturesOf(cleared.Definition)));
    }

    private List<string> PicturesOf(MapItemDefinition definition) => _mapItemInfoManager.GetInfo(definition)?.PickedPictures ?? [];

    /// <summary>None if there are none, or if it stands there again.</summary>
    private SceneObject? Show(MapItemDefinition definition, List<string> pictures)
    {
        if (pictures.Count == 0) return null;
        var map = _mapPlacementDataManager.GetActiveMapDataModel();
        if (map?.MapItemDefinitionsByDefinitionId.ContainsKey(definition.Id!) == true) return null;
        Hide(definition.Id!);
        var remains = new SceneObject("Remains", Transform);
        _remains.Add(definition.Id!, remains);
        remains.Transform.Position = definition.GetLocalPosition();
        remains.Transform.Rotation = MapConstants.CameraLookRotation;
        remains.Transform.LocalScale = definition.GetLocalScale();
        var (picture, shadow) = (remains.Add<SpriteRenderer>(), remains.Add<SpriteRenderer>());
        (picture.SortingLayer, picture.Order, shadow.SortingLayer) = (MapLayers.MapItem, definition.BaseSortingValue, MapLayers.Shadow);
        new MapItemPicture(picture, shadow, MapItemBuilder.WorldAtlas, pictures).Fit(definition, _mapItemTemplateManager.GetSprite);
        if (picture.Sprite is { } sprite && !MapItemOutline.LiesFlat(sprite, definition)) Outline(remains, sprite, definition);
        return remains;
    }

    private void Outline(SceneObject remains, Sprite picture, MapItemDefinition definition)
    {
        var outline = remains.Add<PolygonCollider>();
        (outline.Enabled, outline.Vertices) = (false, MapItemOutline.Around(picture)); // it hides people, but feels no finger
        foreach (var cell in definition.Rect) _outlines[cell] = outline;
    }

    /// <summary>It has just come to be what it is now.</summary>
    private static void Stretch(SceneObject? remains)
    {
        if (remains == null) return;
        var rest = remains.Transform.LocalScale;
        remains.Transform.LocalScale = rest * SmallestShare;
        remains.Transform.ScaleTo(rest, StretchSeconds).Eased(Ease.OutBack).On(remains.Transform);
    }

    private void Hide(string id)
    {
        if (_remains.Remove(id, out var remains)) remains.Destroy();
    }
}
