namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <summary>A package as one store sells it.</summary>
public class VendorPackageBase
{
    public int? packageId { get; set; }
    public int? status { get; set; }
    public int? maxAppVersion { get; set; }
    public int? minAppVersion { get; set; }
    public PackageVendorId vendorId { get; set; }

    /// <summary>What the store calls it.</summary>
    public string? vendorItemId { get; set; }
}

public sealed class VendorPackageCreate : VendorPackageBase;

public class VendorPackage : VendorPackageBase
{
    public string? appId { get; set; }
    public int? id { get; set; }
    public List<VendorPackagePrice>? prices { get; set; }
}

public sealed class VendorPackageResponse : VendorPackage;

public class VendorPackagePriceBase
{
    public float amount { get; set; }
    public PriceCurrency? currency { get; set; }
    public string? discountRateText { get; set; }
    public float discountedAmount { get; set; }
    public PriceType type { get; set; }
}

public sealed class VendorPackagePriceCreate : VendorPackagePriceBase
{
    public new PriceCurrencyInput? currency { get; set; }
}

public sealed class VendorPackagePrice
{
    public float amount { get; set; }
    public PriceCurrency? currency { get; set; }
    public string? discountRateText { get; set; }
    public float? discountedAmount { get; set; }
    public PriceType type { get; set; }
    public int? vendorPackageId { get; set; }
    public int? id { get; set; }
}

public sealed class VendorPackagePriceResponse
{
    public float amount { get; set; }
    public PriceCurrency? currency { get; set; }
    public string? discountRateText { get; set; }
    public float discountedAmount { get; set; }
    public PriceType type { get; set; }
    public int? vendorPackageId { get; set; }
    public int? id { get; set; }
}
