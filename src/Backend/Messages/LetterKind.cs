using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Messages;

/// <summary>
/// A kind of letter that players may write to each other. Games give out goods on the word of a letter, so whatever isn't a kind
/// belongs to the backend alone.
/// </summary>
/// <param name="Type">Compared to the letter: games read more spellings than this one.</param>
/// <param name="LifetimeSeconds">At most.</param>
/// <param name="Refuse">Says why a letter may not be sent, with a code that games know; none if it may. Notes what counts against a limit.</param>
internal sealed record LetterKind(string Type, long LifetimeSeconds, Func<Letter, string?> Refuse);

/// <param name="To">A player, or a neighbour, who keeps no letters.</param>
internal sealed record Letter(long From, long To, JsonObject Body);
