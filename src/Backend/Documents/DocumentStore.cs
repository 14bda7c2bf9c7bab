/*
 * Keeps one JSON object per player and keyword, stored as text in a row of the documents table.
 * Patch loads a row, changes the parsed object in memory and writes the whole text back, while
 * Begin puts the starting documents through the same Write.
 */
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Documents;

/// <summary>The cloud copies of the saves: a document for each player and keyword.</summary>
internal sealed class DocumentStore(Database database, BackendOptions options)
{
    /// <summary>Gives a new player what everybody starts with.</summary>
    public void Begin(long player)
    {
        foreach (var (keyword, document) in ContentFiles.Read("user.json"))
            Write(player, keyword, document!.ToJsonString(WireText.Compact));
        // These come second because Write replaces a whole row: a keyword that is also in
        // user.json ends up with the document from the options, not a mixture of both.
        foreach (var (keyword, document) in options.NewPlayer) Write(player, keyword, document);
    }

    /// <summary>Keywords that were never written are missing.</summary>
    public JsonObject ReadAll(long player) => new(database
        .Rows(
            $"SELECT keyword, json FROM documents WHERE num={player} ORDER BY keyword",
            row => KeyValuePair.Create(row.GetString(0), JsonNode.Parse(row.GetString(1)))));

    public JsonObject? Read(long player, string keyword) =>
        database.Value<string>($"SELECT json FROM documents WHERE num={player} AND keyword={keyword}") is { } json
            ? (JsonObject)JsonNode.Parse(json)!
            : null;

    public Outcome Patch(long player, string keyword, List<DocumentPatch> patches)
    {
        var known = Read(player, keyword);
        // Only a keyword without a row is counted, so a player who has reached the limit can still
        // change the documents they have.
        if (known == null && database.Value<long>($"SELECT count(*) FROM documents WHERE num={player}") >= Limits.Documents)
            return Outcome.Refused(400, "too-many-documents");

        var document = known ?? [];
        DocumentPatch.Apply(patches, document);
        var json = document.ToJsonString(WireText.Compact);
        // Measured on the result, so a patch that shortens a document passes if what remains fits.
        // A refusal leaves the stored row as it was, since only the parsed copy has changed.
        if (json.Length > Limits.DocumentCharacters) return Outcome.Refused(413, "document-too-large");
        Write(player, keyword, json);
        return Outcome.Ok();
    }

    private void Write(long player, string keyword, string json) => database.Run($"""
        INSERT INTO documents(num, keyword, json, updated)
        VALUES({player}, {keyword}, {json}, {options.Clock.Seconds()})
        ON CONFLICT DO UPDATE SET json=excluded.json, updated=excluded.updated
        """);
}
