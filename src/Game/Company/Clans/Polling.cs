using System.Collections;

namespace BrindleCove.Game.Company.Clans;

/// <summary>Looks again and again, as often as whoever shows it asks for.</summary>
internal sealed class Polling(Component owner, Action look)
{
    private Routine? _routine;
    private float _periodSeconds;

    /// <param name="periodSeconds">0: no more.</param>
    /// <param name="isPossible">False: it only notes the period.</param>
    public void SetPeriod(float periodSeconds, bool checkNow, bool isPossible)
    {
        _routine?.Stop();
        _routine = null;
        _periodSeconds = periodSeconds;
        if (!isPossible) return;
        if (checkNow) look();
        if (periodSeconds > 0) _routine = owner.StartRoutine(LookAgainAndAgain());
    }

    private IEnumerator LookAgainAndAgain()
    {
        while (true)
        {
            yield return Wait.Seconds(_periodSeconds);
            look();
        }
    }
}
