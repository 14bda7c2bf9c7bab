/*
 * Plays the later lessons, such as those of the tavern, the fishing cabin, the port, decorations
 * and the mill, and checks when they begin, wait or come back and what they leave free of charge.
 * Most tests mend all buildings in a TradeGame, set up stock or progress, and then Open a quest.
 * Current tells which lesson is active, or null, and is polled while game time passes; Learn or a
 * Pupil follows the hand. Tables of the content are changed as the game is created, before the
 * buildings read them.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.OnMap;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tutorial;
using BrindleCove.Game.Tutorial.Lessons.Later;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Support.LongPlay;
using static BrindleCove.Game.Tests.Tutorial.StoryLesson;

namespace BrindleCove.Game.Tests.Tutorial;

public class LaterLessonsTests
{
    [Theory]
    [InlineData(356, "TavernTutorial")]
    [InlineData(37, "FurnaceTutorial")]
    [InlineData(289, "CargoPortTutorial")]
    public void Whoever_follows_the_hand_learns_a_new_building(int quest, string lesson)
    {
        using var game = new TradeGame();
        game.MendAll();
        Learn(game.Whole, quest, lesson);
    }

    /// <summary>Else their last bait would be gone, and no fish has bitten.</summary>
    [Theory]
    [InlineData(0, 20, 2)]
    [InlineData(2, 20, 2)] // a wheat lies in the cabin
    [InlineData(0, 15, 3)]
    public void Nobody_is_led_to_the_fish_before_they_have_bait_for_a_whole_catch(int progress, int worth, int bait)
    {
        // Changes how much one bait is worth. The rows fit a catch that needs more than 30 and at
        // most 40: two baits of 20 are enough, two of 15 make only 30, and a third makes 45.
        using var game = new TradeGame(content => content.ChangeTable("FurnaceBuildings", table =>
            table["FurnaceBuildings"]![0]!["Ingredients"]!.AsArray()
                .Single(food => (int)food!["Type"]! == GoodsIds.Bait)!["ProgressAmount"] = worth));
        game.MendAll();
        var cabins = game.Get<IFurnaceManager>();
        var cabin = cabins.GetFishingFurnaceMapItemDefinition()!;
        // Sets up the cabin's state, which AddProgress then works on, so the two can't be swapped.
        cabins.CheckInitial(cabin);
        cabins.AddProgress(cabin, progress);
        // One bait too few. Half a minute without a lesson shows that it is really held back, and
        // the one missing bait then lets it begin.
        game.Set(ExchangeType.ResourceItem, GoodsIds.Bait, bait - 1);
        Open(game.Whole, 37);
        game.Whole.Seconds(30);
        Assert.Null(Current(game.Whole));
        game.Set(ExchangeType.ResourceItem, GoodsIds.Bait, bait);
        game.Whole.RunUntil(() => Current(game.Whole) == nameof(FurnaceTutorial), maxSeconds: 30, "the lesson begins");
        new Pupil(game.Whole).Learn(37);
    }

    /// <summary>Nobody offers them to wake the fish, so the lesson has nothing more to say.</summary>
    [Fact]
    public void Whoever_wants_no_offers_sees_their_first_catch_too()
    {
        using var game = new TradeGame(wantsGemOffers: false);
        game.MendAll();
        var isSeen = false;
        // Subscribed before the lesson starts, because the window comes and goes while Learn is
        // running. The |= keeps the answer when other windows open later.
        game.Get<SignalBus>().Subscribe<PopupShowStartedSignal>(signal => isSeen |= signal.Popup is FurnaceRewardPopup);
        Learn(game.Whole, 37, nameof(FurnaceTutorial));
        Assert.True(isSeen);
        Assert.Null(game.Get<PopupManager>().Uppermost);
    }

    /// <summary>Their quests are done by then, so no lesson comes back to keep the promise.</summary>
    [Theory]
    [InlineData(356, "TavernTutorial")]
    [InlineData(37, "FurnaceTutorial")]
    public void A_rest_that_a_lesson_offers_to_end_for_nothing_stays_free_after_a_restart(int quest, string lesson)
    {
        using var game = new TradeGame();
        game.MendAll();
        Open(game.Whole, quest);
        game.Whole.RunUntil(() => Current(game.Whole) == lesson, maxSeconds: 30, "the lesson begins");
        var pupil = new Pupil(game.Whole);
        // Follows the hand until the building rests and has a price, for at most 60 looks of 1.5
        // seconds, 90 seconds in all.
        for (var looks = 0; looks < 60 && PriceOfRest() == null; looks++)
        {
            game.Whole.Seconds(1.5f);
            pupil.TryFollow();
        }

        Assert.Equal(0, PriceOfRest());
        game.Whole.CloseFor(seconds: 1);
        // No lesson may be running after the restart. Otherwise the price of 0 could come from the
        // lesson and not from what was saved.
        Assert.Null(Current(game.Whole));
        Assert.Equal(0, PriceOfRest());
        Assert.Empty(game.Whole.Errors);

        // Null as long as the building isn't resting, and 0 when ending the rest is free, so a
        // rest that was lost can't pass for a free one. Quest 356 asks the tavern, the other one
        // the fishing cabin.
        int? PriceOfRest()
        {
            var (taverns, cabins) = (game.Get<ITavernManager>(), game.Get<IFurnaceManager>());
            if (quest == 356)
                return taverns.GetTavernModel("Base", TradeGame.Tavern) is { State: TavernState.Closed }
                    ? taverns.GetTavernDownTimeSkipGemAmount("Base", TradeGame.Tavern)
                    : null;
            var cabin = cabins.GetFishingFurnaceMapItemDefinition()!;
            return cabins.IsPrizeTimerExist("Base", cabin.Id!) ? cabins.GetPrizeCooldownSkipGemAmount("Base", cabin.Id!) : null;
        }
    }

    [Fact]
    public void Whoever_has_left_the_kitchens_lesson_opens_it_again_for_nothing_too()
    {
        using var game = new TradeGame();
        var (kitchen, taverns) = (game.Building(TradeGame.Tavern), game.Get<ITavernManager>());
        // The tavern's state must be set up before its model can be fetched and changed below.
        taverns.CheckInitial(kitchen.MapIndex, kitchen.Id!, kitchen.ItemSubType);
        var tavern = taverns.GetTavernModel(kitchen.MapIndex, kitchen.Id!)!;
        // A single milestone with a target of 1, so that the one dish cooked below is enough to
        // close the kitchen.
        tavern.RewardTrackMilestones = [new(new TavernRewardTrackMilestoneInfo { Target = 1 }, [])]; // the lesson has made it short
        Open(game.Whole, 356);
        Assert.Null(Current(game.Whole));
        Assert.True(taverns.CookFood(kitchen, 0, null, game.Anywhere));
        // Compared as a pair, since a price of 0 only counts if the kitchen has really closed.
        Assert.Equal((TavernState.Closed, 0),
            (tavern.State, taverns.GetTavernDownTimeSkipGemAmount(kitchen.MapIndex, kitchen.Id!)));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Whoever_needs_no_lesson_wakes_their_first_fish_for_nothing_too()
    {
        using var game = new TradeGame();
        game.MendAll();
        Open(game.Whole, 37);
        var cabins = game.Get<IFurnaceManager>();
        var (cabin, stove) = (cabins.GetFishingFurnaceMapItemDefinition()!, cabins.GetNutFurnaceMapItemDefinition()!);
        Assert.Null(Current(game.Whole));
        // The order is the test. The stove comes first and isn't free, nor does it use up the
        // gift; the cabin's first rest is free, its second isn't. ToList runs the steps once and
        // in this order, which matters because each changes the furnaces.
        Assert.Equal([false, true, false], ((MapItemDefinition[])[stove, cabin, cabin]).Select(furnace =>
        {
            cabins.CheckInitial(furnace);
            cabins.AddProgress(furnace, 1000);
            var isFree = cabins.GetPrizeCooldownSkipGemAmount(furnace.MapIndex, furnace.Id!) == 0;
            // Ends the rest whatever it would have cost, so that the cabin can be filled a second
            // time.
            Assert.True(cabins.ResetPrizeCooldownWithGem(furnace, price: 0));
            return isFree;
        }).ToList());
    }

    /// <summary>Nor is every player given the lesson.</summary>
    [Fact]
    public void The_first_fish_is_the_one_of_which_the_story_tells()
    {
        // With 99 to 1 for the boot, a draw by chance would almost surely bring the boot. Finding
        // the clown fish shows that the first prize isn't drawn.
        using var game = new TradeGame(content => content.ChangeTable("FurnaceBuildings", table =>
            table["FurnaceBuildings"]![0]!["Prizes"] =
                JsonNode.Parse("""[{"Type":"OldBoot","Probability":99},{"Type":"Fish_Clown","Probability":1}]""")));
        game.MendAll();
        var cabins = game.Get<IFurnaceManager>();
        Assert.Equal("Fish_Clown", cabins.GetFurnaceModel(cabins.GetFishingFurnaceMapItemDefinition()!)!.PrizeType);
    }

    [Fact]
    public void After_the_fish_of_the_lesson_any_may_bite()
    {
        // Only the silver fish is left in the table, so the prize waiting after the lesson has to
        // be this one, unless the lesson's own fish were still being forced.
        using var game = new TradeGame(content => content.ChangeTable("FurnaceBuildings", table =>
            table["FurnaceBuildings"]![0]!["Prizes"] = JsonNode.Parse("""[{"Type":"Fish_Silver","Probability":100}]""")));
        game.MendAll();
        Learn(game.Whole, 37, nameof(FurnaceTutorial));
        var cabins = game.Get<IFurnaceManager>();
        Assert.Equal("Fish_Silver", cabins.GetFurnaceModel(cabins.GetFishingFurnaceMapItemDefinition()!)!.PrizeType);
    }

    [Theory]
    [InlineData("Base", 992, "PlaceDecorationTutorial", "DecorationSlot_LampStand_1_1")]
    [InlineData("TreasureIsland", 85, "PlaceDecorationTutorial", "Rock_Rockfall_2_1")]
    [InlineData("TreasureIsland", 956, "DynamiteTutorial", "Rock_Rockfall_2_1", "Rock_Rockfall_2_2", "Rock_Rockfall_2_3")]
    public void Whoever_follows_the_hand_learns_it_on_the_island(string island, int quest, string lesson, string goal,
        params string[] others)
    {
        // The goals may lie under fog, so it is lifted from the content of the very island on
        // which the game starts.
        using var game = TestGame.Start(options => (options.Island, options.Content) = (island, content => content.LiftFog(island)));
        game.TapTitleAway();
        game.Reveal(goal, others);
        // One of each of two decorations, so there is something to place when the lesson asks for
        // it.
        foreach (var decoration in (int[])[2002, 2003]) game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, decoration, 1);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 1); // nobody needs dynamite who can clear rocks by hand
        // The window then opens on a tab other than the player's own things, and the lesson has to
        // find its way from there.
        game.Get<DecorationFilters>().Tab = (int)DecorationFilterType.Sale; // they have looked what there is to buy
        Learn(game, quest, lesson);
    }

    /// <summary>Whoever has a mouse has long to find it.</summary>
    [Theory]
    [InlineData(false, 5, 30)]
    [InlineData(true, 60, 100)]
    public void The_way_home_is_shown_to_whoever_gets_nowhere_and_never_again_to_whoever_strolls(bool hasMouse, int hidden, int shown)
    {
        // Sets the time to hesitate to 20 seconds. Without a mouse the lesson comes between 5 and
        // 30 seconds; with one it is still absent after 60 and there by 100.
        using var game = TestGame.Start(options =>
            (options.Island, options.Settings[RestingPlayer.SecondsToHesitateKey]) = ("TreasureIsland", "20"));
        game.TapTitleAway();
        if (hasMouse) game.Loop.Window.Report(new PlatformEvent.MouseMoved(new(600, 300)));
        Open(game, WayHome);
        game.Seconds(hidden);
        Assert.Null(Current(game));
        // Only the remainder is waited for, so that shown counts from the opening of the quest: 5
        // and then 25 make 30.
        game.Seconds(shown - hidden);
        Assert.Equal(nameof(PlaceDecorationTutorial), Current(game));
        // A drag across the island is a stroll. The 30 seconds after it are longer than the 20 of
        // hesitation, so a lesson that wanted to return would have done so.
        game.Drag(Screen.Size * new Vector2(0.5f, 0.6f), Screen.Size * new Vector2(0.3f, 0.4f));
        game.Seconds(30);
        Assert.Null(Current(game));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_needed_no_help_on_the_way_home_is_shown_what_is_new_there()
    {
        const string stand = "DecorationSlot_LampStand_1_1";
        // Starts on the other island but lifts the fog at home, where the second half of the test
        // is played.
        using var game = TestGame.Start(options =>
            (options.Island, options.Content) = ("TreasureIsland", content => content.LiftFog("Base")));
        game.TapTitleAway();
        Open(game, WayHome);
        game.RunUntil(() => Current(game) != null, maxSeconds: 30);
        // Strolling sends the first lesson away. It is of the same class as the one expected at
        // home, so a dismissal remembered for the class would keep that one from coming too.
        game.Drag(Screen.Size * new Vector2(0.5f, 0.6f), Screen.Size * new Vector2(0.3f, 0.4f));
        game.RunUntil(() => Current(game) == null, maxSeconds: 5);

        var isHome = false;
        // The change of island takes time. Nothing at home can be revealed or opened until the
        // callback has reported that it is finished.
        game.Get<IExpeditionManager>().StartChangeExpedition("Base", _ => isHome = true);
        game.RunUntil(() => isHome, maxSeconds: 60);
        game.TapTitleAway();
        game.Reveal(stand);
        foreach (var decoration in (int[])[2002, 2003]) game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, decoration, 1);
        Open(game, 992);
        game.RunUntil(() => Current(game) == nameof(PlaceDecorationTutorial), maxSeconds: 60);
        Assert.Empty(game.Errors);
    }

    /// <summary>Whoever thinks for long at the table doesn't look for their way on the island.</summary>
    [Fact]
    public void No_lesson_of_the_island_is_given_at_the_merge_table()
    {
        using var game = new TradeGame();
        game.MendAll();
        Open(game.Whole, 289);
        game.Whole.RunUntil(() => Current(game.Whole) == nameof(CargoPortTutorial), maxSeconds: 30);
        var (table, hand) = (game.Get<IMergeLaunchManager>(), game.Get<TutorialHandController>());
        table.StartMerge();
        game.Whole.RunUntil(() => Scenes.IsLoaded(MergeTableScene.Name));
        // Looks once a second for a minute, as a lesson or hand that only flashed up would be
        // missed by one look at the end.
        for (var i = 0; i < 60; i++)
        {
            game.Whole.Seconds(1);
            Assert.Null(Current(game.Whole));
            Assert.False(hand.IsShown);
        }

        // Back on the island the interrupted lesson has to begin again by itself; the quest isn't
        // opened anew.
        table.HideMerge(ignoreSave: false);
        game.Whole.RunUntil(() => !table.IsAway);
        game.Whole.RunUntil(() => Current(game.Whole) == nameof(CargoPortTutorial), maxSeconds: 30, "the lesson comes back");
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Whoever_opens_a_barrel_that_cant_be_filled_yet_is_led_back_to_the_first()
    {
        using var game = new TradeGame();
        game.MendAll();
        var (ports, ship, port) = (game.Get<ICargoPortManager>(), game.Berths.Slots[0], game.Building(TradeGame.Port));
        // The ship has to be bought first, since its orders are read on the next line.
        Assert.True(ports.BuyNewVehicle(game.Berths, ship));
        var (first, second) = (ship.Orders[0], ship.Orders[1]);
        // Without the first thing it asks for, the second barrel can't be filled, while the first
        // still can.
        game.Set(second.Requirements[0].Type, second.Requirements[0].SubType, 0);
        Open(game.Whole, 289);
        game.Whole.RunUntil(() => Current(game.Whole) == nameof(CargoPortTutorial), maxSeconds: 30);
        var window = (CargoPortPopup)game.Get<PopupManager>().Show(new CargoPortPopupData(port))!;
        game.Whole.Seconds(1);
        // Chooses the second barrel in the window, against what the lesson wants.
        window.OnSlotItemClick(window.GetVehicles()[0].GetOrderItems().First(barrel => barrel.GetOrderModel() == second));

        var pupil = new Pupil(game.Whole);
        // Two steps of the hand have to be enough to get back to the first barrel and fill it.
        for (var looks = 0; looks < 2; looks++)
        {
            game.Whole.Seconds(1.5f);
            Assert.True(pupil.TryFollow());
        }

        Assert.Equal(CargoOrderState.Completed, first.OrderState);
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void A_ship_that_comes_back_during_a_lesson_calls_after_it()
    {
        using var game = new TradeGame();
        game.MendAll();
        var (ports, ship) = (game.Get<ICargoPortManager>(), game.Berths.Slots[0]);
        Assert.True(ports.BuyNewVehicle(game.Berths, ship));
        // All barrels must be filled before the ship leaves. ToList keeps the loop independent of
        // changes to the orders.
        foreach (var barrel in ship.Orders.ToList()) Assert.True(ports.CompleteOrder(game.Berths, ship, barrel, game.Anywhere));
        Open(game.Whole, 356);
        game.Whole.RunUntil(() => Current(game.Whole) == nameof(TavernTutorial), maxSeconds: 30);
        // Brings the ship back while the tavern's lesson is still active, so its call has to wait.
        Assert.True(ports.SkipTimeWithGem(game.Berths, ship, price: 1));
        game.Whole.Seconds(1);
        // Interrupts the lesson, which clears the way for the call. One second later the port must
        // have its guide.
        game.Get<TutorialManager>().LockInterrupt();
        game.Whole.Seconds(1);
        var port = Scenes.All<CargoPortBuildingItemBehaviour>().Single().MapItem;
        Assert.True(game.Get<IStationaryGuideManager>().HasStationaryGuide(port));
    }

    [Fact]
    public void Whoever_has_no_coins_for_a_hen_is_left_alone_until_they_have()
    {
        using var game = new TradeGame();
        game.MendAll();
        // 19 coins are too few and 60 are enough. The quest stays open in between, so the lesson
        // has to notice the coins by itself.
        game.Set(ExchangeType.Score, ScoreType.Coin, 19);
        Open(game.Whole, 23);
        game.Whole.Seconds(10);
        Assert.Null(Current(game.Whole));
        game.Set(ExchangeType.Score, ScoreType.Coin, 60);
        game.Whole.RunUntil(() => Current(game.Whole) == "AnimalPurchaseTutorial");
    }

    [Fact]
    public void Feed_that_is_ready_before_the_lesson_of_the_mill_is_fetched_from_the_map()
    {
        using var game = new TradeGame();
        game.MendAll();
        var mill = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition.ItemSubType == "Watermill").Definition;
        var feed = game.Get<IBuildingInfoManager>().GetProductionBuildingInfo(mill.ItemSubType).Recipes[0];
        // Sets up the mill's slots, without which nothing could be started in it.
        game.Get<IProductionManager>().InitializeProductionModel(mill);
        Assert.True(game.Get<IProductionManager>().TryStartProduction(mill, feed, out _));
        // Five seconds more than the recipe takes, so the feed is surely ready, and still
        // unfetched, when the lesson begins.
        game.Whole.Seconds(feed.TimeInSeconds + 5);
        Learn(game.Whole, 24, "ProductionTutorial");
    }
}
