namespace BrindleCove.Framework.Program.Analytics.Records;

/// <summary>Names who was playing. He may be known only when the record is sent.</summary>
public interface IPlayerRecord
{
    long? playerId { get; set; }
    string? clientIp { get; set; }

    /// <summary>What the log service calls this run of the game.</summary>
    string? cognitoId { get; set; }
}
