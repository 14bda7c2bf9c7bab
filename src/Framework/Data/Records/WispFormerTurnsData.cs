using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

/// <summary>What the player had of the live year's turns when they ended: a clock that was wrong may bring one back.</summary>
public sealed class WispFormerTurnsData : SerializableData
{
    // By feature and number of the turn.
    [JsonPropertyName("t")] public Dictionary<string, string> TurnsWithString = [];
    [JsonIgnore, MirroredIn(nameof(TurnsWithString))] public Dictionary<string, WispFormerTurnData> Turns = [];
}

public sealed class WispFormerTurnData : SerializableData
{
    // The feature's own record as it was then.
    [JsonPropertyName("r")] public string? Record;

    // Points or tokens, which the inventory holds while the turn runs. Of the merge table: the coins paid for it, which go back if it goes
    // on.
    [JsonPropertyName("s")] public int Score;

    // The higher, the later the player has left it. 0: an older save doesn't say.
    [JsonPropertyName("o")] public int Order;
}
