using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Support;
using SkiaSharp;

namespace BrindleCove.Benchmarks.Frame;

/// <summary>
/// The real cove with its light, everything that moves by itself and the counters, against the bare drawing of as many sprites from
/// the same textures. The game also thinks and lets people walk: that is in its time, too.
/// </summary>
internal static class RealCove
{
    private const int Rounds = 600;
    private const float SecondsToSettle = 10;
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
        var (sprites, calls) = GameLoop.Current.Get<WorldPainter>().Drawn;
        Texture[] pages = [.. Scenes.All<SpriteRenderer>().Select(renderer => renderer.Sprite?.Texture).OfType<Texture>()
            .Where(texture => texture.Image != null).CountBy(texture => texture).OrderByDescending(page => page.Value).Take(3).Select(page => page.Key)];
        var bare = new BareBatch([.. pages.Select(page => page.Image!)]);
        var items = Enumerable.Range(0, sprites).Select(i => ItemOf(i, pages.Length)).ToArray();
        var (frames, baseline) = (new List<double>(), new List<double>());
        for (var round = 0; round < Rounds; round++)
        {
            frames.Add(ThreadTime.Of(() => game.Frames(1)));
            baseline.Add(ThreadTime.Of(() => bare.DrawAlone(surface, items)));
        }

        figures.Add($"cove.{name} ({sprites} sprites, {calls} calls)", Figures.Median(frames), "ms", Figures.Median(baseline));
    }

    private static BareBatch.Item ItemOf(int number, int pages)
    {
        var place = SKRect.Create(number * 37 % 1200, number * 53 % 650, 80, 110);
        return new(place, SKRect.Create(number * 131 % 1500, number * 71 % 1500, 160, 220), number % pages, uint.MaxValue);
    }
}
