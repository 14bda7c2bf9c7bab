using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace BrindleCove.ContentTools.Build;

/// <summary>What each file holds, as one number. It is read anew only after somebody has written it.</summary>
public sealed class FileSums
{
    private readonly ConcurrentDictionary<string, (DateTime Written, long Length, string Sum)> _sums = new();

    public string Of(string path)
    {
        var file = new FileInfo(path);
        var (written, length) = (file.LastWriteTimeUtc, file.Length); // before the content: it may be written anew in between
        if (_sums.TryGetValue(path, out var known) && known.Written == written && known.Length == length) return known.Sum;
        var sum = Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(path)));
        _sums[path] = (written, length, sum);
        return sum;
    }

    /// <summary>One number for many files. Their names count, too, as seen from the folder.</summary>
    public string OfAll(string folder, IReadOnlyCollection<string> files)
    {
        var lines = files.Order(StringComparer.Ordinal).AsParallel().AsOrdered()
            .Select(file => $"{Path.GetRelativePath(folder, file)} {Of(file)}");
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', lines))));
    }
}
