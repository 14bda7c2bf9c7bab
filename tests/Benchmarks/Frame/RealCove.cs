using System.Diagnostics;
using BrindleCove.Game.Map.Cameras;
using SkiaSharp;

namespace BrindleCove.Benchmarks.Frame;

/// <summary>
/// The real cove with its light, everything that moves by itself and the counters, against the bare drawing of as many pieces in as
/// many calls as reach the graphics card in such a frame: what is copied as one picture is one piece there, too. That the calls stay few
/// has a limit of its own. The game also thinks and lets people walk: that is in its time only.
/// </summary>
internal static class RealCove
{
    private const int Rounds = 600;
    private const int MostCalls = 12;
    private const float SecondsToSettle = 10;

    /// <summary>Real ones, in which the runtime makes busy code faster.</summary>
    private const int SecondsToWarmUp = 3;

    /// <summary>Where most is to be seen: the farm, and the great hall.</summary>
    private static readonly (string Island, string Name, Vector2I Middle)[] Views =
        [("Base", "cove", new(7, 70)), ("HiddenLibrary", "library", new(33, 30))];

    public static void Measure(Figures figures)
    {
        foreach (var (island, name, middle) in Views) Measure(figures, island, name, middle);
    }

    private static void Measure(Figures figures, string island, string view, Vector2I middle)
    {
        using var surface = DriverlessSurface.Open();
        using var game = TestGame.Start(options => (options.Island, options.IsMeasured, options.Surface) = (island, true, surface));
        game.TapTitleAway();
        WarmUp.Run(game);
        foreach (var (name, zoom) in new[] { ("near", 0f), ("half", 0.5f), ("far", 1f) })
        {
            game.Get<ICameraController>().SetPositionAndZoom(middle, zoom);
            game.Seconds(SecondsToSettle);
            Compare(figures, $"{view}.{name}", game, surface);
        }
    }

    private static void Compare(Figures figures, string name, TestGame game, DriverlessSurface surface)
    {
        var (calls, pieces) = DrawnIn(() => game.Frames(1));
        SKImage[] pages =
            [.. Scenes.All<SpriteRenderer>().Select(renderer => renderer.Sprite?.Texture?.Image).OfType<SKImage>().Distinct()];
        var bare =
            new BareBatch([.. Enumerable.Range(0, calls).SelectMany(call => Enumerable.Range(call, BareBatch.PagesInCall))
            .Select(page => pages[page % pages.Length])]);
        var items = Enumerable.Range(0, pieces).Select(i => ItemOf(i, i * calls / pieces)).ToArray();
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

        figures.Add($"{name} ({pieces} pieces)", Figures.Quarter(frames), "ms", Figures.Quarter(baseline),
            FrameBenchmark.MostTimesBareBatch);
        figures.Add($"{name} calls", calls, "", most: MostCalls);
    }

    /// <summary>In most frames: now and then a counter is painted anew.</summary>
    private static (int Calls, int Pieces) DrawnIn(Action frame)
    {
        var frames = Enumerable.Range(0, 60).Select(_ => DrawnInOne()).ToList();
        return ((int)Figures.Median([.. frames.Select(drawn => (double)drawn.Calls)]),
            (int)Figures.Median([.. frames.Select(drawn => (double)drawn.Pieces)]));

        (int Calls, int Pieces) DrawnInOne()
        {
            var before = DriverlessSurface.Drawn;
            frame();
            return (DriverlessSurface.Drawn.Calls - before.Calls, DriverlessSurface.Drawn.Pieces - before.Pieces);
        }
    }

    private static BareBatch.Item ItemOf(int number, int call)
    {
        var place = SKRect.Create(number * 37 % 1200, number * 53 % 650, 80, 110);
        return new(place, SKRect.Create(number * 131 % 1500, number * 71 % 1500, 160, 220),
            (call * BareBatch.PagesInCall) + (number % BareBatch.PagesInCall), uint.MaxValue);
    }
}
