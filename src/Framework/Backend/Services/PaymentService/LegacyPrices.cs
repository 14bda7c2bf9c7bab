namespace BrindleCove.Framework.Backend.Services.PaymentService;

public class PriceBase
{
    public string? currency { get; set; }
    public float price { get; set; }
}

public sealed class PriceCreate : PriceBase;

public class Price : PriceBase
{
    public int? id { get; set; }
}

public class ProductPrice : Price
{
    public int? productId { get; set; }
}

public sealed class ProductPriceResponse : ProductPrice;

public class PackagePriceBase : PriceBase
{
    public float salePrice { get; set; }
}

public sealed class PackagePriceCreate : PackagePriceBase;

public class PackagePrice : PackagePriceBase
{
    public int? packageId { get; set; }
    public int? id { get; set; }
}

public sealed class PackagePriceResponse : PackagePrice;
