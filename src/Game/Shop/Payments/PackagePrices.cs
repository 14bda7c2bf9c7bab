using System.Globalization;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Shop.Payments;

/// <summary>Prices as players read them.</summary>
public static class PackagePrices
{
    /// <summary>"-" for a package whose price nobody knows yet.</summary>
    public static string GetLocalizedPriceString(this Package package, LocalizationManager texts) =>
        package.IsFree ? texts.GetLocalizedString("gembutton.free")
        : package.IsInGame ? package.InGamePrice!.Amount.ToString(CultureInfo.InvariantCulture)
        : (package.StoreVendorInfo ?? package.PelkoVendorInfo)?.LocalizedPriceString ?? "-";
}
