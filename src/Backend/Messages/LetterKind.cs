using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Messages;

/// <summary>
/// A kind of letter that players may write to each other. Games give out goods on the word of a letter, so whatever isn't a kind
/// belongs to the backend alone.
/// </summary>
/// <param name="Type">Compared to the letter: games read more spellings than this one.</param>
/// <param name="Form">Writes the letter anew with what belongs into one, since the receiver's game would trip over the rest.</param>
/// <param name="LifetimeSeconds">At most.</param>
/// <param name="Refuse">None if a letter may be sent. Notes what counts against a limit.</param>
internal sealed record LetterKind(string Type, Func<JsonObject, JsonObject> Form, long LifetimeSeconds, Func<Letter, Outcome?> Refuse)
{
    public static readonly Outcome AlreadySent = Outcome.Refused(403, "already-sent");
}

internal static class LetterForm
{
    /// <summary>A letter of these members, as far as they are there.</summary>
    /// <exception cref="JsonException">One of them is something else.</exception>
    public static Func<JsonObject, JsonObject> Of(string[] texts, string[] numbers) => sent =>
    {
        var letter = new JsonObject();
        foreach (var name in texts)
            if (sent.Text(name) is { } text) letter[name] = text;
        foreach (var name in numbers)
            if (sent.Number(name) is >= int.MinValue and <= int.MaxValue and var number) letter[name] = number; // games know no larger ones
        return letter;
    };
}

/// <param name="To">A player, or a neighbour, who keeps no letters.</param>
internal sealed record Letter(long From, long To, JsonObject Body);
