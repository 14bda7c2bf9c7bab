namespace BrindleCove.Backend.HelpDesk;

/// <summary>What a player has said in their clan, and another didn't like.</summary>
/// <param name="Player">The app user id of whoever said it.</param>
/// <param name="Reporter">That of the other, or words for somebody who is gone.</param>
public sealed record ReportedLine(string Player, string Reporter, DateTimeOffset Reported, string Text);
