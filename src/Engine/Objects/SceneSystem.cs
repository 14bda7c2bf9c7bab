using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Objects;

/// <summary>Loads and unloads scenes at the beginning of a frame.</summary>
internal sealed class SceneSystem : EngineSystem
{
    private const float ReadyToActivate = 0.9f;

    private readonly Dictionary<string, Action<SceneBuilder>> _definitions = new(StringComparer.Ordinal);
    private readonly List<SceneLoad> _loads = [];
    private readonly List<SceneLoad> _starting = [];
    private readonly List<(string Name, Operation Operation)> _unloads = [];
    private readonly List<Scene> _loaded = [new("")]; // until the first one is loaded
    private Scene _active;

    public SceneSystem() => _active = _loaded[0];

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Arrivals, FrameStep.Start];

    /// <summary>After the answers of this frame, and after everything new has started.</summary>
    public override int Order => 100;

    public event Action<Scene, Scene>? ActiveChanged;

    /// <summary>Nothing unloads this one.</summary>
    public Scene Lasting { get; private set; } = new("Lasting");

    public IReadOnlyList<Scene> Loaded => _loaded;

    /// <summary>Where a new object without a parent goes: to the scene that is being built, else to the active one.</summary>
    public Scene Home => Building ?? Active;
    public Scene? Building { get; set; }

    public Scene Active
    {
        get => _active;
        set
        {
            if (_active == value) return;
            var before = _active;
            _active = value;

            // An error in one of them must not keep a new scene from being built.
            foreach (var listener in Delegate.EnumerateInvocationList(ActiveChanged))
                Guard.Run(() => listener(before, value), $"a change to the scene \"{value.Name}\"");
        }
    }

    public void Define(string name, Action<SceneBuilder> build) => _definitions.Add(name, build);

    public SceneLoad Load(string name, LoadMode mode)
    {
        if (!_definitions.ContainsKey(name)) throw new ArgumentException($"No scene \"{name}\" is defined", nameof(name));
        var load = new SceneLoad(name, mode);
        _loads.Add(load);
        return load;
    }

    public Operation Unload(string name)
    {
        if (!IsLoaded(name)) throw new ArgumentException($"The scene \"{name}\" isn't loaded", nameof(name));
        var unload = new Operation();
        _unloads.Add((name, unload));
        return unload;
    }

    public bool IsLoaded(string name) => Find(name) != null;
    public Scene? Find(string name) => _loaded.Find(scene => scene.Name == name);

    /// <summary>Everything stands still from now on; the objects leave in the destroy step.</summary>
    public void RestAll()
    {
        _loads.Clear();
        _starting.Clear();
        _unloads.Clear();
        foreach (var scene in AllScenes()) scene.Rest();
    }

    public void MarkAll()
    {
        foreach (var root in AllScenes().SelectMany(scene => scene.Roots).ToList()) root.Destroy();
        Lasting = new("Lasting");
    }

    public override void Run(FrameStep step)
    {
        if (step == FrameStep.Start)
        {
            CompleteStarted();
            return;
        }

        EndUnloaded();
        BeginLoaded();
    }

    private IEnumerable<Scene> AllScenes() => [.. _loaded, Lasting];

    private void EndUnloaded()
    {
        if (_unloads.Count == 0) return;
        var unloads = _unloads.ToList();
        _unloads.Clear();
        foreach (var (name, operation) in unloads)
        {
            if (Find(name) is { } scene)
            {
                _loaded.Remove(scene);
                if (_active == scene && _loaded.Count > 0) Active = _loaded[0];
                scene.End();
            }

            Guard.Run(operation.Complete, $"the end of the scene \"{name}\"");
        }
    }

    private void BeginLoaded()
    {
        if (_loads.Count == 0) return;

        // What a new scene asks for begins in a later frame, and if it restarts the game, nothing else begins.
        foreach (var load in _loads.ToList())
        {
            load.Progress = ReadyToActivate;
            if (!load.AllowActivation || !_loads.Remove(load)) continue;
            Guard.Run(() => Begin(load), $"building the scene \"{load.Name}\"");
        }
    }

    private void Begin(SceneLoad load)
    {
        if (load.Mode == LoadMode.Single)
        {
            // The active one stays so until there is another: last words need a place.
            var ended = _loaded.ToList();
            _loaded.Clear();
            foreach (var scene in ended) scene.End();
            Loop.Clocks.StartScene();
        }

        var begun = new Scene(load.Name);
        var hasActiveEnded = !_loaded.Contains(_active);
        _loaded.Add(begun);
        if (hasActiveEnded) Active = begun;
        new SceneBuilder(Loop, begun).Build(_definitions[load.Name]);
        _starting.Add(load); // one that fails is never done
    }

    private void CompleteStarted()
    {
        if (_starting.Count == 0) return;
        var started = _starting.ToList();
        _starting.Clear();
        foreach (var load in started) Guard.Run(load.Complete, $"the start of the scene \"{load.Name}\"");
    }
}
