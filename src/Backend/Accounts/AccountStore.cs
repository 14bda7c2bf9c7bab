using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;

namespace BrindleCove.Backend.Accounts;

/// <summary>Players and the identities that lead to them.</summary>
internal sealed class AccountStore(Database database, BackendSecrets secrets, string appId, TimeProvider clock)
{
    private const int MarkLetters = 16;

    private readonly SealedText _sealed = new(secrets.StoreKey);

    private long Now => clock.Seconds();

    public Account? Find(long number) => database.Rows(
        $"SELECT num, state, role, lang, created FROM users WHERE num={number}",
        row => new Account(row.GetInt64(0), row.GetString(1), row.GetString(2), row.IsDBNull(3) ? null : row.GetString(3), row.GetInt64(4)))
        .FirstOrDefault();

    public Account? Find(string vid, string uvid) =>
        database.Value<long>($"SELECT num FROM identities WHERE vid={vid} AND uvid_hash={SecretText.Digest(uvid)}") is var number and > 0
            ? Find(number)
            : null;

    /// <param name="formerId">
    /// The number under which the game has played so far. If it is free, and one that a backend could have given, they keep it,
    /// and so all that bears it.
    /// </param>
    public Account Create(string vid, string uvid, string? language, long? formerId)
    {
        var number = formerId is { } former && AppUserId.IsPossible(former) && Find(former) == null
            ? former
            : AppUserId.NumberFor(appId, vid, uvid);
        while (Find(number) != null) number = AppUserId.After(number);
        database.Run($"INSERT INTO users(num, lang, created) VALUES({number}, {language}, {Now})");
        Add(vid, uvid, number);
        return Find(number)!;
    }

    /// <summary>A player has one identity of each vendor, but any number of devices.</summary>
    public bool MayJoin(string vid, long player) =>
        vid == Vendors.Device || database.Value<long>($"SELECT count(*) FROM identities WHERE num={player} AND vid={vid}") == 0;

    public void Add(string vid, string uvid, long player) => database.Run($"""
        INSERT INTO identities(vid, uvid_hash, uvid_enc, num, added)
        VALUES({vid}, {SecretText.Digest(uvid)}, {_sealed.Seal(uvid)}, {player}, {NextPlace(player)})
        """);

    /// <summary>A vendor knows each of the two under a name of their own, so they can't become one.</summary>
    public bool AreApart(long player, long other) => database.Value<long>($"""
        SELECT count(*) FROM identities a JOIN identities b ON a.vid=b.vid
        WHERE a.num={player} AND b.num={other} AND a.vid<>{Vendors.Device}
        """) > 0;

    /// <summary>From now on the identity leads to another player.</summary>
    public void Move(string vid, string uvid, long to) =>
        database.Run($"UPDATE identities SET num={to}, added={NextPlace(to)} WHERE vid={vid} AND uvid_hash={SecretText.Digest(uvid)}");

    /// <summary>
    /// Shuts or opens an account, or gives it tools; the games that play it have to log in again. What was deleted stays so.
    /// </summary>
    public bool Change(long number, string? state, string? role)
    {
        var isChanged = database.Run($"""
            UPDATE users SET state=coalesce({state}, state), role=coalesce({role}, role)
            WHERE num={number} AND state<>{AccountState.Deleted}
            """) > 0;
        if (!isChanged) return false;
        database.Run($"DELETE FROM tokens WHERE num={number}");
        return true;
    }

    /// <summary>
    /// Forgets what the player has. Their purchases stay, for which others have to account, and letters that others have got from them. The
    /// digests of their identities stay, too, so that nobody comes back as them.
    /// </summary>
    public void Delete(long number)
    {
        foreach (var (table, column) in database.Rows(
            $"""
            SELECT t.name, k."from" FROM sqlite_schema t JOIN pragma_foreign_key_list(t.name) k
            WHERE t.type='table' AND k."table"='users' AND t.name NOT IN('identities','orders')
            """,
            row => (row.GetString(0), row.GetString(1))))
            database.Run(FormattableStringFactory.Create($"DELETE FROM \"{table}\" WHERE \"{column}\"={{0}}", number));
        database.Run($"DELETE FROM replays WHERE num={number}");
        database.Run($"DELETE FROM friends WHERE friend={number}");
        database.Run($"DELETE FROM friend_letters WHERE friend={number}");
        database.Run($"UPDATE identities SET uvid_enc=NULL WHERE num={number}");

        // Earlier versions have noted an offline_id.
        database.Run($"UPDATE users SET state={AccountState.Deleted}, lang=NULL, offline_id=NULL WHERE num={number}");
    }

    public void NoteAuxiliary(long number, string name, string id) =>
        database.Run($"INSERT OR REPLACE INTO auxiliaries(num, name, id) VALUES({number}, {name}, {id})");

    /// <summary>In the order in which they joined the account.</summary>
    public List<Identity> IdentitiesOf(long number) =>
    [
        .. database.Rows(
            $"SELECT vid, uvid_enc, added FROM identities WHERE num={number} AND uvid_enc IS NOT NULL ORDER BY added, vid",
            row => (Vid: row.GetString(0), Uvid: _sealed.Open((byte[])row.GetValue(1)), Added: row.GetInt64(2)))
            .Where(identity => identity.Uvid != null)
            .Select(identity => new Identity(identity.Vid, identity.Uvid!, identity.Added)),
    ];

    /// <summary>By these a device finds an identity that it knows, even if the secrets are lost. They lead nobody else to one.</summary>
    public List<string> MarksOf(long number) => database.Rows(
        $"SELECT uvid_hash FROM identities WHERE num={number} AND vid={Vendors.Device} ORDER BY added",
        row => Convert.ToHexString((byte[])row.GetValue(0))[..MarkLetters]);

    /// <summary>Makes the identity readable again after the secrets were lost; a login or the book brings it anew.</summary>
    public void Refresh(string vid, string uvid)
    {
        var hash = SecretText.Digest(uvid);
        var known = database.Value<byte[]>($"SELECT uvid_enc FROM identities WHERE vid={vid} AND uvid_hash={hash}");
        if (known != null && _sealed.Open(known) == uvid) return;
        database.Run($"UPDATE identities SET uvid_enc={_sealed.Seal(uvid)} WHERE vid={vid} AND uvid_hash={hash}");
    }

    /// <summary>After all that the player has, also when the clock was set back: the first one tells since when they play.</summary>
    private long NextPlace(long player) =>
        Math.Max(Now, database.Value<long>($"SELECT coalesce(max(added), 0) + 1 FROM identities WHERE num={player}"));

    /// <summary>Enciphers texts that must be read again.</summary>
    private sealed class SealedText(string key)
    {
        private const int NonceBytes = 12;
        private const int TagBytes = 16;

        private readonly byte[] _key = SecretText.Digest(key);

        public byte[] Seal(string text)
        {
            var plain = Encoding.UTF8.GetBytes(text);
            var box = new byte[NonceBytes + TagBytes + plain.Length];
            RandomNumberGenerator.Fill(box.AsSpan(0, NonceBytes));
            using var cipher = new AesGcm(_key, TagBytes);
            cipher.Encrypt(box.AsSpan(0, NonceBytes), plain, box.AsSpan(NonceBytes + TagBytes), box.AsSpan(NonceBytes, TagBytes));
            return box;
        }

        /// <summary>None if it was sealed with another key.</summary>
        public string? Open(byte[] box)
        {
            var plain = new byte[box.Length - NonceBytes - TagBytes];
            using var cipher = new AesGcm(_key, TagBytes);
            try
            {
                cipher.Decrypt(box.AsSpan(0, NonceBytes), box.AsSpan(NonceBytes + TagBytes), box.AsSpan(NonceBytes, TagBytes), plain);
                return Encoding.UTF8.GetString(plain);
            }
            catch (AuthenticationTagMismatchException)
            {
                return null;
            }
        }
    }
}
