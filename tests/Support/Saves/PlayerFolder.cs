using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Support.Saves;

/// <summary>What a player's game keeps on the disk.</summary>
public static class PlayerFolder
{
    private const string ReserveFile = "buffer_file";

    /// <summary>Makes the file that keeps room for saves, but takes none: it would be most of what a start writes.</summary>
    public static void Reserve(string folder) => Reserve(Path.Combine(folder, ReserveFile), DiskUtils.AllocateSize);

    public static void Copy(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            var target = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            if (Path.GetFileName(file) == ReserveFile) Reserve(target, new FileInfo(file).Length);
            else File.Copy(file, target);
        }
    }

    private static void Reserve(string path, long bytes)
    {
        using var file = File.OpenHandle(path, FileMode.CreateNew, FileAccess.Write);
        RandomAccess.SetLength(file, bytes);
    }
}
