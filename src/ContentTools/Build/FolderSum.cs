/*
 * Boils a folder down to one SHA-256 sum over its files' relative paths and contents, so dates
 * don't count.
 */
using System.Security.Cryptography;
using System.Text;

namespace BrindleCove.ContentTools.Build;

/// <summary>Tells whether a bundle has become another one, though it was made anew.</summary>
internal static class FolderSum
{
    public static string Of(string folder)
    {
        if (!Directory.Exists(folder)) return "";
        // Leaves out ".made-from", which changes with the sources even where the bundle stays the
        // same.
        var files = Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Where(file => !Path.GetFileName(file).StartsWith('.'))
            .Order(StringComparer.Ordinal);
        // Without AsOrdered, equal folders could get different sums.
        var lines = files.AsParallel().AsOrdered()
            .Select(file => $"{Path.GetRelativePath(folder, file)} {Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(file)))}");
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', lines))));
    }
}
