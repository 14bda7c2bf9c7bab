using System.Diagnostics;

namespace BrindleCove.Backend.Storage;

/// <summary>Files that only their owner may read, where the system knows such a thing.</summary>
internal static class PrivateFiles
{
    /// <summary>Ends the name of a file that is being made: what a crash leaves of it mustn't pass for one.</summary>
    public const string Half = ".new";

    private const UnixFileMode OwnerFile = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <summary>The number of the error that comes from a disk where nobody can write.</summary>
    private static readonly int ReadOnlyDisk = OperatingSystem.IsWindows() ? unchecked((int)0x80070013) : 30;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(10);

    public static void CreateFolder(string path)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
        else Directory.CreateDirectory(path, OwnerFile | UnixFileMode.UserExecute);
    }

    /// <summary>An empty file, unless there is one.</summary>
    public static void Create(string path)
    {
        using var file = new FileStream(path, Options(FileMode.OpenOrCreate));
    }

    /// <summary>A new file, whole or not at all, in the place of any other. Look for that within a <see cref="TakeTurn"/>.</summary>
    public static void Begin(string path, byte[] content)
    {
        var aside = path + Half;
        try
        {
            using (var file = new FileStream(aside, Options(FileMode.Create)))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(aside, path, overwrite: true);
        }
        finally
        {
            File.Delete(aside); // on a full disk it would hold the room that saves need
        }
    }

    /// <summary>
    /// For whoever looks for a file and begins it if there is none. Another backend in this folder waits meanwhile, and then finds it.
    /// </summary>
    /// <returns>Ends the turn when it is disposed; so does the end of the program.</returns>
    /// <exception cref="IOException">Nothing can be written there, or nobody gave way for half a minute.</exception>
    public static IDisposable TakeTurn(string folder)
    {
        var path = Path.Combine(folder, "turn.lock");
        var options = Options(FileMode.OpenOrCreate);
        options.Share = FileShare.None;
        var isOurs = false;
        for (var wait = Stopwatch.StartNew(); ;)
        {
            try
            {
                return new FileStream(path, options);
            }
            catch (UnauthorizedAccessException) when (!isOurs && File.Exists(path))
            {
                File.Delete(path); // somebody else has once looked after this folder, and left their own file
                isOurs = true;
            }
            catch (IOException e) when (e.HResult != ReadOnlyDisk && File.Exists(path) && wait.Elapsed < Patience)
            {
#pragma warning disable RS0030 // no game runs on this thread that could stand still
                Thread.Sleep(Pause);
#pragma warning restore RS0030
            }
        }
    }

    private static FileStreamOptions Options(FileMode mode)
    {
        var options = new FileStreamOptions { Mode = mode, Access = FileAccess.ReadWrite };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = OwnerFile;
        return options;
    }
}
