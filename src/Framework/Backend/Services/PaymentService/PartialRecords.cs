namespace BrindleCove.Framework.Backend.Services.PaymentService;

// The service's own description cuts its records into parts: what a record adds to its base is a record named after it, with "AllOf" at the
// end, and some members that many have are records of their own. No call takes or returns one; the whole records stand in the other files.

public sealed class AppIdExtension { public string? appId { get; set; } }

public sealed class IntIdExtension { public int? id { get; set; } }

public sealed class PackageIdExtension { public int? packageId { get; set; } }

public sealed class StatusFlagExtension { public int? status { get; set; } }

public sealed class DispatchItemBaseAllOf { public int? amount { get; set; } }

public sealed class PriceCurrencyInputAllOf
{
    public string? code { get; set; }
    public string? type { get; set; }
}

public sealed class OrderCreateFromPackageAllOf
{
    public int packageId { get; set; }
    public string? vendorId { get; set; }
}

public sealed class OrderItemAllOf { public int? orderId { get; set; } }

public sealed class OrderItemBaseAllOf
{
    public string? assetCode { get; set; }
    public string? assetType { get; set; }
}

public sealed class OrderItemCreateAllOf
{
    public int? amount { get; set; }
    public Asset? asset { get; set; }
    public CreditType creditType { get; set; }
}

public sealed class PackageCreateAllOf
{
    public string? description { get; set; }
    public string? name { get; set; }
    public PackageTypeCode type { get; set; }
}

public sealed class PackageAllOf
{
    public Dictionary<string, object?>? attributes { get; set; }
    public string? category { get; set; }
    public long? createTime { get; set; }
    public int? id { get; set; }
    public List<PackageItem>? items { get; set; }
    public int? numOrders { get; set; }
    public List<PackageRequirement>? requirements { get; set; }
    public long? updateTime { get; set; }
    public PackageVendors? vendors { get; set; }
}

public sealed class PackageItemBaseAllOf { public int? displayOrder { get; set; } }

public sealed class PackageAttributeValueAllOf { public string? name { get; set; } }

public sealed class PackageRequirementAllOf { public string? type { get; set; } }

public sealed class PackageAttributeCreateAllOf
{
    public string? name { get; set; }
    public Dictionary<string, object?>? schema { get; set; }
}

public sealed class PackageCategoryAllOf { public int? id { get; set; } }

public sealed class PackageCategoryCreateAllOf
{
    public string? appId { get; set; }
    public string? name { get; set; }
}

public sealed class PackageDisplayScopeAllOf { public int? id { get; set; } }

public sealed class PackageDisplayScopeCreateAllOf
{
    public int? bitValue { get; set; }
    public string? name { get; set; }
}

public sealed class PackageRequirementTypeCreateAllOf
{
    public Dictionary<string, object?>? fieldSchema { get; set; }
    public string? name { get; set; }
}

public sealed class PackageReferenceAllOf
{
    public int? activeCount { get; set; }
    public int? count { get; set; }
    public string? referenceId { get; set; }
    public List<string>? vendors { get; set; }
}

public sealed class VendorPackageBaseAllOf
{
    public int? maxAppVersion { get; set; }
    public int? minAppVersion { get; set; }
    public PackageVendorId vendorId { get; set; }
    public string? vendorItemId { get; set; }
}

public sealed class VendorPackageCreateAllOf
{
    public int? packageId { get; set; }
    public PackageVendorId vendorId { get; set; }
}

public sealed class VendorPackageAllOf { public List<VendorPackagePrice>? prices { get; set; } }

public sealed class VendorPackagePriceCreateAllOf
{
    public float amount { get; set; }
    public PriceCurrencyInput? currency { get; set; }
    public PriceType type { get; set; }
}

public sealed class VendorPackagePriceWithParentIdAllOf { public int? vendorPackageId { get; set; } }

public sealed class PackageCreateLegacyAllOf
{
    public string? appId { get; set; }
    public string? description { get; set; }
    public string? name { get; set; }
}

public sealed class PackageLegacyAllOf
{
    public long? createTime { get; set; }
    public int? id { get; set; }
    public List<PackageItemLegacy>? items { get; set; }
    public List<PackagePrice>? prices { get; set; }
    public long? updateTime { get; set; }
}

public sealed class ItemLegacyBaseAllOf { public int? amount { get; set; } }

public sealed class ItemLegacyCreateAllOf
{
    public int? amount { get; set; }
    public string? assetCode { get; set; }
    public string? assetType { get; set; }
}

public sealed class PackageItemLegacyAllOf
{
    public int? displayOrder { get; set; }
    public int? id { get; set; }
}

public sealed class ProductBaseAllOf
{
    public string? image { get; set; }
    public int? status { get; set; }
}

public sealed class ProductCreateAllOf
{
    public string? appId { get; set; }
    public string? assetCode { get; set; }
    public string? assetType { get; set; }
}

public sealed class ProductAllOf { public int? id { get; set; } }

public sealed class PriceAllOf { public int? id { get; set; } }

public sealed class PriceCreateAllOf
{
    public string? currency { get; set; }
    public float price { get; set; }
}

public sealed class ProductPriceAllOf { public int? productId { get; set; } }

public sealed class PackagePriceBaseAllOf { public float salePrice { get; set; } }

public sealed class PackagePriceAllOf { public int? id { get; set; } }

public sealed class OrderCreateFromPackageLegacyAllOf { public int packageId { get; set; } }

public sealed class OrderCreateFromProductLegacyAllOf
{
    public int amount { get; set; }
    public int productId { get; set; }
}

public class PriceAmount;

public sealed class PriceAmountNullable : PriceAmount;

public sealed class OrderItemBase : DispatchItemBase
{
    public string? assetCode { get; set; }
    public string? assetType { get; set; }
}

public sealed class PackageVendorSelf { public VendorPackage? self { get; set; } }

public sealed class PackageVendorGoogle { public VendorPackage? google { get; set; } }

public sealed class PackageVendorApple { public VendorPackage? apple { get; set; } }

public sealed class PackageVendorFacebook { public VendorPackage? facebook { get; set; } }

public sealed class VendorPackageWithAppId : VendorPackageBase { public string? appId { get; set; } }

public sealed class VendorPackagePriceWithParentId : VendorPackagePriceBase { public int? vendorPackageId { get; set; } }
