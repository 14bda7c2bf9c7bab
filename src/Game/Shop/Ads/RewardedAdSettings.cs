namespace BrindleCove.Game.Shop.Ads;

/// <summary>How many films a day, by server settings. The names are theirs; what is missing is 0, and closed.</summary>
public sealed class RewardedAdSettings
{
    public int AD_DAILY_LIMIT { get; set; }
    public int AD_REFRESH_TIME_IN_SECONDS { get; set; }
    public int ENERGY_BUY_POPUP_AD_LIMIT { get; set; }
    public int HUD_ENERGY_AD_LIMIT { get; set; }
    public int CHEST_AD_LIMIT { get; set; }
    public int FURNACE_POPUP_AD_LIMIT { get; set; }
    public int SLOT_SHOP_POPUP_AD_LIMIT { get; set; }
    public int MERGE_SHOP_POPUP_AD_LIMIT { get; set; }
    public int MERCHANT_ORDER_AD_LIMIT { get; set; }
    public int HEIST_POPUP_AD_LIMIT { get; set; }

    /// <param name="stringKey">One of <see cref="AdKeys"/>; for any other there are no films.</param>
    public int GetIntValue(string stringKey) => stringKey switch
    {
        AdKeys.DailyLimit => AD_DAILY_LIMIT,
        AdKeys.EnergyShop => ENERGY_BUY_POPUP_AD_LIMIT,
        AdKeys.Hud => HUD_ENERGY_AD_LIMIT,
        AdKeys.Chest => CHEST_AD_LIMIT,
        AdKeys.Furnace => FURNACE_POPUP_AD_LIMIT,
        AdKeys.SlotShop => SLOT_SHOP_POPUP_AD_LIMIT,
        AdKeys.MergeShop => MERGE_SHOP_POPUP_AD_LIMIT,
        AdKeys.MerchantOrder => MERCHANT_ORDER_AD_LIMIT,
        AdKeys.Heist => HEIST_POPUP_AD_LIMIT,
        _ => -1,
    };
}
