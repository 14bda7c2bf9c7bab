using System.Collections;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Navigation.Groups;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Tools.Designer.Making;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>
/// The fog over an island on which nobody remembers what was cleared: it lies wherever one can't look from the open ground, and no place
/// waits for lamps or keys. Every build is done within the call.
/// </summary>
public sealed class MapDesignerCloudManager : Component, ICloudManager
{
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapInPlay _inPlay = null!;
    [Inject] private readonly MainNavGroupController _navGroupController = null!;
    [Inject] private readonly CloudsController _cloudsController = null!;
    [Inject] private readonly ItemUncovering _itemUncovering = null!;
    [Inject] private readonly DesignerView _view = null!;

    private readonly Queue<(Action? AnimateComplete, Action? CheckMapItemsComplete)> _refreshCommands = [];
    private Routine? _refresh;

    public IReadOnlyList<RectI> OpenAreas => _cloudsController.OpenAreas;
    public IReadOnlyList<RectI> OpenLand => _cloudsController.OpenLand;

    public void BuildCloudPositions(bool asyncWaitNavigationCalculations)
    {
        if (_mapPlacementDataManager.GetActiveMapDataModel() is not { } map) return;
        map.CloudsModel = new(map);
        var reachable =
            _navGroupController.GetGroup(map.MapDefinitionsRawData.Index, NavigationGroupType.Reachable, allowDirtiedMap: false);
        if (_view.IsAllVisible) map.CloudsModel.clearPositions.Add(map.MapDefinitionsRawData.MapRect);
        else Clear(map, map.CloudsModel.clearPositions, reachable);
        AddEdge(map, map.CloudsModel);
    }

    public void InitClouds(Color cloudTint)
    {
        _cloudsController.InitAll(cloudTint);
        ShowClouds();
    }

    /// <summary>Follows the switches of the desk.</summary>
    public void FollowView()
    {
        ShowClouds();
        if (_inPlay.Map == null) return;
        BuildCloudPositions(asyncWaitNavigationCalculations: false);
        RefreshComponents();
    }

    public void RefreshComponents(Action? onComplete = null)
    {
        _itemUncovering.RefreshNow();
        _cloudsController.UpdateAll();
        _cloudsController.AnimateTransition(onComplete, unionCallback: true);
    }

    public void RefreshComponentsAsync(Action? animateComplete = null, Action? checkMapItemsComplete = null)
    {
        _refreshCommands.Enqueue((animateComplete, checkMapItemsComplete));
        if (_refresh is not { IsRunning: true }) _refresh = StartRoutine(RefreshInTurn());
    }

    /// <summary>The fog stays: whoever draws the island wants to see it.</summary>
    public void LiftForGood(float seconds, Action onComplete) => onComplete();

    /// <summary>The island goes: nobody waits for its fog any more.</summary>
    public void Clear()
    {
        _refresh?.Stop();
        _refreshCommands.Clear();
        _cloudsController.Clear();
    }

    public void RefreshForcedHiddenPositions(UnifiedMapDataModel mapDataModel) { }

    public bool IsClearPosition(Vector2I cell) => Clouds?.IsClearPosition(cell) ?? false;
    public bool IsBoundaryPosition(Vector2I cell) => Clouds?.IsBoundaryPosition(cell) ?? false;
    public bool IsForceHiddenPosition(Vector2I cell) => false;
    public bool IsInnerPosition(Vector2I cell) => Clouds?.IsInnerPosition(cell) ?? true;
    public bool IsLifted => true; // designers also see those who come only when the fog has gone for good
    public bool IsVisuallyUnderCloud(Vector2I cell) => IsInnerPosition(cell);
    public bool IsCovered(Vector2I cell) => _cloudsController.Covers(cell);

    private void ShowClouds()
    {
        foreach (var layer in _cloudsController.Transform.Children) layer.Object.SetActive(_view.IsCloudVisible);
    }

    private CloudsModel? Clouds => _mapPlacementDataManager.GetActiveMapDataModel()?.CloudsModel;

    /// <summary>Where one can walk, what stands beside that, what is always seen, and every group that opens with it.</summary>
    private static void Clear(UnifiedMapDataModel map, CellSet clear, CellSet reachable)
    {
        var alwaysVisible = map.CellsWith(MetaType.AlwaysVisible);
        clear.UnionWith(reachable);
        clear.UnionWith(alwaysVisible);
        foreach (var item in map.MapItemDefinitionsByMainPosition.Values)
        {
            if (reachable.Touches(item.Rect) || alwaysVisible.Overlaps(item.Rect)) clear.Add(item.Rect);
        }

        foreach (var group in map.MapDefinitionsRawData.VisibilityGroups.Where(group => group.BoundaryPositions.Exists(reachable.Contains)))
            foreach (var cell in group.GroupedCells) clear.Add(cell);
    }

    /// <summary>An item is seen as a whole when it touches open ground with a side, each cell by itself also with a corner.</summary>
    private static void AddEdge(UnifiedMapDataModel map, CloudsModel clouds)
    {
        var (clear, edge) = (clouds.clearPositions, clouds.boundaryPositions);
        foreach (var item in map.MapItemDefinitionsByMainPosition.Values)
        {
            if (!clear.Contains(item.Rect.Position) && clear.Touches(item.Rect)) edge.Add(item.Rect);
        }

        foreach (var cell in map.MapDefinitionsRawData.MapRect)
        {
            if (!clear.Contains(cell) && clear.Overlaps(RectI.Around(cell, 1))) edge.Add(cell);
        }
    }

    private IEnumerator RefreshInTurn()
    {
        while (_refreshCommands.TryDequeue(out var command))
        {
            if (_inPlay.Map == null) yield break;
            yield return _itemUncovering.Scan(TimeSlice.Endless);
            command.CheckMapItemsComplete?.Invoke();
            _cloudsController.UpdateAll();
            var hasOpened = false;
            _cloudsController.AnimateTransition(() => hasOpened = true, unionCallback: false);
            _itemUncovering.ShowFound();
            while (!hasOpened) yield return null;
            command.AnimateComplete?.Invoke();
        }
    }
}
