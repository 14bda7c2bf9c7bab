using System.Collections;

namespace BrindleCove.MergeGame.Library;

/// <summary>Calls things later and again and again. All of it ends with the scene of the board.</summary>
public sealed class MiniAsyncWorkUtils : MiniGameSingletonComponent<MiniAsyncWorkUtils>
{
    /// <summary>At the end of this frame.</summary>
    public Routine DeferToNextFrame(Action action) => StartRoutine(Once(action, Wait.EndOfFrame));
    public Routine SetDeferredAction(Action action, float seconds) => StartRoutine(DeferredAction(action, seconds));

    /// <summary>For the first time one period after the delay.</summary>
    public Routine SetRepeatingAction(Action action, float period, float delay = 0) => StartRoutine(RepeatingAction(action, period, delay));

    /// <summary>Each wait has another length between the two periods.</summary>
    public Routine SetRepeatingRangeAction(Action action, float minPeriod, float maxPeriod, float delay = 0) =>
        StartRoutine(RepeatingRangeAction(action, minPeriod, maxPeriod, delay));

    public static void Stop(Routine? handle) => handle?.Stop();

    public static IEnumerator DeferredAction(Action action, float seconds) => Once(action, Wait.Seconds(seconds));
    public static IEnumerator RepeatingAction(Action action, float period, float delay) =>
        RepeatingRangeAction(action, period, period, delay);

    public static IEnumerator RepeatingRangeAction(Action action, float minPeriod, float maxPeriod, float delay)
    {
        if (delay > 0) yield return Wait.Seconds(delay);
        while (true)
        {
            yield return Wait.Seconds(minPeriod == maxPeriod ? minPeriod : Chance.Life.Next(minPeriod, maxPeriod));
            action();
        }
    }

    private static IEnumerator Once(Action action, Wait wait)
    {
        yield return wait;
        action();
    }
}
