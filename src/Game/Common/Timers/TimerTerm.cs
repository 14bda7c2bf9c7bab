namespace BrindleCove.Game.Common.Timers;

/// <summary>How long a timer runs: for a time, perhaps again and again, or until a moment, whenever it began.</summary>
internal readonly record struct TimerTerm(float Seconds, bool IsRepeating, DateTime? EndDate = null)
{
    public static TimerTerm Until(DateTime endDate) => new(0, IsRepeating: false, endDate);

    public float SecondsFrom(DateTime beginDate) => EndDate is { } end ? (float)(end - beginDate).TotalSeconds : Seconds;
}
