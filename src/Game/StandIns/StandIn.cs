namespace BrindleCove.Game.StandIns;

/// <summary>
/// Answers for a service that isn't there yet, so that everybody who waits for it can start. It goes when the real one comes.
/// </summary>
public abstract class StandIn : IService
{
    public virtual ServiceState ServiceState => ServiceState.Ready;

    public bool IsReady() => ServiceState == ServiceState.Ready;
}

internal static class StandInBinding
{
    /// <summary>Binds the stand-in where nobody else answers for the service.</summary>
    public static void Fill<TService, TStandIn>(this Container container) where TStandIn : TService
    {
        if (!container.IsBound(typeof(TService))) container.Bind<TService>().To<TStandIn>().AsObject().Single();
    }
}
