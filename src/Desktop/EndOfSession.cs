using System.Runtime.InteropServices;

namespace BrindleCove.Desktop;

/// <summary>The desktop logs out, or somebody ends the program from outside: the game still saves.</summary>
public sealed class EndOfSession : IDisposable
{
    private readonly PosixSignalRegistration[] _signals;
    private int _isNear;

    public EndOfSession() => _signals = [Hear(PosixSignal.SIGTERM), Hear(PosixSignal.SIGINT), Hear(PosixSignal.SIGHUP)];

    /// <summary>True once after each call from outside.</summary>
    public bool TakeRequest() => Interlocked.Exchange(ref _isNear, 0) != 0;

    public void Dispose()
    {
        foreach (var signal in _signals) signal.Dispose();
    }

    private PosixSignalRegistration Hear(PosixSignal signal) => PosixSignalRegistration.Create(signal, context =>
    {
        context.Cancel = true;
        Interlocked.Exchange(ref _isNear, 1);
    });
}
