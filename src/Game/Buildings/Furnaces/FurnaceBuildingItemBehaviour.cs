using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>A furnace on the map: shows whether it rests, and calls when the player could win its prize right now.</summary>
public abstract class FurnaceBuildingItemBehaviour : BuildingMapItemBehaviour
{
    [Inject] protected readonly IRestorationManager RestorationManager = null!;
    [Inject] protected readonly PopupManager PopupManager = null!;
    [Inject] protected readonly IFurnaceManager FurnaceManager = null!;
    [Inject] protected readonly IStationaryGuideManager StationaryGuideManager = null!;

    public ITemplate ReadyInfoArrowTemplate { get; set; } = ArrowTemplates.WorldArrowPrefab;

    /// <summary>It gives no prizes until it has rested.</summary>
    protected bool IsResting => FurnaceManager.IsPrizeTimerExist(MapItem.Definition.MapIndex, MapItem.Definition.Id!);

    /// <summary>Or it still looks like one. Nobody works or calls there before its new look has come.</summary>
    protected bool IsRuin => !RestorationManager.IsWhole(MapItem.Definition) || RestorableItemBehaviour.IsRisingIn(MapItem);

    public override void Init()
    {
        SubscribeSignals();
        IsInitialized = true;
        Refresh();
    }

    public override void Dispose()
    {
        base.Dispose();
        StationaryGuideManager.RemoveStationaryGuide(MapItem);
    }

    /// <summary>What opens its window.</summary>
    public abstract BaseFurnacePopupData CreatePopupData();

    public override bool MapItemOnClickHandler()
    {
        if (!CheckProductCap(showTooltip: true)) return false;
        MapItem.OnClick();
        PopupManager.Queue(CreatePopupData());
        return true;
    }

    public void Refresh()
    {
        if (!IsInitialized) return;
        RefreshView();
        RefreshArrow();
    }

    public void RefreshArrow()
    {
        if (!IsInitialized || IsRuin) return;
        var isCalling =
            IsLevelUnlocked() && !IsResting && CheckProductCap(showTooltip: false) && FurnaceManager.IsFullyRefillable(MapItem.Definition);
        StationaryGuideManager.ShowStationaryGuide(MapItem, isCalling, ReadyInfoArrowTemplate);
    }

    /// <summary>False: it has given all that it ever will.</summary>
    public bool CheckProductCap(bool showTooltip)
    {
        if (!FurnaceManager.HasGivenAll(MapItem.Definition)) return true;
        if (showTooltip) TooltipComponent.AnimateShow("furnace_limit_reached");
        return false;
    }

    public override void SubscribeSignals()
    {
        Listen<FurnacePrizeCooldownFinishedSignal>(signal => RefreshIfMine(signal.MapItemDefinitionId));
        Listen<FurnacePrizeProgressionCompletedSignal>(signal => RefreshIfMine(signal.MapItemDefinitionId));
        Listen<RestorationFinishedSignal>(signal =>
        {
            if (signal.MapItemDefinition == MapItem.Definition) FurnaceManager.CheckInitial(MapItem.Definition);
        });
        Listen<RestorationAnimationFinishedSignal>(Refresh);
        Listen<TutorialStepEndedSignal>(RefreshArrow); // in its own lesson a prize may take less
        Listen<DelayedInventoryUpdatedSignal>(RefreshArrow);
        Listen<GuideResetSignal>(RefreshArrow);
    }

    /// <summary>Its arrow follows what the player holds, not where they can walk.</summary>
    public override void ExecuteRefreshInteractionArrow() { }

    private void RefreshIfMine(string id)
    {
        if (id == MapItem.Definition.Id) Refresh();
    }
}
