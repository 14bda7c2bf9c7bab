/*
 * Checks where the game offers things for gems and what it does instead while the player hasn't
 * asked for such offers. The tests start a whole game, open real windows or press real counters,
 * let seconds pass so that these can appear, and then look at what is active in the scene. With
 * the offers off, shortcuts and plus signs are missing, and a lack of coins leads to a hint and a
 * guide. The rest deals with rounding prices and with when the gem counter shows itself and takes
 * clicks.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Buildings.Mines.Popup;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Season.Popup;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tests.Company;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>Whoever has paid for the game isn't asked for gems at every turn, unless they like that.</summary>
public sealed class GemOffersTests
{
    /// <summary>
    /// Product by which the recipe of the Watermill is picked; a mill without such a recipe would
    /// leave the test with null.
    /// </summary>
    private const int Feed = 160;

    /// <summary>
    /// The first row comes to exactly 30, but a bare rounding up would turn the hair above it into
    /// 31. The second comes to 31.2 and still has to become 32, so cutting off the fraction or
    /// rounding to the nearest number is no way out.
    /// </summary>
    [Theory]
    [InlineData(25, 30)] // 1.2 each: single precision makes a hair more of it
    [InlineData(26, 32)]
    public void Prices_in_gems_are_rounded_up_from_what_the_goods_are_worth(int count, int gems)
    {
        using var game = new EconomyGame().Start();
        var items = game.Get<ResourceItemManager>();
        // Set here so that the expected prices don't hang on the value in the item's data.
        items.GetResourceItemInfo(EconomyGame.Wood).GemValue = 1;
        Assert.Equal(gems, items.GetGemPrice(new(ExchangeType.ResourceItem, EconomyGame.Wood, count)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Windows_sell_shortcuts_only_to_whoever_wants_them(bool wantsOffers)
    {
        using var trade = new TradeGame(wantsGemOffers: wantsOffers, level: 20);
        var (game, market, port, tavern) =
            (trade.Whole, trade.Building(TradeGame.Market), trade.Building(TradeGame.Port), trade.Building(TradeGame.Tavern));
        var (mill, mine) = (Find(trade, "Watermill"), Find(trade, "Mine"));
        var recipe = game.Get<IBuildingInfoManager>().GetProductionBuildingInfo("Watermill").Recipes.Find(made => made.Product == Feed)!;
        game.Get<IProductionManager>().InitializeProductionModel(mill.Definition);
        // Production is started, and the start asserted, before the stocks go to 0. The windows
        // then open on a mill at work, empty stores and 3 energy, a state in which the first three
        // have a shortcut to sell if offers are wanted.
        Assert.True(game.Get<IProductionManager>().TryStartProduction(mill.Definition, recipe, out _));
        foreach (var info in game.Get<ResourceItemManager>().GetAllResourceItemInfos()) trade.Set(ExchangeType.ResourceItem, info.Type, 0);
        trade.Set(ExchangeType.Score, ScoreType.Energy, 3);

        AssertOffers(new ProductionPopupData(mill));
        AssertOffers(new MinePopupData(mine));
        AssertOffers(new BankPopupData(BankPopupShowSource.GemHud, ScoreType.Energy));
        // Port and tavern mustn't show a shortcut even to those who want offers, so false is
        // expected of them in both rows.
        AssertOffers(new CargoPortPopupData(port), sells: false);
        AssertOffers(new TavernPopupData(tavern), sells: false);
        game.Get<PopupManager>().Show(new MerchantPopupData(market));
        game.Seconds(1);
        // An order without requirements would lack nothing. With the stores empty, this one does,
        // and the label of its button tells whether the rest is for sale.
        trade.Choose(trade.Board.Orders.First(order => order.Requirements.Count > 0));
        Assert.Equal(wantsOffers, Scenes.First<MerchantOrderDetailItem>()!.CompleteButton.Face().Label.Text == "Buy the rest");

        // Looks through the scene anew whenever it is run through, so it serves one window after
        // another and also names the buttons in the message of a failure.
        static IEnumerable<GemButton> Shortcuts() =>
            Scenes.All<GemButton>().Where(button => button.Object.ActiveInHierarchy && button.IsShortcut);

        void AssertOffers(PopupData window, bool sells = true)
        {
            game.Get<PopupManager>().Show(window);
            game.Seconds(1);
            Assert.True(Shortcuts().Any() == (wantsOffers && sells), $"{window.GetType().Name}: {string.Join(", ", Shortcuts())}");
            // Hides popups and waits until none is open, so that the buttons of this window can't
            // be counted for the next.
            for (; game.Get<PopupManager>().IsAnyPopupOpen(); game.Seconds(1)) game.Get<PopupManager>().HideActivePopups();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_lacks_nothing_but_coins_is_led_to_the_market(bool asksForCoins)
    {
        const int Price = 150;
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        // Leaves 143 coins against a price of 150, hence the 7 in the hint. The lighthouse has to
        // ask for the same 150 coins for both rows to expect one text.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, Price - 7);
        if (asksForCoins)
        {
            game.Get<PopupManager>().Show(new RestorationPopupData(game.Reveal("RestorableBuilding_Lighthouse_1_1")));
            game.Seconds(1);
            // Single also demands that the window has just one row for a score; the click on its
            // hint has to do the same as the call for missing items in the other case.
            Scenes.All<PartialProgressRequiredItem>().Single(row => row.GetExchangeData().Type == ExchangeType.Score).OnHintClick();
        }
        else game.Get<IMissingItemsPopUpWrapper>().Show(new("", [new(ExchangeType.Score, ScoreType.Coin, Price)], 0, null));

        Assert.StartsWith("7 coins short", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        game.Seconds(1);
        // The guide takes over and no window may cover the way, so the one for the restoration has
        // to close by itself.
        Assert.Equal((true, false), (game.Get<IGuideManager>().IsAnyGuideActive(), game.Get<PopupManager>().IsAnyPopupOpen()));
        // Together with the second above, the hint has stood for 4.8 seconds by now.
        game.Seconds(3.8f);
        Assert.True(game.Get<TooltipComponent>().IsShowing); // slow readers are still at it
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_button_of_a_plan_says_how_many_coins_are_missing()
    {
        const int Price = 500;
        const int Pottery = 2062;
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Pottery);
        game.TapTitleAway();
        // Comes after the jump, so that the balance is 493 whatever the jump brings with it. The
        // label has to name the gap of 7, not the price of 500.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, Price - 7);
        var pottery = game.Reveal("ProductionBuilding_Pottery_1_1");
        var window = game.Get<PopupManager>().Show<RestorationPopup>(new RestorationPopupData(pottery))!;
        game.Seconds(1);
        Assert.Equal("7 coins short", window.BlueprintBuyButton.Face().Label.Text);
    }

    [Fact]
    public void The_switch_in_the_settings_holds_at_once_and_the_next_day()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        game.TapTitleAway();
        game.Seconds(1); // the buttons come back
        Assert.All(Scenes.All<PlusSign>(), sign => Assert.False(sign.Picture.Enabled));
        foreach (var counter in (CounterArea[])[game.Get<CoinArea>(), game.Get<GemArea>()])
        {
            // Takes away a hint left by the counter before, which could otherwise pass for the
            // answer to this click.
            game.Get<TooltipComponent>().Hide();
            counter.Button.OnSubmit();
            game.Seconds(1);
            Assert.Equal((true, false), (game.Get<TooltipComponent>().IsShowing, game.Get<PopupManager>().IsAnyPopupOpen()));
        }

        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 10);
        // Energy is the exception among the counters: its button opens a window even with the
        // offers off.
        game.Get<EnergyArea>().Button.OnSubmit();
        game.Seconds(1);
        Assert.True(game.Get<PopupManager>().IsOpen<RestPopup>()); // how energy comes back, not what it costs
        game.Press(Key.Escape);
        game.Seconds(1);

        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        // The stall asks in any case, and whoever minds finds where to end it
        Assert.True(Scenes.First<SettingsPopup>()!.GemSpendToggle.Object.ActiveInHierarchy);
        // Turns the offers on, as they are off at the start of this game. The plus signs have to
        // appear as soon as the settings are closed, without a restart.
        Scenes.First<SettingsPopup>()!.GemOffersToggle.OnClick();
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.All(Scenes.All<PlusSign>(), sign => Assert.True(sign.Picture.Enabled));
        game.CloseFor(60);
        // Read only after the game has been closed for a while, so the choice has to outlast the
        // session.
        Assert.True(game.Get<GemOffers>().AreOn);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(20, true)]
    public void A_tip_leads_to_the_switch_as_soon_as_it_is_there(int level, bool isThere)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", level));
        game.TapTitleAway();
        game.Seconds(1);
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        var hasSwitch = Scenes.First<SettingsPopup>()!.GemSpendToggle.Object.ActiveInHierarchy;
        // Switch and tip are held against the same value: a tip without the switch would send the
        // player to something that isn't there, and a switch without the tip would go unmentioned.
        Assert.Equal((isThere, isThere), (hasSwitch, game.ReadTips().Contains("Pebbles, please")));
    }

    [Fact]
    public void The_season_keeps_its_pass_to_itself_until_somebody_has_it_or_wants_offers()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 12));
        game.TapTitleAway();
        Assert.Equal((false, false), Look());
        // Even a direct call for the offer mustn't open its window while offers are off and the
        // pass isn't owned.
        game.Get<GoldPassManager>().ShowOffer(0);
        Assert.False(game.Get<PopupManager>().IsOpen<GoldPassOfferPopup>());
        // The pass arrives as an exchange and the setting stays untouched, so owning it is enough
        // to bring back card and gifts.
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.GoldPass, 0, 1), 0);
        Assert.Equal((true, true), Look()); // whoever has bought it keeps everything

        (bool Card, bool Gifts) Look()
        {
            // Opens the season's window afresh for each look, so that it shows the state of that
            // moment, and closes it again so that the next step starts without a popup.
            game.Get<GoldPassManager>().ShowEventPopup();
            game.Seconds(2);
            var shown = (game.IsShown("PassCard"), game.IsShown("PassGift"));
            for (; game.Get<PopupManager>().IsAnyPopupOpen(); game.Seconds(1)) game.Get<PopupManager>().HideActivePopups();
            return shown;
        }
    }

    [Fact]
    public void A_click_where_gems_are_about_to_be_counted_is_still_for_the_island()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 10));
        game.TapTitleAway();
        game.Seconds(1);
        var gems = game.Get<GemArea>();
        var place = UIUtils.GetWorldRect(gems.Button.RectTransform).Center;
        // The pointer rests where the counter will be before the gem comes in, as it would for
        // somebody busy with the island.
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(place));
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Gem, 1), 0);
        // After 0.3 seconds the counter is in sight but the pointer still finds no interface
        // there, so a click goes through to the island. After 0.8 in all, it finds some. The point
        // at which the counter starts to take clicks has to lie between the two.
        game.Seconds(0.3f);
        Assert.Equal((true, null), (gems.IsShown(), EventSystem.TopUiAt(place)));
        game.Seconds(0.5f);
        Assert.NotNull(EventSystem.TopUiAt(place));
    }

    [Fact]
    public void A_click_on_the_star_shows_gems_among_all_that_the_player_has()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 10));
        game.TapTitleAway();
        // Parks the pointer in the middle, away from the counters, since resting on one can keep
        // it in sight.
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(Screen.Size / 2));
        game.Seconds(8);
        AssertSeen(false);
        game.Get<ExperienceArea>().Button.OnSubmit();
        game.Seconds(1);
        AssertSeen(true);
        game.Seconds(8);
        AssertSeen(false);

        // Gems are judged by whether they are shown, coins by an opacity of exactly 1 or 0. A fade
        // that is still under way fails, which is why time passes before each look.
        void AssertSeen(bool areSeen) =>
            Assert.Equal((areSeen, areSeen ? 1 : 0), (game.Get<GemArea>().IsShown(), game.Get<CoinArea>().Quiet!.Alpha));
    }

    /// <summary>It hangs below a counter far to the right.</summary>
    [Fact]
    public void Whoever_rests_on_their_gems_reads_what_those_are_for()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 10));
        game.TapTitleAway();
        var (gems, remark) = (game.Get<GemArea>(), game.Get<HudController>().Object.Get<AreaRemark>()!.Tooltip);
        gems.SpeakUp();
        game.Seconds(1);
        gems.OnMouseRest();
        // Eight seconds are enough for the gems to vanish when nobody rests on them, as the last
        // step shows. Here counter and remark have to outlast them.
        game.Seconds(8);
        Assert.Equal((true, true), (gems.IsShown(), remark.IsShowing));
        Assert.Contains("stone slabs", remark.Text.Text, StringComparison.Ordinal);
        // The right edge of the remark has to stay within the width of the screen.
        Assert.InRange(UIUtils.GetWorldRect(remark.Rect()).XMax, 0, Screen.Size.X);
        gems.OnMouseLeave();
        game.Seconds(8);
        Assert.False(gems.IsShown());
    }

    /// <summary>
    /// Takes the first building of that subtype on the map "Base" and throws if there is none. The
    /// id of its definition leads to the building in the trade game, whose own id is what gets
    /// revealed; the windows need the map item that comes back.
    /// </summary>
    private static MapItem Find(TradeGame trade, string subType)
    {
        var building = trade.Get<IMapPlacementDataManager>().GetMapDataModel("Base")!.MapItemDefinitionsByDefinitionId.Values
            .First(item => item.ItemSubType == subType);
        return trade.Whole.Reveal(trade.Building(building.Id!).Id!);
    }
}
