using System.Buffers.Text;
using System.Security.Cryptography;

namespace BrindleCove.Backend.Accounts;

/// <summary>Tokens, of which only digests are kept.</summary>
internal sealed class TokenStore(Database database, TimeProvider clock)
{
    public const int LifetimeSeconds = 3600;

    private const string Scheme = "bearer ";

    private long Now => clock.Seconds();

    /// <param name="player">0: for the game itself, before it has a player.</param>
    /// <param name="vid">Who vouched for them; none for the game itself.</param>
    public string Issue(long player, string? vid)
    {
        var token = Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(32));
        long? owner = player == 0 ? null : player;
        database.Run(
            $"INSERT INTO tokens(hash, num, expires, vid) VALUES({SecretText.Digest(token)}, {owner}, {Now + LifetimeSeconds}, {vid})");
        return token;
    }

    /// <summary>None for a token that is missing, unknown or too old.</summary>
    public Login? Find(string? authorization)
    {
        if (authorization?.StartsWith(Scheme, StringComparison.OrdinalIgnoreCase) != true) return null;
        var hash = SecretText.Digest(authorization[Scheme.Length..]);
        return database.Rows<Login?>(
            $"SELECT num, vid FROM tokens WHERE hash={hash} AND expires>{Now}",
            row => new Login(row.IsDBNull(0) ? 0 : row.GetInt64(0), !row.IsDBNull(1) && row.GetString(1) == Vendors.Book)).FirstOrDefault();
    }

    public void Sweep() => database.Run($"DELETE FROM tokens WHERE expires<={Now}");
}
