using System.Collections;

namespace BrindleCove.Framework.Core.Lifecycle;

/// <summary>
/// Base of the game's services. It starts by itself: <see cref="PreInitialize"/>, then the wait for
/// <see cref="GetDependencies"/>, then <see cref="InitializeManager"/>, which must end in
/// <see cref="SetManagerReady"/> or in Failed or Disabled.
/// </summary>
public abstract class Service : Component, IService, IDisposable
{
    public ServiceState ServiceState { get; private set; } = ServiceState.WaitingStart;

    /// <summary>The running <see cref="InitializeManager"/>; holds the error if it broke off.</summary>
    internal Routine? Initialization { get; private set; }

    /// <summary>
    /// It may wait for the backend as long as it likes: without it the game goes on. Those who wait for it must say so, too, or they count
    /// as stuck.
    /// </summary>
    public virtual bool MayWaitForConnection => false;

    /// <summary>It goes on as soon as the player has answered. They may take their time, and whoever waits for it isn't stuck.</summary>
    public virtual bool AwaitsPlayer => false;

    internal string TimerKey => field ??= GetType().Name + "_Duration";

    public virtual bool IsReady() => ServiceState == ServiceState.Ready;

    /// <summary>
    /// The services that must be Ready before this one initialises; one that is missing, Disabled or fails makes this one fail
    /// too. An empty list counts as a list. Without a list, <see cref="CanInitialize"/> decides.
    /// </summary>
    public virtual IReadOnlyList<IService?>? GetDependencies() => null;

    /// <summary>What holds up the start of this service.</summary>
    internal virtual IEnumerable<IService> GetUnfinished() =>
        (GetDependencies() ?? []).Where(service => service is { ServiceState: not ServiceState.Ready })!;

    /// <summary>
    /// Calls back once <see cref="IsReady"/> says so, which some services do before their state is Ready; whoever needs the state takes
    /// <see cref="ServiceExtension.WaitForReady"/>. Never ends for one that doesn't get there.
    /// </summary>
    public IEnumerator WaitForActivation(Action? callback = null)
    {
        while (!IsReady()) yield return null;
        callback?.Invoke();
    }

    /// <summary>The container is torn down.</summary>
    public virtual void Dispose() { }

    /// <exception cref="InvalidOperationException">The service has already ended its start in another state.</exception>
    protected void SetState(ServiceState state)
    {
        if (ServiceState.IsTerminalState() && state != ServiceState) throw new InvalidOperationException("Cannot change terminal state");
        ServiceState = state;
    }

    protected virtual void SetManagerReady()
    {
        SetState(ServiceState.Ready);
        TimerHelper.EndTimer(TimerKey);
    }

    /// <summary>
    /// The service's own start: ready at once, if it has nothing to do. Every way out of it must set Ready, Failed or Disabled.
    /// </summary>
    protected virtual IEnumerator InitializeManager()
    {
        SetManagerReady();
        yield break;
    }

    /// <summary>Asked until it says yes, and only where <see cref="GetDependencies"/> gives no list.</summary>
    protected virtual bool CanInitialize() => true;

    /// <summary>Runs first. A terminal state set here ends the start, for example Disabled for a feature that is off.</summary>
    protected virtual void PreInitialize() { }

    protected sealed override void OnStart()
    {
        GameLoop.Current.Get<ServiceStartWatcher>().Watch(this);
        StartRoutine(StartService());
    }

    /// <summary>What is done before the wait for other services. It may end the start, too.</summary>
    private protected virtual IEnumerator Preload()
    {
        yield break;
    }

    private IEnumerator StartService()
    {
        PreInitialize();
        if (ServiceState.IsTerminalState()) yield break;
        yield return Preload();
        if (ServiceState.IsTerminalState()) yield break;
        yield return WaitForDependencies();
        if (!ServiceState.IsTerminalState()) StartInitialization();
    }

    private IEnumerator WaitForDependencies()
    {
        if (GetDependencies() is { } dependencies)
        {
            SetState(ServiceState.WaitingDependencies);
            var reported = ServiceState.WaitingStart;
            yield return dependencies.WaitTerminalStates(state => reported = state);
            if (reported != ServiceState.Ready) SetState(ServiceState.DependenciesFailed);
        }
        else if (!CanInitialize())
        {
            SetState(ServiceState.WaitingDependencies);
            while (!CanInitialize()) yield return null;
        }
    }

    private void StartInitialization()
    {
        TimerHelper.StartTimer(TimerKey);
        SetState(ServiceState.Initializing);
        Initialization = StartRoutine(InitializeManager());
    }
}
