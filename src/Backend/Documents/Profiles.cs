using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Documents;

/// <summary>What everybody may know of a player or of somebody who lives here: name, face, level.</summary>
internal sealed class Profiles(Database database, DocumentStore documents, Neighbourhood neighbours, TimeProvider clock)
{
    public const string Keyword = "Common";

    private const string Name = "na";

    private static readonly string[] PublicMembers = ["l", Name, "aid", "lpr", "lgp", "ull", "optout"];

    /// <summary>None if there is nobody of that number.</summary>
    /// <param name="reader">The player who sees it. Neighbours have names in his language.</param>
    public JsonObject? Of(long number, long reader)
    {
        if (neighbours.Has(number)) return Describe(neighbours.Find(number), LanguageOf(reader));
        if (documents.Read(number, Keyword) is not { } document) return null;
        var view = new JsonObject(PublicMembers
            .Where(member => document[member] != null)
            .Select(member => KeyValuePair.Create(member, document[member]?.DeepClone())));
        if (view[Name] is JsonValue name && name.TryGetValue<string>(out var text) && text.Length > Limits.PublicNameCharacters)
            view[Name] = text[..Limits.PublicNameCharacters];
        return view;
    }

    /// <summary>The one he has chosen in the game, or else that of his device.</summary>
    public string? LanguageOf(long player) => database.Value<string>($"""
        SELECT CAST(coalesce(
            (SELECT json_extract(json, '$.lng') FROM documents WHERE num={player} AND keyword='Settings'),
            (SELECT lang FROM users WHERE num={player})) AS TEXT)
        """);

    private JsonObject Describe(Neighbour neighbour, string? language) => new()
    {
        ["l"] = neighbours.LevelOf(neighbour, clock.GetUtcNow().ToUnixTimeSeconds()),
        [Name] = neighbours.LinesIn(language).NameOf(neighbour),
        ["aid"] = neighbour.Avatar,
        ["lpr"] = 0,
        ["lgp"] = 0,
        ["optout"] = 0,
    };
}
