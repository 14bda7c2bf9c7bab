using System.Collections;
using BrindleCove.Framework.Backend.Routines;
using BrindleCove.Framework.Ui.Loading;

namespace BrindleCove.Framework.Ui.Quitting;

/// <summary>Makes everything safe before the game hands the screen to somebody else, such as an advertisement.</summary>
public sealed class PauseHelper
{
    /// <summary>Held in the save's local locks from then on; whoever has asked for the pause removes it.</summary>
    public const string SaveLock = "PauseHelper";

    private static readonly PerGame<PauseHelper> Instance = new(() => new());

    [Inject(Optional = true)] private readonly RoutineManager? _routineHost = null;
    [Inject(Optional = true)] private readonly SafeStop? _safeStop = null;

    private PauseHelper() { }

    public static PauseHelper GetInstance() => Instance.Value;

    public void TriggerPauseEvents(Action? completeCallback) => _routineHost.Alive()?.StartRoutine(PauseSafely(completeCallback));

    private IEnumerator PauseSafely(Action? completeCallback)
    {
        LoadingPanel.Show();
        if (_safeStop != null)
        {
            _safeStop.SaveAll();
            _safeStop.ReadyData?.ForceDisableLocalSync.Add(SaveLock);
            yield return _safeStop.WaitAsSet("SafePauseWaitTime");
        }
        LoadingPanel.Hide();
        completeCallback?.Invoke();
    }
}
