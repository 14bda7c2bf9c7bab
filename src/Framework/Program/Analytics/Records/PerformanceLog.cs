/*
 * Holds one measurement for LogRecord to write out by reflection, so moving a property moves it in
 * the output.
 */
namespace BrindleCove.Framework.Program.Analytics.Records;

/// <summary>How the game ran or how long it loaded.</summary>
public sealed class PerformanceLog : LogRecord, IPlayerRecord
{
    public int? logType { get; set; }
    public string? contextName { get; set; }
    public string? app { get; set; }
    public long? playerId { get; set; }
    public long? enterTime { get; set; }
    public long? logTime { get; set; }
    public object? extra { get; set; }
    public string? device { get; set; }
    public string? platform { get; set; }
    public long? gameVersion { get; set; }
    /// <summary>
    /// Needs a property behind it for the swap in ToString, which prints cognitoId, clientIp,
    /// system.
    /// </summary>
    public string? clientIp { get; set; }
    public string? cognitoId { get; set; }
    public object? system { get; set; }
}
