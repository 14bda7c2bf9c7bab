namespace BrindleCove.Backend.HelpDesk;

/// <summary>What a player has written to whoever runs the backend.</summary>
/// <param name="Player">Their app user id, to which goods can be sent.</param>
/// <param name="Facts">What their game has told with it: its version, the machine, and what went wrong.</param>
/// <param name="Answer">None yet.</param>
public sealed record Question(
    long Id, string Player, DateTimeOffset Written, string Text, IReadOnlyDictionary<string, string> Facts, string? Answer);
