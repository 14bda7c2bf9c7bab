namespace BrindleCove.Engine.Disk;

/// <summary>Writes of which a kill leaves the old file or the new one, never half. For whole paths and any thread.</summary>
public static class AtomicFile
{
    private const string Unfinished = ".new";

    /// <param name="path">The folder is made if it is missing.</param>
    /// <param name="bytes">The whole content.</param>
    /// <param name="durable">Survives a power cut as well. It takes some milliseconds, so not on the game's thread.</param>
    public static void Write(string path, ReadOnlySpan<byte> bytes, bool durable = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var file = new FileStream(path + Unfinished, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
        {
            file.Write(bytes);
            file.Flush(durable);
        }
        File.Move(path + Unfinished, path, overwrite: true);
    }

    /// <summary>The rest of a write that a kill cut short. The next one clears it away.</summary>
    internal static bool IsUnfinished(string path) => path.EndsWith(Unfinished, StringComparison.Ordinal);
}
