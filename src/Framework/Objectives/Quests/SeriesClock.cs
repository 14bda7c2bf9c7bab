using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Framework.Objectives.Quests;

/// <summary>How long a series still lasts for the player, and how long its gifts wait afterwards.</summary>
internal sealed class SeriesClock(ActiveSerialQuestCollection begun)
{
    /// <summary>One that hasn't begun would begin now.</summary>
    public TimeSpan TimeLeftAfterActivation(SerialQuest series)
    {
        var now = Timestamp.GetServerDateTime();
        var start = begun.FindSerialQuestById(series.Id) is { IsActivated: true } record ? record.ActivationTime : now;
        return start.AddDays(series.Duration) - now;
    }

    public bool IsExpired(SerialQuest series) => series.IsTimeLimitedQuest()
        && (begun.FindSerialQuestById(series.Id)?.IsExpired == true || TimeLeftAfterActivation(series) < TimeSpan.Zero);

    public TimeSpan TimeLeftAfterExpiration(SerialQuest series)
    {
        var now = Timestamp.GetServerDateTime();
        var start = begun.FindSerialQuestById(series.Id) is { IsExpired: true } record ? record.ExpirationTime : now;
        return start.AddMinutes(series.TimedOutDuration) - now;
    }
}
