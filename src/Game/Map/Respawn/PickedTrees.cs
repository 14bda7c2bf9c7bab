using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Respawn;

/// <summary>A tree of which only the fruit was taken stays where it is, until it comes back with new fruit.</summary>
public sealed class PickedTrees : Component
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;

    /// <summary>By the id of the item.</summary>
    private readonly Dictionary<string, SceneObject> _trees = new(StringComparer.Ordinal);

    protected override void OnEnable()
    {
        Listen<MapItemsCreatedSignal>(ShowAll);
        Listen<MapItemRemoveProcessEndedSignal>(signal =>
        {
            if (signal.IsCompletelyRemoved && signal.MapItem.Alive()?.Definition is { } picked
                && picked.MapIndex == _mapLoadManager.GetActiveMapIndex()) Show(picked);
        });
        Listen<MapItemCreatedSignal>(signal => Hide(signal.MapItem.Definition.Id!));
        Listen<MapUnloadingStartedSignal>(() =>
        {
            foreach (var id in _trees.Keys.ToList()) Hide(id);
        });
    }

    private void ShowAll()
    {
        if (_mapPlacementDataManager.GetActiveMapDataModel() is not { } map) return;
        foreach (var definition in map.MapDefinitionsRawData.MapItemDefinitions)
        {
            if (!map.MapItemDefinitionsByDefinitionId.ContainsKey(definition.Id!)) Show(definition);
        }
    }

    private void Show(MapItemDefinition definition)
    {
        if (_mapItemInfoManager.GetInfo(definition) is not { PickedPictures: { Count: > 0 } pictures }) return;
        Hide(definition.Id!);
        var tree = new SceneObject("PickedTree", Transform);
        _trees.Add(definition.Id!, tree);
        tree.Transform.Position = new Vector3(definition.Rect.X, 0, definition.Rect.Y) + definition.PositionOffset;
        tree.Transform.Rotation = MapConstants.CameraLookRotation;
        var name = MapItemPicture.Choose(pictures, definition);
        AddPicture(tree, name, MapLayers.MapItem, definition.BaseSortingValue);
        AddPicture(tree, name + MapItemPicture.ShadowEnding, MapLayers.Shadow, 0);
    }

    private static void AddPicture(SceneObject tree, string name, string layer, int order)
    {
        var renderer = tree.Add<SpriteRenderer>();
        (renderer.SortingLayer, renderer.Order) = (layer, order);
        Assets.Load<Sprite>(MapItemBuilder.WorldAtlas, name, sprite => renderer.Sprite = sprite);
    }

    private void Hide(string id)
    {
        if (_trees.Remove(id, out var tree)) tree.Destroy();
    }
}
