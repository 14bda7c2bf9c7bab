namespace BrindleCove.Framework.Core.Lifecycle;

/// <summary>Something others wait for before they start.</summary>
public interface IService
{
    ServiceState ServiceState { get; }
    bool IsReady();
}
