/*
 * Carries the values of an action record, with null for what isn't set; the player and device can
 * be filled in through IPlayerRecord.
 */
namespace BrindleCove.Framework.Program.Analytics.Records;

/// <summary>Something the player did.</summary>
public sealed class ActionLog : LogRecord, IPlayerRecord
{
    public string? app { get; set; }
    public long? playerId { get; set; }
    public long? actionId { get; set; }
    public long? itemId { get; set; }
    public long? priority { get; set; }
    public string? funnelName { get; set; }
    /// <summary>
    /// Belongs to the run that made the record, whereas cognitoId names the run that sent it.
    /// </summary>
    public long? enterTime { get; set; }
    public long? logTime { get; set; }
    public long? registrationTime { get; set; }
    public object? extra { get; set; }
    public long? deviceId { get; set; }
    public long? testId { get; set; }
    public string? testGroup { get; set; }
    public string? device { get; set; }
    public string? platform { get; set; }
    public long? gameVersion { get; set; }
    public string? clientIp { get; set; }
    public string? cognitoId { get; set; }
    /// <summary>
    /// LogOsVersionInfo is the form for action records.
    /// </summary>
    public object? system { get; set; }
}
