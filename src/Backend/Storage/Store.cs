using System.Globalization;
using Microsoft.Data.Sqlite;

namespace BrindleCove.Backend.Storage;

/// <summary>The file with everything the backend knows, its form, and its copies.</summary>
internal static class Store
{
    private const string FileName = "backend.db";
    private const string Log = "-wal";
    private const string Unreadable = ".unreadable-";
    private const int NotADatabase = 26;
    private const int Damaged = 11;
    private const int CopiesKept = 3;
    private const string WipeDue = "wipe_due";

    /// <summary>Sorts behind the dates with which the names of older copies begin.</summary>
    private const char NumberSign = 'n';

    /// <summary>Where in its first bytes a store says whether it is written by way of a log.</summary>
    private const int WriteForm = 18;
    private const int ReadForm = 19;
    private const byte WithLog = 2;

    /// <summary>
    /// Each entry leads to the next form of the store and says so at its end. What has been released is never changed, only followed.
    /// </summary>
    private static readonly FormattableString[] Steps =
    [
        $"""
        CREATE TABLE users(num INTEGER PRIMARY KEY,
            state TEXT NOT NULL DEFAULT 'active' CHECK(state IN('active','banned','locked','deleted')),
            role TEXT NOT NULL DEFAULT '', lang TEXT, offline_id INTEGER, created INTEGER NOT NULL) STRICT;
        CREATE TABLE identities(vid TEXT, uvid_hash BLOB, uvid_enc BLOB, num INTEGER NOT NULL REFERENCES users,
            added INTEGER NOT NULL, PRIMARY KEY(vid, uvid_hash)) STRICT, WITHOUT ROWID;
        CREATE INDEX identities_num ON identities(num);
        CREATE TABLE tokens(hash BLOB PRIMARY KEY, num INTEGER REFERENCES users, expires INTEGER NOT NULL) STRICT, WITHOUT ROWID;
        CREATE TABLE replays(num INTEGER, request_id TEXT, status INTEGER NOT NULL, body BLOB NOT NULL, at INTEGER NOT NULL,
            PRIMARY KEY(num, request_id)) STRICT, WITHOUT ROWID;
        CREATE TABLE documents(num INTEGER REFERENCES users, keyword TEXT, json TEXT NOT NULL, updated INTEGER NOT NULL,
            PRIMARY KEY(num, keyword)) STRICT, WITHOUT ROWID;
        CREATE TABLE slots(num INTEGER REFERENCES users, slot TEXT, value TEXT NOT NULL, ttl INTEGER NOT NULL, expires INTEGER NOT NULL,
            PRIMARY KEY(num, slot)) STRICT, WITHOUT ROWID;
        PRAGMA user_version=1;
        """,
        $"""
        CREATE TABLE meta(key TEXT PRIMARY KEY, value TEXT NOT NULL) STRICT, WITHOUT ROWID;
        CREATE TABLE messages(mid INTEGER PRIMARY KEY, owner INTEGER NOT NULL REFERENCES users, from_num INTEGER, type TEXT NOT NULL,
            body TEXT NOT NULL, expires INTEGER NOT NULL) STRICT;
        CREATE INDEX messages_owner ON messages(owner, mid);
        CREATE TABLE orders(id INTEGER PRIMARY KEY AUTOINCREMENT, num INTEGER NOT NULL REFERENCES users, package_id INTEGER NOT NULL,
            status TEXT NOT NULL, price TEXT NOT NULL, currency TEXT NOT NULL, note TEXT, created INTEGER NOT NULL,
            updated INTEGER NOT NULL) STRICT;
        PRAGMA user_version=2;
        """,
        $"""
        CREATE TABLE event_members(event_id INTEGER, num INTEGER REFERENCES users, joined INTEGER NOT NULL, ends INTEGER NOT NULL,
            score INTEGER NOT NULL, tag TEXT, PRIMARY KEY(event_id, num)) STRICT, WITHOUT ROWID;
        PRAGMA user_version=3;
        """,
        $"""
        ALTER TABLE orders ADD COLUMN token BLOB;
        PRAGMA user_version=4;
        """,
        $"""
        CREATE TABLE merges(from_num INTEGER REFERENCES users, to_num INTEGER REFERENCES users, at INTEGER NOT NULL,
            PRIMARY KEY(from_num, to_num)) STRICT, WITHOUT ROWID;
        CREATE TABLE book_pages(id TEXT PRIMARY KEY, opened INTEGER NOT NULL) STRICT, WITHOUT ROWID;
        CREATE TABLE friends(num INTEGER REFERENCES users, friend INTEGER, since INTEGER NOT NULL, gift_day INTEGER NOT NULL DEFAULT 0,
            PRIMARY KEY(num, friend)) STRICT, WITHOUT ROWID;
        CREATE INDEX friends_friend ON friends(friend);
        CREATE TABLE friend_letters(num INTEGER REFERENCES users, friend INTEGER, type TEXT, day INTEGER,
            PRIMARY KEY(num, friend, type, day)) STRICT, WITHOUT ROWID;
        CREATE TABLE asked_gifts(num INTEGER REFERENCES users, friend INTEGER, due INTEGER NOT NULL, type INTEGER NOT NULL,
            subtype INTEGER NOT NULL, PRIMARY KEY(num, friend)) STRICT, WITHOUT ROWID;
        PRAGMA user_version=5;
        """,
        $"""
        CREATE TABLE clans(id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, about TEXT NOT NULL, emblem TEXT NOT NULL,
            how_to_join TEXT NOT NULL, country TEXT NOT NULL, language TEXT NOT NULL, level INTEGER NOT NULL, created INTEGER NOT NULL,
            last_activity INTEGER NOT NULL, last_talk INTEGER NOT NULL) STRICT;
        INSERT INTO sqlite_sequence(name, seq) VALUES('clans', 1000);
        CREATE TABLE clan_members(num INTEGER PRIMARY KEY, clan_id INTEGER NOT NULL, rank INTEGER NOT NULL, joined INTEGER NOT NULL,
            last_seen INTEGER NOT NULL, helps INTEGER NOT NULL DEFAULT 0) STRICT;
        CREATE INDEX clan_members_clan ON clan_members(clan_id, joined);
        CREATE TABLE clan_kicks(clan_id INTEGER, num INTEGER, by_num INTEGER NOT NULL, at INTEGER NOT NULL, until INTEGER NOT NULL,
            PRIMARY KEY(clan_id, num)) STRICT, WITHOUT ROWID;
        CREATE TABLE clan_requests(id INTEGER PRIMARY KEY AUTOINCREMENT, clan_id INTEGER NOT NULL, num INTEGER NOT NULL, status INTEGER NOT NULL,
            created INTEGER NOT NULL) STRICT;
        CREATE UNIQUE INDEX clan_requests_open ON clan_requests(clan_id, num) WHERE status=1;
        CREATE TABLE clan_messages(mid INTEGER PRIMARY KEY, clan_id INTEGER NOT NULL, from_num INTEGER NOT NULL, body TEXT NOT NULL,
            expires INTEGER NOT NULL) STRICT;
        CREATE INDEX clan_messages_clan ON clan_messages(clan_id, mid);
        CREATE TABLE clan_reports(mid INTEGER, num INTEGER, at INTEGER NOT NULL, PRIMARY KEY(mid, num)) STRICT, WITHOUT ROWID;
        CREATE TABLE clan_helps(id INTEGER PRIMARY KEY AUTOINCREMENT, clan_id INTEGER NOT NULL, num INTEGER NOT NULL, goal INTEGER NOT NULL,
            created INTEGER NOT NULL, expires INTEGER NOT NULL, collected INTEGER NOT NULL DEFAULT 0, form TEXT) STRICT;
        CREATE INDEX clan_helps_clan ON clan_helps(clan_id);
        CREATE TABLE clan_aids(help_id INTEGER REFERENCES clan_helps ON DELETE CASCADE, num INTEGER, value INTEGER NOT NULL, at INTEGER NOT NULL,
            PRIMARY KEY(help_id, num)) STRICT, WITHOUT ROWID;
        CREATE TABLE clan_deeds(num INTEGER, turn INTEGER, deeds INTEGER NOT NULL, last INTEGER NOT NULL, paid INTEGER NOT NULL DEFAULT 0,
            clan_id INTEGER, PRIMARY KEY(num, turn)) STRICT, WITHOUT ROWID;
        CREATE TABLE clan_life(clan_id INTEGER PRIMARY KEY, minute INTEGER NOT NULL, quiet_until INTEGER NOT NULL DEFAULT 0,
            news INTEGER NOT NULL DEFAULT 0) STRICT;
        CREATE TABLE clan_lines(clan_id INTEGER, line TEXT, at INTEGER NOT NULL, mid INTEGER NOT NULL, PRIMARY KEY(clan_id, line))
            STRICT, WITHOUT ROWID;
        CREATE TABLE unsaid_lines(line TEXT PRIMARY KEY) STRICT, WITHOUT ROWID;
        CREATE TABLE clan_errands(id INTEGER PRIMARY KEY, clan_id INTEGER NOT NULL, due INTEGER NOT NULL, errand TEXT NOT NULL) STRICT;
        CREATE INDEX clan_errands_due ON clan_errands(due, id);
        PRAGMA user_version=6;
        """,
        $"""
        CREATE TABLE auxiliaries(num INTEGER REFERENCES users, name TEXT, id TEXT NOT NULL, PRIMARY KEY(num, name)) STRICT, WITHOUT ROWID;
        PRAGMA user_version=7;
        """,
        $"""
        CREATE TABLE questions(id INTEGER PRIMARY KEY AUTOINCREMENT, num INTEGER NOT NULL REFERENCES users, text TEXT NOT NULL, facts TEXT NOT NULL,
            written INTEGER NOT NULL, answer TEXT, answered INTEGER, is_read INTEGER NOT NULL DEFAULT 0) STRICT;
        CREATE INDEX questions_num ON questions(num, id);
        PRAGMA user_version=8;
        """,
        $"""
        ALTER TABLE users ADD COLUMN last_ask INTEGER NOT NULL DEFAULT 0;
        ALTER TABLE users ADD COLUMN news_day INTEGER NOT NULL DEFAULT 0;
        ALTER TABLE users ADD COLUMN news INTEGER NOT NULL DEFAULT 0;
        UPDATE users SET last_ask=coalesce((SELECT max(created) FROM clan_helps WHERE num=users.num), 0);
        PRAGMA user_version=9;
        """,
        $"""
        ALTER TABLE tokens ADD COLUMN vid TEXT;
        PRAGMA user_version=10;
        """,
        $"""
        ALTER TABLE clan_deeds ADD COLUMN report INTEGER NOT NULL DEFAULT 0;
        PRAGMA user_version=11;
        """,
        $"""
        CREATE TABLE clan_message_lines(mid INTEGER REFERENCES clan_messages ON DELETE CASCADE, line TEXT, PRIMARY KEY(mid, line))
            STRICT, WITHOUT ROWID;
        INSERT INTO clan_message_lines(mid, line) SELECT mid, line FROM clan_lines WHERE mid IN(SELECT mid FROM clan_messages);
        ALTER TABLE clan_lines DROP COLUMN mid;
        PRAGMA user_version=12;
        """,
        $"""
        ALTER TABLE clan_messages ADD COLUMN about INTEGER;
        UPDATE clan_messages SET about=CASE WHEN from_num IN(SELECT num FROM users) THEN CAST(body->>'id' AS INTEGER) ELSE 0 END;
        PRAGMA user_version=13;
        """,
    ];

    /// <summary>The store itself, or copies with which it goes on when it is opened.</summary>
    public static bool IsIn(string folder) =>
        File.Exists(Path.Combine(folder, FileName)) || (Directory.Exists(folder) && Copies(folder).Count > 0);

    /// <summary>A store of today's form in which nothing stands. On the disk, each of the steps to it would be waited for.</summary>
    private static readonly Lazy<byte[]> Empty = new(MakeEmpty);

    /// <param name="folder">Null keeps everything in memory.</param>
    public static Database Open(string? folder, TimeProvider clock, Action<string>? log)
    {
        if (folder == null) return Update(new Database(null), null, clock);
        PrivateFiles.CreateFolder(folder);
        using var turn = PrivateFiles.TakeTurn(folder); // another backend may begin here at the same moment
        var path = Path.Combine(folder, FileName);
        if (!File.Exists(path)) return Begin(path, folder, clock, log);
        try
        {
            return OpenFile(path, folder, clock);
        }
        catch (SqliteException e) when (IsUnreadable(e))
        {
            log?.Invoke("The store can't be read and was put aside");
            PutAside(path, clock);
            return Begin(path, folder, clock, log);
        }
    }

    /// <summary>A copy of the whole store, if there is none of this day; the oldest copies go.</summary>
    public static void CopyDaily(Database database, string folder, TimeProvider clock)
    {
        var day = DayOf(clock);
        if (!Copies(folder).Any(copy => copy.EndsWith(day + ".db", StringComparison.Ordinal))) Copy(database, folder, day);
    }

    /// <summary>
    /// Somebody is gone, and what they left may still be read in the file, and in the log beside it, until something else needs its place.
    /// The store itself remembers it: the disk may be full until the program ends.
    /// </summary>
    public static void AskForWipe(Database database) => database.Write(WipeDue, "true");

    /// <summary>If somebody has asked for it. While another process reads the store as it was, it remains to be done.</summary>
    public static void WipeDeleted(Database database)
    {
        if (database.ReadText(WipeDue) == null) return;
        database.Run($"VACUUM");
        if (database.Value<long>($"PRAGMA wal_checkpoint(TRUNCATE)") == 0) database.Remove(WipeDue);
    }

    /// <summary>And whatever was put aside, or was only half made when the power went.</summary>
    public static void DeleteCopies(string folder)
    {
        string[] others = [FileName + Unreadable + "*", "*" + PrivateFiles.Half];
        foreach (var file in Copies(folder).Concat(others.SelectMany(name => Directory.GetFiles(folder, name)))) File.Delete(file);
    }

    /// <summary>
    /// With the newest copy that can be read, or else with nothing: players bring their progress from the saves on their devices.
    /// </summary>
    private static Database Begin(string path, string folder, TimeProvider clock, Action<string>? log)
    {
        Delete(path); // what the lost one has left in its log would be written into the new one
        foreach (var copy in Copies(folder).Reverse())
        {
            PrivateFiles.Begin(path, StoreHistory.MarkCopy(File.ReadAllBytes(copy)));
            try
            {
                var found = OpenFile(path, folder, clock);
                log?.Invoke($"The store goes on with {Path.GetFileName(copy)}");
                return found;
            }
            catch (SqliteException e) when (IsUnreadable(e))
            {
                Delete(path);
            }
        }

        PrivateFiles.Begin(path, Empty.Value);
        return OpenFile(path, folder, clock);
    }

    private static bool IsUnreadable(SqliteException e) => e.SqliteErrorCode is NotADatabase or Damaged;

    private static Database OpenFile(string path, string folder, TimeProvider clock)
    {
        Database? database = null;
        try
        {
            database = new Database(path);
            database.Run($"PRAGMA journal_mode=WAL");
            database.Run($"PRAGMA synchronous=FULL");

            // An empty file passes for a store in which nothing stands, but none ever begins so.
            if (database.Value<string>($"PRAGMA quick_check(1)") != "ok" || database.Value<long>($"PRAGMA user_version") == 0)
                throw new SqliteException("The check failed", Damaged);
            Update(database, folder, clock);
            StoreHistory.BeginIfMarked(database, clock);
            return database;
        }
        catch
        {
            database?.Dispose();
            throw;
        }
    }

    private static byte[] MakeEmpty()
    {
        using var database = Update(new Database(null), null, TimeProvider.System);
        StoreHistory.MarkEmpty(database);
        var bytes = database.ToBytes();
        bytes[WriteForm] = bytes[ReadForm] = WithLog; // or the first to open it would have to change it
        return bytes;
    }

    private static Database Update(Database database, string? folder, TimeProvider clock)
    {
        database.Run($"PRAGMA foreign_keys=ON");
        var form = (int)database.Value<long>($"PRAGMA user_version");
        if (form > 0 && form < Steps.Length && folder != null)
            Copy(database, folder, $"{DayOf(clock)}-form-{form}");
        for (; form < Steps.Length; form++) Take(database, form);
        return database;
    }

    // Another process may have been faster.
    private static void Take(Database database, int form) =>
        database.InTransaction(() => database.Value<long>($"PRAGMA user_version") > form ? 0 : database.Run(Steps[form]));

    /// <summary>The oldest first. They are numbered, since a clock that was wrong for a day would mix them up.</summary>
    private static IReadOnlyList<string> Copies(string folder) =>
        [.. Directory.GetFiles(folder, "copy-*.db").Order(StringComparer.Ordinal)];

    private static string DayOf(TimeProvider clock) => clock.GetUtcNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    private static void Copy(Database database, string folder, string name)
    {
        var last = Copies(folder).LastOrDefault()?.Split(NumberSign)[^1].Split('-')[0];
        var number = int.TryParse(last, CultureInfo.InvariantCulture, out var known) ? known + 1 : 1;
        var path = Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"copy-{NumberSign}{number:000000}-{name}.db"));
        foreach (var half in Directory.GetFiles(folder, "copy-*" + PrivateFiles.Half)) File.Delete(half);
        var aside = path + PrivateFiles.Half;
        PrivateFiles.Create(aside);
        try
        {
            database.Run($"VACUUM INTO {aside}");
            Finish(aside);
            File.Move(aside, path, overwrite: true);
        }
        finally
        {
            File.Delete(aside); // on a full disk it would hold the room that saves need
        }
        foreach (var old in Copies(folder).SkipLast(CopiesKept)) File.Delete(old);
    }

    private static void Finish(string copy)
    {
        using var database = new Database(copy);
        StoreHistory.MarkCopy(database);

        // Copies stay for days, and nobody shall read there when a clan was quiet. Old forms don't know that.
        if (database.Value<long>($"SELECT count(*) FROM sqlite_master WHERE name='clan_life'") > 0)
            database.Run($"UPDATE clan_life SET quiet_until=0 WHERE quiet_until>0");
    }

    private static void PutAside(string path, TimeProvider clock)
    {
        var time = clock.GetUtcNow().ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture);
        File.Move(path, path + Unreadable + time, overwrite: true);
        Delete(path);
    }

    private static void Delete(string path)
    {
        foreach (var file in (string[])[path, path + Log, path + "-shm"]) File.Delete(file);
    }
}
