using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace BrindleCove.Framework.Content.Bundles.Downloads;

/// <summary>A bundle is a folder. On its way it is one file, and its hash says whether everything arrived.</summary>
internal static class BundleFolder
{
    private static readonly DateTimeOffset AnyTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero); // the same folder makes the same file
    private static readonly string[] PackedAlready = [".webp", ".png", ".ogg"];

    public static bool IsBundle(string folder) => File.Exists(Path.Combine(folder, BundleFile.Name));

    public static Hash128 HashOf(string folder)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        foreach (var (name, path) in FilesIn(folder))
        {
            var content = File.ReadAllBytes(path);
            hash.AppendData(Encoding.UTF8.GetBytes($"{name}\n{content.Length}\n"));
            hash.AppendData(content);
        }
        return Hash128.Parse(Convert.ToHexString(hash.GetHashAndReset()));
    }

    public static byte[] Pack(string folder)
    {
        using var file = new MemoryStream();
        using (var archive = new ZipArchive(file, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (name, path) in FilesIn(folder))
            {
                var entry = archive.CreateEntry(name, PackedAlready.Contains(Path.GetExtension(name)) ? CompressionLevel.NoCompression : CompressionLevel.Fastest);
                entry.LastWriteTime = AnyTime;
                using var content = entry.Open();
                content.Write(File.ReadAllBytes(path));
            }
        }
        return file.ToArray();
    }

    /// <exception cref="InvalidDataException">It isn't such a file, or holds another bundle than expected.</exception>
    public static void Unpack(byte[] file, string folder, Hash128 expected)
    {
        using (var archive = new ZipArchive(new MemoryStream(file))) archive.ExtractToDirectory(folder);
        if (HashOf(folder) != expected) throw new InvalidDataException("The bundle isn't the one that was asked for");
    }

    private static IEnumerable<(string Name, string Path)> FilesIn(string folder) =>
        Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
            .Select(path => (Name: Path.GetRelativePath(folder, path).Replace('\\', '/'), path))
            .OrderBy(file => file.Name, StringComparer.Ordinal);
}
