using System.Collections;

namespace BrindleCove.Game.Company.Clans;

/// <summary>Looks again and again, as often as whoever shows it asks for.</summary>
internal sealed class Polling(Component owner, Action look)
{
    private Routine? _routine;

    /// <param name="periodSeconds">0: no more.</param>
    /// <param name="isPossible">False: nobody looks until this is called again.</param>
    public void SetPeriod(float periodSeconds, bool checkNow, bool isPossible)
    {
        _routine?.Stop();
        _routine = null;
        if (!isPossible) return;
        if (checkNow) look();
        if (periodSeconds > 0) _routine = owner.StartRoutine(LookEvery(periodSeconds));
    }

    private IEnumerator LookEvery(float seconds)
    {
        while (true)
        {
            yield return Wait.Seconds(seconds);
            look();
        }
    }
}
