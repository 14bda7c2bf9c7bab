using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace BrindleCove.Backend;

/// <summary>
/// The only source of chance in what made-up people do. The same question gets the same answer for ever, so nothing of it has to
/// be stored, and it can be worked out when somebody looks.
/// </summary>
internal sealed class Chance(string seed)
{
    private const string Key = "seed";
    private const int LongestQuestion = 256;

    private readonly byte[] _seed = Encoding.UTF8.GetBytes(seed + "|");

    /// <summary>Each store has its own, made with it.</summary>
    public static Chance Of(Database database, string? chosen)
    {
        if (chosen != null) return new Chance(chosen);
        database.WriteFirst(Key, Guid.NewGuid().ToString("N"));
        return new Chance(database.ReadText(Key)!);
    }

    /// <summary>A number from 0 to below the count.</summary>
    public int Draw(string question, int count)
    {
        // Asked some thousand times when somebody was away for long, so it leaves nothing behind.
        Span<byte> text = stackalloc byte[_seed.Length + LongestQuestion];
        Span<byte> digest = stackalloc byte[SHA256.HashSizeInBytes];
        _seed.CopyTo(text);
        var length = _seed.Length + Encoding.UTF8.GetBytes(question, text[_seed.Length..]);
        SHA256.HashData(text[..length], digest);
        return (int)(BinaryPrimitives.ReadUInt64BigEndian(digest) % (ulong)count);
    }

    public T Pick<T>(string question, IReadOnlyList<T> choices) => choices[Draw(question, choices.Count)];
}
