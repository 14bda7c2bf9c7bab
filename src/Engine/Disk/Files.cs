using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Disk;

/// <summary>
/// Files below the data folder. A path may be relative to it or lead into it; one that leaves it is refused. A write
/// leaves the old file or the new one, never half; only <see cref="Append"/> may be cut short.
/// </summary>
public static class Files
{
    /// <summary>Held in the data folder while a game runs on it. It stays when everything else is wiped.</summary>
    public const string LockFile = "running.lock";

    /// <summary>Lies there as long, so that a sudden end can be told at the next start. It stays, too.</summary>
    public const string MarkFile = "playing.txt";

    public static string DataFolder => GameLoop.Current.Host.DataFolder;

    /// <summary>Null if there is no such file.</summary>
    public static string? ReadText(string path)
    {
        var full = FullPath(path);
        return HeldFile.Await(() => File.Exists(full) ? File.ReadAllText(full) : null, FileLock.IsHeld);
    }

    public static byte[]? ReadBytes(string path)
    {
        var full = FullPath(path);
        return HeldFile.Await(() => File.Exists(full) ? File.ReadAllBytes(full) : null, FileLock.IsHeld);
    }

    public static void WriteText(string path, string text) => AtomicFile.Write(FullPath(path), text);
    public static void WriteBytes(string path, byte[] bytes) => AtomicFile.Write(FullPath(path), bytes);

    /// <summary>At the end of the file, which is made if it is missing.</summary>
    public static void Append(string path, string text)
    {
        var full = FullPath(path);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        File.AppendAllText(full, text);
    }

    /// <summary>A file or a folder.</summary>
    public static bool Exists(string path) => Path.Exists(FullPath(path));

    /// <summary>A file, or a folder with all that is in it. Nothing happens if there is none.</summary>
    public static void Delete(string path)
    {
        var full = FullPath(path);
        HeldFile.Await(() =>
        {
            if (Directory.Exists(full)) Directory.Delete(full, recursive: true);
            else if (File.Exists(full)) File.Delete(full);
            return true;
        }, FileLock.IsHeld);
    }

    /// <summary>UTC.</summary>
    public static DateTime LastWrite(string path) => File.GetLastWriteTimeUtc(FullPath(path));

    /// <summary>The files directly in the folder, as paths relative to the data folder, by name. None if there is no folder.</summary>
    public static IEnumerable<string> List(string folder)
    {
        var full = FullPath(folder);
        if (!Directory.Exists(full)) return [];
        return Directory.GetFiles(full).Where(path => !AtomicFile.IsUnfinished(path)).Order(StringComparer.Ordinal)
            .Select(path => Path.GetRelativePath(DataFolder, path));
    }

    /// <summary>The whole path, for work on other threads.</summary>
    /// <exception cref="ArgumentException">It leads out of the data folder.</exception>
    public static string FullPath(string path)
    {
        var root = Path.GetFullPath(DataFolder);
        var full = Path.GetFullPath(path, root);
        var isInside = full == root
            || full.StartsWith(Path.TrimEndingDirectorySeparator(root) + Path.DirectorySeparatorChar, StringComparison.Ordinal);
        return isInside ? full : throw new ArgumentException($"\"{path}\" leads out of the data folder", nameof(path));
    }
}
