using System.Globalization;
using System.Text.Json.Serialization;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Services.MessageService;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Game.Common.Company;

/// <summary>A letter in the player's box.</summary>
public sealed class WispMessageInfo
{
    private WispMessageBase? _message;

    public WispMessageInfo() { }

    /// <exception cref="Exception">This game doesn't understand it.</exception>
    public WispMessageInfo(Message message)
    {
        MessageId = message.mid ?? "";
        senderId = message.from;
        MessageType = WispMessageTypeHelper.GetWispMessageType(message.type ?? "");
        MessageContext = (message.message as JsonObject)?.AsText() ?? "null";
        InitMessage();
    }

    /// <summary>When it was written, in seconds of the server and with a fraction that keeps it apart from others.</summary>
    public string MessageId { get; set; } = "";

    [JsonPropertyName(nameof(senderId))] public string? senderId { get; set; }
    public WispMessageType MessageType { get; set; }
    public MessageState State { get; set; } = MessageState.New;

    /// <summary>What it says, as JSON.</summary>
    public string MessageContext { get; set; } = "null";

    /// <summary>0 if its id tells no time.</summary>
    public double Timestamp => ToTime(MessageId);

    [JsonIgnore] public WispMessageBase Message => _message ?? InitMessage();

    internal static double ToTime(string? id) => double.TryParse(id, CultureInfo.InvariantCulture, out var time) ? time : 0;

    private WispMessageBase InitMessage() => _message = WispMessageFactory.CreateMessage(MessageType, MessageContext);
}

public static class WispMessageFactory
{
    /// <exception cref="System.Text.Json.JsonException">The text doesn't fit the type.</exception>
    /// <exception cref="NotImplementedException">This game doesn't understand such letters.</exception>
    public static WispMessageBase CreateMessage(WispMessageType type, string text) =>
        (WispMessageBase)JsonSupport.LoadFromString(text, type.GetMessageClassType(), null);
}
