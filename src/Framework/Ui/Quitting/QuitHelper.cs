using System.Collections;
using BrindleCove.Framework.Backend.Routines;
using BrindleCove.Framework.Core.Stability;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Loading;

namespace BrindleCove.Framework.Ui.Quitting;

/// <summary>
/// How players quit the game or minimise it, and how it starts again in this process. The object outlives a restart; each
/// new project context fills it with its own services.
/// </summary>
public sealed class QuitHelper
{
    private static readonly PerGame<QuitHelper> _instance = new(() => new());
    private static readonly PerGame<bool> HasRestarted = new();

    [Inject(Optional = true)] private readonly RoutineManager? _routineHost = null;
    [Inject(Optional = true)] private readonly SafeStop? _safeStop = null;

    private QuitHelper() => App.QuitRequested += OnWindowClosing;

    /// <summary>The game has started again in this process. Bound as "IsRestarted".</summary>
    public static bool IsRestarted => HasRestarted.Value;

    public QuitActionType QuitAction { get; set; } = QuitActionType.Quit;
    public bool EnableQuitOnBackButton { get; set; } = true;

    /// <summary>Quits from an empty scene, after the services of the others have been disposed of and have saved.</summary>
    public bool QuitAsync { get; set; } = true;

    public bool IsQuitting { get; private set; }

    /// <summary>Work that services do right before the end. A restart empties it.</summary>
    public Action? TriggerBeforeQuitActions { get; set; }

    /// <summary>The player closes the window or wants to quit. Who answers false asks first, then quits or stays open.</summary>
    public event Func<bool>? WindowClosing;

    public static QuitHelper GetInstance() => _instance.Value;

    /// <returns>False: somebody has something else to ask the player first.</returns>
    public bool MayClose()
    {
        foreach (var mayClose in Delegate.EnumerateInvocationList(WindowClosing))
            if (!mayClose()) return false;
        return true;
    }

    /// <param name="source">Who asks, for the log.</param>
    public void QuitGame(string source) => Quit(source, QuitAction);

    /// <summary>
    /// Ends everything that runs and loads the scene as if the program had just started. The records of the save begin
    /// anew and are loaded again. If that fails, the game quits. Who has just closed the window isn't asked twice: it ends here.
    /// </summary>
    /// <param name="source">Who asks, for the log.</param>
    /// <param name="sceneToLoad">With which it begins anew.</param>
    public void RestartGame(string source, string sceneToLoad = SceneNames.Welcome)
    {
        LogManager.sendLogEvent($"{source} is triggering RestartGame", LogPriority.NORMAL);
        TriggerBeforeQuitActions = null;
        try
        {
            Tween.KillAll();
            Contexts.DestroyAll();
            if (IsQuitting)
            {
                End(source); // its own routine has just died
                return;
            }

            WispDataConstants.ResetRecords();
            TimerHelper.Clear(); // a start that failed, and the time for which its player read so, belong to no other
            HasRestarted.Value = true;
            Scenes.Load(sceneToLoad);
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent("Restart failed", extra: e.GetExtra());
            IsQuitting = true;
            End("CrashOnRestart"); // at once: whoever could wait for anything is gone
        }
    }

    private void Quit(string source, QuitActionType action)
    {
        switch (action)
        {
            case QuitActionType.NoAction:
                break;
            case QuitActionType.Minimize:
                Minimize(source);
                break;
            case var _ when !IsQuitting:
                IsQuitting = true;
                App.BeginToLeave();
                _safeStop?.ForgetDeletedPlayer();
                if (_routineHost.IsAlive()) _routineHost.StartRoutine(QuitSafely(source, action));
                else End(source);
                break;
        }
    }

    private static void Minimize(string source)
    {
        LogManager.sendLogEvent($"{source} is triggering minimize", LogPriority.NORMAL);
        try
        {
            App.Minimize();
        }
        catch (Exception e)
        {
            LogManager.sendLogWarningEvent("Minimize failed", LogPriority.HIGH, extra: e.GetExtra());
        }
    }

    private IEnumerator QuitSafely(string source, QuitActionType action)
    {
        Tween.KillAll();
        foreach (var lastWork in Delegate.EnumerateInvocationList(TriggerBeforeQuitActions)) Try(lastWork);
        if (action == QuitActionType.NativeQuit || !QuitAsync) yield return SaveForQuit();
        if (QuitAsync)
        {
            yield return Scenes.Load(SceneNames.Quit);
            yield return _safeStop?.SaveToCloud();
        }
        End(source);
    }

    // A game that lies broken must still let its player out, and the others save. Whoever else logs errors no longer listens by now.
    private static void Try(Action lastWork)
    {
        try
        {
            lastWork();
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent("Last work before quitting failed", extra: e.GetExtra());
        }
    }

    private IEnumerator SaveForQuit()
    {
        LoadingPanel.Show();
        StabilityService.SetSafeQuit();
        if (_safeStop != null)
        {
            Try(_safeStop.SaveAll);
            yield return _safeStop.WaitAsSet("SafeQuitWaitTime");
        }
        LoadingPanel.Hide();
    }

    private static void End(string source)
    {
        LogManager.sendLogEvent($"{source} is triggering Application.Quit", LogPriority.NORMAL, nameof(QuitHelper), "TriggerQuit");
        App.Quit();
    }

    // Who closes the window means it, whatever the server says about quitting. A second request ends the program at once.
    private bool OnWindowClosing()
    {
        if (IsQuitting || !_routineHost.IsAlive()) return true;
        if (!MayClose()) return false;
        Quit("Window", QuitAction == QuitActionType.NativeQuit ? QuitActionType.NativeQuit : QuitActionType.Quit);
        return false;
    }
}
