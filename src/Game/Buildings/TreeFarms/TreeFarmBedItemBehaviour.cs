/*
 * Draws one tree bed on the map and answers taps on it and on its arrow. The state isn't kept here
 * but read from ITreeFarmManager's model whenever it is needed. Init has the model checked and
 * draws the bed; from then on the signals from OnEnable lead through RefreshIfMine to RefreshView,
 * which redraws the plant and sets or removes the arrow. A tap on the bed claims a depleted tree
 * or opens the window, and a tap on the arrow tries to start production directly.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Buildings.TreeFarms.Popup;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>A tree bed as it lies on the map. An arrow calls when its tree is thirsty, and waters it.</summary>
public sealed class TreeFarmBedItemBehaviour : BedItemBehaviour
{
    private const float TreeHeight = 2.4f;

    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly ItemTaps _itemTaps = null!;
    [Inject] private readonly ScreenInteractionHandler _screenInteractionHandler = null!;
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;

    public ITemplate WaterWaitingGuide { get; set; } = ArrowTemplates.WorldArrowPrefab;

    public override bool IsReadyForPlayer => IsInitialized && State is (TreeFarmState.ReadyToClaim or TreeFarmState.Depleted);

    public override void Init()
    {
        _treeFarmManager.CheckInitial(MapItem.Definition);
        SetSelected(false);
        // Until this is set, RefreshIfMine and the guide reset do nothing, so an early signal
        // can't draw a bed whose model wasn't checked yet.
        IsInitialized = true;
        RefreshView();
    }

    public override void Dispose()
    {
        base.Dispose();
        // The guide manager holds the arrow, keyed by the map item, so it has to be told when the
        // bed goes.
        RemoveArrow();
    }

    public override bool MapItemOnClickHandler()
    {
        if (!IsLevelUnlocked()) return false;
        // A depleted tree leaves nothing to choose, so one tap claims it. All other states, empty
        // and ripe alike, open the window.
        if (State == TreeFarmState.Depleted) _treeFarmManager.ClaimDepleted(MapItem.Definition);
        else _popupManager.Queue(new TreeFarmPopupData(MapItem));
        return true;
    }

    public override void RefreshView()
    {
        var model = _treeFarmManager.GetTreeFarmModel(MapItem.Definition);
        // An empty bed has no tree to draw. Otherwise the state's name is part of what ShowPlant
        // is asked for, so renaming a TreeFarmState value affects the picture.
        if (model.State == TreeFarmState.Empty) Plants.Clear();
        else ShowPlant(model.RanchItemSubType, model.State.ToString(), model.TreeBedType);
        RefreshArrow();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen<TreeFarmTreePurchasedSignal>(signal => RefreshIfMine(signal.MapItemDefinition, isPlanted: true));
        Listen<TreeFarmStartedSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<TreeFarmProductionReadySignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<TreeFarmClaimedSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<TreeFarmExpirationClaimedSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        // Removes the arrow whatever the state is; the next RefreshView or guide reset brings it
        // back if the tree still waits.
        Listen<ExpeditionChangeStartedSignal>(RemoveArrow);
        Listen<GuideResetSignal>(() =>
        {
            if (IsInitialized) RefreshArrow(); // whoever was led here had another arrow in its place
        });
    }

    private Vector3 UITreeTopAnchor => MapItem.GetRectCenterWorldPosition() + new Vector3(0, TreeHeight, 0);
    private TreeFarmState State => _treeFarmManager.GetTreeFarmModel(MapItem.Definition).State;

    /// <summary>A tap on the arrow; without water the window tells where it comes from.</summary>
    private void WaterWaitingGuideCallback()
    {
        // Asked before the interaction is discarded, so a tap that does nothing here isn't
        // discarded either.
        if (_popupManager.IsAnyPopupOpen() || _mapInteractionManager.IsMapItemLocked(MapItem)) return;
        _screenInteractionHandler.DiscardInteraction(); // it was no tap on what lies behind the arrow
        // If production didn't start, the tap is passed on as one on the bed itself, which opens
        // the window for a waiting tree.
        if (!_treeFarmManager.StartProduction(MapItem.Definition)) _itemTaps.Tap(MapItem);
    }

    private void RefreshArrow()
    {
        // Runs with each RefreshView, so a tree that stops waiting loses its arrow with the same
        // signal that redraws it.
        if (State != TreeFarmState.Waiting || !IsLevelUnlocked()) RemoveArrow();
        else
            _stationaryGuideManager.AddStationaryGuide(MapItem, WaterWaitingGuide, WaterWaitingGuideCallback, UITreeTopAnchor);
    }

    private void RemoveArrow() => _stationaryGuideManager.RemoveStationaryGuide(MapItem);

    private void RefreshIfMine(MapItemDefinition bed, bool isPlanted = false)
    {
        // A signal may concern another bed; the definition's id tells whether it is this one.
        if (!IsInitialized || bed.Id != MapItem.Definition.Id) return;
        RefreshView();
        // Comes after RefreshView, which has put the new plant there to sprout.
        if (isPlanted) Plants.Sprout();
    }
}
