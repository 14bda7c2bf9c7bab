/*
 * Keeps a market's arrow and order board on the map in step with the game. After Init, most
 * signals go through RefreshIf, which asks for a new arrow and has the board read its orders
 * again; a change of the item's animation starts the delivery push instead. What can be served or
 * watched is asked of the merchant manager each time, so no state of the orders is held here.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Merchant.OnMap;

/// <summary>The market on the map: a tap opens it, and an arrow calls when a customer can be served or a film watched.</summary>
public sealed class MerchantItemBehaviour : BuildingMapItemBehaviour
{
    [Inject] private readonly IMerchantManager _merchantManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;

    /// <summary>Over the stall while a film can be watched there.</summary>
    public ITemplate? AdArrowTemplate { get; set; }
    public ITemplate? ReadyArrowTemplate { get; set; }
    public OrderBoardBehaviour Board { get; set; } = null!; // set by the template

    public override void Init()
    {
        SubscribeSignals();
        // RefreshIf drops signals until this is set, so it has to come before anything is expected
        // to react.
        IsInitialized = true;
        RefreshInteractionArrow();
    }

    public override void Dispose()
    {
        base.Dispose();
        // The guide manager holds the arrow under this map item, so it has to be told to take it
        // away.
        _stationaryGuideManager.RemoveStationaryGuide(MapItem);
    }

    public override bool MapItemOnClickHandler()
    {
        _popupManager.Queue(new MerchantPopupData(MapItem.Definition));
        return true;
    }

    public override void SubscribeSignals()
    {
        // Drawn orders ask for goods only, so a change in coins or experience alone makes none of
        // them ready.
        Listen<DelayedInventoryUpdatedSignal>(signal => RefreshIf(signal.HasType(ExchangeType.ResourceItem)));
        Listen<RestorationFinishedSignal>(signal => RefreshIf(signal.MapItemDefinition == MapItem.Definition));
        // Compares references: only the very model that the manager gives for this market counts,
        // not one with equal values.
        Listen<MerchantOrderAddedSignal>(signal => RefreshIf(signal.MerchantModel == Merchant));
        // Names the order but not its market, so each initialized market refreshes.
        Listen<MerchantOrderDeleteStartedSignal>(_ => RefreshIf(true));
        Listen<MerchantAdDeletedSignal>(_ => RefreshIf(true));
        Listen<MerchantAdRemoveTimerEndSignal>(_ => RefreshIf(true));
        Listen<MapItemAnimationChangedSignal>(signal =>
        {
            if (signal.MapItemDefinition == MapItem.Definition) StartRoutine(SendDelivery());
        });
        Listen<AdTimerFinishedSignal>(_ => RefreshIf(true));
        Listen<AdRewardCallbackSignal>(_ => RefreshIf(true)); // it may have been the last film of the day
        Listen<GuideResetSignal>(_ => RefreshIf(true));
    }

    public override void RefreshView() { }

    public override void ExecuteRefreshInteractionArrow()
    {
        // A film goes before orders: if both are ready, the film's arrow shows. The question about
        // films names no market, the one about orders does. With neither, the arrow is null and
        // the call below hides the guide.
        var arrow = _merchantManager.IsAdReadyToWatch() ? AdArrowTemplate
            : _merchantManager.IsAnyOrderReadyToComplete(MapItem.Definition.MapIndex, MapItem.Definition.Id!) ? ReadyArrowTemplate
            : null;
        _stationaryGuideManager.ShowStationaryGuide(MapItem, arrow != null, arrow);
    }

    /// <summary>
    /// Looked up at each use, so a model that the manager has replaced is not kept here.
    /// </summary>
    private MerchantModel? Merchant => _merchantManager.GetMerchantModel(MapItem.Definition.MapIndex, MapItem.Definition.Id!);

    /// <summary>The stall gives it a push as soon as the player looks there again.</summary>
    private IEnumerator SendDelivery()
    {
        while (_popupManager.IsAnyPopupOpen()) yield return null;
        MapItem.Transform.Punch(new(0.06f, -0.06f, 0), 0.6f, 4).On(this);
    }

    private void RefreshIf(bool concernsThis)
    {
        if (!concernsThis || !IsInitialized) return;
        RefreshInteractionArrow();
        Board.RefreshOrders();
    }
}
