namespace BrindleCove.Framework.Backend.Services.PaymentService;

public class OrderCreateCommonLegacy
{
    public string? appData { get; set; }
    public string? currency { get; set; }
    public string? gateway { get; set; }
    public string? userId { get; set; }
}

public sealed class OrderCreateFromPackageLegacy : OrderCreateCommonLegacy
{
    public int packageId { get; set; }
}

public sealed class OrderCreateFromProductLegacy : OrderCreateCommonLegacy
{
    public int amount { get; set; }
    public int productId { get; set; }
}

/// <summary>Of a package or of a product.</summary>
public sealed class OrderCreateLegacy : OrderCreateCommonLegacy
{
    public int packageId { get; set; }
    public int amount { get; set; }
    public int productId { get; set; }
}
