using System.Globalization;
using System.Text.Json.Serialization;
using BrindleCove.Framework.Backend.Services.CounterService;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Common.Company;

public enum ClanSystemMessageType
{
    Invalid = 0,

    /// <summary>The receiver was sent away.</summary>
    Kick = 1,

    /// <summary>They have another rank, higher or lower.</summary>
    Promote = 2,

    /// <summary>They were let in.</summary>
    RequestAccept = 3,
}

/// <summary>What a member of a clan has done to the receiver. Only a hint: the clan itself knows what is true.</summary>
public sealed class WispClanSystemMessage : WispMessageBase
{
    public WispClanSystemMessage() { }

    public WispClanSystemMessage(string actorId, int clanId, string message, ClanSystemMessageType subType) =>
        (ActorId, ClanId, Message, SubType) = (actorId, clanId, message, (int)subType);

    [JsonPropertyName("aId")] public string? ActorId;
    [JsonPropertyName("cid")] public int ClanId;
    [JsonPropertyName("mes")] public string? Message;

    /// <summary>One of <see cref="ClanSystemMessageType"/>.</summary>
    [JsonPropertyName("st")] public int SubType;
}

/// <summary>Who counts something together.</summary>
public enum ClanCounterType
{
    Invalid = 0,
    Global = 1,
    Personal = 2,

    /// <summary>A member asks for energy.</summary>
    Request = 3,
    Event = 4,
}

/// <summary>Goods for something that a clan has counted.</summary>
public sealed class WispCounterServiceMessage : WispMessageBase, ISerializationHooks
{
    [JsonPropertyName(nameof(Data))] public ClanServiceMessageData Data = new();
    [JsonPropertyName(nameof(Provider))] public CounterServiceData? Provider;
    [JsonPropertyName(nameof(Assets))] public List<Asset> Assets = [];

    /// <summary>Goods whose kind is no number make this letter unreadable, and hold up no other.</summary>
    public void OnAfterDeserialize() => Data.FillRewards(Assets);
}

/// <summary>For what goods are. The creator of a counter writes it, and it comes back with them.</summary>
public sealed class ClanServiceMessageData
{
    [JsonPropertyName("ct")] public ClanCounterType counterType { get; set; }

    /// <summary>The app user id of the counter's creator; for a task of the backend, that of the receiver.</summary>
    [JsonPropertyName("crid")] public string? creatorId { get; set; }

    /// <summary>"progress" or "complete".</summary>
    [JsonPropertyName("rs")] public string? reason { get; set; }
    [JsonPropertyName("cto")] public int clanTaskOrder { get; set; }
    [JsonPropertyName("ex")] public string? extra { get; set; }

    /// <summary>The goods themselves, once they have come.</summary>
    [JsonIgnore] public List<ExchangeData> Rewards { get; } = [];

    /// <exception cref="FormatException">The kind of some is no number.</exception>
    public void FillRewards(IEnumerable<Asset> assets) => Rewards.AddRange(assets.Select(ToExchange));

    public static ExchangeData ToExchange(Asset asset) => new(
        int.Parse(asset.type ?? "", CultureInfo.InvariantCulture), int.Parse(asset.subtype ?? "",
            CultureInfo.InvariantCulture), asset.value);
}

/// <summary>Where a counter is found.</summary>
public sealed class CounterServiceData
{
    public string? ClanID { get; set; }
    public string? UserID { get; set; }
    public string? Label { get; set; }
    public string? CounterID { get; set; }
}
