namespace BrindleCove.Framework.Core.Logging;

/// <summary>A record below the minimum of its kind is dropped; DISABLED as a minimum drops them all.</summary>
public enum LogPriority
{
    DISABLED = 100,
    HIGH = 8,
    NORMAL = 5,
    LOW = 2,
}

public static class LogPriorityExtensions
{
    public static string ToCachedString(this LogPriority logPriority) =>
        Enum.GetName(logPriority) ?? throw new ArgumentOutOfRangeException(nameof(logPriority), logPriority, null);
}
