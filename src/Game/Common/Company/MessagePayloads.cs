using System.Text.Json.Serialization;
using BrindleCove.Framework.Backend.Services.PaymentService;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Common.Company;

/// <summary>What a letter says. The short names travel. Times are seconds of the server.</summary>
public abstract class WispMessageBase;

/// <summary>One piece of something, from a friend.</summary>
public class WispGiftMessage : WispMessageBase
{
    /// <summary>To whom it goes.</summary>
    [JsonPropertyName("fId")] public string? FriendWispId;
    [JsonPropertyName("gty")] public int GiftType;
    [JsonPropertyName("gsty")] public int GiftSubType;
}

/// <summary>A friend asks for that.</summary>
public sealed class WispGiftRequestMessage : WispGiftMessage;

public enum ClanChatMessageTypes
{
    Chat = 0,
    Join = 1,
    Leave = 2,
    Kick = 3,
}

public sealed class WispClanChatMessage : WispMessageBase
{
    [JsonPropertyName("m")] public string? message;
    [JsonPropertyName("typ")] public ClanChatMessageTypes chatMessageType;

    /// <summary>The member who writes, or whom it is about.</summary>
    [JsonPropertyName("id")] public string? id;
    [JsonPropertyName("name")] public string? name;
    [JsonPropertyName("cd")] public string? customData;

    /// <summary>It answers somebody who is in need: nothing may hide it.</summary>
    [JsonIgnore] public bool IsComfort => customData == "comfort";
}

/// <summary>A member of the clan has helped.</summary>
public sealed class WispClanHelpNotificationMessage : WispMessageBase
{
    /// <summary>The clan's id.</summary>
    [JsonPropertyName("msg")] public string? message;
    [JsonPropertyName("name")] public string? name;
    [JsonPropertyName("cd")] public string? customData;
    [JsonPropertyName("mi")] public Dictionary<string, string> messageInfo = [];
}

/// <summary>A member of the clan has done something for which all get a reward.</summary>
public sealed class WispClanRewardableActionMessage : WispMessageBase
{
    [JsonPropertyName("crat")] public int clanRewardableActionType;
    [JsonPropertyName("at")] public long actionTime;
    [JsonPropertyName("name")] public string? name;
}

/// <summary>The player may not chat for a while.</summary>
public sealed class WispClanMessageBlock : WispMessageBase
{
    [JsonPropertyName("bed")] public long BlockEndDate;
}

public sealed class WispClanMessageBanned : WispMessageBase
{
    [JsonPropertyName("appuid")] public string? appuid;
    [JsonPropertyName("reason")] public string? reason;
}

public enum SupportMessageType
{
    Compensation = 1,
}

/// <summary>Something to make up for a fault, from the people who help players.</summary>
public sealed class WispSupportMessage : WispMessageBase
{
    [JsonPropertyName("smt")] public SupportMessageType supportMessageType;

    /// <summary>A text or the key of one.</summary>
    [JsonPropertyName("mi")] public string? messageInfo;
    [JsonPropertyName("cd")] public string? customData;
    [JsonPropertyName("rwl")] public List<ExchangeData> rewardList = [];
}

public sealed class WispPaymentSupportMessage : WispMessageBase
{
    [JsonPropertyName("pid")] public int PackageId;
    [JsonPropertyName("oid")] public int OrderId;
    [JsonPropertyName("itp")] public int IncreaseTotalPayment;
    [JsonPropertyName("tat")] public int TriggerAdTracking;
}

/// <summary>An order has changed. The states are names of <see cref="OrderStatus"/>.</summary>
public sealed class WispOrderUpdateMessage : WispMessageBase
{
    [JsonPropertyName("id")] public int OrderId;
    [JsonPropertyName("previousStatus")] public string? PreviousStatus;
    [JsonPropertyName("status")] public string? Status;
    [JsonPropertyName("price")] public double Price;
    [JsonPropertyName("currency")] public string? Currency;
    [JsonPropertyName("usdExchange")] public int UsdExchange;
    [JsonPropertyName("packageId")] public int PackageId;
    [JsonPropertyName("vendorId")] public string? VendorStoreId;
    [JsonPropertyName("vendorItemId")] public string? StoreReferenceId;
    [JsonPropertyName("referenceId")] public string? AppReferenceId;
    [JsonPropertyName("items")] public List<Product> Items = [];
}

public sealed class WispPaymentMessage : WispMessageBase;

public sealed class WispNewspaperMessage : WispMessageBase;
