namespace BrindleCove.Backend.Storage;

/// <summary>
/// A store that was lost begins anew under another name. By that games see that something of theirs is missing, and what they knew by its
/// id isn't taken for something else.
/// </summary>
internal static class StoreHistory
{
    private const string Name = "store";
    private const string Copied = "store_copied";

    /// <summary>Where in its first bytes a file bears its mark, which SQL calls application_id.</summary>
    private const int MarkPlace = 71;
    private const byte CopyMark = 1;

    private static readonly DateTimeOffset FirstMinute = new(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static void MarkCopy(Database copy) => copy.Run($"PRAGMA application_id=1"); // it takes no parameters
    public static void MarkEmpty(Database empty) => empty.Run($"PRAGMA application_id=2");

    /// <summary>Earlier versions have made copies without a mark.</summary>
    public static byte[] MarkCopy(byte[] copy)
    {
        if (copy.Length > MarkPlace) copy[MarkPlace] = CopyMark;
        return copy;
    }

    /// <summary>
    /// Every copy bears a mark, and so does the empty file with which a store begins. It loses that only with its new name: also if the
    /// program was killed before, or somebody has put a copy in the place of the store themselves.
    /// </summary>
    public static void BeginIfMarked(Database database, TimeProvider clock)
    {
        if (database.Value<long>($"PRAGMA application_id") is not 0 and var mark) Begin(database, clock, isCopy: mark == CopyMark);
    }

    /// <param name="isCopy">It holds what a copy of the lost one held.</param>
    private static void Begin(Database database, TimeProvider clock, bool isCopy) => database.InTransaction(() =>
    {
        database.Run($"PRAGMA application_id=0");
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
