namespace BrindleCove.Framework.Core.Lifecycle;

/// <summary>Passes on what the engine tells components, for code that is none. There is one as long as the game runs.</summary>
public sealed class MonoEventSignaller : Component
{
    private const string ObjectName = "_" + nameof(MonoEventSignaller);

    private static MonoEventSignaller? _instance;

    private bool _isQuitting;

    static MonoEventSignaller() => ProcessState.Reset += () =>
    {
        _instance = null;
        OnMonoQuit = null;
        OnMonoPause = null;
        OnMonoFocus = null;
        OnMonoUpdate = null;
    };

    public static event Action? OnMonoQuit;

    /// <summary>True when the game goes to the background.</summary>
    public static event Action<bool>? OnMonoPause;
    public static event Action<bool>? OnMonoFocus;
    public static event Action? OnMonoUpdate;

    public static void EnsureInstance()
    {
        if (!_instance.IsAlive()) SetInstanceAttributes(Scenes.First<MonoEventSignaller>() ?? CreateInstance());
    }

    private static MonoEventSignaller CreateInstance() => (Scenes.Find(ObjectName) ?? new SceneObject(ObjectName)).Add<MonoEventSignaller>();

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

    protected override void OnUpdate() => OnMonoUpdate?.Invoke();
    protected override void OnApplicationPause(bool paused) => OnMonoPause?.Invoke(paused);
    protected override void OnApplicationFocus(bool focus) => OnMonoFocus?.Invoke(focus);

    protected override void OnApplicationQuit()
    {
        _isQuitting = true;
        OnMonoQuit?.Invoke();
    }

    protected override void OnDestroy()
    {
        if (_instance != this) return;
        _instance = null;
        if (!_isQuitting) EnsureInstance();
    }
}
