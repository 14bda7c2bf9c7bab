using System.Buffers.Text;
using System.Security.Cryptography;

namespace BrindleCove.Backend.Accounts;

/// <summary>Tokens, of which only digests are kept.</summary>
internal sealed class TokenStore(Database database, TimeProvider clock)
{
    public const int LifetimeSeconds = 3600;

    private const string Scheme = "bearer ";

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    /// <param name="player">0: for the game itself, before it has a player.</param>
    public string Issue(long player)
    {
        var token = Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(32));
        long? owner = player == 0 ? null : player;
        database.Run($"INSERT INTO tokens(hash, num, expires) VALUES({SecretText.Digest(token)}, {owner}, {Now + LifetimeSeconds})");
        return token;
    }

    /// <summary>The token's player, 0 for the game itself, none for a token that is missing, unknown or too old.</summary>
    public long? PlayerOf(string? authorization)
    {
        if (authorization?.StartsWith(Scheme, StringComparison.OrdinalIgnoreCase) != true) return null;
        var hash = SecretText.Digest(authorization[Scheme.Length..]);
        return database.Rows($"SELECT num FROM tokens WHERE hash={hash} AND expires>{Now}", row => row.IsDBNull(0) ? 0 : row.GetInt64(0))
            .Select(player => (long?)player)
            .FirstOrDefault();
    }

    public void Sweep() => database.Run($"DELETE FROM tokens WHERE expires<={Now}");
}
