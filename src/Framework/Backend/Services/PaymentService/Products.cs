namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <summary>Something that the older catalogue sells by itself.</summary>
public class ProductBase : AssetBase
{
    public string? image { get; set; }
    public int? status { get; set; }
}

public class ProductWithAppId : ProductBase
{
    public string? appId { get; set; }
}

public sealed class ProductCreate : ProductWithAppId;

public class Product : ProductWithAppId
{
    public int? id { get; set; }
}

public sealed class ProductResponse : Product;
