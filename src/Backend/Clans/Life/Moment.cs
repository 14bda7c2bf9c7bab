namespace BrindleCove.Backend.Clans.Life;

/// <summary>When something happens in a clan.</summary>
/// <param name="Seconds">Of the server's clock. Often earlier than now: it is worked out when somebody looks.</param>
/// <param name="IsRetold">It is from the time before a clan had a player, so nobody has read on beyond it.</param>
internal readonly record struct Moment(long Seconds, bool IsRetold = false)
{
    public const int Minute = 60;
    public const int Hour = 3600;
    public const int Day = LiveCalendar.Day;
    public const int Week = 7 * Day;

    public Moment After(long seconds) => this with { Seconds = Seconds + seconds };
}
