namespace BrindleCove.Framework.Core.Files;

/// <summary>
/// A reserve on the disk: a file of zeros that shrinks by a block each time a write finds no room, so that the save can
/// still be written while the player is told.
/// </summary>
public static class DiskUtils
{
    public const int BlockSize = 128 * 1024;
    public const int DefaultBlockCount = 32;
    public const int AllocateSize = DefaultBlockCount * BlockSize;

    private static readonly byte[] _blockBytes = new byte[BlockSize];

    private static readonly PerGame<Action<int>?> NumberOfBlockChanged = new();

    /// <summary>The new number of blocks.</summary>
    public static event Action<int> OnNumberOfBlockChanged
    {
        add => NumberOfBlockChanged.Value += value;
        remove => NumberOfBlockChanged.Value -= value;
    }

    public static string AllocationFilePath => JsonSupport.GetPersistentFilePath("buffer_file");

    /// <summary>False if there is no room for the whole reserve.</summary>
    public static bool AllocateBufferFile() => AllocateBufferFileInternal(DefaultBlockCount);

    /// <summary>A write that has failed so may find room once a block is free.</summary>
    public static bool MayHelp(Exception? error) => error is IOException && !AtomicFile.IsHeldByReader(error);

    /// <summary>False if no block is left, or none can be let go.</summary>
    public static bool FreeBlock()
    {
        var count = AllocatedBlockCount();
        return count > 0 && AllocateBufferFileInternal(count - 1);
    }

    /// <summary>The same behind the frame's back. Whoever has called it calls <see cref="TellOfBlocks"/> in a frame.</summary>
    /// <param name="path"><see cref="AllocationFilePath"/>, asked for in a frame.</param>
    /// <exception cref="IOException">The reserve can't be made smaller.</exception>
    /// <exception cref="UnauthorizedAccessException">It is protected.</exception>
    public static bool FreeBlockAt(string path) => CountBlocks(path) is > 0 and var count && Resize(path, count - 1);

    public static void TellOfBlocks() => NumberOfBlockChanged.Value?.Invoke(AllocatedBlockCount());

    public static int AllocatedBlockCount() => CountBlocks(AllocationFilePath);

    /// <summary>Makes the reserve as large as that. False if there is no room.</summary>
    public static bool AllocateBufferFileInternal(int blockCount)
    {
        blockCount = Math.Max(0, blockCount);
        try
        {
            if (Resize(AllocationFilePath, blockCount)) NumberOfBlockChanged.Value?.Invoke(blockCount);
            return true;
        }
        catch (IOException e) when (FileLock.IsHeld(e) && blockCount > AllocatedBlockCount())
        {
            return true; // whoever searches it for viruses takes no room; it is filled up the next time
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent("Disk reserve cannot be resized", extra: e.GetExtra());
            return false;
        }
    }

    private static int CountBlocks(string path)
    {
        var file = new FileInfo(path);
        return file.Exists ? (int)(file.Length / BlockSize) : 0;
    }

    private static bool Resize(string path, int blockCount)
    {
        if (CountBlocks(path) == blockCount) return false; // without opening it: on Windows, whoever reads it would be in the way
        using var file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.Read, bufferSize: 0);
        var current = (int)(file.Length / BlockSize);
        file.SetLength((long)Math.Min(blockCount, current) * BlockSize);
        if (blockCount > current) Append(file, blockCount - current);
        return true;
    }

    /// <summary>Where they don't all fit, none stays: half a reserve would take the last room from those who still have to write.</summary>
    private static void Append(FileStream file, int blocks)
    {
        var before = file.Length;
        file.Seek(0, SeekOrigin.End);
        try
        {
            // Written zeros take room on the disk; a file that is only made longer may take none.
            for (var i = 0; i < blocks; i++) file.Write(_blockBytes);
            file.Flush(flushToDisk: true);
        }
        catch (IOException)
        {
            file.SetLength(before);
            throw;
        }
    }
}
