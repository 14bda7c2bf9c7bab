using System.Text.Json;

namespace BrindleCove.Backend.HelpDesk;

internal sealed record StoredQuestion(
    long Id, long Number, long Written, string Text, string Facts, string? Answer, long? Answered, bool IsRead);

/// <summary>Letters to the help desk. They stay until their player deletes their account.</summary>
internal sealed class QuestionStore(Database database, TimeProvider clock)
{
    private long Now => clock.Seconds();

    public long Add(long player, string text, IReadOnlyDictionary<string, string> facts) => database.Value<long>($"""
        INSERT INTO questions(num, text, facts, written) VALUES({player}, {text}, {JsonSerializer.Serialize(facts)}, {Now})
        RETURNING id
        """);

    /// <summary>The newest first.</summary>
    public List<StoredQuestion> Of(long player) =>
        Rows($"SELECT id, num, written, text, facts, answer, answered, is_read FROM questions WHERE num={player} ORDER BY id DESC");

    /// <summary>The oldest first.</summary>
    public List<StoredQuestion> All() =>
        Rows($"SELECT id, num, written, text, facts, answer, answered, is_read FROM questions ORDER BY id");

    /// <summary>A second answer takes the place of the first. False if there is no such letter.</summary>
    public bool Answer(long id, string answer) =>
        database.Run($"UPDATE questions SET answer={answer}, answered={Now}, is_read=0 WHERE id={id}") > 0;

    public void NoteRead(long player, long until) =>
        database.Run($"UPDATE questions SET is_read=1 WHERE num={player} AND answered<={until}");

    private List<StoredQuestion> Rows(FormattableString sql) => database.Rows(sql, row => new StoredQuestion(
        row.GetInt64(0), row.GetInt64(1), row.GetInt64(2), row.GetString(3), row.GetString(4), row.IsDBNull(5) ? null : row.GetString(5),
        row.IsDBNull(6) ? null : row.GetInt64(6), row.GetInt64(7) != 0));
}
