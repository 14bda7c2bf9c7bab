using BrindleCove.Support.Headless;
using SkiaSharp;

namespace BrindleCove.Benchmarks.Frame;

/// <summary>
/// What the game's thread spends on a frame in which nothing happens, against the bare drawing of the same sprites in
/// one batch, and those of the interface in another. Its texts come on top: the bare drawing has none.
/// </summary>
public sealed class FrameBenchmark : IBenchmark
{
    internal const double MostTimesBareBatch = 1.3;
    private const double MostTimesOnWholeIsland = 1;
    private const int Rounds = 400;
    private const int FirstRounds = 1500; // not counted: the runtime makes busy code faster after a while
    private const double MostGarbage = 2048;

    /// <summary>
    /// What else the machine does can only make either dearer, but for many frames at a time: so the cheapest of several looks counts.
    /// </summary>
    private const int Looks = 5;

    public string Name => "frame";

    public bool Run(TextWriter output)
    {
        var figures = new Figures(Name, output);
        MeasureFullMap(figures);
        RealCove.Measure(figures);
        return figures.AreFine;
    }

    private static void MeasureFullMap(Figures figures)
    {
        using var surface = DriverlessSurface.Open();
        using var machine = new HeadlessHost(new() { IsAlone = true }); // memory is kept as in the game
        using var loop = new GameLoop(machine.With(surface, new SteadyClock()));
        machine.Window.Resize(surface.Size);
        var map = new FullMap();
        var hud = new Hud(map.Sprites, surface.Size);
        for (var i = 0; i < 20 * FirstRounds; i++) loop.RunFrame();
        foreach (var (zoom, size,
            most) in new[] { ("near", 6f, MostTimesBareBatch), ("far", 15f, MostTimesBareBatch), ("all", 60f, MostTimesOnWholeIsland) })
        {
            map.Camera.OrthographicSize = size;
            hud.Show(false);
            Compare(figures, $"{zoom}.map", map, loop, surface, null, most);
            hud.Show(true);
            Compare(figures, $"{zoom}.map+hud", map, loop, surface, hud, most);
        }

        map.Camera.OrthographicSize = 15;
        var still = map.Sprites.First(sprite => sprite.Motion == Motion.None); // parts of people don't sway by themselves, as plants do
        var walkers = new SceneObject("Walkers").Add<Walkers>();
        foreach (var part in map.Items.Take(240))
        {
            part.Sprite = still;
            walkers.Parts.Add(part.Transform);
        }

        Compare(figures, "far.map+hud+walkers", map, loop, surface, hud, MostTimesBareBatch);
    }

    private static void Compare(Figures figures, string name, FullMap map, GameLoop loop, DriverlessSurface surface, Hud? hud, double? most)
    {
        BareBatch.Item[] visible = [.. VisibleOf(map, surface.Size), .. hud?.Plates(map.Pages) ?? []];
        var bare = new BareBatch([.. map.Pages.Concat(map.Pages).Select(page => page.Image!)]);
        var (game, baseline, garbage) = (double.MaxValue, double.MaxValue, new List<double>());
        Look(FirstRounds);
        garbage.Clear();
        for (var look = 0; look < Looks; look++)
        {
            var (frame, least) = Look(Rounds);
            (game, baseline) = (Math.Min(game, frame), Math.Min(baseline, least));
        }

        figures.Add($"{name} ({visible.Length} sprites)", game, "ms", baseline, most);
        figures.Add($"{name} garbage", Figures.Median(garbage), "bytes", most: MostGarbage);

        (double Frame, double Least) Look(int rounds)
        {
            var (frames, leasts) = (new List<double>(rounds), new List<double>(rounds));
            Action runFrame = loop.RunFrame; // made in each round, it would count as garbage of the game
            for (var round = 0; round < rounds; round++)
            {
                var allocated = GC.GetAllocatedBytesForCurrentThread();
                frames.Add(ThreadTime.Of(runFrame));
                garbage.Add(GC.GetAllocatedBytesForCurrentThread() - allocated);
                leasts.Add(ThreadTime.Of(() => bare.DrawAlone(surface, visible)));
            }

            return (Figures.Quarter(frames), Figures.Quarter(leasts));
        }
    }

    /// <summary>Twenty figures of twelve parts each that are on their way.</summary>
    private sealed class Walkers : Component
    {
        public List<Transform> Parts { get; } = [];

        protected override void OnUpdate()
        {
            var step = new Vector3(MathF.Sin(Time.Frame / 20f), 0, MathF.Cos(Time.Frame / 20f)) / 60;
            foreach (var part in Parts) part.Position += step;
        }
    }

    /// <summary>What the camera sees, in pixels and in the order of drawing.</summary>
    private static BareBatch.Item[] VisibleOf(FullMap map, Vector2I screen)
    {
        var pages = map.Pages.ToList();
        var pixelsPerUnit = screen.Y / (2 * map.Camera.OrthographicSize);
        var items = map.Items.OrderBy(item => item.Order).Select(item => (item.Transform.Position, item.Sprite!)).Concat(map.Clouds);
        return [.. items.Select(item => Place(item.Item1, item.Item2))
            .Where(item => item.To.IntersectsWith(new SKRect(0, 0, screen.X, screen.Y)))];

        BareBatch.Item Place(Vector3 place, Sprite sprite)
        {
            var (foot, area, from) = (map.Camera.WorldToScreen(place), sprite.Area, sprite.TextureRect);
            var to = SKRect.Create(foot.X + (area.X * pixelsPerUnit), screen.Y - foot.Y - (area.YMax * pixelsPerUnit),
                area.Width * pixelsPerUnit, area.Height * pixelsPerUnit);
            return new(to, SKRect.Create(from.X, from.Y, from.Width, from.Height), pages.IndexOf(sprite.Texture), 0xffffffff);
        }
    }
}
