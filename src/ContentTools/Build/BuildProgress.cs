using System.Diagnostics;
using System.Globalization;

namespace BrindleCove.ContentTools.Build;

/// <summary>Tells every few seconds how far a long build has come. Several threads may report.</summary>
internal sealed class BuildProgress(int all, Action<string> say)
{
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(5);

    private readonly Stopwatch _sinceLast = Stopwatch.StartNew();
    private int _done;

    public void CountOne()
    {
        lock (_sinceLast)
        {
            _done++;
            if (_sinceLast.Elapsed < Pause && _done < all) return;
            _sinceLast.Restart();
            say(string.Create(CultureInfo.InvariantCulture, $"  {_done:N0} of {all:N0}"));
        }
    }
}
