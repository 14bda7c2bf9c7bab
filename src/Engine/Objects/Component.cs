using System.Collections;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Waiting;
using BrindleCove.Engine.Wiring;

namespace BrindleCove.Engine.Objects;

/// <summary>A part of a scene object. An error in one of its callbacks is logged and stops no other.</summary>
public abstract class Component : EngineObject
{
    private SceneObject? _object;
    private ComponentKind _kind = null!; // set by Join, before anything else is called
    private CancellationTokenSource? _lifetime;
    private Hearing? _hearing;
    private RoutineList? _routines; // most never run any
    private bool _enabled = true;
    private bool _isCreated;
    private bool _isRunning;
    private bool _isStarted;
    private bool _isEnabling;

    protected Component() : base(GameLoop.Current.World) { }

    public SceneObject Object =>
        _object ?? throw new InvalidOperationException($"{GetType().Name} belongs to no object yet: add it with SceneObject.Add");
    public Transform Transform => Object.Transform;

    /// <summary>
    /// Off: no updates, and no signals that <see cref="OnEnable"/> or <see cref="ListenWhileEnabled{T}(Action{T})"/> asked for. Routines,
    /// tweens and other subscriptions go on; only an inactive object ends routines.
    /// </summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            _enabled = value;
            if (_object != null) FollowState();
        }
    }

    /// <summary>Cancelled when the component is destroyed.</summary>
    public CancellationToken Lifetime => IsGone ? new(true) : (_lifetime ??= new()).Token;

    /// <summary>Created, enabled, and so is its object: between OnEnable and OnDisable.</summary>
    internal bool IsRunning => _isRunning;

    /// <summary><see cref="OnStart"/> has been called, or is being called now.</summary>
    protected bool HasStarted => _isStarted;

    /// <summary>False inside its constructor.</summary>
    internal bool HasObject => _object != null;
    internal RoutineList Routines => _routines ??= GameLoop.Current.Get<RoutineRunner>().CreateList();

    /// <summary>Who filled its fields.</summary>
    internal Container? Services { get; set; }
    internal InjectionPlan Plan => _kind.Plan;
    internal bool HearsOfMoves => _kind.HearsOfMoves;

    /// <summary>Once, with all injected fields filled, also on an inactive object.</summary>
    protected virtual void OnCreate() { }

    /// <summary>Each time it becomes active.</summary>
    protected virtual void OnEnable() { }

    /// <summary>Once, before the first update and before anything is drawn; never inside the call that made it.</summary>
    protected virtual void OnStart() { }
    protected virtual void OnUpdate() { }
    protected virtual void OnLateUpdate() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }
    protected virtual void OnApplicationPause(bool paused) { }
    protected virtual void OnApplicationFocus(bool focus) { }
    protected virtual void OnApplicationQuit() { }

    /// <summary>The rectangle of the object has another size.</summary>
    protected virtual void OnSizeChanged() { }

    /// <summary>
    /// The object or one above it moved, turned or changed its size. Called inside that change, once until
    /// <see cref="Transform.WorldMatrix"/> is read again; whoever draws or measures only takes a note here.
    /// </summary>
    internal virtual void OnMoved() { }

    /// <summary>For classes of the engine whose heirs may forget to call <c>base.OnEnable</c>: it runs from now on, or no more.</summary>
    internal virtual void OnSwitched() { }

    /// <summary>
    /// Runs to the first wait inside the call; on an inactive object not at all, which is logged unless its scene is ending. Deactivating
    /// or destroying the object ends it silently.
    /// </summary>
    public Routine StartRoutine(IEnumerator body) => GameLoop.Current.Get<RoutineRunner>().Start(body, this);
    public void StopAllRoutines() => _routines?.StopAll();

    /// <summary>
    /// Hears a signal as long as the component lives. Called in <see cref="OnEnable"/>: until it is disabled, since the
    /// next time asks anew.
    /// </summary>
    protected void Listen<T>(Action<T> handler) => Hear(signals => signals.Hear(handler));

    /// <inheritdoc cref="Listen{T}(Action{T})"/>
    protected void Listen<T>(Action handler) => Hear(signals => signals.Hear<T>(handler));

    /// <summary>Until the component is disabled, wherever it is called. For those who have to wait before they can listen.</summary>
    protected void ListenWhileEnabled<T>(Action<T> handler) => Hear(signals => signals.Hear(handler), isWhileEnabled: true);

    /// <inheritdoc cref="ListenWhileEnabled{T}(Action{T})"/>
    protected void ListenWhileEnabled<T>(Action handler) => Hear(signals => signals.Hear<T>(handler), isWhileEnabled: true);

    public override string ToString() => _object == null ? GetType().Name : $"{GetType().Name} on \"{_object.Name}\"";

    internal void Join(SceneObject owner, ComponentKind kind)
    {
        (_object, _kind) = (owner, kind);
        if (World.IsClosed) IsGone = true;
        else World.Register(this, kind);
    }

    internal void TellCreate()
    {
        if (_isCreated || IsGone) return;
        _isCreated = true;
        Call(static component => component.OnCreate(), nameof(OnCreate));
    }

    /// <summary>Enables or disables it, if that is what its own flag and its object now ask for.</summary>
    internal void FollowState()
    {
        var runs = _isCreated && _enabled && !IsEnding && Object.ActiveInHierarchy;
        if (runs == _isRunning) return;
        if (!runs) Disable();
        else if (!IsMarked && !Object.IsDoomed) Enable();
    }

    internal void AwaitStart()
    {
        if (_isRunning && !_isStarted) World.AddNewcomer(this);
    }

    internal void TellStart()
    {
        if (_isStarted || !_isRunning || IsMarked || Object.IsDoomed) return;
        _isStarted = true;
        Call(static component => component.OnStart(), nameof(OnStart));
    }

    internal void TellUpdate()
    {
        if (!_isRunning || !_isStarted) return;
        Call(static component => component.OnUpdate(), nameof(OnUpdate));
    }

    internal void TellLateUpdate()
    {
        if (!_isRunning || !_isStarted) return;
        Call(static component => component.OnLateUpdate(), nameof(OnLateUpdate));
    }

    internal void TellPause(bool paused)
    {
        if (!_isRunning) return;
        Call(component => component.OnApplicationPause(paused), nameof(OnApplicationPause));
    }

    internal void TellFocus(bool focus)
    {
        if (!_isRunning) return;
        Call(component => component.OnApplicationFocus(focus), nameof(OnApplicationFocus));
    }

    internal void TellQuit()
    {
        if (!_isRunning) return;
        Call(static component => component.OnApplicationQuit(), nameof(OnApplicationQuit));
    }

    internal void TellSize()
    {
        if (!_isCreated || IsGone) return;
        Call(static component => component.OnSizeChanged(), nameof(OnSizeChanged));
    }

    /// <summary>The first half of its end: it rests, but the things around it still stand.</summary>
    internal void Rest()
    {
        if (_isRunning) Disable();
        _routines?.StopAll();
    }

    /// <summary>The second half. Afterwards it reads as gone.</summary>
    internal void End()
    {
        if (IsEnding) return;
        IsEnding = true;
        Rest();
        _hearing?.End();
        if (_isCreated) Call(static component => component.OnDestroy(), nameof(OnDestroy));

        IsGone = true;
        _routines?.StopAll();
        World.Forget(_kind);
        Call(static component => component._lifetime?.Cancel(), nameof(Lifetime));
        _lifetime?.Dispose();
        _lifetime = null;
    }

    private protected override void Leave()
    {
        End();
        _object?.Drop(this);
    }

    private void Enable()
    {
        _isRunning = true;
        Call(static component => component.OnSwitched(), nameof(OnSwitched));
        _isEnabling = true;
        Call(static component => component.OnEnable(), nameof(OnEnable));
        _isEnabling = false;
        AwaitStart();
    }

    private void Disable()
    {
        _isRunning = false;
        _hearing?.EndActive();
        Call(static component => component.OnSwitched(), nameof(OnSwitched));
        Call(static component => component.OnDisable(), nameof(OnDisable));
    }

    private void Hear(Func<SignalBus, Subscription> subscribe, bool isWhileEnabled = false)
    {
        if (IsGone) return;
        var services = Services ?? GameLoop.Current.Get<ContextSystem>().For(Object.Scene)
            ?? throw new InvalidOperationException($"{this} can't listen: no context runs");
        (_hearing ??= new()).Add(subscribe(services.Signals), isWhileEnabled || _isEnabling);
    }

    private void Call(Action<Component> callback, string name)
    {
        try
        {
            callback(this);
        }
        catch (Exception error)
        {
            Log(error, name);
        }
    }

    private void Log(Exception error, string callback) => App.Log(error, $"{callback} of {this}");
}
