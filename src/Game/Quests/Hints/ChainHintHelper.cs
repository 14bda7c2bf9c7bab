using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.Guides.Kinds;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>
/// Leads from one source to the next until a building has all it needs, and back to the building. The player has asked for the first one;
/// after that a signpost shows the way to what they don't see. Whoever likes to find things sees one of a kind, and more only when they
/// have got nowhere for long. Another guide, a window, a lesson or a journey ends it.
/// </summary>
public sealed class ChainHintHelper : Component
{
    private const float SecondsBetweenLooks = 0.5f;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly HintChain _chain = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly GoalView _goalView = null!;
    [Inject] private readonly GuidePurpose _purpose = null!;
    [Inject] private readonly GuidePictures _pictures = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _bubbles = null!;

    private Action<int>? _lookElsewhere;
    private Routine? _nextStep;

    /// <summary>The building for which the player looked for goods when a window came between.</summary>
    private (MapItemDefinition Building, Func<bool> IsFilled)? _interrupted;

    public bool IsChainHintActive() => _chain.IsFollowed;

    /// <param name="data">What the building needs.</param>
    /// <param name="found">Where the first goods stand.</param>
    /// <param name="lookElsewhere">Told the first missing goods, once none that are missing stand in the open.</param>
    public void StartChain(ChainResourceHintData data, MapItemSearchResult found, Action<int> lookElsewhere)
    {
        _guideManager.ResetGuide();
        Stop();
        _interrupted = null;
        _lookElsewhere = lookElsewhere;
        _chain.Begin(data, found);
        MoveStep();
    }

    protected override void OnCreate()
    {
        Listen<InventoryUpdatedSignal>(signal =>
        {
            if (signal.Type == ExchangeType.ResourceItem) _chain.NoteStock(signal.SubType, signal.Current);
        });
        Listen<GuideStartedSignal>(signal =>
        {
            _interrupted = null; // in the window they have asked for something else
            if (signal.Guide is not MapItemGuide { Target: { } target } || !_chain.IsSource(target)) GiveWay();
        });
        Listen<GuidePurposeMetSignal>(() =>
        {
            if (_chain.Data != null) GoOn(); // goods fly for a while: their next source may have been marked already
        });
        Listen<MapItemRemoveProcessEndedSignal>(OnRemoved);
        Listen<MapLoadingStartedSignal>(Stop);
        Listen<ExpeditionChangeStartedSignal>(Stop);
        Listen<TutorialStepStartedSignal>(Stop);
        Listen<PopupShowStartedSignal>(() =>
        {
            if (_chain.Data is { } chain) _interrupted = (chain.SourceMapItem, _chain.FillingOf(chain));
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
        if (_interrupted is not var (building, isFilled)) return;
        _interrupted = null;
        if (!IsHere(building) || !isFilled()) return;
        _guideManager.ResetGuide();
        _bubbles.ClearAll();
        _goalView.ShowUnasked(() => LookAt(building));
    }

    /// <summary>The list of quests may have sent them for something that home needs.</summary>
    private bool IsHere(MapItemDefinition building) => building.MapIndex == _mapLoadManager.GetActiveMapIndex();

    private void LookAt(MapItemDefinition building)
    {
        if (IsHere(building) && !_goalView.MoveTo(building.GetRectCenterWorldPosition()))
            _pictures.PlacePassingSignpost(building, onArrival: () => Open(building));
    }

    /// <summary>It has all it needs, and they have asked to get there.</summary>
    private void Open(MapItemDefinition building)
    {
        if (!_popupManager.IsAnyPopupOpen() && _mapLoadManager.GetActiveMap()?.MapItemsController.Find(building) is { } item
            && !_mapInteractionManager.IsMapItemLocked(item) && BuildingMapItemBehaviour.CanBeOpened(item))
            _signalBus.Fire(new MapItemTouchSuccessSignal(item));
    }

    private void Stop()
    {
        if (_chain.Data != null) _pictures.ClearOtherWorldPointers(null);
        GiveWay();
    }

    /// <summary>Leaves all pictures where they are: they may be those of another guide.</summary>
    private void GiveWay()
    {
        _nextStep?.Stop();
        if (_chain.Data == null) return;
        _chain.Forget();
        _chain.IsFollowed = false;
    }

    private void OnRemoved(MapItemRemoveProcessEndedSignal signal)
    {
        if (_chain.Data == null || !_chain.IsSource(signal.MapItem.Definition)) return;
        if (!signal.IsCompletelyRemoved)
        {
            Stop();
            return;
        }

        if (signal.MapItem.Definition.IsDestroyable) _chain.RemoveSource(signal.MapItem.Definition);
        _nextStep?.Stop();
        var goods = _chain.Goods;
        if (_chain.FindNext() is not { } next) GoOn();
        else if (_restingPlayer.IsFinder && _chain.Goods == goods) _nextStep = StartRoutine(PointWhenLost());
        else _goalView.ShowUnasked(() => PointAt(next));
    }

    private void MoveStep()
    {
        if (_chain.FindNext() is { } next) PointAt(next);
        else EndChain();
    }

    private void PointAt(MapItemDefinition source) => _purpose.Lead(_chain.EndOfStep(), () => _guideManager.AddMapItemGuide(source));

    private IEnumerator PointWhenLost()
    {
        var since = Time.SceneNow;
        while (!_restingPlayer.SeeksInVain(since)) yield return Wait.Seconds(SecondsBetweenLooks);
        _goalView.ShowUnasked(MoveStep);
    }

    private void GoOn()
    {
        _nextStep?.Stop();
        _nextStep = _restingPlayer.Await(() => _goalView.ShowUnasked(MoveStep));
    }

    /// <summary>Back to the building that has all it needs, or to what doesn't stand in the open.</summary>
    private void EndChain()
    {
        if (_chain.Data is not { SourceMapItem: var source }) return;
        var missing = _chain.Missing;
        Stop();
        if (missing != null)
        {
            _lookElsewhere!(missing.SubType);
            return;
        }

        _chain.IsFollowed = true;
        LookAt(source);
        Tween.Delay(1, () => _chain.IsFollowed = _chain.Data != null).On(this); // also if the player stops the camera
    }
}
