namespace BrindleCove.Game.Shop.Payments;

public static class PaymentConstants
{
    public const string UsdIsoCode = "USD";
    public const string VendorIdGoogle = "google";
    public const string VendorIdApple = "apple";

    /// <summary>The store whose prices count here.</summary>
    public const string VendorStoreId = VendorIdGoogle;

    /// <summary>Season passes in the catalogue.</summary>
    public const string IapCategoryGoldPass = "Pass";

    /// <summary>Tells the backend how it is paid: by no phone's store, but the game's own.</summary>
    public const string Gateway = "dummy";
}
