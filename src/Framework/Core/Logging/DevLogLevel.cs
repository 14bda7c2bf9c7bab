/*
 * Ranks developer messages by severity; the numbers must keep rising, since FileLogger writes at
 * once from WARNING up.
 */
namespace BrindleCove.Framework.Core.Logging;

/// <summary>How bad a developer message is.</summary>
public enum DevLogLevel
{
    DEBUG = 0,
    INFO = 1,
    WARNING = 2,
    ERROR = 3,
    FATAL = 4,
}

public static class DevLogLevelExtensions
{
    /// <summary>
    /// A number without a name, such as 7, throws.
    /// </summary>
    public static string ToCachedString(this DevLogLevel logLevel) =>
        Enum.GetName(logLevel) ?? throw new ArgumentOutOfRangeException(nameof(logLevel), logLevel, null);
}
