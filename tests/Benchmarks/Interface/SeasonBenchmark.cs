using BrindleCove.Benchmarks.Frame;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Season.Popup;

namespace BrindleCove.Benchmarks.Interface;

/// <summary>The way through the season, with all its steps: how it opens, and what a frame costs while it is drawn along.</summary>
public sealed class SeasonBenchmark : IBenchmark
{
    private const int Frames = 240;

    public string Name => "season";

    public bool Run(TextWriter output)
    {
        var figures = new Figures(Name, output);
        using var surface = DriverlessSurface.Open();
        using var game =
            TestGame.Start(options => (options.Island, options.Level, options.IsMeasured, options.Surface) = ("Base", 12, true, surface));
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.GoldPassEventScore, 33), 0);
        game.Seconds(10);
        WarmUp.Run(game);
        GameWindowsBenchmark.Measure(figures, game, () => new PopupData(nameof(GoldPassPopup)));

        var track = game.Get<PopupManager>().Show<GoldPassPopup>()!.Track;
        game.Seconds(40); // until what it has noted is saved
        var (first, again) = (Scroll(game, track), Scroll(game, track));
        figures.Add("the worst frame of the first way along", first.Max(), "ms"); // pictures are drawn for the first time
        figures.Add("a frame of scrolling", Figures.Median(again), "ms", most: 8);
        figures.Add("the worst of them", again.Max(), "ms", most: 16);
        return figures.AreFine;
    }

    /// <summary>To the end and back.</summary>
    private static List<double> Scroll(TestGame game, GoldPassPopupScrollView track)
    {
        var costs = new List<double>();
        for (var frame = 0; frame < Frames; frame++)
        {
            track.List.NormalizedPosition = new(0.5f - (0.5f * MathF.Cos(frame * MathF.Tau / Frames)), 1);
            costs.Add(GameWindowsBenchmark.CostOf(() => game.Frames(1)));
        }
        return costs;
    }
}
