using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispPaymentData : SerializableData
{
    // Whole dollars.
    [JsonPropertyName("tp")] public int TotalPayment;

    [JsonPropertyName("lpt")] public long LastPaymentTime;
    [JsonPropertyName("pbc")] public Dictionary<string, int> PackageBuyCounts = [];

    // What has been given: purchases of the store and letters, the newest last.
    [JsonPropertyName("dp")] public List<string> DeliveredPurchases = [];

    // By order id.
    [JsonPropertyName("pwo")] public Dictionary<string, string> PaymentWaitingOrdersWithString = [];
    [JsonIgnore, MirroredIn(nameof(PaymentWaitingOrdersWithString))]
    public Dictionary<string, WispPaymentWaitingOrderData> PaymentWaitingOrders = [];
}

public sealed class WispPaymentWaitingOrderData : SerializableData
{
    [JsonPropertyName("oid")] public int OrderId;
    [JsonPropertyName("ot")] public string? OrderToken;
    [JsonPropertyName("pid")] public int PackageId;
    [JsonPropertyName("prid")] public string? PackageRefId;
    [JsonPropertyName("parid")] public string? PackageAppRefId;
    [JsonPropertyName("ost")] public int OrderStatus;
    [JsonPropertyName("ut")] public long UpdateTime;

    // The whole package as JSON: it may have left the shop before the player gets their goods. Older saves have none.
    [JsonPropertyName("pk")] public string? Package;
}
