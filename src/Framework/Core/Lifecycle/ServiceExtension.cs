using System.Collections;

namespace BrindleCove.Framework.Core.Lifecycle;

/// <summary>Routines that wait for services. All of them look once per frame, first at once.</summary>
public static class ServiceExtension
{
    public static bool IsTerminalState(this ServiceState state) => state >= ServiceState.DependenciesFailed;

    /// <summary>Reports the state in which the service ends its start, whichever it is.</summary>
    public static IEnumerator WaitForTerminalState(this IService service, Action<ServiceState>? callback)
    {
        while (!service.ServiceState.IsTerminalState()) yield return null;
        callback?.Invoke(service.ServiceState);
    }

    /// <summary>Never ends for a service that doesn't become Ready.</summary>
    public static IEnumerator WaitForReady(this IService service, Action? callback)
    {
        while (service.ServiceState != ServiceState.Ready) yield return null;
        callback?.Invoke();
    }

    /// <summary>
    /// Reports Ready when all services are, or DependenciesFailed as soon as one of them is missing or has ended
    /// otherwise. The list is copied at the start.
    /// </summary>
    public static IEnumerator WaitTerminalStates(this IReadOnlyList<IService?> services, Action<ServiceState>? callback)
    {
        var pending = new List<IService?>(services);
        while (pending.Count > 0)
        {
            for (var i = pending.Count - 1; i >= 0; i--)
            {
                switch (pending[i]?.ServiceState)
                {
                    case ServiceState.Ready:
                        pending.RemoveAt(i);
                        break;
                    case null or ServiceState.Disabled or ServiceState.Failed or ServiceState.DependenciesFailed:
                        callback?.Invoke(ServiceState.DependenciesFailed);
                        yield break;
                }
            }
            yield return null;
        }
        callback?.Invoke(ServiceState.Ready);
    }
}
