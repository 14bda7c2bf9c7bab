/*
 * Fills the token shop when it starts: first a film offer, if there is ad info and the ad can be
 * activated, then the gem packs. The items handle their own clicks; the film item also gets the
 * popup, so that it can close it.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Live.Cave.Tokens;

/// <summary>More tokens: for a film, where there is one, and for gems.</summary>
public sealed class SlotShopPopup : BrcBasePopup
{
    [Inject] private readonly RewardedAdInfoManager _rewardedAdInfoManager = null!;
    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly SlotSpendGainListener _tokens = null!;

    public RectTransform ItemRoot { get; set; } = null!; // both are set by the template
    public LocalizedLabelUI HintText { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        // Takes the limit from the listener that hands out the tokens, so the hint agrees with
        // what is counted.
        HintText.SetLocalizationTextKey("cave.more.hint", _tokens.EnergyInText);
        if (_rewardedAdInfoManager.GetRewardedAdInfo(AdKeys.SLOT_SHOP_POPUP_AD) is { } info
            && _adActivationManager.IsAdActivateable(AdKeys.SLOT_SHOP_POPUP_AD))
            ShopTemplates.Film.Create(ItemRoot).Init(info, this);
        // Orders start at 1, as Init expects; the popup's name goes into the purchase log.
        for (var order = 1; order <= ShopTemplates.Packs; order++) ShopTemplates.Pack.Create(ItemRoot).Init(order, nameof(SlotShopPopup));
    }
}
