using System.Diagnostics;
using BrindleCove.Benchmarks.Frame;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Mines.Popup;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Buildings.Upgrade.Popup;
using BrindleCove.Game.Company.Clans.Popup.Search;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Live.Season.Popup;
using BrindleCove.Game.Live.Tides.Popup;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Merge.Album;
using BrindleCove.Game.PowerUps.Popup;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Benchmarks.Interface;

/// <summary>What the game's own windows cost in the frame in which they open, and how often counters at rest are laid out.</summary>
public sealed class GameWindowsBenchmark : IBenchmark
{
    private const int Rounds = 15;
    private const double Most = 8;
    private const int FramesToOpen = 5;

    /// <summary>Real ones. Nobody opens a window sooner, and in the meantime other threads make code ready.</summary>
    private const int SecondsOnIsland = 10;
    private const double MostTheFirstTime = 16;

    private static readonly List<ExchangeData> Gifts = [.. Enumerable.Repeat(new ExchangeData(ExchangeType.ResourceItem, 80, 2), 5)];

    public string Name => "windows";

    public bool Run(TextWriter output)
    {
        var figures = new Figures(Name, output);
        using var surface = DriverlessSurface.Open();
        using var game = TestGame.Start(options => (options.Island, options.IsMeasured, options.Surface) = ("Base", true, surface));
        foreach (var info in game.Get<ResourceItemManager>().GetAllResourceItemInfos().Take(24))
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, info.Type, 3);
        var watch = Stopwatch.StartNew();
        while (watch.Elapsed.TotalSeconds < SecondsOnIsland) game.Frames(1);
        Measure(figures, game, () => new SettingsPopupData());
        Measure(figures, game, () => new InventoryPopupData(ResourceItemCategory.Farm));
        Measure(figures, game, () => new RewardPopupData
        {
            TranslationKey = "ui.popup.reward.title",
            Promises = PromisedReward.Kept(Gifts),
            SkipRewardTween = true
        });
        MeasureBuildings(figures, game);
        MeasureOthers(figures, game);

        game.Seconds(5);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 500); // or its countdown is written every second
        game.Seconds(5);
        var before = GameLoop.Current.Get<LayoutQueue>().Count;
        game.Seconds(10);
        figures.Add("layouts in ten idle seconds", GameLoop.Current.Get<LayoutQueue>().Count - before, "", most: 0);
        return figures.AreFine;
    }

    private static void MeasureBuildings(Figures figures, TestGame game)
    {
        var (mill, cabin, mine) = (Make(game, "Watermill"), Make(game, "FishingCabin"), Make(game, "Mine"));
        Measure(figures, game, () => new ProductionPopupData(mill));
        Measure(figures, game, () => new ZoomedFurnacePopupData(cabin));
        Measure(figures, game, () => new WindowedFurnacePopupData(cabin));
        Measure(figures, game, () => new MinePopupData(mine));
        var upgrades = game.Get<IBuildingUpgradeManager>().GetIUpgradeableBuildingManager(MapItemType.ProductionBuilding)!;
        Measure(figures, game, () => new BuildingUpgradePopupData(mill, upgrades, null, -1));
    }

    /// <summary>What lies behind the buttons on the screen.</summary>
    private static void MeasureOthers(Figures figures, TestGame game)
    {
        Measure(figures, game, () => new BankPopupData(BankPopupShowSource.CoinHud, 1));
        Measure(figures, game, () => new PopupData(nameof(GoldPassPopup)));
        Measure(figures, game, () => new PopupData(nameof(PeriodicQuestsPopup)));
        Measure(figures, game, () => new ExpeditionPopupData());
        // Or the backend looks for clans, here on the game's own thread
        Measure(figures, game, () => new ClanEnterPopupData(joinTabEnabled: false));
        Measure(figures, game, () => new PopupData(nameof(AlbumPopup)));
        Measure(figures, game, () => new PowerUpPopupData(0));
    }

    /// <summary>A building that the story still hides.</summary>
    private static MapItem Make(TestGame game, string subType)
    {
        var map = game.Get<MapLoadManager>().GetActiveMap()!;
        var building = game.Get<IMapPlacementDataManager>()
            .GetMapDataModel(map.MapDefinitions.Index)!.MapItemDefinitionsByMainPosition.Values
            .First(item => item.ItemSubType == subType);
        game.Get<IRestorationManager>().AutoCompleteRestoration(building.MapIndex, building);
        return map.MapItemsController.GetMapItemAtCell(building.Rect.Position) ?? map.MapItemsController.CreateMapItem(building)!;
    }

    internal static void Measure(Figures figures, TestGame game, Func<BasePopupData> data)
    {
        var (idle, opening, name) = (new List<double>(), new List<double>(), "");
        var popups = game.Get<PopupManager>();
        CostOfOpening(game, static () => { }); // or the first one would pay for the measuring, too
        for (var round = 0; round < Rounds; round++)
        {
            idle.Add(CostOf(() => game.Frames(1)));
            opening.Add(CostOfOpening(game, () => name = popups.Show(data())!.Object.Name));
            game.Seconds(1);
            popups.HideActivePopups();
            game.Seconds(1);
        }

        figures.Add($"{name} the first time", opening[0], "ms", most: MostTheFirstTime);
        figures.Add($"{name} opens", Figures.Median(opening) - Figures.Median(idle), "ms", most: Most);
    }

    /// <summary>
    /// As a tap opens it: in the midst of a frame. It is built in that one and drawn for the first time in the next, and some are filled
    /// only then, so the dearest of the first frames counts.
    /// </summary>
    internal static double CostOfOpening(TestGame game, Action open)
    {
        GameLoop.Current.Get<TapInFrame>().Deed = open;
        return Enumerable.Range(0, FramesToOpen).Max(_ => CostOf(() => game.Frames(1)));
    }

    internal static double CostOf(Action deed)
    {
        var start = ThreadTime.Milliseconds;
        deed();
        return ThreadTime.Milliseconds - start;
    }

    /// <summary>Does something once, where taps are answered.</summary>
    private sealed class TapInFrame : EngineSystem
    {
        public override IReadOnlyList<FrameStep> Steps => [FrameStep.Input];
        public Action? Deed { get; set; }

        public override void Run(FrameStep step)
        {
            var deed = Deed;
            Deed = null;
            deed?.Invoke();
        }
    }
}
