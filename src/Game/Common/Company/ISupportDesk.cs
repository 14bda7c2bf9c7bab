namespace BrindleCove.Game.Common.Company;

/// <summary>Where the player writes when they need help.</summary>
public interface ISupportDesk : IService
{
    /// <summary>Answers that they haven't read.</summary>
    int UpdateCount { get; }

    /// <summary>Opens a letter, with which this goes along.</summary>
    void WriteReport(string report);
}

/// <summary>Somebody has looked for answers, or the player has written a letter.</summary>
/// <param name="CommentCount">So many of them are new.</param>
public sealed record ZendeskCommentUpdatedSignal(int CommentCount);

/// <summary>The player has read them.</summary>
public sealed record ZendeskCommentReadByUserSignal;
