using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Backend.Services.PaymentService;

/// <summary>What is given, as two numbers written as texts.</summary>
public sealed class Asset
{
    public string? code { get; set; }
    public string? type { get; set; }
}

public class PurchasableBase
{
    public Asset? asset { get; set; }
    public CreditType creditType { get; set; }
}

/// <summary>So much of something.</summary>
public class DispatchItemBase : PurchasableBase
{
    public int? amount { get; set; }
}

public sealed class CreatedResponse
{
    public int? id { get; set; }
    public string? token { get; set; }
}

public class PriceCurrency
{
    public string? code { get; set; }
    public string? type { get; set; }
}

/// <summary>As a request names it: "fiat" and the ISO code for money.</summary>
public sealed class PriceCurrencyInput : PriceCurrency;

[JsonConverter(typeof(JsonStringEnumConverter<CreditType>))]
public enum CreditType
{
    [JsonStringEnumMemberName("add")] Add = 1,
    [JsonStringEnumMemberName("set")] Set = 2,
    [JsonStringEnumMemberName("unlock")] Unlock = 3,
}

[JsonConverter(typeof(JsonStringEnumConverter<PriceType>))]
public enum PriceType
{
    [JsonStringEnumMemberName("internal")] Internal = 1,
    [JsonStringEnumMemberName("external")] External = 2,
}

/// <summary>Who sells. The last one is misspelt on the backend too.</summary>
[JsonConverter(typeof(JsonStringEnumConverter<PackageVendorId>))]
public enum PackageVendorId
{
    [JsonStringEnumMemberName("self")] Self = 1,
    [JsonStringEnumMemberName("google")] Google = 2,
    [JsonStringEnumMemberName("apple")] Apple = 3,
    [JsonStringEnumMemberName("facebok")] Facebok = 4,
}

[JsonConverter(typeof(JsonStringEnumConverter<PackageTypeCode>))]
public enum PackageTypeCode
{
    [JsonStringEnumMemberName("standard")] Standard = 1,
    [JsonStringEnumMemberName("offer.static")] OfferStatic = 2,
    [JsonStringEnumMemberName("offer.limited.public.time")] OfferLimitedPublicTime = 3,
    [JsonStringEnumMemberName("offer.limited.public.amount")] OfferLimitedPublicAmount = 4,
    [JsonStringEnumMemberName("offer.limited.private.time")] OfferLimitedPrivateTime = 5,
    [JsonStringEnumMemberName("offer.limited.private.amount")] OfferLimitedPrivateAmount = 6,
}
