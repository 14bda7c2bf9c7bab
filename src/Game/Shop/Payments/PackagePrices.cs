using System.Globalization;

namespace BrindleCove.Game.Shop.Payments;

/// <summary>Prices as players read them.</summary>
public static class PackagePrices
{
    /// <summary>"-" for a package whose price nobody knows yet.</summary>
    public static string GetLocalizedPriceString(this Package package) =>
        package.IsFree ? "free"
        : package.IsInGame ? package.InGamePrice!.Amount.ToString(CultureInfo.InvariantCulture)
        : (package.StoreVendorInfo ?? package.PelkoVendorInfo)?.LocalizedPriceString ?? "-";
}
