namespace BrindleCove.Game.Common.StandIns;

/// <summary>
/// Answers for a service of the main scene that isn't there yet, so that everybody who asks for it can start. Nobody names it:
/// it gives way as soon as a real one is bound, and is deleted then.
/// </summary>
public abstract class StandIn<TService> : IService
{
    public virtual ServiceState ServiceState => ServiceState.Ready;

    public bool IsReady() => ServiceState == ServiceState.Ready;
}

/// <summary>The same for a service of the whole process.</summary>
public abstract class LastingStandIn<TService> : StandIn<TService>;
