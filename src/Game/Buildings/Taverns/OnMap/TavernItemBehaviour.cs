using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Unlocks.Popup;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Taverns.OnMap;

/// <summary>The tavern on the map: a tap opens it, it works while it is open, and an arrow calls when something can be cooked.</summary>
public sealed class TavernItemBehaviour : BuildingMapItemBehaviour
{
    private const string Open = "Producing";
    private const string Closed = "Idle";

    [Inject] private readonly ITavernManager _tavernManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LockedFeatures _lockedFeatures = null!;
    [Inject(Optional = true)] private readonly IStationaryGuideManager? _stationaryGuideManager = null;

    private SkeletonAnimatedItemBehaviour? _figure;

    /// <summary>Calls when something can be cooked.</summary>
    public ITemplate? ReadyArrowTemplate { get; set; }

    public override void Init()
    {
        if (_stationaryGuideManager == null) return;
        _figure = MapItem.Behavivours.OfType<SkeletonAnimatedItemBehaviour>().FirstOrDefault();
        SubscribeSignals();
        IsInitialized = true;
        RefreshInteractionArrow();
        StartRoutine(ShowState());
    }

    public override void Dispose()
    {
        base.Dispose();
        _stationaryGuideManager?.RemoveStationaryGuide(MapItem);
    }

    public override bool MapItemOnClickHandler()
    {
        _popupManager.Queue(new TavernPopupData(MapItem.Definition));
        return true;
    }

    public override bool CheckClickRequirements() =>
        CheckLevelRequirementAndApplyAction() && (!IsReachableForClick() || CheckQuestRequirement(triggerQuestRequireAction: true));

    public override void LevelLockedAction(LevelUnlockableBuildingInfo buildingInfo)
    {
        var isInSight = !MetaManager.HasMetaType(MapItem.Definition, MetaType.VisibleUnderCloud);
        if (isInSight && buildingInfo.UnlockLevel == ComingSoonLevel)
        {
            base.LevelLockedAction(buildingInfo);
            return;
        }

        if (isInSight) SoundManager.PlaySoundIfExists("failedAction");
        _lockedFeatures.Explain(FeatureType.Tavern, buildingInfo.UnlockLevel);
    }

    public override void SubscribeSignals()
    {
        Listen<TavernOpenedSignal>(_ => Change(Open));
        Listen<TavernClosedSignal>(_ => Change(Closed));
        Listen<InventoryUpdatedSignal>(_ => Refresh());
        Listen<TavernSlotOpenedSignal>(_ => Refresh());
        Listen<TavernSlotClosedSignal>(_ => Refresh());
        Listen<GuideResetSignal>(_ => Refresh());
    }

    public override void RefreshView() { }

    public override void ExecuteRefreshInteractionArrow()
    {
        if (_stationaryGuideManager == null) return;
        if (_tavernManager.IsAnyOrderCookable(MapItem.Definition)) _stationaryGuideManager.AddStationaryGuide(MapItem, ReadyArrowTemplate);
        else _stationaryGuideManager.RemoveStationaryGuide(MapItem);
    }

    private IEnumerator ShowState()
    {
        if (_figure == null || _tavernManager.GetTavernModel(MapItem.Definition.MapIndex, MapItem.Definition.Id!) is not { } tavern) yield break;
        while (!_figure.IsInitialized) yield return null;
        _figure.SetAnimation(tavern.State == TavernState.Closed ? Closed : Open, true);
    }

    private void Change(string animation)
    {
        if (!IsInitialized) return;
        _figure?.SetAnimation(animation, true);
        RefreshInteractionArrow();
    }

    private void Refresh()
    {
        if (IsInitialized) RefreshInteractionArrow();
    }
}
