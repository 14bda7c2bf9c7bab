using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

public class Order
{
    public string? appData { get; set; }
    public string? appId { get; set; }
    public long? createTime { get; set; }
    public string? currency { get; set; }
    public string? gateway { get; set; }
    public int? id { get; set; }
    public List<OrderItem>? items { get; set; }
    public int? packageId { get; set; }
    public float price { get; set; }
    public OrderStatus status { get; set; }
    public string? transactionId { get; set; }
    public long? updateTime { get; set; }
    public float usdExchange { get; set; }
    public string? userId { get; set; }
    public int? vendorPackageId { get; set; }
}

public sealed class OrderResponse : Order;

public class OrderCreateCommon
{
    public string? appData { get; set; }
    public PriceCurrencyInput? currency { get; set; }
    public string? gateway { get; set; }
}

public sealed class OrderCreateFromPackage : OrderCreateCommon
{
    public int packageId { get; set; }
    public string? vendorId { get; set; }
}

public sealed class OrderCreatedResponse
{
    public int? id { get; set; }
    public string? token { get; set; }
}

public class OrderItem : DispatchItemBase
{
    public int? id { get; set; }
    public string? assetCode { get; set; }
    public string? assetType { get; set; }
    public int? orderId { get; set; }
}

public sealed class OrderItemResponse : OrderItem;

public sealed class OrderItemCreate : DispatchItemBase;

/// <summary>A change of an order.</summary>
public sealed class OrderLog
{
    public int? id { get; set; }
    public string? message { get; set; }
    public OrderStatus newStatus { get; set; }
    public OrderStatus oldStatus { get; set; }
    public int? orderId { get; set; }
    public long? updateTime { get; set; }
    public string? updatedBy { get; set; }
    public Dictionary<string, OrderLogUpdatedFields>? updatedFields { get; set; }
}

public sealed class OrderLogUpdatedFields
{
    [JsonPropertyName("new")] public object? _new { get; set; }
    public object? old { get; set; }
}

public class OrderUpdateByUser
{
    /// <summary>The name of an <see cref="OrderStatus"/>.</summary>
    public string? status { get; set; }
}

public sealed class OrderUpdate : OrderUpdateByUser
{
    /// <summary>As the order's creation was answered. An order that was given one can't be settled without it.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string? token { get; set; }
}

[JsonConverter(typeof(JsonStringEnumConverter<OrderStatus>))]
public enum OrderStatus
{
    Init = 1,
    Processing = 2,
    Failed = 3,
    Placed = 4,
    Settled = 5,
    Refunded = 6,
    Disputed = 7,
    Cancelled = 8,
}
