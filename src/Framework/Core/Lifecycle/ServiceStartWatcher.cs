/*
 * Keeps a list of services whose start hasn't ended and logs a warning when one stays in the same
 * state too long. Service.OnStart hands each service to Watch, and Run goes over the list on
 * Update, about once a second. It drops the finished ones, lets each PendingStart compare the
 * state with the one it saw last, and reports if any has run out of patience. Describe and
 * FindRing then work out from GetUnfinished who waits for whom.
 */
namespace BrindleCove.Framework.Core.Lifecycle;

/// <summary>
/// Names in the log what a start hangs on. A service that never ends its start is a loading screen that never ends, and
/// nothing else would say why.
/// </summary>
internal sealed class ServiceStartWatcher : EngineSystem
{
    private const int PatienceSeconds = 10;
    private const double SecondsBetweenChecks = 1;

    private readonly List<PendingStart> _pending = [];
    private double _nextCheck;

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Update];

    public void Watch(Service service) => _pending.Add(new(service));

    public override void Run(FrameStep step)
    {
        // An early return for an empty list leaves _nextCheck alone, so the first service after a
        // quiet time is looked at on the next Update.
        if (_pending.Count == 0 || Time.UnscaledNow < _nextCheck) return;
        _nextCheck = Time.UnscaledNow + SecondsBetweenChecks;
        // This must come before the question about the player: a service that has already ended
        // its start would otherwise go on holding back the others' clocks.
        _pending.RemoveAll(start => !start.Service.IsAlive() || start.Service.ServiceState.IsTerminalState());
        var awaitsPlayer = _pending.Exists(start => start.Service.AwaitsPlayer);
        foreach (var start in _pending) start.Look(awaitsPlayer);
        if (!_pending.Exists(start => start.IsTooLong)) return;

        // The others belong to the picture, and one report is enough.
        Report(_pending.ConvertAll(start => start.Service));
        // Those still within their time are marked as well, so one at 4 seconds stays quiet too
        // until its state changes.
        foreach (var start in _pending) start.IsReported = true;
    }

    private static void Report(List<Service> stuck)
    {
        var extra = new Dictionary<string, object?>
        {
            ["services"] = stuck.ConvertAll(service => $"{service.GetType().Name}: {Describe(service)}"),
        };
        if (FindRing(stuck) is { } ring) extra["ring"] = string.Join(" -> ", ring);
        LogManager.sendLogWarningEvent($"Services still not started after {PatienceSeconds} seconds", LogPriority.HIGH, extra: extra);
    }

    private static string Describe(Service service)
    {
        // The error is asked first because an initialisation that breaks off can leave the state
        // at Initializing, which would look like work still going on.
        if (service.Initialization?.Error is { } error) return $"{service.ServiceState}, broken off: {error.Message}";
        if (service.ServiceState == ServiceState.Initializing) return "Initializing";
        var awaited = string.Join(", ", service.GetUnfinished().Select(other => $"{other.GetType().Name} ({other.ServiceState})"));
        return $"{service.ServiceState}, waits for {(awaited.Length > 0 ? awaited : "its own condition")}";
    }

    /// <summary>
    /// Edges run from the waiting service to the awaited one, by type name, so two services of the
    /// same type share a node. Null means that no ring was found.
    /// </summary>
    private static List<string>? FindRing(List<Service> stuck)
    {
        var graph = new DirectedGraph();
        foreach (var service in stuck)
            foreach (var other in service.GetUnfinished()) graph.AddEdge(service.GetType().Name, other.GetType().Name);
        return graph.CheckCycles();
    }

    private sealed class PendingStart(Service service)
    {
        private ServiceState _state = service.ServiceState;
        private double _since = Time.UnscaledNow;

        public Service Service => service;

        /// <summary>Until it gets on to another state.</summary>
        public bool IsReported { get; set; }
        /// <summary>
        /// A service that may wait for the connection never sets off a report, but is listed in one
        /// that another sets off.
        /// </summary>
        public bool IsTooLong => !IsReported && !service.MayWaitForConnection && Time.UnscaledNow - _since >= PatienceSeconds;

        /// <summary>
        /// While any pending service awaits the player, every clock starts anew at each check. If
        /// the answer comes after 40 seconds, an unchanged service is reported after about 50, not
        /// 10.
        /// </summary>
        public void Look(bool awaitsPlayer)
        {
            if (service.ServiceState == _state && !awaitsPlayer) return;
            _state = service.ServiceState;
            _since = Time.UnscaledNow;
            IsReported = false;
        }
    }
}
