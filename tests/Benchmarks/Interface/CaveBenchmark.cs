using BrindleCove.Benchmarks.Frame;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Popup;

namespace BrindleCove.Benchmarks.Interface;

/// <summary>The cave: how it opens, and what a frame costs while it is called again and again and everything flies.</summary>
public sealed class CaveBenchmark : IBenchmark
{
    private const int Frames = 1800;

    /// <summary>In which code is compiled and pictures are read.</summary>
    private const int FirstFrames = 600;

    public string Name => "cave";

    public bool Run(TextWriter output)
    {
        var figures = new Figures(Name, output);
        using var surface = DriverlessSurface.Open();
        using var game = TestGame.Start(options => (options.Island, options.Level, options.IsMeasured, options.Surface) = ("Base", 20, true, surface));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.SlotToken, 500);
        game.Seconds(10);
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(2);
        GameWindowsBenchmark.Measure(figures, game, () => new SlotPopupData(null));

        var cave = game.Get<PopupManager>().Show<SlotPopup>(new SlotPopupData(null))!;
        game.Seconds(3);
        var costs = new List<double>();
        for (var frame = 0; frame < Frames; frame++)
        {
            if (frame % 30 == 0) Play(game.Get<PopupManager>(), cave);
            var cost = GameWindowsBenchmark.CostOf(() => game.Frames(1));
            if (frame >= FirstFrames) costs.Add(cost);
        }

        figures.Add("calls", game.Get<ISlotManager>().SpinAmountInCurrentSession, "");
        figures.Add("a frame of calling", Figures.Median(costs), "ms", most: 8);
        figures.Add("one in a hundred takes longer than", costs.Order().ElementAt(costs.Count * 99 / 100), "ms", most: 16);
        return figures.AreFine;
    }

    /// <summary>Calls, or takes what the song has brought.</summary>
    private static void Play(PopupManager popups, SlotPopup cave)
    {
        if (popups.CurrentPopup == cave) cave.SpinButton.OnSubmit();
        else if (popups.CurrentPopup is { IsClosing: false } gift) popups.Hide(gift);
    }
}
