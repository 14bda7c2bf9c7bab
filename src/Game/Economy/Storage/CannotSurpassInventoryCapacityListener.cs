/*
 * Answers each refusal for lack of room with either a tooltip or the upgrade popup. If no upgrade
 * is possible, only the tooltip comes. Otherwise refusals are counted, and once there are more
 * than the configured limit in close succession, the popup opens; for a while after that, each
 * further refusal leads straight to it.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Storage.Popup;

namespace BrindleCove.Game.Economy.Storage;

/// <summary>Tells the player that there is no room, and when they keep trying, offers more of it if they can have it.</summary>
public sealed class CannotSurpassInventoryCapacityListener : Service
{
    private const float SUCCESSIVE_SURPASS_COUNT_RESET_DURATION = 120;
    private const float SHOW_UPGRADE_POPUP_RESET_DURATION = 120;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly InventoryUpgradeController _inventoryStageController = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private int _successiveSurpassAlertCount;
    /// <summary>
    /// The lowest value makes the time since the last alert or popup huge, so the first refusal
    /// starts a new count and no popup passes for recent.
    /// </summary>
    private double _lastSurpassAlertTime = double.MinValue;
    private double _lastUpgradePopupShownTime = double.MinValue;
    private int _surpassAlertLimitBeforePopup;

    public override IReadOnlyList<IService?> GetDependencies() => [_popupManager, _inventoryStageController, _configurationManager];

    protected override IEnumerator InitializeManager()
    {
        _surpassAlertLimitBeforePopup = _configurationManager.GetIntConfiguration("inventory.capacity.surpass.alert.limit.beforePopup", 5);
        Listen<InventoryCapacitySurpassForbiddenSignal>(OnSurpassForbidden);
        SetManagerReady();
        yield break;
    }

    private void OnSurpassForbidden()
    {
        // Within 120 seconds of the last offer the count is skipped. Each offer renews that time,
        // even if the popup was still open.
        if (!_inventoryStageController.CanUpgradeInventory()) Remark("tooltip.inventory.full");
        else if (Time.RealNow - _lastUpgradePopupShownTime < SHOW_UPGRADE_POPUP_RESET_DURATION) OfferUpgrade();
        else CountAlert();
    }

    private void CountAlert()
    {
        // Measured from the previous alert, not from the first, so a row of alerts may last longer
        // than 120 seconds. It must be read before the time is overwritten below.
        var isFirst = Time.RealNow - _lastSurpassAlertTime > SUCCESSIVE_SURPASS_COUNT_RESET_DURATION;
        _successiveSurpassAlertCount = isFirst ? 1 : _successiveSurpassAlertCount + 1;
        _lastSurpassAlertTime = Time.RealNow;
        // With a limit of 5, alerts 1 to 5 remark and the 6th offers the upgrade. While a tooltip
        // is still showing, the offer waits, but the count goes on, so the next alert after it has
        // gone can bring the popup.
        if (_successiveSurpassAlertCount <= _surpassAlertLimitBeforePopup || _tooltip.IsShowing)
        {
            Remark("tooltip.inventory.full.upgradeBackpack");
            return;
        }
        OfferUpgrade();
        _successiveSurpassAlertCount = 0;
    }

    private void Remark(string textKey)
    {
        if (!_tooltip.IsShowing) _tooltip.AnimateShow(textKey);
    }

    private void OfferUpgrade()
    {
        var offer = new InventoryPreUpgradePopupData
        {
            OpenLogConstant = LogConstants.INVENTORY_UPGRADE_OPENED_BY_COMP,
            RequiredItems = _inventoryStageController.GetUpgradeRequirements(),
        };
        if (!_popupManager.IsOpen(offer.Name)) _popupManager.Show(offer);
        _lastUpgradePopupShownTime = Time.RealNow;
    }
}
