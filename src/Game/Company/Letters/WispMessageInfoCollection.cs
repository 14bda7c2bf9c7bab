using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Letters;

/// <summary>The player's box as it lies on the disk, with what is still to be sent.</summary>
public sealed class WispMessageInfoCollection
{
    /// <summary>
    /// The id of the newest letter before which this game has understood all. The next start goes on behind it, for it may be a
    /// newer game that can read the others.
    /// </summary>
    [JsonPropertyName("lcd")] public string LastCheckDate { get; set; } = "0";
    [JsonPropertyName("msgs")] public List<WispMessageInfo> Messages { get; set; } = [];
    [JsonPropertyName("smsgs")] public List<ScheduledMessage> ScheduleMessages { get; set; } = [];

    /// <summary>False if it is there already.</summary>
    public bool AddMessage(WispMessageInfo message)
    {
        if (Messages.Exists(other => other.MessageId == message.MessageId)) return false;
        Messages.Add(message);
        return true;
    }

    /// <summary>It stays, marked, until the backend has forgotten it too.</summary>
    public void RemoveMessage(string messageId)
    {
        foreach (var message in Messages.Where(message => message.MessageId == messageId)) message.State = MessageState.Deleted;
    }

    public void AddScheduledMessage(WispMessageBase message, string targetWispAppId, WispMessageType type, long time) =>
        ScheduleMessages.Add(new()
        {
            Content = JsonSerializer.SerializeToNode(message, message.GetType(), JsonSupport.Options),
            targetWispAppId = targetWispAppId,
            messageType = type,
            messageTime = time,
        });
}

/// <summary>A letter that couldn't be sent yet.</summary>
public sealed class ScheduledMessage
{
    [JsonPropertyName("msg")] public JsonNode? Content { get; set; }
    [JsonPropertyName("tid")] public string targetWispAppId { get; set; } = "";
    [JsonPropertyName("mtp")] public WispMessageType messageType { get; set; }

    /// <summary>When the game in which it was written began.</summary>
    [JsonPropertyName("mt")] public long messageTime { get; set; }

    [JsonIgnore] public WispMessageBase message => WispMessageFactory.CreateMessage(messageType, Content?.ToJsonString() ?? "null");
}
