using System.Buffers.Binary;

namespace BrindleCove.Backend;

/// <summary>
/// The only source of chance in what made-up people do. The same question gets the same answer for ever, so nothing of it has to
/// be stored, and it can be worked out when somebody looks.
/// </summary>
internal sealed class Chance(string seed)
{
    private const string Key = "seed";

    /// <summary>Each store has its own, made with it.</summary>
    public static Chance Of(Database database, string? chosen)
    {
        if (chosen != null) return new Chance(chosen);
        database.Run($"INSERT OR IGNORE INTO meta(key, value) VALUES({Key}, {Guid.NewGuid().ToString("N")})");
        return new Chance(database.Value<string>($"SELECT value FROM meta WHERE key={Key}")!);
    }

    /// <summary>A number from 0 to below the count.</summary>
    public int Draw(string question, int count) =>
        (int)(BinaryPrimitives.ReadUInt64BigEndian(SecretText.Digest($"{seed}|{question}")) % (ulong)count);
}
