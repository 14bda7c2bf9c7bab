/*
 * Checks when a hand is shown to a player who does nothing, what it points at and what makes it go
 * again. Each test brings a small game into some state, lets it rest, usually for 45 seconds or
 * more, and looks at the hand. Several then change one condition, such as coins, stock or a free
 * place, and look again after only a few seconds, because the rest already counts. The Hand
 * property finds the idle guide's own hand in the running game, so a game must have been started
 * before it is read.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Mines.Popup;
using BrindleCove.Game.Buildings.TreeFarms.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Buildings.Farming;
using BrindleCove.Game.Tests.Buildings.Workshops;
using BrindleCove.Game.Tests.Quests;
using BrindleCove.Game.Tutorial.Idle;
using BrindleCove.Game.Tutorial.Lessons;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tests.Tutorial;

public class IdleGuideTests
{
    [Fact]
    public void Somebody_who_rests_before_a_bed_is_shown_by_one_hand_what_to_drag_until_they_touch_the_screen()
    {
        using var farm = new FarmGame();
        var game = farm.Whole;
        farm.Open(0);
        game.Seconds(3);
        game.Get<SignalBus>().Fire(new LevelChangedSignal(20, 21)); // growing doesn't make anybody blind
        game.Loop.Sleep(3600); // the lid of their laptop was shut
        // An hour asleep must not count as rest: five seconds after waking no hand may be there,
        // though far more time has gone by outside.
        game.Seconds(5);
        Assert.DoesNotContain(Scenes.All<TutorialHandController>(), hand => hand.IsShown); // they may be thinking
        game.Seconds(40);
        // The scene may hold more than one hand, so all are searched, and exactly one of them may
        // be showing.
        var shown = Assert.Single(Scenes.All<TutorialHandController>(), hand => hand.IsShown);
        var basket = game.Get<PopupManager>().GetActivePopup<FarmPopup>()!.CollectArea;
        Assert.Equal((1, true), (shown.Sight.Alpha, shown.IsAt(basket.Transform)));
        // A touch in the corner, away from what the hand points at: any touch is to send it away,
        // not just the right one.
        game.Loop.Finger.Tap(new(5, 5));
        game.Seconds(1);
        Assert.DoesNotContain(Scenes.All<TutorialHandController>(), hand => hand.IsShown);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void They_are_shown_a_bed_that_still_wants_seeds_as_long_as_they_can_pay_for_them()
    {
        using var farm = new FarmGame();
        farm.Whole.Tap(FarmGame.Bed(0)); // that brings the harvest of all
        farm.Whole.Seconds(2);
        farm.Sweep("Crop_100", [0]);
        // Makes sure that bed 0 was really sown. Otherwise it would still want seeds itself, and
        // the hand could rightly point there.
        Assert.Equal(FarmState.Producing, farm.StateOf(0));
        farm.Whole.Seconds(45);
        AssertShowsAnotherBed(farm);
        // Beds still want seeds, but without coins there is nothing the player could do, so the
        // hand has to go.
        farm.Give(ExchangeType.Score, ScoreType.Coin, 0);
        farm.Whole.Seconds(2);
        Assert.False(Hand.IsShown);
    }

    [Fact]
    public void They_are_shown_the_next_ripe_bed_unless_the_storage_is_full()
    {
        using var farm = new FarmGame();
        farm.Open(0);
        farm.Sweep("FarmPopupCollectArea", [0]);
        // Wheat alone fills the storage to its capacity. Ripe beds remain, yet nothing could be
        // brought in from them.
        farm.Give(ExchangeType.ResourceItem, FarmGame.Wheat, farm.Get<IInventoryCapacityController>().Capacity);
        farm.Whole.Seconds(50);
        Assert.False(Hand.IsShown);
        farm.Give(ExchangeType.ResourceItem, FarmGame.Wheat, 0);
        // Three seconds are enough here, since the 50 before them were rest already and only the
        // full storage held the hand back.
        farm.Whole.Seconds(3);
        AssertShowsAnotherBed(farm);
    }

    [Fact]
    public void They_are_shown_what_to_drag_to_a_tree()
    {
        using var orchard = OrchardGame.NewGame();
        orchard.Whole.Tap(OrchardGame.FirstBedId);
        orchard.Whole.Seconds(50);
        var popup = orchard.Get<PopupManager>().GetActivePopup<TreeFarmPopup>()!;
        Assert.Equal((true, true), (Hand.IsShown, Hand.IsAt(popup.TreeSelectArea.GetSelectedItem()!.Transform)));
        // The way has a single goal, the tree whose window is open.
        Assert.Equal(Spot.On(popup.MapItem), Assert.Single(Hand.Way));
        Assert.Empty(orchard.Whole.Errors);
    }

    [Fact]
    public void They_are_shown_a_recipe_only_while_the_workshop_has_a_place_for_it()
    {
        using var mill = new WorkshopGame();
        mill.Give(WorkshopGame.Wheat, 12);
        mill.Begin(WorkshopGame.Feed, WorkshopGame.Feed, WorkshopGame.Feed);
        mill.Open();
        mill.Seconds(50);
        Assert.False(Hand.IsShown);
        mill.Seconds(15); // the first is ready, and makes room for the next
        Assert.True(Hand.IsShown);
        // A place is free now, but 2 wheat are too few for another feed. Both the place and the
        // ingredients are needed for the hand.
        mill.Give(WorkshopGame.Wheat, 2);
        mill.Seconds(2);
        Assert.False(Hand.IsShown);
    }

    [Fact]
    public void They_are_shown_the_way_into_the_mine_only_with_a_tool()
    {
        const int lamp = 1680;
        var island = new SmallIsland("TreasureIsland", 2).Square(20);
        island.With(MapItemType.MineBuilding, "Mine", 13, 12, width: 4, height: 4);
        using var game = TestGame.Start(options =>
        {
            options.Island = "TreasureIsland";
            options.Content = content => FurnaceIsland.Add(island, content, "Furnace", prizes: 0);
        });
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, lamp, 0);
        // The id is made of the type, subtype, size and position given to the island above, and
        // has to change with them.
        game.Tap("MineBuilding_Mine_2_13-12");
        game.Seconds(50);
        Assert.True(game.IsShown(nameof(MinePopup)));
        Assert.False(Hand.IsShown);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, lamp, 1);
        game.Seconds(3);
        Assert.True(Hand.IsShown);
    }

    [Fact]
    public void Somebody_new_to_quests_is_shown_the_first_one_until_an_arrow_leads_them()
    {
        using var game = new QuestGame(level: 10);
        var hand = Hand;
        game.Seconds(8);
        Assert.False(hand.IsShown); // the island still shows its name
        game.Loop.Finger.Tap(new(5, 5));
        game.Seconds(10);
        Assert.False(hand.IsShown); // an arrow stands over the first pine
        // Takes the arrow away, so that nothing leads the player any more and the rest can begin
        // to count.
        game.Get<IGuideManager>().ResetGuide();
        game.List.HideDetails(); // that has come by itself
        game.Seconds(45);
        Assert.True(hand.IsShown);
        game.Get<IGuideManager>().AddMapItemGuide(game.RuinOnMap);
        game.Seconds(2);
        Assert.False(hand.IsShown);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// One level from each range. The steps are the same for all three, so only the level can
    /// decide.
    /// </summary>
    [Theory]
    [InlineData(5, false)] // lessons still show them everything
    [InlineData(10, true)]
    [InlineData(23, false)] // they have followed many
    public void Quests_are_shown_to_whoever_is_neither_at_the_beginning_nor_experienced(int level, bool isShown)
    {
        using var game = new QuestGame(level: level);
        game.TapTitleAway();
        game.Seconds(10);
        game.Get<IGuideManager>().ResetGuide();
        game.List.HideDetails();
        game.Seconds(50);
        Assert.Equal(isShown, Hand.IsShown);
    }

    [Fact]
    public void Whoever_looks_on_with_the_mouse_is_left_in_peace_until_they_have_rested()
    {
        using var mill = new WorkshopGame();
        mill.Give(WorkshopGame.Wheat, 12);
        mill.Open();
        // The pointer moves a little each second, from x = 5 to 54, so 50 seconds pass without the
        // player ever resting.
        for (var i = 0; i < 50; i++)
        {
            mill.Game.Loop.Window.Report(new PlatformEvent.MouseMoved(new(5 + i, 5)));
            mill.Seconds(1);
        }

        // Rest counts from the last movement: 20 seconds are too few, 50 in all are enough.
        mill.Seconds(20);
        Assert.False(Hand.IsShown);
        mill.Seconds(30);
        Assert.True(Hand.IsShown);
    }

    /// <summary>The first has had its turn.</summary>
    private static void AssertShowsAnotherBed(FarmGame farm) =>
        Assert.Contains(Assert.Single(Hand.Way), ((int[])[1, 2, 3]).Select(bed => Spot.On(farm.ItemOf(bed))));

    /// <summary>
    /// Looked up at each use, so it belongs to the game that is running. The key is needed to tell
    /// this hand from the one the lessons use.
    /// </summary>
    private static TutorialHandController Hand => Contexts.Of("Main").Resolve<TutorialHandController>(IdleGuideManager.Hand);
}
