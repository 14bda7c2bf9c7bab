namespace BrindleCove.Game.Shop.Ads;

/// <summary>The places that offer a film. Content, settings and saves know them by these texts.</summary>
public static class AdKeys
{
    public const string EnergyShop = "EnergyBuyPopupAd";
    public const string Hud = "HudEnergyAd";
    public const string Chest = "ChestAd";
    public const string Furnace = "FurnacePopupAd";
    public const string Heist = "HeistPopupAd";
    public const string SlotShop = "SlotShopPopupAd";
    public const string MergeShop = "MergeShopPopupAd";
    public const string MerchantOrder = "MerchantOrderAd";

    public static readonly IReadOnlyList<string> Places = [EnergyShop, Hud, Chest, Furnace, Heist, SlotShop, MergeShop, MerchantOrder];

    /// <summary>No place: counts the films of all of them.</summary>
    public const string DailyLimit = "AdDailyLimit";
}
