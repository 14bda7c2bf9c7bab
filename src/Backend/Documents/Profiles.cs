using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Documents;

/// <summary>What everybody may know of a player or of somebody who lives here, see <see cref="PublicProfile"/>.</summary>
internal sealed class Profiles(Database database, DocumentStore documents, Neighbourhood neighbours, TimeProvider clock)
{
    public const string Keyword = "Common";

    /// <summary>The key of the text by which games call somebody without a name.</summary>
    public const string NoName = "default.name";

    /// <summary>None if there is nobody of that number.</summary>
    /// <param name="reader">The player who sees it. Neighbours have names in their language.</param>
    public JsonObject? Of(long number, long reader)
    {
        if (neighbours.Has(number)) return Describe(neighbours.Find(number), reader);
        return ReadOf(number);
    }

    /// <summary>None if the player hasn't given themselves one that can be seen.</summary>
    public string? NameOf(long player) =>
        ReadOf(player)?.Text(PublicProfile.Name)?.Trim() is { } name && name != NoName && !Limits.IsBlank(name) ? name : null;

    public long LevelOf(long player) => ReadOf(player)?.Number(PublicProfile.Level) ?? 1;

    /// <param name="reader">The player who sees it: never their own face.</param>
    public int FaceOf(Neighbour neighbour, long reader) => neighbours.FaceOf(neighbour, ReadOf(reader)?.Number(PublicProfile.Face));

    /// <summary>The one they have chosen in the game, or else that of their device.</summary>
    public string? LanguageOf(long player) => database.Value<string>($"""
        SELECT CAST(coalesce(
            (SELECT json_extract(json, '$.lng') FROM documents WHERE num={player} AND keyword='Settings'),
            (SELECT lang FROM users WHERE num={player})) AS TEXT)
        """);

    private JsonObject? ReadOf(long player) => documents.Read(player, Keyword) is { } document ? PublicProfile.Of(document) : null;

    private JsonObject Describe(Neighbour neighbour, long reader) => PublicProfile.Of(
        neighbours.LevelOf(neighbour, clock.Seconds()), neighbours.LinesIn(LanguageOf(reader)).NameOf(neighbour),
        FaceOf(neighbour, reader));
}
