namespace BrindleCove.Game.Shop.Ads;

/// <summary>The places that offer a film. Content, settings and saves know them by these texts.</summary>
public static class AdKeys
{
    public const string ENERGY_BUY_POPUP_AD = "EnergyBuyPopupAd";
    public const string HUD_ENERGY_AD = "HudEnergyAd";
    public const string CHEST_AD = "ChestAd";
    public const string FURNACE_POPUP_AD = "FurnacePopupAd";
    public const string HEIST_POPUP_AD = "HeistPopupAd";
    public const string SLOT_SHOP_POPUP_AD = "SlotShopPopupAd";
    public const string MERGE_SHOP_POPUP_AD = "MergeShopPopupAd";
    public const string MERCHANT_ORDER_AD = "MerchantOrderAd";

    public static readonly IReadOnlyList<string> Places =
    [
        ENERGY_BUY_POPUP_AD, HUD_ENERGY_AD, CHEST_AD, FURNACE_POPUP_AD, HEIST_POPUP_AD, SLOT_SHOP_POPUP_AD, MERGE_SHOP_POPUP_AD,
        MERCHANT_ORDER_AD,
    ];

    /// <summary>A preference. 1: the makers see the films that players see.</summary>
    public const string IGNORE_TEST_ADS = "IgnoreTestAds";

    /// <summary>No place: counts the films of all of them.</summary>
    public const string AD_DAILY_LIMIT = "AdDailyLimit";

    /// <summary>A text over the window that shows what a film has paid.</summary>
    public const string RewardTitle = "rewarded.ad.reward.popup.title";

    /// <summary>A text for whoever asks for a film when there is none.</summary>
    public const string NotAvailable = "rewarded_ads_not_available";
}
