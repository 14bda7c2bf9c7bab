using System.Globalization;
using System.IO.Pipes;
using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace BrindleCove.Desktop;

/// <summary>
/// Two games on one data folder would overwrite each other's saves. The first one keeps a file locked. A later start asks it to come
/// forward and ends; if the first one is on its way out and doesn't answer any more, the later one takes its place.
/// </summary>
public sealed partial class RunningGame : IDisposable
{
    private const uint AnyProcess = uint.MaxValue; // ASFW_ANY

    /// <summary>Saving takes some seconds, and on a busy machine some more.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private readonly FileStream _lock;
    private readonly string _pipe;
    private readonly CancellationTokenSource _end = new();
    private Task _listening = Task.CompletedTask;
    private TaskCompletionSource? _asked;
    private volatile bool _isHeldUp;

    private RunningGame(FileStream held, string pipe) => (_lock, _pipe) = (held, pipe);

    /// <summary>None: another game runs there already, and comes forward.</summary>
    /// <exception cref="IOException">Nothing can be written there, or another game neither answers nor ends.</exception>
    /// <exception cref="UnauthorizedAccessException">Nothing can be written there.</exception>
    public static RunningGame? Claim(string dataFolder)
    {
        Directory.CreateDirectory(dataFolder);
        var pipe = PipeName(dataFolder);
        using var patience = new CancellationTokenSource(Patience);
        while (true)
        {
            if (FileLock.TryTake(Path.Combine(dataFolder, Files.LockFile)) is { } held) return new(held, pipe);
            if (Task.Run(() => AskForward(pipe, patience.Token)).GetAwaiter().GetResult()) return null;
        }
    }

    /// <summary>To be called once there is a window to bring forward. A later start waits for it.</summary>
    public void ListenToLaterStarts() => _listening = Task.Run(Listen);

    /// <summary>Whether a later start has asked for the window since the last call. It is told that the window comes, and ends.</summary>
    public bool TakeRequest() => Interlocked.Exchange(ref _asked, null)?.TrySetResult() == true;

    /// <summary>While a message stands, nobody takes requests. Whoever starts the game again meanwhile needn't wait for that.</summary>
    public void AnswerDuring(Action message)
    {
        _isHeldUp = true;
        TakeRequest();
        message();
        _isHeldUp = false;
    }

    /// <summary>Gives the folder free once nobody listens any more: the next game listens at the same place.</summary>
    public void Dispose()
    {
        _end.Cancel();
        _listening.GetAwaiter().GetResult();
        _lock.Dispose();
    }

    /// <summary>The same in every process. It needn't be hard to guess, and a library for secrets would hold up the start.</summary>
    internal static string PipeName(string dataFolder)
    {
        const ulong start = 14695981039346656037, factor = 1099511628211; // those of FNV-1a
        var (hash, path) = (start, Path.GetFullPath(dataFolder));
        if (!OperatingSystem.IsLinux()) path = path.ToUpperInvariant(); // other capitals mean the same folder there
        foreach (var letter in path) hash = unchecked((hash ^ letter) * factor);
        return $"brindlecove-{hash:x16}";
    }

    /// <returns>False: the other game has ended, or has never heard it.</returns>
    private static async Task<bool> AskForward(string pipe, CancellationToken patience)
    {
        // There only the program that the player has just started may put a window in front, or whom it lets do so.
        if (OperatingSystem.IsWindows()) AllowSetForegroundWindow(AnyProcess);
        try
        {
            await using var client =
                new NamedPipeClientStream(".", pipe, PipeDirection.In, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            await client.ConnectAsync(TimeSpan.FromSeconds(1), patience);
            return await client.ReadAsync(new byte[1], patience) > 0;
        }
        catch (Exception error) when (error is TimeoutException or IOException)
        {
            return false;
        }
        catch (Exception error) when (error is OperationCanceledException or SocketException or UnauthorizedAccessException)
        {
            throw new IOException(new FaultWords(CultureInfo.CurrentUICulture).SilentGame);
        }
    }

    private async Task Listen()
    {
        try
        {
            while (!_end.IsCancellationRequested)
            {
                await using var server = new NamedPipeServerStream(
                    _pipe, PipeDirection.Out, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await server.WaitForConnectionAsync(_end.Token);
                await Answer(server);
            }
        }
        catch (OperationCanceledException)
        {
            // The game ends.
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SocketException)
        {
            Terminal.Complain($"A second start can't bring this window forward: {error.Message}");
        }
    }

    private async Task Answer(NamedPipeServerStream server)
    {
        var asked = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Interlocked.Exchange(ref _asked, asked);
        if (_isHeldUp) TakeRequest();
        await asked.Task.WaitAsync(_end.Token);
        try
        {
            await server.WriteAsync(new byte[1], _end.Token);
        }
        catch (IOException)
        {
            // Whoever asked has lost their patience. The window comes all the same.
        }
    }

    [LibraryImport("user32")]
    private static partial int AllowSetForegroundWindow(uint process);
}
