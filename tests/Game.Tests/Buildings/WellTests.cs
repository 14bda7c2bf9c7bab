/*
 * Checks how a claimable building gives its goods, rests, reaches its limit, asks a price and
 * takes a boost. The tests start a game, usually a TradeGame whose content ChangeWell may have
 * altered first, and then act either on IClaimableManager directly or on the map behaviour that
 * WellIn finds, as a click would. A running timer for the item is the usual sign that a claim went
 * through. Simulated time matters: goods are counted some seconds after a claim, and clicks with
 * no time between them are treated differently from clicks a second apart. After CloseFor the
 * tests ask the game for its managers again instead of keeping the earlier ones.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Claimables.OnMap;
using BrindleCove.Game.Buildings.Claimables.Popup;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Tests.Buildings;

public sealed class WellTests
{
    /// <summary>
    /// Resource id under which the goods from the well are counted in the player's stock.
    /// </summary>
    private const int Water = 2090;
    /// <summary>
    /// Story quest that the game jumps to; once it is finished, CheckNewQuests can begin the one
    /// the postman waits for.
    /// </summary>
    private const int BeforePostman = 3202;

    /// <summary>
    /// Two claims in a row must credit the goods once, so the count after four seconds is the old
    /// count plus a single reward.
    /// </summary>
    [Fact]
    public void A_well_gives_once_and_rests()
    {
        using var trade = new TradeGame();
        var (well, wells) = (trade.Building(TradeGame.Well), trade.Get<IClaimableManager>());
        var held = trade.Whole.Count(Water);
        var gives = wells.GetRewardsFromItem(well).Single().Value;
        Assert.True(wells.ClaimFromMapItem(well));
        Assert.False(wells.ClaimFromMapItem(well));
        trade.Whole.Seconds(4);
        Assert.Equal(held + gives, trade.Whole.Count(Water));

        // Closing for 30 seconds less than the cooldown must still find the well at rest; 60 more
        // seconds take it past the end. The rest therefore has to go on while the game is closed.
        trade.Whole.CloseFor(wells.GetCooldownTime(well) - 30);
        Assert.False(trade.Get<IClaimableManager>().ClaimFromMapItem(well));
        trade.Whole.CloseFor(60);
        Assert.True(trade.Get<IClaimableManager>().ClaimFromMapItem(well));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>The player has long left it, so that nobody owns its timer.</summary>
    [Fact]
    public void A_well_on_an_island_that_comes_again_has_water()
    {
        using var trade = new TradeGame();
        var (well, wells) = (trade.Building(TradeGame.Well), trade.Get<IClaimableManager>());
        Assert.True(wells.ClaimFromMapItem(well));
        // The group name is the base name plus the map index, so this frees the timers of the
        // well's own island. It comes before RemoveMapData, which then drops the claim data while
        // no one is bound to the timer.
        trade.Get<TimerManager>().UnbindGroup(MainClaimableManager.TIMER_GROUP_BASE_NAME + well.MapIndex);
        Assert.True(((IDynamicMapData)wells).RemoveMapData(well.MapIndex));
        // Sets the well up again after its data was removed. The next claim succeeds without any
        // waiting or skipping, so nothing of the old rest may survive.
        wells.CheckInitial(well);
        Assert.True(wells.ClaimFromMapItem(well));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>A new version may ask for a higher level.</summary>
    [Fact]
    public void A_well_that_closes_for_its_level_has_water_when_it_opens_again()
    {
        using var trade = new TradeGame();
        var (well, wells) = (trade.Building(TradeGame.Well), trade.Get<IClaimableManager>());
        Assert.True(wells.ClaimFromMapItem(well));
        // The level falls while the well is resting, and CheckInitial then has to judge the well
        // anew. The timer must be gone afterwards, or the old rest would still hold the well back
        // when the level allows it again.
        trade.Get<LevelManager>().SetLevel(1);
        wells.CheckInitial(well);
        Assert.False(wells.IsTimerExistForMapItem(well));
    }

    /// <summary>
    /// The second argument is the claim limit and the first names the flag that is set beside it. A
    /// limit of 0 together with RemoveAfterCompletion still lets the first claim through and
    /// refuses the second, just as a limit of 1 does.
    /// </summary>
    [Theory]
    [InlineData("Reusable", 1)]
    [InlineData("RemoveAfterCompletion", 1)]
    [InlineData("RemoveAfterCompletion", 0)]
    public void What_has_given_all_that_it_has_gives_no_more(string end, int limit)
    {
        using var trade = new TradeGame(content => ChangeWell(content, row => (row["ClaimLimit"], row[end]) = (limit, true)));
        var well = trade.Building(TradeGame.Well);
        Assert.True(trade.Get<IClaimableManager>().ClaimFromMapItem(well));
        trade.Whole.Seconds(4);
        Assert.False(trade.Get<IClaimableManager>().ClaimFromMapItem(well));
    }

    /// <summary>
    /// With a limit of 2 the first claim leaves the well whole and the second uses it up, which
    /// gives true, false. After mending, the count starts again, so the third and fourth claims
    /// repeat the same pair.
    /// </summary>
    [Fact]
    public void What_can_be_mended_again_is_no_ruin_before_it_has_given_all()
    {
        using var trade = new TradeGame(content => ChangeWell(content, row => (row["ClaimLimit"], row["Reusable"]) = (2, true)));
        var (well, wells) = (trade.Building(TradeGame.Well), trade.Get<IClaimableManager>());
        foreach (var isWhole in (bool[])[true, false, true, false])
        {
            // The result is dropped because the call is made for its effect: in the third round
            // the well is no longer whole, and it has to be put right before it can be claimed
            // again.
            trade.Building(TradeGame.Well);
            Assert.True(wells.ClaimFromMapItem(well));
            Assert.Equal(isWhole, trade.Get<IRestorationManager>().IsWhole(well));
            // A price of 0 ends the rest without spending gems, so the next round can claim at
            // once.
            wells.SkipWithGem(well, 0);
        }
    }

    [Fact]
    public void What_has_given_more_than_a_new_version_allows_gives_once_more_and_can_be_mended()
    {
        // Filled by the callback while the game is being built. Keeping the content lets the test
        // change the table later, as a new version would, between two runs of the same saved game.
        TestContent next = null!;
        using var trade = new TradeGame(content => next = content);
        var (well, wells) = (trade.Building(TradeGame.Well), trade.Get<IClaimableManager>());
        for (var time = 0; time < 2; time++)
        {
            Assert.True(wells.ClaimFromMapItem(well));
            wells.SkipWithGem(well, 0);
        }

        // Two claims have been made by now, so a limit of 1 is already exceeded. After the restart
        // the well must still give one more time, and that claim then leaves it in need of mending
        // instead of stuck for good.
        ChangeWell(next, row => (row["ClaimLimit"], row["Reusable"]) = (1, true));
        trade.Whole.CloseFor(60);
        Assert.True(trade.Get<IClaimableManager>().ClaimFromMapItem(well));
        Assert.False(trade.Get<IRestorationManager>().IsWhole(well));
    }

    /// <summary>
    /// The limit of 1 is reached by the first claim. From then on the ready look must be off, and
    /// even a day of closed time must not bring the goods back.
    /// </summary>
    [Fact]
    public void A_decoration_gives_until_its_limit_and_looks_like_it()
    {
        using var trade = new TradeGame(content =>
        {
            // Gives the wishing well a map item template of the decoration kind with two stage
            // pictures, so that the lookup below finds a DecorationClaimableMapItemBehaviour on
            // it. Single fails when there is none or more than one.
            content.AddRow("generated-map-items", new("ClaimableBuilding-WishingWell", BundleRowKind.Template)
            {
                Use = "MapItem.GivingDecoration",
                Arguments = new() { ["stages"] = JsonSerializer.SerializeToElement((string[])["wishing-well-0", "wishing-well"]) },
            });
            ChangeWell(content, row => row["ClaimLimit"] = 1);
        });
        var statue = trade.Building(TradeGame.Well);
        var behaviour = trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(statue.Rect.Position)!
            .Behavivours.OfType<DecorationClaimableMapItemBehaviour>().Single();
        var held = trade.Whole.Count(Water);
        Assert.True(behaviour.ReadyState!.ActiveSelf);
        Assert.False(behaviour.MapItemOnClickHandler()); // the first tap only asks what there is
        trade.Whole.Seconds(1);
        Assert.True(behaviour.MapItemOnClickHandler());
        trade.Whole.Seconds(4);
        Assert.Equal((held + 15, false), (trade.Whole.Count(Water), behaviour.ReadyState!.ActiveSelf));

        // A whole day, 24 × 3600 seconds, so that a refusal comes from the limit and not from a
        // rest that is still running.
        trade.Whole.CloseFor(86_400);
        Assert.False(trade.Get<IClaimableManager>().ClaimFromMapItem(statue));
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>
    /// The first click starts the rest and the second arrives with no game time between. It must be
    /// swallowed: a second click that comes one second later does open the window for more water.
    /// </summary>
    [Fact]
    public void A_double_click_takes_the_water_and_opens_no_window()
    {
        using var trade = new TradeGame();
        DoubleClick(WellIn(trade));
        trade.Whole.Seconds(1);
        Assert.True(trade.Get<IClaimableManager>().IsTimerExistForMapItem(trade.Building(TradeGame.Well)));
        Assert.False(trade.Whole.IsShown(nameof(BoostClaimablePopup)));
    }

    /// <summary>
    /// With a price, the first click shows it and a second one at the same moment must not pay.
    /// After one second the price counts as read, and the next click starts the timer.
    /// </summary>
    [Fact]
    public void A_double_click_pays_no_price_that_nobody_has_read()
    {
        using var trade = new TradeGame(AskForEnergy);
        var behaviour = WellIn(trade);
        trade.Whole.Seconds(10);
        Assert.False(behaviour.InteractionUI!.IsAnyClaimStateEnabled()); // the price doesn't stay
        DoubleClick(behaviour);
        Assert.True(behaviour.InteractionUI.IsAnyClaimStateEnabled());
        Assert.False(trade.Get<IClaimableManager>().IsTimerExistForMapItem(behaviour.MapItem.Definition));
        trade.Whole.Seconds(1);
        Assert.True(behaviour.MapItemOnClickHandler());
        Assert.True(trade.Get<IClaimableManager>().IsTimerExistForMapItem(behaviour.MapItem.Definition));
    }

    /// <summary>
    /// The buff of 0.5 halves the price from 8 to 4. The bubble stays open throughout, so it has to
    /// follow the buff by itself, both when it comes and when it goes.
    /// </summary>
    [Fact]
    public void A_price_that_a_wind_has_lowered_stands_beside_the_full_one()
    {
        using var trade = new TradeGame(AskForEnergy);
        var bubble = WellIn(trade).InteractionUI!;
        bubble.ShowClaimBubble();
        Assert.False(bubble.DiscountEnergyArea.ActiveSelf);
        trade.Get<IBuffManager>().AddBuff("DecreaseEnergyRequirement", new(), 0.5f);
        // Mind the fields: DiscountEnergyAmountText holds the full price, 8, while
        // EnergyAmountText holds what is really paid, 4. The sign is the typographic minus, not a
        // hyphen, so the strings must match it exactly.
        Assert.Equal(
            (true, "8", "−4"),
            (bubble.DiscountEnergyArea.ActiveSelf, bubble.DiscountEnergyAmountText.Text, bubble.EnergyAmountText.Text));
        trade.Get<IBuffManager>().RemoveBuff("DecreaseEnergyRequirement", new(), 0.5f);
        Assert.Equal((false, "−8"), (bubble.DiscountEnergyArea.ActiveSelf, bubble.EnergyAmountText.Text));
    }

    /// <summary>
    /// The price is 10 wheat. Whoever holds 11 keeps one, so the first click pays. Whoever holds 10
    /// would be left with none, so the first click only asks and the second pays.
    /// </summary>
    [Theory]
    [InlineData(11, 1)]
    [InlineData(10, 2)]
    public void Nobody_gives_away_their_last_goods_with_the_first_click(int held, int clicks)
    {
        using var trade = new TradeGame(content => ChangeWell(content, row =>
            row["Requirement"] = JsonSerializer.SerializeToNode(new { t = ExchangeType.ResourceItem, st = TradeGame.Wheat, v = 10 })));
        var (behaviour, wells, made) = (WellIn(trade), trade.Get<IClaimableManager>(), 0);
        trade.Set(ExchangeType.ResourceItem, TradeGame.Wheat, held);
        trade.Whole.Seconds(1);
        // Clicks until the timer shows that the claim went through, and gives up after three. The
        // second between clicks keeps them from counting as a double click. Since made grows after
        // each round, it ends as the number of clicks that were needed.
        for (; made < 3 && !wells.IsTimerExistForMapItem(behaviour.MapItem.Definition); made++)
        {
            behaviour.MapItemOnClickHandler();
            trade.Whole.Seconds(1);
        }

        Assert.Equal((clicks, held - 10), (made, trade.Whole.Count(TradeGame.Wheat)));
    }

    /// <summary>
    /// One tap beside an open window both closes it and reaches the well. A free well gives at
    /// once, but with a price the tap must not pay, because the player may only have wanted to
    /// leave the window.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_click_that_leaves_a_window_takes_the_water_unless_it_costs_something(bool hasPrice)
    {
        using var trade = new TradeGame(hasPrice ? AskForEnergy : null);
        trade.MendAll(); // or nobody gets there
        var (well, windows) = (WellIn(trade), trade.Get<PopupManager>());
        windows.Show(new ZoomedFurnacePopupData(trade.Whole.ItemOf(MapItemType.FurnaceBuilding)));
        trade.Whole.Seconds(1);
        OutsideTouchTests.BringBeside(trade.Whole, trade.Whole.PlaceOnMap(TradeGame.Well));
        // The place on the screen is worked out again for the tap and not kept from before
        // BringBeside, which may have changed where the well stands in the view.
        trade.Whole.Loop.Finger.Tap(trade.Whole.PlaceOnMap(TradeGame.Well));
        trade.Whole.Seconds(1);
        Assert.Equal((false, !hasPrice),
            (windows.IsAnyPopupOpen(), trade.Get<IClaimableManager>().IsTimerExistForMapItem(well.MapItem.Definition)));
    }

    /// <summary>
    /// The price is 8 energy and the player has 7, one too few. The click still counts as handled
    /// and leads to the window about resting.
    /// </summary>
    [Fact]
    public void Whoever_is_too_tired_is_told_how_to_rest_and_sees_no_shop()
    {
        using var trade = new TradeGame(AskForEnergy);
        var behaviour = WellIn(trade);
        trade.Set(ExchangeType.Score, ScoreType.Energy, 7);
        Assert.True(behaviour.MapItemOnClickHandler());
        trade.Whole.Seconds(1);
        Assert.True(trade.Whole.IsShown(nameof(RestPopup)));
    }

    /// <summary>
    /// The question about gems must outlast ten seconds without an answer. Once it is dismissed,
    /// the cooldown bubble has no more reason to stay and is gone within four seconds.
    /// </summary>
    [Fact]
    public void Whoever_is_asked_about_gems_for_the_next_water_has_time_to_answer()
    {
        using var trade = new TradeGame();
        var behaviour = WellIn(trade);
        Assert.True(behaviour.MapItemOnClickHandler());
        trade.Whole.Seconds(1);
        behaviour.InteractionUI!.SkipGemButton.OnSubmit();
        trade.Whole.Seconds(10);
        Assert.True(trade.Whole.IsShown(nameof(GemSpendConfirmationPopup)));
        trade.Get<PopupManager>().HideActivePopups();
        trade.Whole.Seconds(4);
        Assert.False(behaviour.InteractionUI.CooldownState.Object.ActiveSelf);
    }

    /// <summary>
    /// The second click comes a second after the claim, so it opens the window and moves the
    /// camera. Closing the window must bring back the exact earlier destination. The cooldown
    /// bubble still shows after four seconds here, unlike after a dismissed question about gems.
    /// </summary>
    [Fact]
    public void Whoever_leaves_the_window_of_a_well_has_the_view_back_and_time_to_read_when_there_is_more()
    {
        using var trade = new TradeGame();
        var behaviour = WellIn(trade);
        var (popups, camera) = (trade.Get<PopupManager>(), trade.Get<ICameraController>().CameraPositionController);
        var view = camera.Destination;
        Assert.True(behaviour.MapItemOnClickHandler()); // takes the water
        trade.Whole.Seconds(1);
        Assert.True(behaviour.MapItemOnClickHandler()); // asks for more
        trade.Whole.Seconds(1);
        Assert.NotEqual(view, camera.Destination);
        popups.HideActivePopups();
        trade.Whole.Seconds(4);
        Assert.Equal((view, true), (camera.Destination, behaviour.InteractionUI!.CooldownState.Object.ActiveInHierarchy));

        Assert.True(behaviour.MapItemOnClickHandler());
        trade.Whole.Seconds(1);
        // Closes the game one second after another click on the resting well, to check that a
        // restart from that state logs no error.
        trade.Whole.CloseFor(60);
        Assert.Empty(trade.Whole.Errors);
    }

    /// <summary>
    /// The price is read before the skip, while the rest still runs. The second call finds no rest
    /// to end and must take nothing, so the gems fall by one price and not by two.
    /// </summary>
    [Fact]
    public void Gems_end_the_rest_at_the_price_that_was_shown()
    {
        using var trade = new TradeGame();
        var (well, wells) = (trade.Building(TradeGame.Well), trade.Get<IClaimableManager>());
        Assert.True(wells.ClaimFromMapItem(well));
        var (gems, price) = (trade.Gems, wells.GetSkipWithGemAmount(well));
        wells.SkipWithGem(well, price);
        wells.SkipWithGem(well, price);
        Assert.Equal((gems - price, false), (trade.Gems, wells.IsTimerExistForMapItem(well)));
    }

    [Fact]
    public void Whoever_waits_for_a_quest_calls_as_soon_as_it_begins()
    {
        using var game = TestGame.Start(options =>
        {
            options.IsStaff = true;
            // Replaces the red for missing goods with an unusual colour. The expected text below
            // is built with the same value, so it matches if the bubble takes its colour from the
            // content. The fog is lifted from the area as well.
            options.Content = content => content
                .Add("resources", new() { ["TextColorInfos/TextColorInfos"] = """{"redColor":"#8a2be2"}""" }).LiftFog("GlimmerLake");
        });
        game.JumpTo(BeforePostman);
        game.Seconds(3);
        var postman = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemSubType == "SnowPostman")!.GetMapItemBehaviour<ClaimableMapItemBehaviour>()!;
        var story = game.Get<IStoryQuestManager>();
        Assert.False(postman.InteractionUI!.IsAnyClaimStateEnabled());
        // Finishing the quest gives no rewards, so the player's stock is not changed by them.
        // CheckNewQuests has to follow, as it lets the next quest begin, and the postman must then
        // show his bubble without a click.
        story.AutoFinishQuest(story.GetStoryQuestModel(BeforePostman)!, giveRewards: false);
        story.CheckNewQuests();
        game.Seconds(1);
        Assert.True(postman.InteractionUI!.IsAnyClaimStateEnabled());

        game.CloseWindows(); // the gift of the day
        // Brings the postman into the middle of the view before his bubble and the tooltip are
        // measured on the screen.
        game.Get<CameraController>().CameraPositionController
            .MoveToPosition(postman.MapItem.Definition.GetRectCenterWorldPosition(), 0.1f, null);
        game.Seconds(1);
        var price = game.Get<IClaimableManager>().GetClaimRequirement(postman.MapItem.Definition);
        var lacking = Color.FromHex("#8a2be2");
        Assert.Equal(HeldText.Of(game.Count(price.SubType), price.Value, lacking), postman.InteractionUI.RequirementText.Text);
        // Exactly the price, so that paying would leave nothing and the question about the last
        // ones must come first.
        game.Get<InventoryManager>().SetValue(price.Type, price.SubType, price.Value);
        Assert.True(postman.MapItemOnClickHandler()); // only asks whether he may have the last ones
        Assert.True(postman.MapItemOnClickHandler()); // a double click, and nobody has read that yet
        Assert.Equal(price.Value, game.Count(price.SubType));
        game.Seconds(8);
        var (words, bubble) = (game.Get<TooltipComponent>(), UIUtils.GetWorldRect(postman.InteractionUI.Button.Rect()));
        Assert.Contains("last ones", words.Text.Text, StringComparison.Ordinal);
        // The lower edge of the words has to meet the upper edge of the button, give or take one
        // unit.
        Assert.Equal(bubble.YMax, UIUtils.GetWorldRect(words.Rect()).Y, 1f); // at him, and there as long as it can be answered
        Assert.True(words.IsShowing);
        Assert.True(postman.MapItemOnClickHandler());
        Assert.Equal(0, game.Count(price.SubType));
    }

    /// <summary>
    /// A second present is refused while the first still works. The boost is counted in claims:
    /// every claim uses up one, and after the last the reward falls back to its usual value.
    /// </summary>
    [Fact]
    public void A_present_makes_it_give_more_for_some_times()
    {
        using var trade = new TradeGame();
        var (well, wells) = (trade.Building(TradeGame.Well), trade.Get<IClaimableManager>());
        var usual = wells.GetRewardsFromItem(well)[0].Value;
        Assert.True(wells.BoostMapItem(well, 1, trade.Anywhere));
        Assert.False(wells.BoostMapItem(well, 1, trade.Anywhere));
        trade.Whole.Seconds(1);
        // The text object is kept and not fetched again, so the language change must reach a
        // bubble that is already there.
        var words = WellIn(trade).InteractionUI!.BoostInfoText;
        var inEnglish = words.Text;
        trade.Get<LocalizationManager>().ChangeLanguage("de");
        trade.Whole.Seconds(1);
        Assert.NotEqual(inEnglish, words.Text);

        // The loop counts down beside the manager, so both must agree before each claim. Skipping
        // the rest at price 0 must not use up a boost.
        for (var left = wells.GetRemainingBoostCount(well); left > 0; left--)
        {
            Assert.Equal(left, wells.GetRemainingBoostCount(well));
            Assert.True(wells.GetRewardsFromItem(well)[0].Value > usual);
            Assert.True(wells.ClaimFromMapItem(well));
            wells.SkipWithGem(well, 0);
        }

        Assert.False(wells.IsBoosterEnabled(well));
        Assert.Equal(usual, wells.GetRewardsFromItem(well)[0].Value);
    }

    /// <summary>
    /// Without a present the window stays open, nothing is boosted and a tooltip appears. With
    /// twice the price in stock, one touch takes one present and closes the window. Touching the
    /// boosted button then takes nothing, and both the boost and the remaining present survive a
    /// restart.
    /// </summary>
    [Fact]
    public void The_window_of_a_well_takes_one_present_and_says_what_is_missing()
    {
        using var trade = new TradeGame();
        var (well, behaviour) = (trade.Building(TradeGame.Well), WellIn(trade));
        var present = trade.Get<IBuildingInfoManager>().GetClaimableBuildingInfo(well.ItemSubType).BoosterInfos[0].BoosterRequirement;
        trade.Set(present.Type, present.SubType, 0);
        Touch(window => window.UseBoostButton);
        Assert.Equal((true, false), (trade.Whole.IsShown(nameof(BoostClaimablePopup)), IsBoosted()));
        Assert.True(trade.Get<TooltipComponent>().IsShowing);

        trade.Set(present.Type, present.SubType, present.Value * 2);
        Touch(window => window.UseBoostButton);
        Assert.Equal((false, true), (trade.Whole.IsShown(nameof(BoostClaimablePopup)), IsBoosted()));
        Touch(window => window.BoostedButton);
        Assert.Equal(present.Value, trade.Count(present));
        trade.Whole.CloseFor(10);
        Assert.Equal((present.Value, true), (trade.Count(present), IsBoosted()));
        Assert.Empty(trade.Whole.Errors);

        bool IsBoosted() => trade.Get<IClaimableManager>().IsBoosterEnabled(well);

        // Opens the window if it isn't open yet, since it stays after a refusal but closes after a
        // boost. The button's place is read after two seconds and then tapped with the finger, so
        // the touch goes the same way as a player's.
        void Touch(Func<BoostClaimablePopup, Component> find)
        {
            var windows = trade.Get<PopupManager>();
            if (!windows.IsOpen<BoostClaimablePopup>()) windows.Show(new BoostClaimablePopupData(behaviour.MapItem));
            trade.Whole.Seconds(2);
            trade.Whole.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(find(windows.GetActivePopup<BoostClaimablePopup>()!).Rect()));
            trade.Whole.Seconds(1);
        }
    }

    /// <summary>
    /// No game time passes between the two clicks, which is what sets a double click apart from two
    /// separate ones in these tests.
    /// </summary>
    private static void DoubleClick(ClaimableMapItemBehaviour building)
    {
        building.MapItemOnClickHandler();
        building.MapItemOnClickHandler();
    }

    /// <summary>
    /// Makes a claim cost 8 energy; the tests on prices and tiredness rely on this number.
    /// </summary>
    private static void AskForEnergy(TestContent content) => ChangeWell(content, row =>
        row["Requirement"] = JsonSerializer.SerializeToNode(new { t = ExchangeType.Score, st = ScoreType.Energy, v = 8 }));

    /// <summary>
    /// Changes the row of the wishing well in place. Single throws if there is no such row or more
    /// than one, so a renamed type fails here and not later in a misleading way.
    /// </summary>
    private static void ChangeWell(TestContent content, Action<JsonNode> change) => content.ChangeTable("ClaimableBuildings", table =>
        change(table["ClaimableBuildings"]!.AsArray().Single(row => (string?)row!["Type"] == "WishingWell")!));

    /// <summary>
    /// Goes from the building to its cell and from there to the item on the active map, so the map
    /// has to be loaded. The behaviour belongs to the running game; ask again after CloseFor.
    /// </summary>
    internal static ClaimableMapItemBehaviour WellIn(TradeGame trade) => trade.Get<MapLoadManager>().GetActiveMap()!.MapItemsController
        .GetMapItemAtCell(trade.Building(TradeGame.Well).Rect.Position)!.GetMapItemBehaviour<ClaimableMapItemBehaviour>()!;
}
