using System.Globalization;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Shop.Payments;

/// <summary>Names and prices as players read them.</summary>
public static class PaymentPackageExtensions
{
    /// <summary>Everywhere the same, so that they know it again.</summary>
    public static string GetTitle(this Package package, LocalizationManager texts) =>
        texts.GetLocalizedString(package.Attributes.Title ?? package.Name);

    /// <summary>"-" for a package whose price nobody knows yet.</summary>
    public static string GetLocalizedPriceString(this Package package, LocalizationManager texts) =>
        package.IsFree ? texts.GetLocalizedString("gembutton.free")
        : package.IsInGame ? package.InGamePrice!.Amount.ToString(CultureInfo.InvariantCulture)
        : (package.StoreVendorInfo ?? package.PelkoVendorInfo)?.LocalizedPriceString ?? "-";

    /// <summary>Notes that the store has told nothing of this package, so that the price is the backend's.</summary>
    /// <param name="className">Who shows it.</param>
    public static void NoteMissingInfo(this Package package, ConnectionManager connection, string className, string methodName)
    {
        if (package.IsInGame || package.StoreVendorInfo != null) return;
        LogManager.sendLogErrorEvent(
            "Product Info is null", LogPriority.HIGH, className, methodName,
            new Dictionary<string, object?>
            {
                ["packageInfo"] = new Dictionary<string, object?>
                {
                    ["Id"] = package.Id,
                    ["Name"] = package.Name,
                    ["networkType"] = connection.GetNetworkType(),
                    ["internetStatus"] = connection.InternetStatus.ToString(),
                },
            });
    }

    /// <summary>The price is known: the store has told it, or the game takes nothing but what the player has.</summary>
    public static bool IsPriceActive(this Package package) => package.IsInGame || package.StoreVendorInfo != null;

    /// <summary>How much less it costs than the same things one by one.</summary>
    public static string GetDiscountText(this Package package, LocalizationManager texts) =>
        texts.GetLocalizedString("special_offer_discount", "value", texts.GetLocalizedPercent(package.Attributes.Discount / 100f));

    /// <summary>What a package cost before so many percent were taken off.</summary>
    /// <param name="package">At its price of today.</param>
    /// <param name="discountPercent">Below 100.</param>
    /// <param name="languageCode">For the numbers.</param>
    public static string GetPreDiscountPriceString(this Package package, int discountPercent, string languageCode)
    {
        if (package.InGamePrice is { } price)
            return (price.Amount + (price.Amount * (float)discountPercent / (100 - discountPercent)))
                .ToString(CultureInfoExtensions.TryGetCultureInfo(languageCode));
        return package.StoreVendorInfo is { LocalizedPrice: var money }
            ? (money + (money * discountPercent / (100 - discountPercent))).ToString("C", CultureInfo.CurrentCulture)
            : "-";
    }
}
