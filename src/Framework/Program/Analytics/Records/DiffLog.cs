/*
 * Carries the values of a record about a changed count, with null for what isn't set; the player
 * and device can be filled in through IPlayerRecord.
 */
namespace BrindleCove.Framework.Program.Analytics.Records;

/// <summary>A counted value changed.</summary>
public sealed class DiffLog : LogRecord, IPlayerRecord
{
    public string? app { get; set; }
    public long? playerId { get; set; }
    public long? diffType { get; set; }
    public long? diff { get; set; }
    public long? reason { get; set; }
    public long? itemId { get; set; }
    public long? priority { get; set; }
    /// <summary>
    /// A number here, while developer messages have text under the same name.
    /// </summary>
    public long? level { get; set; }
    public long? logTime { get; set; }
    /// <summary>
    /// Tells when the run began that made the record, which may be earlier than the run that sends
    /// it.
    /// </summary>
    public long? enterTime { get; set; }
    public object? extra { get; set; }
    public long? current { get; set; }
    public long? deviceId { get; set; }
    public long? testId { get; set; }
    public string? testGroup { get; set; }
    public string? device { get; set; }
    public string? platform { get; set; }
    public long? gameVersion { get; set; }
    public string? clientIp { get; set; }
    public string? cognitoId { get; set; }
}
