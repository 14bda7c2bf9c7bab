using System.Globalization;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Live.Season;

[Flags]
public enum EventStatus
{
    Passive = 0,
    Active = 1,
    Finished = 2,
    AllGiftsClaimed = 4,
    CompensationClaimed = 8,
}

/// <summary>Which gifts of a step the player has had.</summary>
[Flags]
public enum GiftStatus
{
    NoGiftsClaimed = 0,
    FreeGiftClaimed = 1,
    GoldPassGiftClaimed = 2,
}

/// <summary>How far the player is in the season.</summary>
public sealed class GoldPassEventModel
{
    public GoldPassEventModel() { }

    public GoldPassEventModel(WispGoldPassEventData record)
    {
        WaitingPasses = record.WaitingPasses;
        if (record.GoldPassEventId < 1) return; // nobody has played one yet
        (EventId, Status) = (record.GoldPassEventId, (EventStatus)record.EventStatus);
        // A season that is over has no pass any more: one that is noted then came later, and is for the next.
        IsGoldPassActivated = Status.HasFlag(EventStatus.Active) && record.IsGoldPassActivated == 1;
        (LastShownStage, LastShownScore) = (record.LastShownStage, record.LastShownScore);
        foreach (var (stage, gifts) in record.ClaimedGifts) ClaimedGifts[stage] = (GiftStatus)gifts;
    }

    public bool IsGoldPassActivated { get; set; }

    /// <summary>-1 for none.</summary>
    public int EventId { get; init; } = -1;
    public EventStatus Status { get; set; }

    /// <summary>By the number of the step.</summary>
    public Dictionary<string, GiftStatus> ClaimedGifts { get; } = [];

    /// <summary>What the window showed last: the step, and the score since.</summary>
    public int LastShownStage { get; set; } = -1;
    public int LastShownScore { get; set; }

    /// <summary>Passes that came when no season ran, or one that had its pass. Each opens one of the next.</summary>
    public int WaitingPasses { get; set; }

    public bool IsClaimed(int stageOrder, bool isGiftGoldPass) =>
        ClaimedGifts.GetValueOrDefault(KeyOf(stageOrder)).HasFlag(FlagOf(isGiftGoldPass));

    public void AddToClaimedGifts(int stageOrder, bool isGiftGoldPass) =>
        ClaimedGifts[KeyOf(stageOrder)] = ClaimedGifts.GetValueOrDefault(KeyOf(stageOrder)) | FlagOf(isGiftGoldPass);

    public WispGoldPassEventData ConvertToWisp() => new()
    {
        GoldPassEventId = EventId,
        EventStatus = (int)Status,
        IsGoldPassActivated = IsGoldPassActivated ? 1 : 0,
        ClaimedGifts = ClaimedGifts.ToDictionary(gifts => gifts.Key, gifts => (int)gifts.Value),
        LastShownStage = LastShownStage,
        LastShownScore = LastShownScore,
        WaitingPasses = WaitingPasses,
    };

    private static string KeyOf(int stageOrder) => stageOrder.ToString(CultureInfo.InvariantCulture);
    private static GiftStatus FlagOf(bool isGiftGoldPass) => isGiftGoldPass ? GiftStatus.GoldPassGiftClaimed : GiftStatus.FreeGiftClaimed;
}
