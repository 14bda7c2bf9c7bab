using System.Runtime.InteropServices;

namespace BrindleCove.Desktop;

/// <summary>The desktop logs out, or somebody ends the program from outside: the game still saves.</summary>
public sealed class EndOfSession : IDisposable
{
    private readonly PosixSignalRegistration[] _signals;
    private readonly WindowsLogout? _logout;
    private int _isNear;

    public EndOfSession(DesktopWindow window)
    {
        _signals = [Hear(PosixSignal.SIGTERM), Hear(PosixSignal.SIGINT), Hear(PosixSignal.SIGHUP)];
        if (OperatingSystem.IsWindows()) _logout = new(window, Note);
    }

    /// <summary>True once after each call from outside.</summary>
    public bool TakeRequest() => Interlocked.Exchange(ref _isNear, 0) != 0;

    public void Dispose()
    {
        foreach (var signal in _signals) signal.Dispose();
        _logout?.Dispose();
    }

    private PosixSignalRegistration Hear(PosixSignal signal) => PosixSignalRegistration.Create(signal, context =>
    {
        context.Cancel = true;
        Note();
    });

    private void Note() => Interlocked.Exchange(ref _isNear, 1);
}
