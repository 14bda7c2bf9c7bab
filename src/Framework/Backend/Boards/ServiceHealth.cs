using BrindleCove.Framework.Backend.Client;

namespace BrindleCove.Framework.Backend.Boards;

/// <summary>Remembers whether a service has ever failed by its own fault.</summary>
internal sealed class ServiceHealth
{
    public bool IsOk { get; private set; } = true;

    /// <summary>An error callback that looks at the error first.</summary>
    public Action<ApiException> errorHandle(Action<ApiException>? error) => e =>
    {
        if (e.IsServerError()) IsOk = false;
        error?.Invoke(e);
    };
}
