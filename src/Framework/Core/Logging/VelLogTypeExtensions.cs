namespace BrindleCove.Framework.Core.Logging;

public static class VelLogTypeExtensions
{
    /// <summary>What crash reports call the kinds of lines on the engine's console.</summary>
    public static string ToCachedString(this LogKind logType) => logType switch
    {
        LogKind.Info => "Log",
        LogKind.Warning => "Warning",
        LogKind.Error => "Error",
        LogKind.Exception => "Exception",
        _ => throw new ArgumentOutOfRangeException(nameof(logType)),
    };
}
