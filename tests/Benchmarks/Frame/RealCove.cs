using System.Diagnostics;
using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Support;
using SkiaSharp;

namespace BrindleCove.Benchmarks.Frame;

/// <summary>
/// The real cove with its light, everything that moves by itself and the counters, against the bare drawing of as many sprites in as
/// many calls as that takes: its ground alone lies on more textures than one call can read. The game may need fewer, since it keeps a
/// copy of what stands still; the bare drawing keeps nothing, so its calls are counted without that. That they stay few has a limit of
/// its own. The game also thinks and lets people walk: that is in its time only.
/// </summary>
internal static class RealCove
{
    private const int Rounds = 600;
    private const int MostCalls = 12;
    private const float SecondsToSettle = 10;

    /// <summary>Real ones, in which the runtime makes busy code faster.</summary>
    private const int SecondsToWarmUp = 3;
    private static readonly Vector2I Farm = new(7, 70);

    public static void Measure(Figures figures)
    {
        using var surface = DriverlessSurface.Open();
        using var game = TestGame.Start(options => (options.Island, options.IsMeasured, options.Surface) = ("Base", true, surface));
        game.TapTitleAway();
        foreach (var (name, zoom) in new[] { ("near", 0f), ("half", 0.5f), ("far", 1f) })
        {
            game.Get<ICameraController>().SetPositionAndZoom(Farm, zoom);
            game.Seconds(SecondsToSettle);
            Compare(figures, name, game, surface);
        }
    }

    private static void Compare(Figures figures, string name, TestGame game, DriverlessSurface surface)
    {
        var painter = GameLoop.Current.Get<WorldPainter>();
        var sprites = painter.Drawn.Sprites;
        var callsAtRest = CallsOf(() => game.Frames(1));
        painter.KeepsStill = false;
        var calls = CallsOf(() => game.Frames(1));
        painter.KeepsStill = true;
        SKImage[] pages = [.. Scenes.All<SpriteRenderer>().Select(renderer => renderer.Sprite?.Texture?.Image).OfType<SKImage>().Distinct()];
        var bare = new BareBatch([.. Enumerable.Range(0, calls).SelectMany(call => Enumerable.Range(call, BareBatch.PagesInCall)).Select(page => pages[page % pages.Length])]);
        var items = Enumerable.Range(0, sprites).Select(i => ItemOf(i, i * calls / sprites)).ToArray();
        var (frames, baseline) = (new List<double>(), new List<double>());
        var watch = Stopwatch.StartNew();
        while (frames.Count < Rounds)
        {
            var frame = ThreadTime.Of(() => game.Frames(1));
            var least = ThreadTime.Of(() => bare.DrawAlone(surface, items));
            if (watch.Elapsed.TotalSeconds < SecondsToWarmUp) continue;
            frames.Add(frame);
            baseline.Add(least);
        }

        figures.Add($"cove.{name} ({sprites} sprites)", Figures.Median(frames), "ms", Figures.Median(baseline), FrameBenchmark.MostTimesBareBatch);
        figures.Add($"cove.{name} calls", calls, "", most: MostCalls);
        figures.Add($"cove.{name} calls at rest", callsAtRest, "");
    }

    /// <summary>In most frames: now and then a counter is painted anew.</summary>
    private static int CallsOf(Action frame)
    {
        return (int)Figures.Median([.. Enumerable.Range(0, 60).Select(_ => (double)CallsOfOne())]);

        int CallsOfOne()
        {
            var before = DriverlessSurface.Calls;
            frame();
            return DriverlessSurface.Calls - before;
        }
    }

    private static BareBatch.Item ItemOf(int number, int call)
    {
        var place = SKRect.Create(number * 37 % 1200, number * 53 % 650, 80, 110);
        return new(place, SKRect.Create(number * 131 % 1500, number * 71 % 1500, 160, 220), (call * BareBatch.PagesInCall) + (number % BareBatch.PagesInCall), uint.MaxValue);
    }
}
