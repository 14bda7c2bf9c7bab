using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

/// <summary>The player's public profile; friends and clan members are shown from theirs.</summary>
public sealed class WispCommonData : SerializableData
{
    /// <summary>The name of somebody who has never chosen one: a text key.</summary>
    public const string NoName = "default.name";

    // 0 counts as level 1.
    [JsonPropertyName("l")] public int Level;

    // Kept for old saves. Experience lives in the inventory.
    [JsonPropertyName("ex")] public int Experience;

    [JsonPropertyName("na")] public string? Name;

    // The version this save was last brought up to.
    [JsonPropertyName("vs")] public string? Version;

    // Other than 0: the player had the account deleted.
    [JsonPropertyName("optout")] public int OptOut;

    [JsonPropertyName("fbid")] public string? FacebookId;

    // Ten-thousandths of the way to the next level.
    [JsonPropertyName("lpr")] public int LevelProgressRatio;

    // Invariant date and time.
    [JsonPropertyName("ull")] public string? UserLastLogin;

    // 0 or less: none chosen yet.
    [JsonPropertyName("aid")] public int AvatarId;

    [JsonPropertyName("lgp")] public int LastGoldPassId;
}
