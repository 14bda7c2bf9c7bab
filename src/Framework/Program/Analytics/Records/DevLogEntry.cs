/*
 * Carries a developer message with its place in the code, its player and its machine. It also
 * decides which of its members the base class counts as part of the text.
 */
namespace BrindleCove.Framework.Program.Analytics.Records;

/// <summary>A developer message. Its gameVersion stays empty: the version stands among what is said of the system.</summary>
public sealed class DevLogEntry : LogRecord, IPlayerRecord
{
    public string? app { get; set; }
    public string? errorCode { get; set; }
    public string? requestCode { get; set; }
    public string? level { get; set; }
    /// <summary>
    /// Text here, whereas action and diff records have a number under the same name.
    /// </summary>
    public string? priority { get; set; }
    public string? file { get; set; }
    public string? methodName { get; set; }
    public long? line { get; set; }
    public long? playerId { get; set; }
    public string? message { get; set; }
    public long? logTime { get; set; }
    public long? enterTime { get; set; }
    public object? system { get; set; }
    public long? deviceId { get; set; }
    public string? device { get; set; }
    public string? platform { get; set; }
    public object? extra { get; set; }
    public long? gameVersion { get; set; }
    public string? clientIp { get; set; }
    public string? cognitoId { get; set; }

    /// <summary>
    /// Leaves out these two members and lets the others through. Thanks to nameof, renaming a
    /// property can't silently break the exclusion.
    /// </summary>
    private protected override bool IsInText(string member) => member is not (nameof(priority) or nameof(methodName));
}
