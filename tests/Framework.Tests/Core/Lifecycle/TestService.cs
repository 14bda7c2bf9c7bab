/*
 * Lets a test steer the start of a service through plain properties, which the overridden members
 * hand to the base class when it asks. Add puts the service on a scene object of its own and sets
 * its dependencies just afterwards, so they must not be read before Add returns.
 */
using System.Collections;

namespace BrindleCove.Framework.Tests.Core.Lifecycle;

/// <summary>A service whose start the test decides. What it is told here counts if it is set before the next frame.</summary>
internal sealed class TestService : Service
{
    public IReadOnlyList<IService?>? Dependencies { get; set; } = [];
    public bool MayInitialize { get; set; } = true;
    public ServiceState? EndsBeforeStart { get; set; }
    public ServiceState EndsIn { get; set; } = ServiceState.Ready;
    public Action? Initializing { get; set; }
    public bool IsAsking { get; set; }
    public bool IsForBackend { get; set; }
    public override bool AwaitsPlayer => IsAsking;
    public override bool MayWaitForConnection => IsForBackend;

    public static TestService Add(params IService?[] dependencies)
    {
        var service = new SceneObject(nameof(TestService)).Add<TestService>();
        service.Dependencies = dependencies;
        return service;
    }

    public void Set(ServiceState state) => SetState(state);

    public override IReadOnlyList<IService?>? GetDependencies() => Dependencies;

    protected override bool CanInitialize() => MayInitialize;

    protected override void PreInitialize()
    {
        if (EndsBeforeStart is { } state) SetState(state);
    }

    /// <summary>
    /// The yield makes this an iterator, so the callback and the end state come when the coroutine
    /// is first advanced, not when the method is called. Ready goes through SetManagerReady, other
    /// ends straight through SetState.
    /// </summary>
    protected override IEnumerator InitializeManager()
    {
        Initializing?.Invoke();
        if (EndsIn == ServiceState.Ready) SetManagerReady();
        else SetState(EndsIn);
        yield break;
    }
}
