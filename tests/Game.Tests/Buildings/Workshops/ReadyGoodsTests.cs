/*
 * Follows finished goods from the mill's roof or its window into the stock, mostly through real
 * taps at places on the screen. Most tests over the map start with HangUpTwo, which leaves two
 * finished feed orders hanging in view, and tap where PlaceOf finds them. Those about the window
 * open it and read the places of its slots. Where a place is stored before a tap, the test is
 * about things not moving under the finger. One feed order takes 3 wheat and 60 seconds and gives
 * 3 feed, which explains the expected counts. The last test uses a sawmill in a TradeGame instead.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.OnMap;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation.Reachability;
using BrindleCove.Game.Quests.List;
using static BrindleCove.Game.Tests.Buildings.Workshops.WorkshopGame;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

/// <summary>What is done hangs over the mill until the player takes it.</summary>
public sealed class ReadyGoodsTests
{
    /// <summary>
    /// Two orders of 3 feed are ready and one of them is tapped, so a count of 6 and an empty plan
    /// mean that the other came along.
    /// </summary>
    [Fact]
    public void One_tap_over_the_mill_fetches_all_that_is_ready()
    {
        using var mill = new WorkshopGame();
        var calls = HangUpTwo(mill);
        mill.Game.Loop.Finger.Tap(PlaceOf(calls[0]));
        mill.Seconds(1);
        Assert.Equal((6, ""), (mill.Count(Feed), mill.Plan));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>
    /// The feed has only just begun, so the tap has nothing to fetch and opens the workshop's
    /// window instead. That must count as arriving, or the arrow would still point at the mill
    /// after the window closes.
    /// </summary>
    [Fact]
    public void Whoever_is_led_to_the_mill_arrives_also_by_a_tap_on_what_is_made_there()
    {
        using var mill = new WorkshopGame();
        mill.Game.TapTitleAway();
        mill.Give(Wheat, 3);
        mill.Begin(Feed);
        mill.Game.Get<ITaskHintHelper>().ShowMapItem(MapItemType.ProductionBuilding, null);
        mill.Game.RunUntil(() => mill.Game.IsShown("ArrowButton"));
        mill.Seconds(2);
        mill.Game.Loop.Finger.Tap(PlaceOf(Scenes.First<GoodsCall>()!));
        mill.Seconds(1);
        Assert.True(mill.Game.IsShown(nameof(ProductionPopup)));
        mill.Game.Press(Key.Escape);
        mill.Seconds(1);
        Assert.False(mill.Game.IsShown("ArrowButton"));
    }

    /// <summary>
    /// The same question is asked at the start and after 62 of 60 seconds, so the hint must look at
    /// the state of the order each time and not merely at where feed is made.
    /// </summary>
    [Fact]
    public void Whoever_is_led_to_what_is_ready_hears_so()
    {
        using var mill = new WorkshopGame();
        mill.Game.TapTitleAway();
        mill.Give(Wheat, 3);
        mill.Begin(Feed);
        Assert.Contains("made here", Ask(), StringComparison.Ordinal);
        mill.Seconds(62);
        Assert.Contains("ready here", Ask(), StringComparison.Ordinal);

        string Ask()
        {
            mill.Game.Get<ITaskHintHelper>().ShowResourceItem(Feed);
            mill.Seconds(0.5f);
            return mill.Game.Get<TooltipComponent>().Text.Text;
        }
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(4)] // they look at what they have got
    public void While_one_fetches_goods_the_next_ones_hang_still(float secondsBetween)
    {
        using var mill = new WorkshopGame();
        var calls = HangUpTwo(mill);
        // Both places are measured before the first tap. The second tap therefore goes to where
        // the goods hung at the beginning, and would miss if they had moved up meanwhile.
        foreach (var place in calls.Select(PlaceOf).ToList())
        {
            mill.Game.Loop.Finger.Tap(place);
            mill.Seconds(secondsBetween);
        }

        Assert.Equal(6, mill.Count(Feed));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>
    /// One of the two is claimed by its slot id, so the other stays behind. Even after 10 seconds
    /// it must hang at its old place, within 1. Hiding and showing the goods lays them out afresh,
    /// and the single one then hangs midway between the two old places.
    /// </summary>
    [Fact]
    public void Goods_that_one_leaves_hanging_only_move_to_the_middle_out_of_sight()
    {
        using var mill = new WorkshopGame();
        var calls = HangUpTwo(mill);
        var (taken, left) = (PlaceOf(calls[0]), PlaceOf(calls[1]));
        // There was room for one only
        Assert.True(mill.Production.TryClaimClaimableSlot(mill.Building, ((ProductionSlotModel)calls[0].Subject!).Id));
        mill.Seconds(10);
        Assert.Equal(left.X, PlaceOf(calls[1]).X, tolerance: 1);
        var visibility = Scenes.First<ProductionProductUIHandler>()!.CollectUIVisibilityLock;
        visibility.Add("Test");
        visibility.Remove("Test");
        mill.Seconds(0.1f);
        Assert.Equal((taken.X + left.X) / 2, PlaceOf(calls[1]).X, tolerance: 1);
    }

    /// <summary>
    /// Goods step aside for the quest's panel and must not jump back under a finger as soon as it
    /// closes. One second after closing they are still aside, and 3 seconds later they are back
    /// exactly where they were.
    /// </summary>
    [Fact]
    public void Goods_that_have_made_way_for_a_quest_are_still_there_when_it_has_just_closed()
    {
        using var mill = new WorkshopGame(hasStory: true);
        mill.Game.TapTitleAway();
        var quests = mill.Game.Get<StoryQuestsArea>();
        mill.Game.RunUntil(() => quests.Rows.TopQuestModel != null);
        var call = HangUpTwo(mill)[0];
        quests.ShowDetails(quests.Rows.TopQuestModel!);
        mill.Seconds(1);
        // The panel has to be open to be measured. It is closed again before the picture moves by
        // the distance from the goods to the middle of its right edge, so that opening it next
        // time covers them and makes them give way.
        var panel = UIUtils.GetWorldRect(quests.Details.Panel.Rect());
        quests.HideDetails();
        mill.Game.Get<ICameraController>().MovePicture(new Vector2(panel.XMax, panel.Center.Y) - PlaceOf(call), 0.1f);
        mill.Seconds(1);
        var before = PlaceOf(call);

        quests.ShowDetails(quests.Rows.TopQuestModel!);
        mill.Seconds(1);
        var aside = PlaceOf(call);
        Assert.True(Vector2.Distance(before, aside) > 20);
        quests.HideDetails();
        mill.Seconds(1);
        Assert.Equal(aside, PlaceOf(call));
        mill.Seconds(3);
        Assert.Equal(before, PlaceOf(call));
    }

    /// <summary>
    /// The three slots are full and one order is done, so dragging a recipe in fetches 3 feed and
    /// spends the last 3 wheat. The tween must exist right after the drag, which shows that this
    /// indirect claim is as visible as a direct one.
    /// </summary>
    [Fact]
    public void Goods_that_make_room_for_a_recipe_are_seen_to_leave()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 12);
        mill.Begin(Feed, Feed, Feed);
        mill.Seconds(61);
        mill.Open();
        mill.Drag(Feed);
        Assert.Equal((3, 0), (mill.Count(Feed), mill.Count(Wheat)));
        Assert.NotNull(Scenes.First<UIRewardTween>());
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>
    /// Wheat and feed share the storage, and the 3 wheat left fill its capacity of 3. A new feed
    /// order takes those 3 out, so the 3 finished feed fit in. A plank order frees nothing there
    /// and fails with CannotCommit, and then the stock must be untouched: no feed fetched and no
    /// wood spent.
    /// </summary>
    [Theory]
    [InlineData(Feed, true)] // its wheat leaves as much room as the finished feed takes
    [InlineData(Plank, false)] // wood lies elsewhere
    public void A_full_storage_takes_in_goods_only_for_a_recipe_that_makes_room_there(int next, bool hasRoom)
    {
        using var mill = new WorkshopGame();
        mill.LetTakeRoom(Wheat, Feed);
        mill.Give(Wood, 3);
        mill.Give(Wheat, 12);
        mill.Begin(Feed, Feed, Feed);
        mill.Seconds(61);
        mill.Game.Get<MainInventoryCapacityController>().SetCapacity(3);
        Assert.Equal(hasRoom, mill.Production.TryStartProduction(mill.Building, mill.Recipe(next), out var reason));
        Assert.Equal(hasRoom ? StartProductionChecker.FailReason.None : StartProductionChecker.FailReason.CannotCommit, reason);
        Assert.Equal(hasRoom ? (3, 0, 3) : (0, 3, 3), (mill.Count(Feed), mill.Count(Wheat), mill.Count(Wood)));
    }

    /// <summary>
    /// The same spot is first a button that costs gems and then one that fetches goods, so a double
    /// click could do both. Confirmation is turned off so that a single click pays at once.
    /// </summary>
    [Fact]
    public void A_second_click_neither_fetches_nor_finishes_what_the_player_did_not_mean()
    {
        using var mill = new WorkshopGame();
        mill.Game.Get<GemButtonManager>().GemConfirmationEnabled = false;
        mill.Give(Wheat, 30);
        mill.Begin(Feed, Feed, Feed);
        mill.Open();
        // Each place takes its X from a slot and its Y from the finish button, and is measured
        // once, so later clicks hit the same spot whatever lies there by then.
        var places = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.SlotArea.GetSlotItems()
            .ConvertAll(item => UIUtils.GetWorldRectCenter(item.RectTransform) with { Y = mill.Game.PlaceOf("FinishButton").Y });
        var price = mill.Production.GetSlotCompletionGemCost(mill.Building, mill.Model.Slots.MinBy(slot => slot.ProducingStartOrder)!);
        var gems = mill.Gems;
        // The first click pays. The second comes 0.3 seconds later, when the goods already lie
        // there, and must do nothing. The next one, about 0.6 seconds after the payment, is meant
        // and fetches them.
        for (var i = 0; i < 2; i++) // the goods come to light under the second one
        {
            Click(0);
            Assert.Equal((gems - price, 0), (mill.Gems, mill.Count(Feed)));
        }

        Click(0);
        Assert.Equal((gems - price, 3), (mill.Gems, mill.Count(Feed)));
        // The goods have just left, and this click must not pay for an order that takes their
        // place.
        Click(0);
        Assert.Equal((gems - price, 3), (mill.Gems, mill.Count(Feed)));

        // At rest those at work move up.
        mill.Seconds(3);
        Click(0);
        // The price depends on the order and its remaining time, so the test asks only that more
        // gems are gone.
        Assert.True(mill.Gems < gems - price);
        // After 62 seconds the third order is done too, while the second still waits at the first
        // place. The click on the second place fetches one order, so the count is 3+3=6 and not 9,
        // and repeating it adds nothing.
        mill.Seconds(62);
        Click(1);
        Assert.Equal(6, mill.Count(Feed));
        Click(1);
        Assert.Equal(6, mill.Count(Feed));
        Assert.Empty(mill.Game.Errors);

        void Click(int place)
        {
            mill.Game.Loop.Finger.Tap(places[place]);
            mill.Seconds(0.3f);
        }
    }

    /// <summary>However long they take from one to the next.</summary>
    [Fact]
    public void Ready_goods_stay_where_they_are_until_they_are_taken()
    {
        // After 125 seconds both orders are done before the window opens. Both places are stored
        // at the start, and 4 seconds pass after each tap, longer than the rest after which
        // running work moves up in the test above. Ready goods must not do the same.
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 6);
        mill.Begin(Feed, Feed);
        mill.Seconds(125);
        mill.Open();
        var places = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.SlotArea.GetSlotItems()
            .FindAll(item => item.IsClaimable).ConvertAll(item => UIUtils.GetWorldRectCenter(item.ClaimButton!.Rect()));
        Assert.Equal(2, places.Count);
        foreach (var place in places)
        {
            mill.Game.Loop.Finger.Tap(place);
            mill.Seconds(4);
        }

        Assert.Equal(6, mill.Count(Feed));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>
    /// The first order becomes ready while the window is open, and the second is still being made.
    /// Resizing arranges the slots anew, which must not put the running one in front. The button's
    /// place is read again after the resize, since the old one no longer holds.
    /// </summary>
    [Fact]
    public void Ready_goods_stay_first_also_when_the_window_changes_its_size()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 6);
        mill.Begin(Feed, Feed);
        mill.Open();
        mill.Seconds(61);
        var places = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!.SlotArea;
        Assert.True(places.GetSlotItems()[0].IsClaimable);
        mill.Game.Loop.Window.Resize(new(1024, 768));
        mill.Seconds(0.5f);
        Assert.True(places.GetSlotItems()[0].IsClaimable);
        mill.Game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(places.GetSlotItems()[0].ClaimButton!.Rect()));
        mill.Seconds(0.5f);
        Assert.Equal(3, mill.Count(Feed));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>
    /// The tap during the fuse must be ignored and not merely put off, so the count is still 0
    /// after 6 more seconds. The same tap then fetches both orders, which shows that the goods have
    /// survived and can be reached again.
    /// </summary>
    [Fact]
    public void Nobody_fetches_goods_while_dynamite_burns_beside_the_mill()
    {
        using var mill = new WorkshopGame();
        var place = PlaceOf(HangUpTwo(mill)[0]);
        mill.Game.Get<IPowerUpManager>().CreatePowerUp(new(3, 0, 3), Quaternion.Identity, PowerUpType.DynamiteSmall, new(3, 3));
        mill.Seconds(1);
        mill.Game.Loop.Finger.Tap(place);
        mill.Seconds(6);
        Assert.Equal(0, mill.Count(Feed));
        mill.Game.Loop.Finger.Tap(place);
        mill.Seconds(1);
        Assert.Equal(6, mill.Count(Feed));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>
    /// Two orders on one line need 120 seconds, so both are done after 130. The last second lets
    /// the goods settle after the camera has moved, because callers tap at the places they read
    /// from the result.
    /// </summary>
    private static List<GoodsCall> HangUpTwo(WorkshopGame mill)
    {
        mill.Give(Wheat, 6);
        mill.Begin(Feed, Feed);
        mill.Seconds(130);
        mill.Game.Get<ICameraController>().SetPositionAndZoom(new(14, 16), 1); // clear of the counters, which take their own touches
        mill.Seconds(1);
        return [.. Scenes.All<GoodsCall>()];
    }

    /// <summary>
    /// Gives the place of the button at this moment, in the coordinates that Finger.Tap takes. A
    /// stored result does not follow the goods when they move.
    /// </summary>
    private static Vector2 PlaceOf(GoodsCall call) => UIUtils.GetWorldRectCenter(call.Button.Rect());

    /// <summary>A new version may ask for a higher level, or no way leads there any more. What was paid for isn't lost.</summary>
    [Fact]
    public void Whoever_can_no_longer_use_a_workshop_gets_what_was_begun_there()
    {
        // Within this method the name hides the Plank that the theory above uses.
        const int Plank = 2070;
        using var trade = new TradeGame();
        var sawmill = trade.Building("ProductionBuilding_Sawmill_1_1");
        // The first way to lose the workshop is a path that can no longer be opened, and it takes
        // effect while the game runs. Two orders give 2 planks, although no time was allowed for
        // making them.
        Begin(hasLevel: true);
        trade.Get<SignalBus>().Fire(new CannotOpenPathSignal(sawmill.Rect.Position));
        trade.Whole.Seconds(1);
        Assert.Equal((TradeGame.Stock + 2, true), (trade.Whole.Count(Plank), trade.Whole.IsShown("RewardPopup")));

        trade.Get<PopupManager>().HideActivePopups();
        // The second way is a level that is too low, which is noticed when the game opens. The
        // first start adds 2 more planks and frees the slots, and the second start must find
        // nothing left to hand out.
        Begin(hasLevel: false);
        for (var start = 0; start < 2; start++)
        {
            trade.Whole.CloseFor(10);
            trade.Whole.Seconds(1);
            Assert.Equal(TradeGame.Stock + 4, trade.Whole.Count(Plank));
            Assert.DoesNotContain(trade.Get<IProductionManager>().GetSlots(sawmill), slot => slot.IsOccupied);
        }

        Assert.Empty(trade.Whole.Errors);

        void Begin(bool hasLevel)
        {
            var (work, infos) = (trade.Get<IProductionManager>(), trade.Get<IBuildingInfoManager>());
            work.InitializeProductionModel(sawmill);
            var recipe = infos.GetProductionBuildingInfo(sawmill.ItemSubType).Recipes.Single(recipe => recipe.Product == Plank);
            for (var i = 0; i < 2; i++) Assert.True(work.TryStartProduction(sawmill, recipe, out _));
            // The level drops only after both orders have begun, so that they are started while
            // the workshop may still be used.
            if (!hasLevel) trade.Get<LevelManager>().SetLevel(10);
        }
    }
}
