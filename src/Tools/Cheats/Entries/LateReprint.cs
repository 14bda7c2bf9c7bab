/*
 * Rewrites an entry half a second after the last call of Ask: each call sets the countdown back,
 * and a single routine counts it down frame by frame, then runs Prepare through ReprintView.
 */
using System.Collections;

namespace BrindleCove.Tools.Cheats.Entries;

/// <summary>Writes an entry anew once nobody has typed for a moment.</summary>
internal sealed class LateReprint(BaseCheat cheat)
{
    private const float REFRESH_PERIOD = 0.5f;

    private float _remainingTime;
    private Routine? _resetViewRoutine;

    public void Ask(Component routineHost)
    {
        _remainingTime = REFRESH_PERIOD;
        if (_resetViewRoutine is not { IsRunning: true }) _resetViewRoutine = routineHost.StartRoutine(WaitForInput());
    }

    private IEnumerator WaitForInput()
    {
        for (; _remainingTime > 0; _remainingTime -= Time.Delta) yield return null;
        cheat.ReprintView(cheat.Prepare);
    }
}
