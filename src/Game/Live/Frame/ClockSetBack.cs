using System.Collections;
using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Game.Live.Frame;

/// <summary>
/// For features that go by timers: those tell what ends, but not that a clock which is put right brings back what had ended.
/// </summary>
public static class ClockSetBack
{
    /// <summary>It is always put right by a little.</summary>
    private const int SecondsOfGrace = 60;
    private const float SecondsBetweenLooks = 1;

    /// <summary>A routine for the feature's service.</summary>
    /// <param name="wasAhead">It is earlier now than it was.</param>
    public static IEnumerator Follow(Action wasAhead)
    {
        for (var last = Timestamp.GetServerTimeInSeconds(); ; last = Timestamp.GetServerTimeInSeconds())
        {
            yield return Wait.RealSeconds(SecondsBetweenLooks);
            if (Timestamp.GetServerTimeInSeconds() < last - SecondsOfGrace) wasAhead();
        }
    }
}
