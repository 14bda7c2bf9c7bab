using System.Buffers;
using System.Text;
using Microsoft.Win32.SafeHandles;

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
        using (var file = Create(path + Unfinished))
        {
            RandomAccess.Write(file, bytes, fileOffset: 0);
            if (durable) RandomAccess.FlushToDisk(file);
        }
        PutInPlace(path);
    }

    /// <summary>A text in UTF-8. Long ones leave no large garbage behind, which the collector would soon come for.</summary>
    public static void Write(string path, string text, bool durable = false)
    {
        var bytes = ArrayPool<byte>.Shared.Rent(Encoding.UTF8.GetByteCount(text));
        try
        {
            Write(path, bytes.AsSpan(0, Encoding.UTF8.GetBytes(text, bytes)), durable);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(bytes);
        }
    }

    /// <summary>What another file holds.</summary>
    public static void Copy(string from, string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.Copy(from, path + Unfinished, overwrite: true);
        PutInPlace(path);
    }

    /// <summary>There is room for the file, but somebody reads the one in its place.</summary>
    public static bool IsHeldByReader(Exception e) =>
        OperatingSystem.IsWindows() && (e is UnauthorizedAccessException || FileLock.IsHeld(e));

    /// <summary>On Windows, whoever reads a file keeps others from replacing it.</summary>
    private static void PutInPlace(string path) => HeldFile.Await(() =>
    {
        File.Move(path + Unfinished, path, overwrite: true);
        return true;
    }, IsHeldByReader);

    private static SafeFileHandle Create(string path)
    {
        try
        {
            return File.OpenHandle(path, FileMode.Create, FileAccess.Write, FileShare.None);
        }
        catch (DirectoryNotFoundException)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            return File.OpenHandle(path, FileMode.Create, FileAccess.Write, FileShare.None);
        }
    }

    /// <summary>The rest of a write that a kill cut short. The next one clears it away.</summary>
    internal static bool IsUnfinished(string path) => path.EndsWith(Unfinished, StringComparison.Ordinal);
}
