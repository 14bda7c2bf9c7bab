using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Shop.Offers.Chain;

/// <summary>Rows of packages, sold one after the other. Of two that run at once the one in the save counts, or else the first.</summary>
[ContentTable("ChainOffers")]
public sealed class ChainOfferCollection : ISerializationHooks
{
    public List<ChainOfferData> ChainOfferData = [];

    public void OnAfterDeserialize()
    {
        foreach (var offer in ChainOfferData) offer.EndDate = TimeUtils.EndOf(offer.EndDate);
    }
}

/// <summary>It comes round again and again. Dates are server seconds.</summary>
public sealed class ChainOfferData
{
    public int Id;
    public long StartDate;

    /// <summary>It should lie between two turns: the clock of the gangway counts to the end of a whole one.</summary>
    public long EndDate;

    /// <summary>Seconds for which it stays.</summary>
    public int Duration;

    /// <summary>Seconds from one start to the next.</summary>
    public int Interval;

    /// <summary>
    /// After the last stage it goes on with those from this order on. They begin anew whenever the whole row would, so their number should
    /// divide that of all stages: else the round breaks off there.
    /// </summary>
    public int BeginRepeatStage;
    public int LevelRequirement;
    public string ChainOfferName = "";

    /// <summary>See <see cref="ChainOfferTheme"/>; empty for the usual colours.</summary>
    public string ThemeProperties = "";
}

/// <summary>A package at its place in the row.</summary>
public sealed record ChainOfferPackageWrapper(Payments.Package Package, int StageOrder);

/// <summary>One time that it comes round.</summary>
/// <param name="EndDate">The first second in which it is over, unless the row ends before.</param>
public readonly record struct ChainOfferTime(long StartDate, long EndDate, ChainOfferData EventData)
{
    /// <summary>The turn that runs at that time, if any.</summary>
    public static ChainOfferTime? RunningAt(ChainOfferData data, long time)
    {
        if (!IsWithin(data, time)) return null;
        var start = time - ((time - data.StartDate) % data.Interval);
        return time < start + data.Duration ? At(data, start) : null;
    }

    /// <summary>
    /// The next one to begin, even if the row ends before that. None before the very first: a later start finds that one running.
    /// </summary>
    public static ChainOfferTime? NextAfter(ChainOfferData data, long time) =>
        IsWithin(data, time) ? At(data, time - ((time - data.StartDate) % data.Interval) + data.Interval) : null;

    private static bool IsWithin(ChainOfferData data, long time) => data.Interval > 0 && data.StartDate <= time && time < data.EndDate;
    private static ChainOfferTime At(ChainOfferData data, long start) => new(start, start + data.Duration, data);
}

/// <summary>What has become of a run.</summary>
[Flags]
public enum ChainOfferStatus
{
    None = 0,
    Started = 2,
    Finished = 4,
    CompensationClaimed = 8,
}
