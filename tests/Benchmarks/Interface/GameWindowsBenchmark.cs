using BrindleCove.Benchmarks.Frame;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Hud.Popup;

namespace BrindleCove.Benchmarks.Interface;

/// <summary>What the game's own windows cost in the frame in which they open, and how often counters at rest are laid out.</summary>
public sealed class GameWindowsBenchmark : IBenchmark
{
    private const int Rounds = 15;
    private const double Most = 8;

    private static readonly List<ExchangeData> Gifts = [.. Enumerable.Repeat(new ExchangeData(ExchangeType.ResourceItem, 80, 2), 5)];

    public string Name => "windows";

    public bool Run(TextWriter output)
    {
        var figures = new Figures(Name, output);
        using var surface = DriverlessSurface.Open();
        using var game = TestGame.Start(options => (options.Island, options.IsMeasured, options.Surface) = ("Base", true, surface));
        foreach (var info in game.Get<ResourceItemManager>().GetAllResourceItemInfos().Take(24))
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, info.Type, 3);
        game.Seconds(10);
        Measure(figures, game, () => new SettingsPopupData());
        Measure(figures, game, () => new InventoryPopupData(ResourceItemCategory.Farm));
        Measure(figures, game, () => new LevelUpPopupData(4, 5, Gifts));
        Measure(figures, game, () => new RewardPopupData { TranslationKey = "ui.popup.reward.title", Rewards = Gifts, SkipRewardTween = true });

        game.Seconds(5);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 500); // or its countdown is written every second
        game.Seconds(5);
        var before = GameLoop.Current.Get<LayoutQueue>().Count;
        game.Seconds(10);
        figures.Add("layouts in ten idle seconds", GameLoop.Current.Get<LayoutQueue>().Count - before, "", most: 0);
        return figures.AreFine;
    }

    private static void Measure(Figures figures, TestGame game, Func<BasePopupData> data)
    {
        var (idle, opening, name) = (new List<double>(), new List<double>(), "");
        for (var round = 0; round < Rounds; round++)
        {
            idle.Add(CostOf(() => game.Frames(1)));
            opening.Add(CostOf(() =>
            {
                name = game.Get<PopupManager>().Show(data())!.Object.Name;
                game.Frames(1);
            }));
            game.Seconds(1);
            game.Get<PopupManager>().HideActivePopups();
            game.Seconds(1);
        }

        figures.Add($"{name} the first time", opening[0], "ms");
        figures.Add($"{name} opens", Figures.Median(opening) - Figures.Median(idle), "ms", most: Most);
    }

    private static double CostOf(Action deed)
    {
        var start = ThreadTime.Milliseconds;
        deed();
        return ThreadTime.Milliseconds - start;
    }
}
