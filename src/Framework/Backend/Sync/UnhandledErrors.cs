using BrindleCove.Framework.Backend.Client;

namespace BrindleCove.Framework.Backend.Sync;

/// <summary>For helpers whose callers give no error callback: such errors are written down.</summary>
internal static class UnhandledErrors
{
    public static Action<ApiException> LogFor(string className) => e =>
        LogManager.sendLogErrorEvent("Missing Error Handling", LogPriority.HIGH, className, "ErrorHandling", e.GetExtra());
}
