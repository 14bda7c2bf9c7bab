using BrindleCove.Benchmarks.Frame;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Popup;

namespace BrindleCove.Benchmarks.Interface;

/// <summary>
/// The cave: how it opens, and what a frame costs while it is called again and again and everything flies. Each frame is compared with the
/// same one of the other calls, so that what else the machine does at times isn't taken for work of the game.
/// </summary>
public sealed class CaveBenchmark : IBenchmark
{
    private const int Calls = 16;

    /// <summary>By then everything has arrived.</summary>
    private const int FramesOfCall = 200;

    /// <summary>In which code is compiled and pictures are read.</summary>
    private const int FirstCalls = 5;

    /// <summary>At 60 frames a second.</summary>
    private const double MostMilliseconds = 16;

    public string Name => "cave";

    public bool Run(TextWriter output)
    {
        var figures = new Figures(Name, output);
        using var surface = DriverlessSurface.Open();
        using var game =
            TestGame.Start(options => (options.Island, options.Level, options.IsMeasured, options.Surface) = ("Base", 20, true, surface));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.SlotToken, 500);
        game.Seconds(10);
        WarmUp.Run(game);
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(2);
        GameWindowsBenchmark.Measure(figures, game, () => new SlotPopupData(null));

        var cave = game.Get<PopupManager>().Show<SlotPopup>(new SlotPopupData(null))!;
        game.Seconds(3);
        var costs = Enumerable.Range(0, FramesOfCall).Select(_ => new List<double>()).ToList();
        for (var call = 0; call < Calls; call++)
        {
            TakeGifts(game, cave);
            cave.SpinButton.OnSubmit();
            foreach (var frame in costs)
            {
                var cost = GameWindowsBenchmark.CostOf(() => game.Frames(1));
                if (call >= FirstCalls) frame.Add(cost);
            }
        }

        var usual = costs.ConvertAll(Figures.Median);
        figures.Add("calls", game.Get<ISlotManager>().SpinAmountInCurrentSession, "");
        figures.Add("the dearest frame of a call", usual.Max(), "ms", most: MostMilliseconds);
        figures.Add("a frame of a call", Figures.Median(usual), "ms", most: MostMilliseconds / 2);
        return figures.AreFine;
    }

    /// <summary>What the song has brought, or the cards.</summary>
    private static void TakeGifts(TestGame game, SlotPopup cave)
    {
        while (game.Get<PopupManager>().CurrentPopup != cave || cave.IsBusy)
        {
            if (game.Get<PopupManager>().CurrentPopup is { IsClosing: false } gift && gift != cave) game.Get<PopupManager>().Hide(gift);
            game.Seconds(1);
        }
    }
}
