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
        AdKeys.AD_DAILY_LIMIT => AD_DAILY_LIMIT,
        AdKeys.ENERGY_BUY_POPUP_AD => ENERGY_BUY_POPUP_AD_LIMIT,
        AdKeys.HUD_ENERGY_AD => HUD_ENERGY_AD_LIMIT,
        AdKeys.CHEST_AD => CHEST_AD_LIMIT,
        AdKeys.FURNACE_POPUP_AD => FURNACE_POPUP_AD_LIMIT,
        AdKeys.SLOT_SHOP_POPUP_AD => SLOT_SHOP_POPUP_AD_LIMIT,
        AdKeys.MERGE_SHOP_POPUP_AD => MERGE_SHOP_POPUP_AD_LIMIT,
        AdKeys.MERCHANT_ORDER_AD => MERCHANT_ORDER_AD_LIMIT,
        AdKeys.HEIST_POPUP_AD => HEIST_POPUP_AD_LIMIT,
        _ => -1,
    };
}
