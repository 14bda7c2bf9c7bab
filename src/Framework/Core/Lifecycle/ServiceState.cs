namespace BrindleCove.Framework.Core.Lifecycle;

/// <summary>Where a service stands in its start. The last four never change again.</summary>
public enum ServiceState
{
    WaitingStart = 0,
    WaitingDependencies = 1,
    Initializing = 2,
    DependenciesFailed = 3,
    Ready = 4,
    Failed = 5,
    Disabled = 6,
}
