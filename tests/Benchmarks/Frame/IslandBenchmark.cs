using System.Diagnostics;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;
using SkiaSharp;

namespace BrindleCove.Benchmarks.Frame;

/// <summary>An idle frame on the islands of the calendar, against one of the cove's.</summary>
public sealed class IslandBenchmark : IBenchmark
{
    private const int Rounds = 600;
    private const int SpritesOfYardstick = 400;
    private const float SecondsToSettle = 10;

    /// <summary>Real ones, in which the runtime makes busy code faster.</summary>
    private const int SecondsToWarmUp = 3;
    private const double MostTimesCove = 1.1;
    private static readonly Vector2I Farm = new(7, 70);
    private const int Islands = 4;
    private static readonly (string Name, float Zoom)[] Views = [("near", 0), ("far", 1)];

    public string Name => "island";

    public bool Run(TextWriter output)
    {
        var figures = new Figures(Name, output);
        using var surface = DriverlessSurface.Open();
        for (var island = 1; island <= Islands; island++) Measure(island, figures, surface);
        return figures.AreFine;
    }

    private static void Measure(int island, Figures figures, DriverlessSurface surface)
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
        var frames = Views.Select(view => FrameOf(game, surface, landing, view.Zoom)).ToList();

        var isHome = false;
        game.Get<EventTravel>().GoBackToBase(_ => isHome = true);
        game.RunUntil(() => isHome, 60);
        game.Seconds(SecondsToSettle);
        CloseWindows(game);
        game.Loop.Finger.Tap(new(30, 30));
        for (var i = 0; i < Views.Length; i++) figures.Add($"{name} {Views[i].Name}", frames[i], "yards", FrameOf(game, surface, Farm, Views[i].Zoom), MostTimesCove);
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
    private static double FrameOf(TestGame game, DriverlessSurface surface, Vector2I place, float zoom)
    {
        game.Get<ICameraController>().SetPositionAndZoom(place, zoom);
        game.Seconds(SecondsToSettle);
        using var blank = SKImage.Create(new SKImageInfo(2048, 2048));
        using var page = blank.ToTextureImage(surface.Graphics, true); // it lies on the card, as the game's do
        var yardstick = new BareBatch([.. Enumerable.Repeat(page, BareBatch.PagesInCall)]);
        var marks = Enumerable.Range(0, SpritesOfYardstick)
            .Select(i => new BareBatch.Item(SKRect.Create(i * 37 % 1200, i * 53 % 650, 80, 110), SKRect.Create(0, 0, 160, 220), 0, uint.MaxValue)).ToArray();
        var (frames, yards) = (new List<double>(), new List<double>());
        var watch = Stopwatch.StartNew();
        while (frames.Count < Rounds)
        {
            var frame = ThreadTime.Of(() => game.Frames(1));
            var yard = ThreadTime.Of(() => yardstick.DrawAlone(surface, marks));
            if (watch.Elapsed.TotalSeconds < SecondsToWarmUp) continue;
            frames.Add(frame);
            yards.Add(yard);
        }

        return Figures.Quarter(frames) / Figures.Quarter(yards);
    }
}
