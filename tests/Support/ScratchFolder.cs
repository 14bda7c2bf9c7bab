namespace BrindleCove.Support;

/// <summary>Folders that a test fills and throws away.</summary>
public static class ScratchFolder
{
    private const string MemoryDisk = "/dev/shm";
    private const long Enough = 2_000_000_000;

    private static readonly string Root = HasMemoryDisk() ? MemoryDisk : Path.GetTempPath();

    /// <param name="name">Tells whose it was, should one stay behind.</param>
    public static string New(string name) =>
        Directory.CreateDirectory(Path.Combine(Root, $"cove-{name}-{Path.GetRandomFileName()}")).FullName;

    // Games save often, and a real disk lets each save wait. Linux has one in memory, if often a small one.
    private static bool HasMemoryDisk() =>
        Environment.GetEnvironmentVariable("TMPDIR") == null && Directory.Exists(MemoryDisk)
            && new DriveInfo(MemoryDisk).AvailableFreeSpace > Enough;
}
