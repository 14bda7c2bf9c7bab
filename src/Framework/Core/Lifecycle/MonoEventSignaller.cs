/*
 * Static events hand the engine's update, pause, focus and quit callbacks from one registered
 * component to subscribers. The subscriptions and the reference to that component are held outside
 * it, so they outlast its replacement. EnsureInstance finds or creates the component, OnCreate
 * registers it or removes a duplicate, and OnDestroy adds a successor unless the game is quitting.
 * Subscribing alone creates no component.
 */
namespace BrindleCove.Framework.Core.Lifecycle;

/// <summary>Passes on what the engine tells components, for code that is none. There is one as long as the game runs.</summary>
public sealed class MonoEventSignaller : Component
{
    private const string ObjectName = "_" + nameof(MonoEventSignaller);

    private static readonly PerGame<Listeners> Heard = new(() => new());

    private bool _isQuiting;

    public static event Action OnMonoQuit { add => Heard.Value.Quit += value; remove => Heard.Value.Quit -= value; }

    /// <summary>True when the game goes to the background.</summary>
    public static event Action<bool> OnMonoPause { add => Heard.Value.Pause += value; remove => Heard.Value.Pause -= value; }
    public static event Action<bool> OnMonoFocus { add => Heard.Value.Focus += value; remove => Heard.Value.Focus -= value; }
    public static event Action OnMonoUpdate { add => Heard.Value.Update += value; remove => Heard.Value.Update -= value; }

    private static MonoEventSignaller? _instance { get => Heard.Value.Signaller; set => Heard.Value.Signaller = value; }

    public static void EnsureInstance()
    {
        if (!_instance.IsAlive()) SetInstanceAttributes(Scenes.First<MonoEventSignaller>() ?? CreateInstance());
    }

    private static MonoEventSignaller CreateInstance() =>
        (Scenes.Find(ObjectName) ?? new SceneObject(ObjectName)).Add<MonoEventSignaller>();

    /// <summary>
    /// Both EnsureInstance and OnCreate come here, possibly for the same component; the later call
    /// finds it registered and changes nothing.
    /// </summary>
    private static void SetInstanceAttributes(MonoEventSignaller instance)
    {
        if (instance == _instance) return;
        _instance = instance;
        instance.Object.Name = ObjectName;
        instance.Object.KeepAcrossScenes();
    }

    protected override void OnCreate()
    {
        if (!_instance.IsAlive()) SetInstanceAttributes(this);
        if (_instance == this) return;
        App.Log(LogKind.Error, "Multiple singleton instance, deleting duplicate of MonoEventSignaller!");
        Object.DestroyNow();
    }

    protected override void OnUpdate() => Heard.Value.Update?.Invoke();
    protected override void OnApplicationPause(bool paused) => Heard.Value.Pause?.Invoke(paused);
    protected override void OnApplicationFocus(bool focus) => Heard.Value.Focus?.Invoke(focus);

    protected override void OnApplicationQuit()
    {
        // Set before the listeners run, so that a destruction they cause adds no successor to a
        // game that is ending.
        _isQuiting = true;
        Heard.Value.Quit?.Invoke();
    }

    protected override void OnDestroy()
    {
        // A duplicate removed by OnCreate stops here, which leaves the registered component in
        // place.
        if (_instance != this) return;
        // Cleared before the successor is added, so that its OnCreate finds no live instance and
        // registers it.
        _instance = null;
        if (!_isQuiting) new SceneObject(ObjectName).Add<MonoEventSignaller>(); // a search would still find this one
    }

    private sealed class Listeners
    {
        public MonoEventSignaller? Signaller;
        public Action? Quit;
        public Action<bool>? Pause;
        public Action<bool>? Focus;
        public Action? Update;
    }
}
