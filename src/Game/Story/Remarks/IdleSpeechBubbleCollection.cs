using System.Text.Json.Serialization;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Story.Remarks;

/// <summary>What people say to themselves when they have time.</summary>
[ContentTable(IdleSpeechBubbleManager.COLLECTION_PATH)]
public sealed class IdleSpeechBubbleCollection : ISerializationHooks
{
    public List<IdleSpeechBubbleInfo> IdleSpeechBubbles { get; set; } = [];

    [JsonIgnore]
    public ILookup<IdleSpeechReason, IdleSpeechBubbleInfo> InfosByReasonId { get; private set; } =
        Enumerable.Empty<IdleSpeechBubbleInfo>().ToLookup(info => info.ReasonId);
    [JsonIgnore]
    public ILookup<string, IdleSpeechBubbleInfo> InfosByCharacter { get; private set; } =
        Enumerable.Empty<IdleSpeechBubbleInfo>().ToLookup(info => info.CharacterName);

    public void OnAfterDeserialize()
    {
        InfosByReasonId = IdleSpeechBubbles.ToLookup(info => info.ReasonId);
        InfosByCharacter = IdleSpeechBubbles.ToLookup(info => info.CharacterName, StringComparer.Ordinal);
    }
}

/// <summary>One remark of a few lines.</summary>
public sealed class IdleSpeechBubbleInfo
{
    public string IdleSpeechBubbleName { get; set; } = "";
    public IdleSpeechReason ReasonId { get; set; }
    public string MapIndex { get; set; } = "";
    public string CharacterName { get; set; } = "";

    /// <summary>
    /// It is said after the first quest and before the second one is finished. Without a second one it stays for good, without both it is
    /// said at any time, and with only a second one never.
    /// </summary>
    public int RequiredQuestStart { get; set; }
    public int RequiredQuestEnd { get; set; }
    public int LevelRequirement { get; set; }

    /// <summary>
    /// The key of a text. It is said only to whoever has given that answer in a dialogue, or made that find; empty: to everybody.
    /// </summary>
    public string Answer { get; set; } = "";

    /// <summary>It speaks of something that isn't there for every player. Where it isn't, nobody says it.</summary>
    public RemarkSubject About { get; set; }

    /// <summary>It explains this good, and comes as soon as the player has some; 0: none.</summary>
    public int Explains { get; set; }

    /// <summary>It says "those there": one of them is well in sight. None: it points at nothing.</summary>
    public MapItemType PointsAt { get; set; }

    /// <summary>Only such ones; empty: any of them.</summary>
    public string PointsAtSubType { get; set; } = "";
    public List<IdleSpeechItem> SpeechItems { get; set; } = [];
}

/// <summary>What is only there for whoever wants it, or plays in a certain way.</summary>
public enum RemarkSubject
{
    Other,
    Company,
    GemOffers,

    /// <summary>That there could be company. Whoever has ever switched it on or off knows.</summary>
    PossibleCompany,

    /// <summary>Counters that hide until the mouse calls them. Fingers see them all the time.</summary>
    HidingCounters,
}

/// <param name="Duration">Seconds.</param>
/// <param name="TranslationKey">What is said.</param>
public sealed record IdleSpeechItem(int Duration, string TranslationKey);

/// <summary>What leads to a remark.</summary>
public enum IdleSpeechReason
{
    /// <summary>He has strolled a little.</summary>
    Default = 0,

    /// <summary>The storage is full, and the player has all that a larger one needs.</summary>
    InventoryUpgrade = 1,

    /// <summary>There is hardly any energy, and fish would help.</summary>
    EnergyLowAndFurnace = 2,

    /// <summary>The player has tapped him.</summary>
    CharacterClick = 3,

    /// <summary>There is something new to know. He says so when he has strolled a little, once in the player's life.</summary>
    News = 4,

    /// <summary>The player has something to adorn the island with, and may not know where to put it. Said once, too.</summary>
    FirstDecoration = 5,

    /// <summary>A wish of the island has come true. Whoever is best seen says so.</summary>
    WishGranted = 6,

    /// <summary>A whole piece of the island has come out of the fog. Whoever is best seen says so; each remark is said once.</summary>
    NewLand = 7,
}
