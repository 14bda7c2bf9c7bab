/*
 * Reports packages that are free outside the categories in Presents, that lack a store reference
 * or a positive price, or that share a store reference. Check passes the whole list to FaultsOf
 * along with each package, so that one can be compared with the others.
 */
using BrindleCove.ContentTools.Resources;
using BrindleCove.Game.Shop.Offers.Chain;
using BrindleCove.Game.Shop.Offers.Help;
using BrindleCove.Game.Shop.Offers.Present;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.ContentTools.Checks.Tables.Shop;

/// <summary>What isn't meant as a present has a price, and the store tells each package from the others.</summary>
public sealed class PriceRule : IContentRule
{
    private static readonly string[] Presents =
    [
        PopOfferManager.Category, ComplementaryOfferManager.IapCategoryComplementaryOffer, OfferConstants.IapChainOfferCategory,
    ];

    public IEnumerable<Mistake> Check(GameContent content)
    {
        var packages = OfflineStart.PackagesOf(content.Packages);
        return from package in packages
               from fault in FaultsOf(packages, package)
               select PackageRows.Wrong(package.Id, fault);
    }

    private static IEnumerable<string> FaultsOf(List<Package> packages, Package package)
    {
        if (package.IsFree && !Presents.Contains(package.Category)) yield return "everybody would get it for nothing. Give it a price.";
        // Ends the checks of store data for in-game packages; the one for free packages has
        // already run for them.
        if (package.IsInGame) yield break;
        // A missing PelkoVendorInfo fails this pattern just as a price of 0 does. The else keeps
        // packages with empty references from counting as duplicates of each other.
        if (package is not { StoreReferenceId.Length: > 0, PelkoVendorInfo.LocalizedPrice: > 0 })
            yield return $"it is never sold without a \"vendorItemId\" and a price in {PaymentConstants.UsdIsoCode}.";
        else if (packages.Exists(other => other.Id != package.Id && other.StoreReferenceId == package.StoreReferenceId))
            yield return "another package has its \"vendorItemId\", too, and whoever pays for one may get the other.";
    }
}
