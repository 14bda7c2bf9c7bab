/*
 * Backs the part of the market window that offers a rewarded film in place of an order.
 * MerchantBoard calls Init before it hangs up the film's note, and the info, market and merchant
 * kept there are what OnWatched later passes on. The remove button goes through a confirmation
 * popup, which runs DeleteAd only if the player agrees.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <summary>The stall while a film is chosen.</summary>
public sealed class MerchantAdDetailItem : Component
{
    [Inject] private readonly IMerchantManager _merchantManager = null!;
    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private RewardedAdInfo _info = null!; // these three are set by Init
    private MapItemDefinition _definition = null!;
    private MerchantModel _merchant = null!;

    // Set by the template.
    public RewardedAdButton WatchAdButton { get; set; } = null!;
    public VelButton RemoveAdButton { get; set; } = null!;

    /// <summary>False if there is nothing to watch.</summary>
    public bool Init(RewardedAdInfo? info, MapItemDefinition definition, MerchantModel merchant)
    {
        // A null info or an empty reward list leaves the fields and the button as they were;
        // MerchantBoard.AddAd then creates no note, and relies on true meaning that info isn't
        // null.
        if (info is not { AdRewards.Count: > 0 }) return false;
        (_info, _definition, _merchant) = (info, definition, merchant);
        WatchAdButton.Init(AdKeys.MERCHANT_ORDER_AD, OnWatched);
        return true;
    }

    public void SetVisible(bool on) => Object.SetActive(on);

    protected override void OnCreate()
    {
        RemoveAdButton.Clicked.Add(() =>
        {
            if (_popupManager.IsOpen<MerchantPopup>())
                _popupManager.Show(new MerchantAdDeleteConfirmationPopupData(_merchantManager.DeleteAd));
        });
    }

    private void OnWatched()
    {
        _adActivationManager.InitCustomTimeRegister(AdKeys.MERCHANT_ORDER_AD);
        _merchantManager.PostAdOrderWatchAction(_definition, _merchant, _info.AdRewards, WatchAdButton.Transform);
    }
}
