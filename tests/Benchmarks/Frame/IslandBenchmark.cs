using System.Diagnostics;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support.LongPlay;
using SkiaSharp;

namespace BrindleCove.Benchmarks.Frame;

/// <summary>
/// An idle frame on the islands of the calendar, against one of the cove's. What else the machine does can only make either dearer, but for
/// many seconds at a time: so the cheapest of several looks counts, and the cove is looked at on the way home from each island.
/// </summary>
public sealed class IslandBenchmark : IBenchmark
{
    private const int Turns = 5;
    private const int Rounds = 200;
    private const int SpritesOfYardstick = 400;
    private const float SecondsToSettle = 10;

    /// <summary>Real ones, in which the runtime makes busy code faster.</summary>
    private const int SecondsToWarmUp = 1;
    private const double MostTimesCove = 1.1;
    private static readonly Vector2I Farm = new(7, 70);
    private const int Islands = 4;
    private static readonly (string Name, float Zoom)[] Views = [("near", 0), ("far", 1)];

    public string Name => "island";

    public bool Run(TextWriter output)
    {
        var figures = new Figures(Name, output);
        using var surface = DriverlessSurface.Open();
        var yardstick = new Yardstick(surface);
        var visits = Enumerable.Range(1, Islands).Select(island => Visit(island, surface, yardstick)).ToList();
        for (var view = 0; view < Views.Length; view++)
        {
            var cove = Figures.Median(visits.ConvertAll(visit => visit.Home[view]));
            foreach (var (name, there, _) in visits) figures.Add($"{name} {Views[view].Name}", there[view], "yards", cove, MostTimesCove);
        }

        return figures.AreFine;
    }

    /// <summary>What a frame costs in each of the views.</summary>
    private static (string Name, double[] There, double[] Home) Visit(int island, DriverlessSurface surface, Yardstick yardstick)
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Later, options.IsMeasured, options.Surface) = ("Base", IslandTime.SecondsTo(island), true, surface));
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<EventStartPopup>(), 60);
        CloseWindows(game);
        var name = game.Get<MapEventManager>().GetCurrentEventInfo()!.TemplateName;
        game.Get<EventTravel>().LoadCurrentMap();
        game.RunUntil(() => game.Get<MapEventManager>().IsEventMapLoaded(), 60);
        game.Seconds(SecondsToSettle);
        new Beachcomber(game).ListenToStory();
        CloseWindows(game);
        game.Seconds(SecondsToSettle);
        game.Loop.Finger.Tap(new(30, 30)); // the first quest has shown where its work is; now nothing bears an outline any more
        game.Seconds(2);
        if (island == 1) WarmUp.Run(game);
        var landing = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.GridPivot;
        var there = LookAround(game, yardstick, landing);

        var isHome = false;
        game.Get<EventTravel>().GoBackToBase(_ => isHome = true);
        game.RunUntil(() => isHome, 60);
        game.Seconds(SecondsToSettle);
        CloseWindows(game);
        game.Loop.Finger.Tap(new(30, 30));
        return (name, there, LookAround(game, yardstick, Farm));
    }

    private static double[] LookAround(TestGame game, Yardstick yardstick, Vector2I place)
    {
        var costs = Array.ConvertAll(Views, _ => double.MaxValue);
        for (var turn = 0; turn < Turns; turn++)
        {
            for (var view = 0; view < Views.Length; view++)
                costs[view] = Math.Min(costs[view], FrameOf(game, yardstick, place, Views[view].Zoom));
        }

        return costs;
    }

    private static void CloseWindows(TestGame game)
    {
        for (var i = 0; i < 20 && game.Get<PopupManager>().IsAnyPopupOpen(); i++)
        {
            game.Press(Key.Escape);
            game.Seconds(2);
        }
    }

    /// <summary>Counted in drawings that never change: the machine may be slower by the time of the other island.</summary>
    private static double FrameOf(TestGame game, Yardstick yardstick, Vector2I place, float zoom)
    {
        game.Get<ICameraController>().SetPositionAndZoom(place, zoom);
        game.Seconds(SecondsToSettle);
        var (frames, yards) = (new List<double>(), new List<double>());
        var watch = Stopwatch.StartNew();
        while (frames.Count < Rounds)
        {
            var frame = ThreadTime.Of(() => game.Frames(1));
            var yard = ThreadTime.Of(yardstick.Draw);
            if (watch.Elapsed.TotalSeconds < SecondsToWarmUp) continue;
            frames.Add(frame);
            yards.Add(yard);
        }

        return Figures.Quarter(frames) / Figures.Quarter(yards);
    }

    /// <summary>One for all looks: the card's memory must not be given back by the collector's thread.</summary>
    private sealed class Yardstick
    {
        private readonly DriverlessSurface _surface;
        private readonly BareBatch _batch;
        private readonly BareBatch.Item[] _marks =
        [
            .. Enumerable.Range(0, SpritesOfYardstick)
                .Select(i => new BareBatch.Item(
                    SKRect.Create(i * 37 % 1200, i * 53 % 650, 80, 110), SKRect.Create(0, 0, 160, 220), 0, uint.MaxValue)),
        ];

        public Yardstick(DriverlessSurface surface)
        {
            using var blank = SKImage.Create(new SKImageInfo(2048, 2048));
            var page = blank.ToTextureImage(surface.Graphics, true); // it lies on the card, as the game's do
            (_surface, _batch) = (surface, new BareBatch([.. Enumerable.Repeat(page, BareBatch.PagesInCall)]));
        }

        public void Draw() => _batch.DrawAlone(_surface, _marks);
    }
}
