using BrindleCove.Engine.Disk;
using BrindleCove.Engine.Input;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.Wiring;

namespace BrindleCove.Engine.Hosting;

/// <summary>
/// One running game: its systems, and the frame that calls them in a fixed order. Everything belongs to the thread
/// that made the loop; a call from another one fails at once instead of failing some day.
/// </summary>
public sealed class GameLoop : IDisposable
{
    [ThreadStatic] private static GameLoop? _current;

    /// <summary>A picture that comes so little too soon by a rounding error isn't put off.</summary>
    private const double Slack = 1e-4;

    private static readonly FrameStep[] AllSteps = Enum.GetValues<FrameStep>();

    private readonly List<EngineSystem> _systems = [];
    private readonly SystemTable _byKind = new();
    private readonly List<EngineSystem>[] _bySteps = [.. AllSteps.Select(_ => new List<EngineSystem>())];
    private readonly List<PlatformEvent> _events = [];
    private readonly AppEvents _appEvents;
    private readonly GarbageRounds _garbage = new();
    private double _lastPicture = double.MinValue;
    private int _running; // the place of the system that runs, in the list of its step
    private volatile bool _isKilled;

    /// <param name="host">The machine to run on.</param>
    public GameLoop(Host host)
    {
        if (_current != null) throw new InvalidOperationException("This thread already runs a game");
        _current = this;
        Host = host;
        if (host.IsAlone) MemoryAhead.ReturnLargeBlocks();
        Clocks = new(host.Clock);
        Arrivals = Get<Arrivals>();
        World = Get<World>();
        _appEvents = Get<AppEvents>();
        Get<PointerSystem>(); // a touch counts even if nobody has asked for one yet
    }

    public static GameLoop Current => _current ?? throw new InvalidOperationException("No game runs on this thread");

    /// <summary>A game runs on this thread, so that <see cref="Current"/> can be asked.</summary>
    public static bool IsRunning => _current != null;

    public Host Host { get; }
    public FrameStep Step { get; private set; }

    /// <summary>What the window reported for this frame, oldest first.</summary>
    public IReadOnlyList<PlatformEvent> Events => _events;

    /// <summary>The game has been asked to end, or is ending.</summary>
    public bool IsQuitting { get; private set; }

    /// <summary>The game ends as if its process was killed: nothing may reach the disk any more. Any thread may ask.</summary>
    public bool IsKilled => _isKilled;

    /// <summary>The picture of this frame is wanted.</summary>
    internal bool IsDrawing { get; private set; }

    internal Clocks Clocks { get; }
    internal MemoryAhead MemoryAhead { get; } = new();

    /// <summary>The values of each <see cref="PerGame{T}"/>.</summary>
    internal Dictionary<object, object> Kept { get; } = [];
    internal World World { get; }

    /// <summary>Where other threads leave their results.</summary>
    internal Arrivals Arrivals { get; }

    public T Get<T>() where T : EngineSystem, new()
    {
        if (_byKind.Find<T>() is { } known) return known;
        var system = new T { Loop = this };
        _systems.Add(system);
        _byKind.Add(system);
        foreach (var step in system.Steps) Insert(system, step);
        Complete(system);
        return system;
    }

    /// <summary>Runs until the game quits.</summary>
    public void Run()
    {
        while (!IsQuitting) RunFrame();
    }

    /// <summary>One frame. While the game is paused, nothing but the window's events is looked at.</summary>
    public void RunFrame()
    {
        Host.Clock.WaitForFrame(_appEvents.FrameRate);
        Host.Platform.CollectEvents(_events);
        if (_appEvents.PrepareFrame(_events))
        {
            Clocks.Advance();
            IsDrawing = Host.Surface != null && IsPictureDue();
            foreach (var step in AllSteps)
            {
                if (step != FrameStep.Draw || IsDrawing) RunStep(step);
            }

            _events.Clear();
        }

        if (IsQuitting) _appEvents.TellQuit();
        if (Host.IsAlone && !App.IsInHurry) _garbage.FollowFrame();
    }

    /// <summary>Ends the game: everybody is told, services and objects end, and what has to be written is written.</summary>
    public void Dispose()
    {
        if (_current != this) return;
        Quit();
        _appEvents.TellQuit();

        // While all systems still work: the last thing that services do is to save.
        Get<ContextSystem>().DestroyAll();
        World.Graveyard.Empty();
        Guard.Run(Preferences.Flush, "writing the preferences");
        ShutDown();
    }

    /// <summary>
    /// Ends the game as a kill of its process would: nobody is told, and nothing more is written or deleted. Only what is being written at
    /// this moment is written to its end, for another game may follow on the same folder.
    /// </summary>
    public void Abandon()
    {
        if (_current != this) return;
        _isKilled = true;
        Quit();
        ShutDown();
    }

    internal void Quit() => IsQuitting = true;

    internal void TellRunEnd()
    {
        Arrivals.EndRun(); // first: some systems ask again for what they still need, and the next run must get it
        foreach (var system in _systems.ToList()) system.OnRunEnd();
    }

    /// <summary>
    /// One that fails is forgotten: half a system would pass for a whole one, and what it couldn't read it would write anew. Whoever asks
    /// next tries again.
    /// </summary>
    private void Complete<T>(T system) where T : EngineSystem
    {
        try
        {
            system.OnCreate();
        }
        catch
        {
            _byKind.Remove<T>();
            _systems.Remove(system);
            foreach (var step in system.Steps) TakeOut(system, step);
            throw;
        }
    }

    private void ShutDown()
    {
        foreach (var system in _systems.AsEnumerable().Reverse().ToList())
            Guard.Run(system.OnShutdown, $"the end of {system.GetType().Name}");
        _current = null;
    }

    private bool IsPictureDue()
    {
        var now = Clocks.RealNow;
        if (App.IsInHurry && now - _lastPicture < (1.0 / App.TargetFrameRate) - Slack) return false;
        _lastPicture = now;
        return true;
    }

    private void RunStep(FrameStep step)
    {
        Step = step;
        var systems = _bySteps[(int)step];
        for (_running = 0; _running < systems.Count; _running++) RunSafely(systems[_running], step);
    }

    private void Insert(EngineSystem system, FrameStep step)
    {
        var systems = _bySteps[(int)step];
        var place = systems.FindIndex(other => other.Order > system.Order);
        if (place < 0) place = systems.Count;
        systems.Insert(place, system);
        if (step == Step && place <= _running) _running++; // or the running one would run twice
    }

    private void TakeOut(EngineSystem system, FrameStep step)
    {
        var systems = _bySteps[(int)step];
        var place = systems.IndexOf(system);
        systems.RemoveAt(place);
        if (step == Step && place <= _running) _running--; // or the next one wouldn't run at all
    }

    private static void RunSafely(EngineSystem system, FrameStep step)
    {
        try
        {
            system.Run(step);
        }
        catch (Exception error)
        {
            App.Log(error, $"{system.GetType().Name} in step {step}");
        }
    }
}
