/*
 * Carries the values of an access record, with null for what isn't set. Through IPlayerRecord, the
 * player and device can be filled in without knowing the kind of record.
 */
namespace BrindleCove.Framework.Program.Analytics.Records;

/// <summary>A player came into the game.</summary>
public sealed class AccessLog : LogRecord, IPlayerRecord
{
    public string? app { get; set; }
    public string? vendorId { get; set; }
    public long? playerId { get; set; }
    public long? logTime { get; set; }
    public object? extra { get; set; }
    /// <summary>
    /// Typed as object because the kinds of record describe the machine differently; LogDeviceInfo
    /// is the form for this one.
    /// </summary>
    public object? system { get; set; }
    public string? reference { get; set; }
    public long? deviceId { get; set; }
    public long? testId { get; set; }
    public string? testGroup { get; set; }
    public string? device { get; set; }
    public string? platform { get; set; }
    public long? gameVersion { get; set; }
    public string? clientIp { get; set; }
    public string? cognitoId { get; set; }
}
