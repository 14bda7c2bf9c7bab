namespace BrindleCove.Engine.Hosting;

/// <summary>
/// One running game: its systems, and the frame that calls them in a fixed order. Everything belongs to the thread
/// that made the loop; a call from another one fails at once instead of failing some day.
/// </summary>
public sealed class GameLoop : IDisposable
{
    [ThreadStatic] private static GameLoop? _current;

    private static readonly FrameStep[] AllSteps = Enum.GetValues<FrameStep>();

    private readonly Dictionary<Type, EngineSystem> _systems = [];
    private readonly List<EngineSystem>[] _bySteps = [.. AllSteps.Select(_ => new List<EngineSystem>())];

    public GameLoop(Host host)
    {
        if (_current != null) throw new InvalidOperationException("This thread already runs a game");
        _current = this;
        Host = host;
    }

    public static GameLoop Current => _current ?? throw new InvalidOperationException("No game runs on this thread");

    public Host Host { get; }
    public FrameStep Step { get; private set; }

    public T Get<T>() where T : EngineSystem, new()
    {
        if (_systems.TryGetValue(typeof(T), out var known)) return (T)known;
        var system = new T { Loop = this };
        _systems.Add(typeof(T), system);
        foreach (var step in system.Steps) Insert(_bySteps[(int)step], system);
        system.OnCreate();
        return system;
    }

    public void RunFrame()
    {
        foreach (var step in AllSteps)
        {
            Step = step;
            var systems = _bySteps[(int)step];
            for (var i = 0; i < systems.Count; i++) systems[i].Run(step);
        }
    }

    public void Dispose()
    {
        foreach (var system in _systems.Values.Reverse()) system.OnShutdown();
        _current = null;
    }

    private static void Insert(List<EngineSystem> systems, EngineSystem system)
    {
        var place = systems.FindIndex(other => other.Order > system.Order);
        systems.Insert(place < 0 ? systems.Count : place, system);
    }
}
