namespace BrindleCove.Framework.Program.Analytics.Records;

/// <summary>Names who was playing, and on what. The player may be known only when the record is sent.</summary>
public interface IPlayerRecord
{
    string? app { get; set; }
    string? device { get; set; }
    string? platform { get; set; }
    long? playerId { get; set; }
    string? clientIp { get; set; }
    long? logTime { get; }

    /// <summary>
    /// What the log service calls the run of the game that has sent the record. It may have been made in an earlier one: "enterTime" tells
    /// when that began.
    /// </summary>
    string? cognitoId { get; set; }
}
