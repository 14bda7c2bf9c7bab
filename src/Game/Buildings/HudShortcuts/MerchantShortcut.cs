/*
 * Ties the market to its shortcut on the HUD plank: the merchant manager finds the building and
 * counts the orders that are ready, and the signals say when that count is stale.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Buildings.HudShortcuts;

public sealed class MerchantShortcut : HudShortcut
{
    [Inject] private readonly IMerchantManager _merchantManager = null!;

    public override ShortcutType ShortcutType => ShortcutType.Merchant;
    protected override MapItemTypeTuple Kind => new(MapItemType.MerchantBuilding, "Merchant");

    /// <summary>
    /// ShortcutArea passes a callback that only marks the plank as outdated, so several signals in
    /// one frame lead to a single refresh at its next update. Inventory changes are left out here
    /// because ShortcutArea listens for them itself.
    /// </summary>
    public override void SubscribeSignals(Action countAnew)
    {
        Listen<MerchantOrderAddedSignal>(countAnew);
        Listen<MerchantOrderDeleteStartedSignal>(countAnew);
        Listen<AdRewardCallbackSignal>(countAnew); // wherever it was seen, it may have been the last film of the day
        Listen<MerchantAdDeletedSignal>(countAnew);
        Listen<MerchantAdRemoveTimerEndSignal>(countAnew);
        Listen<AdTimerFinishedSignal>(countAnew);
    }

    protected override MapItemDefinition? FindBuilding() => _merchantManager.GetDefaultMapItemDefinition();
    protected override int CountOrders(MapItemDefinition building) => _merchantManager.GetReadyOrderCount(building.MapIndex, building.Id!);
    protected override PopupData WindowOf(MapItemDefinition building) => new MerchantPopupData(building);
}
