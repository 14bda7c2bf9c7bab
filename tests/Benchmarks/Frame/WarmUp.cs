using System.Diagnostics;

namespace BrindleCove.Benchmarks.Frame;

/// <summary>
/// The runtime makes busy code faster after a while, and on a busy machine later still. Whoever is measured first would look dearer than
/// all others.
/// </summary>
internal static class WarmUp
{
    private const int Seconds = 10;

    public static void Run(TestGame game)
    {
        var watch = Stopwatch.StartNew();
        while (watch.Elapsed.TotalSeconds < Seconds) game.Frames(1);
    }
}
