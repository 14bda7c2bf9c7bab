using System.Collections;

namespace BrindleCove.Game.Company.Clans;

/// <summary>Looks again and again, as often as whoever shows it asks for.</summary>
internal sealed class Polling(Component owner, Action look)
{
    private Routine? _routine;
    private float _checkPeriod;

    /// <param name="checkPeriod">Seconds; 0: no more.</param>
    /// <param name="isPossible">False: nobody looks until this is called again.</param>
    public void SetPeriod(float checkPeriod, bool checkNow, bool isPossible)
    {
        _routine?.Stop();
        (_routine, _checkPeriod) = (null, checkPeriod);
        if (!isPossible) return;
        if (checkNow) look();
        if (checkPeriod > 0) _routine = owner.StartRoutine(LookAgainAndAgain());
    }

    private IEnumerator LookAgainAndAgain()
    {
        while (true)
        {
            yield return Wait.Seconds(_checkPeriod);
            look();
        }
    }
}
