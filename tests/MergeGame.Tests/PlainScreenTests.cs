/*
 * Tries the trunk, the info area with its chain of things, and the energy count without a host's
 * own screen. Each test opens a table, builds the parts by hand and registers a Purse, which
 * answers for the host and keeps the energy and the names of opened panels. The parts get their
 * fields before the frames run, then the buttons are pressed through OnSubmit and the purse,
 * labels and board are read.
 */
using BrindleCove.MergeGame.Areas;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Tests.MergeGame;

/// <summary>What the board has for hosts without a screen of their own.</summary>
public sealed class PlainScreenTests
{
    [Fact]
    public void The_trunk_gives_as_long_as_there_is_energy_and_room()
    {
        using var table = new TestTable("1 . .");
        var (place, purse) = (new SceneObject("Canvas").Add<Canvas>().Transform, new Purse { Energy = 1 });
        GatewayService.Instance.AddModule(purse);
        var area = new SceneObject("Trunk", place).Add<GeneratorArea>();
        (area.GeneratorBasket, area.GeneratorButton) = (place, new SceneObject("Lid", place).Add<MiniBaseButton>());
        area.StoreButton = new SceneObject("Store", place).Add<MiniBaseButton>();
        table.Game.Frames(2);

        // Energy 1 pays for one of the three clicks: the board goes from 1 thing to 2, and the
        // other two clicks change nothing.
        Take(3);
        Assert.Equal((2, 0), (table.Map.GetSave().Count, purse.Energy));
        purse.Energy = 5;
        // One cell is free, so one click succeeds and costs 1 of the 5. Clicks on a full board
        // must cost nothing.
        Take(3);
        Assert.Equal((3, 4), (table.Map.GetSave().Count, purse.Energy)); // the board is full
        Assert.Equal(table.Rows, table.SavedRows);
        area.StoreButton.OnSubmit();
        // The list holds this one name, so the clicks in vain above opened no panel.
        Assert.Equal(["BuyEnergyPanel"], purse.Panels);

        void Take(int times)
        {
            for (var i = 0; i < times; i++) area.GeneratorButton.OnSubmit();
            table.Wait(1);
        }
    }

    [Fact]
    public void The_whole_chain_of_the_chosen_thing_is_shown_each_time_anew()
    {
        using var table = new TestTable("2 4");
        var place = new SceneObject("Canvas").Add<Canvas>().Transform;
        var purse = new Purse { Place = new SceneObject("ChainItems", place).Transform };
        GatewayService.Instance.AddModule(purse);
        var area = new SceneObject("Info", place).Add<InfoArea>();
        area.InfoPage = new SceneObject("Page", place);
        (area.InfoPageItemName, area.InfoPageLevel) = (NewPart<Label>(), NewPart<Label>());
        (area.InfoPageDescription, area.Placeholder, area.InfoButton) = (NewPart<Label>(), NewPart<Label>(), NewPart<MiniBaseButton>());
        // Each step of the chain is made from this template. Write below reads the four parts that
        // are set here.
        area.ChainItem = new("ChainItem", b =>
        {
            var item = b.New<ChainItem>("ChainItem");
            item.SelectedBackground = b.New<Image>("Chosen", item.Transform).Object;
            item.NextArrow = b.New<Image>("NextArrow", item.Transform).Object;
            (item.ChainItemNumber, item.ItemImage) = (b.New<Label>("Number", item.Transform), b.New<Image>("Image", item.Transform));
            return item;
        });
        table.Game.Frames(2);
        area.InfoButton.OnSubmit(); // nothing is chosen
        Assert.Empty(purse.Panels);
        Assert.Equal("1> [2]> 3> 4", Open(0));
        // Four entries and not eight: the items of the first opening must be gone before the
        // second chain is read.
        Assert.Equal("1> 2> 3> [4]", Open(1));
        Assert.Equal(2, purse.Panels.Count);

        T NewPart<T>() where T : Component, new() => new SceneObject("Part", place).Add<T>();

        string Open(int x)
        {
            table.Tap((x, 0));
            area.InfoButton.OnSubmit();
            table.Game.Frames(2);
            return string.Join(' ', purse.Place.Children.Select(child => child.Object.Get<ChainItem>()!).Select(Write));
        }

        // Puts the chosen step in brackets and adds ">" where the arrow shows, so the last step
        // has none.
        static string Write(ChainItem item) =>
            (item.SelectedBackground.ActiveSelf ? $"[{item.ChainItemNumber.Text}]" : item.ChainItemNumber.Text)
            + (item.NextArrow.ActiveSelf ? ">" : "");
    }

    [Fact]
    public void Energy_comes_back_up_to_its_limit_and_only_what_is_bought_goes_beyond()
    {
        using var table = new TestTable(host => (host.Settings["energyLimit"], host.Settings["energyCooldown"]) = (20, 5), "1");
        var (place, purse) = (new SceneObject("Canvas").Add<Canvas>().Transform, new Purse { Energy = 17 });
        // The purse must be registered before Init runs, as the 17 on the label comes from it.
        GatewayService.Instance.AddModule(purse);
        var energy = new SceneObject("Energy").Add<MiniGameEnergyManager>();
        energy.StartRoutine(energy.Init());
        var (count, cooldown) = (new SceneObject("Count", place).Add<Label>(), new SceneObject("Time", place).Add<Label>());
        energy.SetInfoText(count, cooldown);
        table.Game.Frames(2);
        Assert.Equal(("17", "00:05", true), Seen());
        table.Wait(5.5f);
        Assert.Equal(("18", true), (count.Text, cooldown.Object.ActiveSelf));
        // 18 and 3 would make 21, but what comes back by time stops at the limit of 20, and the
        // countdown is hidden there.
        energy.TimeFinished("", "", callTimes: 3); // after an absence
        Assert.Equal(("20", false), (count.Text, cooldown.Object.ActiveSelf));
        // Bought energy may pass the limit, so 20 becomes 21. The next call isn't a purchase and
        // must add nothing.
        energy.IncreaseEnergy(1, isBuy: true, reasonId: 0);
        energy.IncreaseEnergy(1, isBuy: false, reasonId: 0);
        Assert.Equal(21, purse.Energy);

        var writes = table.Host.Writes;
        // The amount is passed as a negative number. Going from 21 to 20 is written at once, while
        // the step to 19 below adds no write but brings the countdown back, as 19 is under the
        // limit.
        energy.DecreaseEnergy(-1, reasonId: 0);
        Assert.Equal((20, writes + 1), (purse.Energy, table.Host.Writes));
        energy.DecreaseEnergy(-1, reasonId: 0);
        Assert.Equal((19, writes + 1), (purse.Energy, table.Host.Writes));
        Assert.True(cooldown.Object.ActiveSelf);

        (string Count, string Time, bool IsShown) Seen() => (count.Text, cooldown.Text, cooldown.Object.ActiveSelf);
    }

    /// <summary>
    /// One object answers for three gateways, so energy spent through one is seen at once through
    /// the others.
    /// </summary>
    private sealed class Purse : IExchangeGateway, IPanelGateway, IMergeGeneratorGateway
    {
        public int Energy { get; set; }
        public Transform Place { get; init; } = null!; // set where a panel has one
        public List<string> Panels { get; } = [];

        /// <summary>
        /// Simply adds, so a negative amount takes energy away.
        /// </summary>
        public void GiveEnergy(int amount, int reasonId) => Energy += amount;
        public int GetCurrencyCount(string type) => type == "Energy" ? Energy : 0;
        public bool IsGeneratorAbleToGenerate(int generatorId) => Energy > 0;
        /// <summary>
        /// Doesn't check for zero: the caller has to ask IsGeneratorAbleToGenerate first, and the
        /// trunk test relies on that.
        /// </summary>
        public void GeneratorUsed(int generatorId) => Energy--;
        public int TryGetGeneratedItemKey(int generatorId) => 1;
        /// <summary>
        /// Notes the name and never calls the callbacks, so nothing is bought or closed here.
        /// </summary>
        public void ShowPanel(string panelType, Action<int>? callback, Action? closeCallback) => Panels.Add(panelType);
        public Transform? ReturnTransformInPanelHierarchy(string panelType, string childName) =>
            (panelType, childName) == ("MergeChainInfoPanel", "ChainItems") ? Place : null;
        public void ShowMergeChainInfoPanel(string selectedItemName, string selectedItemDescription, Action deleteCallback) =>
            Panels.Add(selectedItemName);
    }
}
