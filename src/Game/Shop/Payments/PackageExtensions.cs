/*
 * Turns a package as the backend sends it into the game's own Package. ConvertPackage decides
 * whether the game itself or a phone's store sells it, then lets the private helpers convert
 * items, requirements and the dollar price. No state is kept between calls, and one bad item or a
 * missing id stops the whole package.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Services.PaymentService;

namespace BrindleCove.Game.Shop.Payments;

/// <summary>Makes the game's packages of the backend's.</summary>
public static class PackageExtensions
{
    /// <param name="package">As it came.</param>
    /// <param name="vendorId">The store that sells here.</param>
    /// <exception cref="InvalidOperationException">It has no id.</exception>
    /// <exception cref="ArgumentOutOfRangeException">An item is given in no known way.</exception>
    public static Package ConvertPackage(this Framework.Backend.Services.PaymentService.Package package, string vendorId)
    {
        // An entry under "self" makes this an in-game package. The store is then not looked up, so
        // StoreReferenceId and PelkoVendorInfo stay null.
        var game = package.vendors?.self;
        var store = game == null ? package.vendors?.Of(vendorId) : null;
        // IsFree needs a "self" entry without prices, so a package with no vendor at all is
        // neither free nor in-game. Only the first in-game price counts, and its fraction is cut:
        // 9.9 becomes 9.
        return new Package
        {
            Id = package.id ?? throw new InvalidOperationException($"Package \"{package.referenceId}\" has no id"),
            Type = package.type.ToString(),
            Category = package.category,
            Items = ConvertItems(package.items ?? []),
            Requirements = ConvertRequirements(package.requirements ?? []),
            Name = package.name,
            Description = package.description,
            DisplayOrder = package.displayOrder ?? 0,
            AppReferenceId = package.referenceId,
            StoreReferenceId = store?.vendorItemId,
            MaxShowUpUser = package.maxShowUpsUser ?? -1,
            MinAppVersion = package.minAppVersion ?? 0,
            MaxAppVersion = package.maxAppVersion ?? Package.OpenAppVersion,
            Priority = package.priority ?? 0,
            TestGroups = package.testGroups,
            IsInGame = game != null,
            IsFree = game is { prices: null or [] },
            InGamePrice = game?.prices is [var price, ..]
                ? new InGamePrice(price.currency?.type, price.currency?.code, (int)price.amount)
                : null,
            StartTime = package.startTime ?? 0,
            EndTime = package.endTime ?? 0,
            LifeTime = package.lifeTime ?? 0,
            BuyLimit = package.maxOrdersUser ?? Package.NoBuyLimit,
            PelkoVendorInfo = ConvertPrices(package, store),
            RawAttributes = Json.toJson(package.attributes),
        };
    }

    /// <summary>
    /// The match is exact, case included; an unknown store gives null, and the package then has no
    /// store id and no price.
    /// </summary>
    internal static VendorPackage? Of(this PackageVendors vendors, string vendorId) => vendorId switch
    {
        PaymentConstants.VendorIdGoogle => vendors.google,
        PaymentConstants.VendorIdApple => vendors.apple,
        _ => null,
    };

    /// <summary>
    /// Null if there is no store, no price list or no price in dollars. Of several dollar prices
    /// the last one wins.
    /// </summary>
    private static VendorInfo? ConvertPrices(Framework.Backend.Services.PaymentService.Package package, VendorPackage? store)
    {
        if (store?.prices?.LastOrDefault(price => price.currency?.code == PaymentConstants.UsdIsoCode) is not { } price) return null;

        // Through its shortest text: a cast would round it to seven digits.
        var amount = decimal.Parse(price.amount.ToString(CultureInfo.InvariantCulture), NumberStyles.Float, CultureInfo.InvariantCulture);
        // An amount of 4.99 reads "USD 4.99", with a point whatever the device's culture.
        return new VendorInfo
        {
            IsoCurrencyCode = PaymentConstants.UsdIsoCode,
            LocalizedPrice = amount,
            LocalizedPriceString = string.Create(CultureInfo.InvariantCulture, $"{PaymentConstants.UsdIsoCode} {amount}"),
            LocalizedTitle = package.name,
            LocalizedDescription = package.description,
        };
    }

    /// <summary>
    /// A missing amount becomes 0, which PaymentHandler later refuses, and with it the package. The
    /// cast keeps the number of the credit type, so both enums must agree in their values.
    /// </summary>
    private static List<PackageItem> ConvertItems(List<Framework.Backend.Services.PaymentService.PackageItem> items) =>
        items.ConvertAll(item => new PackageItem(
            item.asset?.type?.ToLowerInvariant(), item.asset?.code?.ToLowerInvariant(), item.amount ?? 0, item.displayOrder ?? 0,
            Enum.IsDefined(item.creditType)
                ? (PackageItemOperationType)item.creditType
                : throw new ArgumentOutOfRangeException(nameof(items), item.creditType, "creditType")));

    /// <summary>
    /// A field or value that is no JsonObject becomes null, and an unknown operator becomes Invalid
    /// instead of throwing.
    /// </summary>
    private static List<PackageRequirement> ConvertRequirements(
        List<Framework.Backend.Services.PaymentService.PackageRequirement> requirements) =>
        requirements.ConvertAll(requirement => new PackageRequirement(
            (requirement.field as JsonObject)?.AsText(), PackageRequirementOperationTypeExtensions.ParseShortCode(requirement._operator),
            (requirement.value as JsonObject)?.AsText(), requirement.type));
}
