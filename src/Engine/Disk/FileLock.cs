namespace BrindleCove.Engine.Disk;

/// <summary>A file that one program at a time can hold. The end of that program frees it, however it comes.</summary>
public static class FileLock
{
    private const int WindowsSharingViolation = 32;
    private const int WindowsLockViolation = 33;
    private const int LinuxWouldBlock = 11;
    private const int MacWouldBlock = 35;

    /// <returns>Holds it until it is disposed. None: somebody else holds it.</returns>
    /// <exception cref="IOException">Nothing can be written there.</exception>
    /// <exception cref="UnauthorizedAccessException">Nothing can be written there.</exception>
    public static FileStream? TryTake(string path)
    {
        try
        {
            return new(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException error) when (IsHeld(error))
        {
            return null;
        }
    }

    /// <summary>
    /// Another program holds the file. A full or a read-only disk leads to an <see cref="IOException"/>, too, but with another number.
    /// </summary>
    public static bool IsHeld(Exception error) => error is IOException && (OperatingSystem.IsWindows()
        ? (error.HResult & 0xffff) is WindowsSharingViolation or WindowsLockViolation
        : error.HResult == (OperatingSystem.IsMacOS() ? MacWouldBlock : LinuxWouldBlock));
}
