using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace BrindleCove.Framework.Content.Bundles.Downloads;

/// <summary>A bundle is a folder. On its way it is one file, and its hash says whether everything arrived.</summary>
internal static class BundleFolder
{
    private static readonly DateTimeOffset AnyTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero); // the same folder makes the same file
    private static readonly string[] PackedAlready = [".webp", ".png", ".ogg"];
    private const int PartOfFile = 65_536; // some are large, and an array for all of one would call the collector

    public static bool IsBundle(string folder) => File.Exists(Path.Combine(folder, BundleFile.Name));

    public static Hash128 HashOf(string folder)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        var part = new byte[PartOfFile];
        foreach (var (name, path) in FilesIn(folder))
        {
            using var content = File.OpenRead(path);
            hash.AppendData(Encoding.UTF8.GetBytes($"{name}\n{content.Length}\n"));
            for (int read; (read = content.Read(part)) > 0;) hash.AppendData(part, 0, read);
        }
        return Hash128.Parse(Convert.ToHexString(hash.GetHashAndReset()));
    }

    public static void Pack(string folder, string file)
    {
        using var archive = new ZipArchive(File.Create(file), ZipArchiveMode.Create);
        foreach (var (name, path) in FilesIn(folder))
        {
            var entry = archive.CreateEntry(name,
                PackedAlready.Contains(Path.GetExtension(name)) ? CompressionLevel.NoCompression : CompressionLevel.Fastest);
            entry.LastWriteTime = AnyTime;
            using var content = File.OpenRead(path);
            using var packed = entry.Open();
            content.CopyTo(packed, PartOfFile);
        }
    }

    /// <exception cref="InvalidDataException">It isn't such a file, or holds another bundle than expected.</exception>
    public static void Unpack(byte[] file, string folder, Hash128 expected)
    {
        using (var archive = new ZipArchive(new MemoryStream(file))) archive.ExtractToDirectory(folder);
        if (HashOf(folder) != expected) throw new InvalidDataException("The bundle isn't the one that was asked for");
    }

    /// <summary>All but the hidden ones: the content build leaves notes there, which no player has.</summary>
    private static IEnumerable<(string Name, string Path)> FilesIn(string folder) =>
        Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Where(path => !Path.GetFileName(path).StartsWith('.'))
            .Select(path => (Name: Path.GetRelativePath(folder, path).Replace('\\', '/'), path))
            .OrderBy(file => file.Name, StringComparer.Ordinal);
}
