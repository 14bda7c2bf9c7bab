using BrindleCove.Engine.Disk;

namespace BrindleCove.Engine.Hosting;

/// <summary>Pause, focus and the end of the program, and who is told of them.</summary>
internal sealed class AppEvents : EngineSystem
{
    /// <summary>Not without end: the game may have to wait for somebody else, and then others want the processor.</summary>
    private const int HurriedFrameRate = 500;

    /// <summary>Nobody sees a minimised window. What happens to it wakes it at once; others that want it have to wait so long.</summary>
    private const int PausedFrameRate = 2;

    private bool _isPaused;
    private bool _wasAskedToQuit;
    private bool _hasToldQuit;
    private int _seen;

    public int TargetFrameRate { get; set; } = 60;
    public bool IsInHurry { get; set; }
    public bool IsLeaving { get; set; }
    public int FrameRate => _isPaused ? PausedFrameRate : IsInHurry ? HurriedFrameRate : TargetFrameRate;

    public event Func<bool>? QuitRequested;
    public event Action<LogLine>? LogMessage;

    /// <summary>Looks at the events that concern the whole program. False if no frame may run now.</summary>
    public bool PrepareFrame(List<PlatformEvent> events)
    {
        for (; _seen < events.Count; _seen++) React(events[_seen]);
        if (_isPaused) return false;

        _seen = 0;
        if (Loop.Clocks.HasSlept())
        {
            Loop.Clocks.SkipPause();
            TellPause(true);
            TellPause(false);
        }

        return true;
    }

    public void ForgetQuitRequest() => _wasAskedToQuit = false;

    /// <summary>What the player was asked has gone with the old run.</summary>
    public override void OnRunEnd() => ForgetQuitRequest();

    /// <summary>Before services and objects end. From now on nothing new comes to life.</summary>
    public void TellQuit()
    {
        if (_hasToldQuit) return;
        _hasToldQuit = true;
        foreach (var component in Loop.World.AppListeners()) component.TellQuit();
        Loop.World.IsClosed = true;
        Guard.Run(Preferences.Flush, "writing the preferences");
    }

    public void Write(LogLine line)
    {
        Print(line.Error?.ToString() ?? line.Text);
        foreach (var listener in Delegate.EnumerateInvocationList(LogMessage)) Tell(listener, line);
    }

    private void Tell(Action<LogLine> listener, LogLine line)
    {
        try
        {
            listener(line);
        }
        catch (Exception error)
        {
            Print($"The log itself failed: {error}"); // to log it would lead here again
        }
    }

    /// <summary>Its terminal may have closed, or the disk that keeps it may be full. The game goes on.</summary>
    private void Print(string text)
    {
        try
        {
            Loop.Host.Print(text);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // There is nobody left to tell.
        }
    }

    private void React(PlatformEvent happened)
    {
        switch (happened)
        {
            case PlatformEvent.Paused { On: var on }:
                SetPaused(on && !IsLeaving);
                break;
            case PlatformEvent.Focused { On: var on }:
                if (on) TimeZoneInfo.ClearCachedData(); // they may have travelled, and .NET would never look again
                foreach (var component in Loop.World.AppListeners()) component.TellFocus(on);
                break;
            case PlatformEvent.QuitRequested:
                SetPaused(false); // the game's way out takes some frames
                AskToQuit();
                break;
        }
    }

    private void SetPaused(bool on)
    {
        if (on == _isPaused) return;
        _isPaused = on;
        if (!on) Loop.Clocks.SkipPause();
        TellPause(on);
    }

    private void TellPause(bool on)
    {
        foreach (var component in Loop.World.AppListeners()) component.TellPause(on);
        if (on) Guard.Run(Preferences.Flush, "writing the preferences");
    }

    private void AskToQuit()
    {
        var mayQuit = true;
        foreach (var listener in QuitRequested?.GetInvocationList() ?? [])
            Guard.Run(() => mayQuit &= ((Func<bool>)listener)(), nameof(QuitRequested));
        if (mayQuit || _wasAskedToQuit) Loop.Quit();
        else if (!IsLeaving) Loop.Host.Platform.ComeForward(); // the player is asked something first
        _wasAskedToQuit = true;
    }
}
