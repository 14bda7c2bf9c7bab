/*
 * Draws a picture where a cleared item with PickedPictures used to stand on the active map.
 * Signals drive it: when the items of a map have been created, ShowAll draws for the definitions
 * missing from the map data; a complete removal adds one picture with a short stretch; a newly
 * created item or an unloading map takes pictures away. _trees holds at most one object per item
 * id, and only Show adds to it and only Hide removes from it.
 */
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Respawn;

/// <summary>
/// What stays of things that were cleared: a tree of which only the fruit was taken, until it comes back with new fruit, or a hedge that was
/// woken. Nobody can touch it, and people walk by.
/// </summary>
public sealed class PickedTrees : Component
{
    private const float SmallestShare = 0.8f;
    private const float StretchSeconds = 0.5f;

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly MapItemTemplateManager _mapItemTemplateManager = null!;

    /// <summary>By the id of the item.</summary>
    private readonly Dictionary<string, SceneObject> _trees = new(StringComparer.Ordinal);

    protected override void OnEnable()
    {
        Listen<MapItemsCreatedSignal>(ShowAll);
        Listen<MapItemRemoveProcessEndedSignal>(signal =>
        {
            // Nothing is drawn if the object of the item is already gone, or if the item belongs
            // to a map other than the active one. A null from Show passes through Stretch
            // unharmed.
            if (signal.IsCompletelyRemoved && signal.MapItem.Alive()?.Definition is { } picked
                && picked.MapIndex == _mapLoadManager.GetActiveMapIndex()) Stretch(Show(picked));
        });
        Listen<MapItemCreatedSignal>(signal => Hide(signal.MapItem.Definition.Id!));
        Listen<MapUnloadingStartedSignal>(() =>
        {
            // The keys are copied first, as Hide takes entries out of _trees during the loop.
            foreach (var id in _trees.Keys.ToList()) Hide(id);
        });
    }

    private void ShowAll()
    {
        if (_mapPlacementDataManager.GetActiveMapDataModel() is not { } map) return;
        foreach (var definition in map.MapDefinitionsRawData.MapItemDefinitions)
        {
            // What is still in the map data has its real item and needs no picture.
            if (!map.MapItemDefinitionsByDefinitionId.ContainsKey(definition.Id!)) Show(definition);
        }
    }

    private SceneObject? Show(MapItemDefinition definition)
    {
        if (_mapItemInfoManager.GetInfo(definition) is not { PickedPictures: { Count: > 0 } pictures }) return null;
        // An older picture of the same item must go first: Add throws on an id that is already
        // there.
        Hide(definition.Id!);
        var tree = new SceneObject("PickedTree", Transform);
        _trees.Add(definition.Id!, tree);
        tree.Transform.Position = new Vector3(definition.Rect.X, 0, definition.Rect.Y) + definition.PositionOffset;
        tree.Transform.Rotation = MapConstants.CameraLookRotation;
        // The offset is added, not multiplied: an unflipped item with an offset of 0.2 on each
        // axis ends at 1.2.
        tree.Transform.LocalScale = (definition.Flipped ? MapConstants.FlippedScale : Vector3.One) + definition.ScaleOffset;
        var (picture, shadow) = (tree.Add<SpriteRenderer>(), tree.Add<SpriteRenderer>());
        (picture.SortingLayer, picture.Order, shadow.SortingLayer) = (MapLayers.MapItem, definition.BaseSortingValue, MapLayers.Shadow);
        new MapItemPicture(picture, shadow, MapItemBuilder.WorldAtlas, pictures).Fit(definition, _mapItemTemplateManager.GetSprite);
        return tree;
    }

    /// <summary>It has just come to be what it is now.</summary>
    private static void Stretch(SceneObject? tree)
    {
        if (tree == null) return;
        // The full size differs from item to item, so it is read before shrinking. A scale of 1.5
        // starts at 1.2 and grows back to 1.5.
        var rest = tree.Transform.LocalScale;
        tree.Transform.LocalScale = rest * SmallestShare;
        tree.Transform.ScaleTo(rest, StretchSeconds).Eased(Ease.OutBack).On(tree.Transform);
    }

    private void Hide(string id)
    {
        if (_trees.Remove(id, out var tree)) tree.Destroy();
    }
}
