using System.IO.Pipes;

namespace BrindleCove.Desktop;

/// <summary>
/// Two games on one data folder would overwrite each other's saves. The first one keeps a file locked; a later start
/// asks it to come forward and ends.
/// </summary>
public sealed class RunningGame : IDisposable
{
    private const int SecondsToAnswer = 3;
    private const int WindowsSharingViolation = 32;
    private const int WindowsLockViolation = 33;
    private const int LinuxWouldBlock = 11;
    private const int MacWouldBlock = 35;

    private readonly FileStream _lock;
    private readonly CancellationTokenSource _end = new();
    private int _asked;

    private RunningGame(FileStream held, string pipe)
    {
        _lock = held;
        _ = Task.Run(() => Listen(pipe));
    }

    /// <summary>None: another game runs there already, and it was told.</summary>
    /// <exception cref="IOException">Nothing can be written there.</exception>
    /// <exception cref="UnauthorizedAccessException">The same.</exception>
    public static RunningGame? Claim(string dataFolder)
    {
        Directory.CreateDirectory(dataFolder);
        var pipe = PipeName(dataFolder);
        try
        {
            return new(new FileStream(Path.Combine(dataFolder, Files.LockFile), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None), pipe);
        }
        catch (IOException error) when (IsLocked(error))
        {
            AskForward(pipe);
            return null;
        }
    }

    /// <summary>A full or a read-only disk says the same as a lock, but in other words.</summary>
    private static bool IsLocked(IOException error) => OperatingSystem.IsWindows()
        ? (error.HResult & 0xffff) is WindowsSharingViolation or WindowsLockViolation
        : error.HResult == (OperatingSystem.IsMacOS() ? MacWouldBlock : LinuxWouldBlock);

    /// <summary>Whether a later start asked for the window since the last call.</summary>
    public bool TakeRequest() => Interlocked.Exchange(ref _asked, 0) != 0;

    public void Dispose()
    {
        _end.Cancel();
        _lock.Dispose();
    }

    /// <summary>The same in every process. Nobody must be unable to guess it, and a library for secrets would hold up the start.</summary>
    private static string PipeName(string dataFolder)
    {
        const ulong start = 14695981039346656037, factor = 1099511628211; // those of FNV-1a
        var hash = start;
        foreach (var letter in Path.GetFullPath(dataFolder)) hash = unchecked((hash ^ letter) * factor);
        return $"brindlecove-{hash:x16}";
    }

    private static void AskForward(string pipe)
    {
        using var client = new NamedPipeClientStream(".", pipe, PipeDirection.Out, PipeOptions.CurrentUserOnly);
        try
        {
            client.Connect(TimeSpan.FromSeconds(SecondsToAnswer));
            client.WriteByte(1);
        }
        catch (Exception error) when (error is TimeoutException or IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"Brindle Cove runs already, but its window can't be reached: {error.Message}");
        }
    }

    private async Task Listen(string pipe)
    {
        try
        {
            while (!_end.IsCancellationRequested)
            {
                await using var server = new NamedPipeServerStream(
                    pipe, PipeDirection.In, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await server.WaitForConnectionAsync(_end.Token);
                Interlocked.Exchange(ref _asked, 1);
            }
        }
        catch (OperationCanceledException)
        {
            // The game ends.
        }
        catch (IOException error)
        {
            Console.Error.WriteLine($"A second start can't bring this window forward: {error.Message}");
        }
    }
}
