/*
 * Holds one snapshot of the player's state for LogRecord to write out. Values that do not apply
 * stay null and are then missing from the JSON.
 */
namespace BrindleCove.Framework.Program.Analytics.Records;

/// <summary>How things stood at some moment.</summary>
public sealed class StateLog : LogRecord, IPlayerRecord
{
    public string? app { get; set; }
    public string? vendorId { get; set; }
    public long? playerId { get; set; }
    public long? logTime { get; set; }
    public long? enterTime { get; set; }
    public long? priority { get; set; }
    public long? reason { get; set; }
    public object? extra { get; set; }
    public string? reference { get; set; }
    public long? deviceId { get; set; }
    public long? testId { get; set; }
    public string? testGroup { get; set; }
    public string? device { get; set; }
    public string? platform { get; set; }
    public long? gameVersion { get; set; }
    /// <summary>
    /// Keep a property behind it: LogRecord.ToString exchanges it with its successor, here
    /// cognitoId, by index.
    /// </summary>
    public string? clientIp { get; set; }
    public string? cognitoId { get; set; }
    public object? system { get; set; }
}
