namespace BrindleCove.Backend.Storage;

/// <summary>
/// A store that was lost begins anew under another name. By that games see that something of theirs is missing, and what they knew by its
/// id isn't taken for something else.
/// </summary>
internal static class StoreHistory
{
    private const string Name = "store";
    private const string Copied = "store_copied";

    private static readonly DateTimeOffset FirstMinute = new(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <param name="isCopy">It holds what a copy of the lost one held.</param>
    public static void Begin(Database database, TimeProvider clock, bool isCopy) => database.InTransaction(() =>
    {
        database.Write(Name, Guid.NewGuid().ToString("N"));
        database.Write(Copied, isCopy ? "true" : "false");

        // Nobody has given out a million since the last copy, or one a minute since a store without any began: these are free.
        var id = Math.Max(0, (long)(clock.GetUtcNow() - FirstMinute).TotalMinutes);
        foreach (var table in database.Rows(
            $"SELECT name FROM sqlite_schema WHERE type='table' AND sql LIKE '%AUTOINCREMENT%'", row => row.GetString(0)))
        {
            if (database.Run($"UPDATE sqlite_sequence SET seq=max(seq + 1000000, {id}) WHERE name={table}") == 0)
                database.Run($"INSERT INTO sqlite_sequence(name, seq) VALUES({table}, {id})");
        }
    });

    /// <summary>What games are told of it. Stores that are older than this have no name yet.</summary>
    public static IEnumerable<KeyValuePair<string, string>> Settings(Database database)
    {
        database.WriteFirst(Name, Guid.NewGuid().ToString("N"));
        return
        [
            KeyValuePair.Create("StoreName", database.ReadText(Name)!),
            KeyValuePair.Create("IsStoreCopied", database.ReadText(Copied) ?? "false"),
        ];
    }
}
