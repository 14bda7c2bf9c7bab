using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Game.Company.Clans;

/// <summary>When the clan service last told something. Nothing stays new because the clock was set back.</summary>
/// <param name="Time">Seconds of the server; 0: never.</param>
internal readonly record struct LastHeard(long Time)
{
    private const int SecondsNew = 10;

    public static LastHeard Now => new(Timestamp.GetServerTimeInSeconds());

    /// <summary>It was a moment ago: whoever needn't know it exactly takes that.</summary>
    public bool IsNew => IsWithin(SecondsNew);

    public bool IsWithin(int seconds) => Now.Time - Time is var age && age >= 0 && age < seconds;
}
