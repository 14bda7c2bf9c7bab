using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>
/// Leads from one source to the next until a building has all it needs, and back to the building. The player has asked for the first one;
/// after that a signpost shows the way to what they don't see. Whatever else they begin ends it.
/// </summary>
public sealed class ChainHintHelper : Component
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ResourceItemSearcher _resourceItemSearcher = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly GoalView _goalView = null!;
    [Inject] private readonly GuidePictures _pictures = null!;
    [Inject] private readonly ItemsInSight _itemsInSight = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _bubbles = null!;

    private readonly List<ExchangeData> _requirements = [];
    private readonly List<MapItemDefinition> _interactableItems = [];
    private ChainResourceHintData? _data;
    private int _currentResourceType = -1;
    private bool _isChainActive;
    private Routine? _nextStep;

    /// <summary>What the player looked for when a window came between.</summary>
    private ChainResourceHintData? _interrupted;

    public bool IsChainHintActive() => _isChainActive;

    public void StartChain(ChainResourceHintData data, MapItemSearchResult found)
    {
        _guideManager.ResetGuide();
        EndChain(withLastMove: false);
        _interrupted = null;
        (_isChainActive, _data, _currentResourceType) = (true, data, data.InitialResourceType);
        FillMapItems(found);
        foreach (var needed in data.Requirements)
            if (needed.Type == ExchangeType.ResourceItem && !IsSatisfied(needed) && !_requirements.Exists(other => other.SubType == needed.SubType))
                _requirements.Add(needed);
        MoveStep();
    }

    protected override void OnCreate()
    {
        Listen<InventoryUpdatedSignal>(signal =>
        {
            if (signal.Type == ExchangeType.ResourceItem) _requirements.RemoveAll(needed => needed.SubType == signal.SubType && signal.Current >= needed.Value);
        });
        Listen<MapItemGuideStartedSignal>(signal =>
        {
            if (signal.Guide.Target is not { } target || !_interactableItems.Contains(target)) EndChain(withLastMove: false);
        });
        Listen<MapItemRemoveProcessEndedSignal>(OnRemoved);
        Listen<MapLoadingStartedSignal>(Stop);
        Listen<ExpeditionChangeStartedSignal>(Stop);
        Listen<TutorialStepStartedSignal>(Stop);
        Listen<PopupShowStartedSignal>(() =>
        {
            _interrupted = _data ?? _interrupted;
            Stop();
        });
        Listen<PopupStateChangeSignal>(signal =>
        {
            if (signal.PopupData == null && _popupManager.IsQueueEmpty()) GoBackIfFilled();
        });
    }

    /// <summary>The window may have brought all that was missing, as a neighbour's present does.</summary>
    private void GoBackIfFilled()
    {
        if (_interrupted is not { } chain) return;
        _interrupted = null;
        if (chain.SourceMapItem.MapIndex != _mapLoadManager.GetActiveMapIndex() || !chain.Requirements.All(needed => IsSatisfied(needed, chain))) return;
        _guideManager.ResetGuide();
        _bubbles.ClearAll();
        _goalView.ShowUnasked(() => LookAt(chain.SourceMapItem));
    }

    private void LookAt(MapItemDefinition building)
    {
        if (!_goalView.MoveTo(building.GetRectCenterWorldPosition())) _pictures.PlaceSignpost(building);
    }

    private void Stop() => EndChain(withLastMove: false);

    private void OnRemoved(MapItemRemoveProcessEndedSignal signal)
    {
        if (_data == null || !_interactableItems.Contains(signal.MapItem.Definition)) return;
        if (!signal.IsCompletelyRemoved)
        {
            EndChain(withLastMove: false);
            return;
        }

        if (signal.MapItem.Definition.IsDestroyable) _interactableItems.Remove(signal.MapItem.Definition);
        _nextStep?.Stop();
        if (FindNext() is { } next) _goalView.ShowUnasked(() => _guideManager.AddMapItemGuide(next));
        else _nextStep = _restingPlayer.Await(() => _goalView.ShowUnasked(MoveStep));
    }

    private void MoveStep()
    {
        if (FindNext() is { } next) _guideManager.AddMapItemGuide(next);
        else EndChain(withLastMove: true);
    }

    /// <summary>The nearest source of what is collected now, or else of the next goods that are missing.</summary>
    private MapItemDefinition? FindNext()
    {
        var current = _requirements.Find(needed => needed.SubType == _currentResourceType);
        if ((_interactableItems.Count == 0 || current == null || IsSatisfied(current)) && !TryResetResourceData()) return null;
        var camera = _cameraController.CameraPositionController.GetWorldPosition();
        return _itemsInSight.Choose(_interactableItems.OrderBy(item => Vector3.Distance(item.GetRectCenterWorldPosition(), camera)));
    }

    /// <summary>The next goods that are missing and stand in the open.</summary>
    private bool TryResetResourceData()
    {
        _requirements.RemoveAll(IsSatisfied);
        foreach (var needed in _requirements)
        {
            FillMapItems(_resourceItemSearcher.FindAllMapItemsInMap(_mapLoadManager.GetActiveMapIndex() ?? "", needed.SubType));
            if (_interactableItems.Count == 0) continue;
            _currentResourceType = needed.SubType;
            return true;
        }

        return false;
    }

    private void FillMapItems(MapItemSearchResult found)
    {
        _interactableItems.Clear();
        _interactableItems.AddRange(found.DirectlyInteractableItems.Where(CanBeCollected));
    }

    /// <summary>Something that can be cleared, not a building that makes it.</summary>
    internal static bool CanBeCollected(MapItemDefinition item) =>
        !item.ItemType.IsBuilding() && (item.IsDestroyable || item.ItemType.IsClearableMapItem());

    private bool IsSatisfied(ExchangeData needed) => IsSatisfied(needed, _data);

    private bool IsSatisfied(ExchangeData needed, ChainResourceHintData? chain) =>
        _inventoryManager.GetValue(needed.Type, needed.SubType) >= needed.Value || chain?.IsCovered(needed.SubType) == true;

    private void EndChain(bool withLastMove)
    {
        _nextStep?.Stop();
        if (_data is not { SourceMapItem: var source }) return;
        _pictures.ClearOtherWorldPointers(null);
        var missing = _requirements.FirstOrDefault();
        (_data, _currentResourceType) = (null, -1);
        _requirements.Clear();
        _interactableItems.Clear();
        if (withLastMove && missing == null)
        {
            LookAt(source);
            Tween.Delay(1, () => _isChainActive = _data != null).On(this); // also if the player stops the camera
            return;
        }

        _isChainActive = false;
        if (withLastMove) _taskHintHelper.ShowResourceItem(missing!.SubType);
    }
}
