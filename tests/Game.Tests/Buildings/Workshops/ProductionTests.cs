/*
 * Plays a mill through WorkshopGame, which hands out stock, begins recipes and lets seconds pass,
 * and then checks stock, slots and what hangs over the map. The usual path is Give, Begin, Seconds
 * and then a claim through mill.Production. Plan names each order by item number and seconds left,
 * with 0 for goods that wait to be fetched. The expected numbers rest on two recipes: feed (160)
 * turns 3 wheat into 3 feed in 60 seconds, and flour (170) turns 4 wheat into 2 flour in 90.
 * CloseFor lets time pass while the game is closed, and what was begun must still add up
 * afterwards.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.OnMap;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;
using static BrindleCove.Game.Tests.Buildings.Workshops.WorkshopGame;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

public sealed class ProductionTests
{
    /// <summary>
    /// Of 10 wheat, feed takes 3 and flour 4, so the 3 left are too few for another flour. Both
    /// share one line, so flour ends at 60+90=150, and 61 seconds later 89 remain. The id -1 names
    /// no particular slot, and claiming with it fails once nothing is ready.
    /// </summary>
    [Fact]
    public void A_recipe_takes_its_ingredients_and_its_time_and_then_waits_to_be_fetched()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 10);
        mill.Begin(Feed, Flour);
        Assert.Equal((3, "160 60, 170 150"), (mill.Count(Wheat), mill.Plan));
        Assert.False(mill.Production.TryStartProduction(mill.Building, mill.Recipe(Flour), out var reason));
        Assert.Equal(StartProductionChecker.FailReason.RecipeNotReady, reason);

        mill.Seconds(61);
        Assert.Equal([ProductionSlotState.Complete, ProductionSlotState.Producing], [mill.Slot(Feed).State, mill.Slot(Flour).State]);
        Assert.True(mill.Production.TryClaimClaimableSlot(mill.Building, -1));
        Assert.False(mill.Production.TryClaimClaimableSlot(mill.Building, -1));
        Assert.Equal((3, "170 89"), (mill.Count(Feed), mill.Plan));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>A new version may have moved its recipe while the player was away.</summary>
    [Fact]
    public void What_only_another_workshop_makes_by_now_still_shows_how_far_it_is()
    {
        // The recipe leaves the mill's list for an invented bakery while its order is still
        // running. After 29 of 60 seconds the bar should stand near 0.48, which it can do only if
        // the recipe's time is still found outside the mill's own list.
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 3);
        mill.Begin(Feed);
        var workshops = mill.Game.Get<IBuildingInfoManager>().GetProductionBuildingInfoCollection().ProductionBuildings;
        var feed = mill.Recipe(Feed);
        workshops[0].Recipes.Remove(feed);
        workshops.Add(new() { Type = "Bakery", Recipes = [feed] });
        mill.Seconds(29);
        mill.Open();
        Assert.InRange(Scenes.First<DeedCountdown>()!.Bar.Mask.Rect().AnchorMax.X, 0.45f, 0.55f);
    }

    /// <summary>
    /// After 100 seconds away the feed is done, and after a week both flours are too. Fetching the
    /// flours by slot id leaves the oldest order for last. The final counts, 3 feed and 2+2 flour
    /// from 11 wheat, show that neither the order of claims nor another restart costs any goods.
    /// </summary>
    [Fact]
    public void Work_goes_on_while_the_game_is_closed_and_nothing_vanishes()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 11);
        mill.Begin(Feed, Flour, Flour);
        mill.Game.CloseFor(100);
        mill.Seconds(2);
        Assert.Equal(ProductionSlotState.Complete, mill.Slot(Feed).State);

        // The later ones are fetched first, which must not make the older one worthless.
        mill.Game.CloseFor(7 * 24 * 3600);
        mill.Seconds(2);
        // ToList fixes the choice of slots before the first claim, because claiming changes the
        // slots that the query reads.
        foreach (var slot in mill.Model.Slots.Where(slot => slot.ResourceItemType == Flour).ToList())
            Assert.True(mill.Production.TryClaimClaimableSlot(mill.Building, slot.Id));
        mill.Game.CloseFor(10);
        Assert.True(mill.Production.TryClaimClaimableSlot(mill.Building, -1));
        Assert.Equal((0, 3, 4), (mill.Count(Wheat), mill.Count(Feed), mill.Count(Flour)));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>
    /// Without its timers the work begins anew when the game opens again: feed with 60 seconds and
    /// flour queued behind it, so a little under 150 remain for the flour. Were the two started
    /// side by side, flour would show about 90 and miss the range.
    /// </summary>
    [Fact]
    public void A_recipe_whose_timer_got_lost_is_made_all_the_same()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 7);
        mill.Begin(Feed, Flour);
        mill.Game.Get<TimerManager>().DeleteWholeGroup("ProductionManager-MapTreasureIsland");
        mill.Game.CloseFor(1);
        mill.Seconds(2);
        Assert.InRange(mill.Production.GetRemainingTime(mill.Building, mill.Slot(Flour)), 140, 150); // after the feed
        mill.Seconds(151);
        Assert.All([Feed, Flour], product => Assert.Equal(ProductionSlotState.Complete, mill.Slot(product).State));
    }

    /// <summary>
    /// The listener throws in the middle of the claim, and the exception reaches the caller. By
    /// then the stock must have grown and the slot must be empty, and both must be in the save.
    /// Otherwise the restart would bring the goods back for a second claim, or lose them.
    /// </summary>
    [Fact]
    public void Goods_are_fetched_once_even_if_whoever_hears_of_it_fails()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 3);
        mill.Begin(Feed);
        mill.Seconds(62);
        mill.Game.Get<SignalBus>().Subscribe<ProductionClaimedSignal>(
            () => throw new InvalidOperationException("Nobody catches the goods"));
        Assert.Throws<InvalidOperationException>(() => mill.Production.TryClaimClaimableSlot(mill.Building, -1));
        mill.Game.SaveAndKill();
        Assert.Equal((3, ""), (mill.Count(Feed), mill.Plan));
    }

    /// <summary>
    /// Finishing the feed at once takes its 60 seconds off the whole queue, so the flours go from
    /// 150 and 240 to 90 and 180. The finished feed stays in its slot at 0 until it is fetched, and
    /// paying for it again is refused without taking gems.
    /// </summary>
    [Fact]
    public void Gems_finish_what_is_made_once_and_let_the_next_one_move_up()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 11);
        mill.Begin(Feed, Flour, Flour);
        var (gems, feed) = (mill.Gems, mill.Slot(Feed));
        var price = mill.Production.GetSlotCompletionGemCost(mill.Building, feed);
        Assert.True(mill.Production.CompleteSlotWithGem(mill.Building, feed));
        Assert.Equal((gems - price, "160 0, 170 90, 170 180"), (mill.Gems, mill.Plan));

        // A question that was answered too late.
        Assert.False(mill.Production.CompleteSlotWithGem(mill.Building, feed));
        Assert.Equal(gems - price, mill.Gems);

        // They pay what they were shown, also when an event has lowered that.
        Assert.True(mill.Production.CompleteSlotWithGem(mill.Building, mill.Slot(Flour), agreedPrice: 1));
        Assert.Equal(gems - price - 1, mill.Gems);
    }

    /// <summary>
    /// All 11 wheat are in use, so the 4 in stock afterwards come from the cancelled flour alone.
    /// The running flour keeps its 89 seconds, and ProductionAmounts falls back to the 2 of the one
    /// flour order left. Cancelling finished feed changes nothing, or its wheat would come back
    /// although the goods can still be fetched.
    /// </summary>
    [Fact]
    public void A_cancelled_order_gives_back_what_it_took_and_touches_no_other()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 11);
        mill.Begin(Feed, Flour, Flour);
        mill.Seconds(61);
        // The highest ProducingStartOrder picks the flour that still waits, not the one that began
        // when the feed was done.
        var second = mill.Model.Slots.Where(slot => slot.ResourceItemType == Flour).MaxBy(slot => slot.ProducingStartOrder)!;
        mill.Production.RefreshCanceledOrder(mill.Building, second);
        Assert.Equal((4, "160 0, 170 89"), (mill.Count(Wheat), mill.Plan));
        Assert.Equal(2, mill.Model.ProductionAmounts[Flour]);
        mill.Production.RefreshCanceledOrder(mill.Building, mill.Slot(Feed)); // it is done
        Assert.Equal(4, mill.Count(Wheat));
    }

    /// <summary>
    /// Two things that move on their own are brought near the goods: a button of the HUD, set 50 to
    /// the right of their centre, and the arrow of a hint. Each gets time to settle before the
    /// rectangles are compared.
    /// </summary>
    [Fact]
    public void Neither_an_arrow_nor_a_button_hides_the_goods_that_wait()
    {
        using var mill = new WorkshopGame();
        mill.Game.TapTitleAway();
        mill.Give(Wheat, 3);
        mill.Begin(Feed);
        mill.Seconds(61);
        var button = mill.Game.Get<SettingsArea>().Button;
        button.Transform.Position = new(Goods().Center + new Vector2(50, 0), 0); // as if the island had been moved
        mill.Seconds(1);
        Assert.False(AreaOf(button).Overlaps(Goods()));

        mill.Game.Get<ITaskHintHelper>().ShowMapItem(MapItemType.ProductionBuilding, null);
        mill.Game.RunUntil(() => mill.Game.IsShown("ArrowButton"));
        mill.Seconds(2);
        Assert.False(AreaOf(Scenes.First<WorldArrowComponent>()!.Button).Overlaps(Goods()));

        static Rect AreaOf(Component thing) => UIUtils.GetWorldRect(thing.Rect());
        // The goods' rectangle is made smaller by 1 on each side, so that edges which merely touch
        // or are rounded do not count as overlapping.
        static Rect Goods()
        {
            var face = AreaOf(Scenes.First<GoodsCall>()!.Button);
            return new(face.X + 1, face.Y + 1, face.Width - 2, face.Height - 2);
        }
    }

    /// <summary>
    /// The zoom changes from 0 to 1 while the lock hides the goods, so they miss the change as it
    /// happens. The scale they return with must equal the one they get when the same change is made
    /// in full view. The check that far is smaller than near makes sure that zoom affects the scale
    /// at all.
    /// </summary>
    [Fact]
    public void Goods_that_were_hidden_while_the_view_changed_come_back_in_its_size()
    {
        using var mill = new WorkshopGame();
        mill.Game.TapTitleAway();
        mill.Give(Wheat, 3);
        mill.Begin(Feed);
        mill.Seconds(61);
        var (camera, hiding) = (mill.Game.Get<ICameraController>(), mill.Game.Get<ProductionProductUIHandler>().CollectUIVisibilityLock);
        camera.SetPositionAndZoom(new(14, 16), 0);
        var near = Scenes.First<GoodsCall>()!.GetXScale();
        hiding.Add("test");
        camera.SetPositionAndZoom(new(14, 16), 1);
        hiding.Remove("test");
        var far = Scenes.First<GoodsCall>()!.GetXScale();
        Assert.True(far < near);
        camera.SetPositionAndZoom(new(14, 16), 0);
        camera.SetPositionAndZoom(new(14, 16), 1);
        Assert.Equal(Scenes.First<GoodsCall>()!.GetXScale(), far);
    }

    /// <summary>
    /// Finished goods keep the mill awake, even while its open window hides them. Snoring begins
    /// once they are fetched and no order is left, and it stops when the camera moves the roof
    /// under the counters.
    /// </summary>
    [Fact]
    public void A_mill_snores_only_while_no_goods_wait_and_never_behind_the_counters()
    {
        using var mill = new WorkshopGame();
        mill.Game.TapTitleAway();
        var camera = mill.Game.Get<ICameraController>();
        camera.SetPositionAndZoom(new(14, 16), 1);
        // No ruin any more
        mill.Game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(mill.Building.Rect.Position)!.StageRoots[^1]
            .SetActive(true);
        mill.Give(Wheat, 3);
        mill.Begin(Feed);
        mill.Seconds(61);
        Assert.False(IsSnoring());
        mill.Game.Tap(Place); // its window hides the goods over the roof
        mill.Seconds(1);
        Assert.False(IsSnoring());
        mill.Game.Press(Key.Escape);
        Assert.True(mill.Production.TryClaimClaimableSlot(mill.Building, -1));
        mill.Seconds(1);
        Assert.True(IsSnoring());
        camera.SetPositionAndZoom(new(8, 8), 0); // its roof lies under the counters, and a letter would look like one of their signs
        Assert.False(IsSnoring());

        // Each call lets half a second pass, so that letters can appear or fade before they are
        // looked at. A letter counts only if it is active and not fully transparent, since one
        // that has faded out may still be in the scene.
        bool IsSnoring()
        {
            mill.Seconds(0.5f);
            return Scenes.All<SleepLetter>().Any(letter => letter.Object.ActiveInHierarchy && letter.Tint.A > 0);
        }
    }

    /// <summary>
    /// Flour is in reach from the start, but the sun loaf needs the third upgrade. The production
    /// model is set up before the upgrades, since this mill has not been opened in the game.
    /// </summary>
    [Fact]
    public void The_sun_loaf_is_out_of_reach_until_the_mill_has_grown_enough_for_it()
    {
        using var trade = new TradeGame();
        var mill = trade.Building("ProductionBuilding_Watermill_1_1");
        var (goods, upgrades) = (trade.Get<GoodsInReach>(), trade.Get<IBuildingUpgradeManager>());
        Assert.Equal((true, false), (goods.Contains(Flour), goods.Contains(SunLoaf)));
        trade.Get<IProductionManager>().InitializeProductionModel(mill);
        for (var stage = 0; stage < 3; stage++) upgrades.UpgradeTheBuilding(mill);
        Assert.True(goods.Contains(SunLoaf));
    }

    /// <summary>
    /// Three orders fill the three slots, so the fourth is refused although 3 wheat are left for
    /// it. Once the first is done, beginning another fetches it and uses its place. The new order
    /// queues behind the others: 120-61=59, 180-61=119 and 119+60=179.
    /// </summary>
    [Fact]
    public void Where_no_place_is_free_finished_goods_are_fetched_first()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 12);
        mill.Begin(Feed, Feed, Feed);
        Assert.False(mill.Production.TryStartProduction(mill.Building, mill.Recipe(Feed), out var reason));
        Assert.Equal(StartProductionChecker.FailReason.NotEnoughSlots, reason);
        mill.Seconds(61);
        mill.Begin(Feed);
        Assert.Equal((0, 3, "160 59, 160 119, 160 179"), (mill.Count(Wheat), mill.Count(Feed), mill.Plan));
    }

    /// <summary>
    /// The limit counts goods, including those still being made, and is reached when one more batch
    /// would go beyond it. After one batch 3+3=6 fits into 8, after two 6+3=9 does not. Cancelling
    /// one takes its 3 off the count again.
    /// </summary>
    [Fact]
    public void A_recipe_with_a_limit_is_made_only_as_often_and_what_is_called_off_doesnt_count()
    {
        using var mill = new WorkshopGame();
        var recipe = mill.Recipe(Feed);
        recipe.ProductLimit = 8; // it makes three at a time
        mill.Give(Wheat, 6);
        mill.Begin(Feed);
        Assert.False(mill.Production.IsProductLimitReached(mill.Building, recipe));
        mill.Begin(Feed);
        Assert.True(mill.Production.IsProductLimitReached(mill.Building, recipe));
        mill.Production.RefreshCanceledOrder(mill.Building, mill.Slot(Feed));
        Assert.False(mill.Production.IsProductLimitReached(mill.Building, recipe));
    }

    /// <summary>
    /// The first upgrade halves the time of work that has not begun: 60+45=105 and 105+45=150. The
    /// second adds a line and a fourth slot, so one flour starts at once and ends at 45, and the
    /// other follows it to 90. The third unlocks the sun loaf and is the last.
    /// </summary>
    [Fact]
    public void Each_improvement_can_be_felt_also_after_a_restart()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 30);
        mill.Begin(Feed, Flour, Flour);
        mill.Upgrades.UpgradeTheBuilding(mill.Building);
        Assert.Equal("160 60, 170 105, 170 150", mill.Plan); // what has begun keeps its time

        mill.Upgrades.UpgradeTheBuilding(mill.Building);
        Assert.Equal("160 60, 170 45, 170 90", mill.Plan);
        Assert.Equal(4, mill.Model.Slots.Count);

        // The restart shows that the gains follow from the saved stage: feed now takes 30 seconds,
        // and the extra slot is neither lost nor added twice.
        mill.Game.CloseFor(10);
        Assert.Equal((30, 1, 4), (mill.Production.GetRecipeTime(mill.Building, mill.Recipe(Feed)),
            mill.Production.GetExtraSlotCount(mill.Building), mill.Model.Slots.Count));
        Assert.False(mill.Upgrades.CanUpgradeBuilding(mill.Building)); // the next one needs level 99
        Assert.True(mill.Production.IsSuperProductLocked(mill.Building, SunLoaf));
        // UpgradeTheBuilding does not ask CanUpgradeBuilding, so the test can pass the level that
        // has just barred the way. Callers that must respect the level have to ask first.
        mill.Upgrades.UpgradeTheBuilding(mill.Building);
        Assert.False(mill.Production.IsSuperProductLocked(mill.Building, SunLoaf));
        Assert.True(mill.Upgrades.IsMaxStageReached(mill.Building));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>With a finger one can't ask later. While the workshop's window is open, nothing is seen over it.</summary>
    [Fact]
    public void How_long_work_takes_is_told_when_the_player_sees_the_island_again()
    {
        // The order is begun with the window open and the time is looked for after Escape. At the
        // last check 17 of the flour's 90 seconds have passed, so the text is gone because its
        // showing has ended, not because the work has.
        using var mill = new WorkshopGame();
        mill.Game.TapTitleAway();
        mill.Give(Wheat, 4);
        mill.Open();
        mill.Begin(Flour);
        mill.Seconds(10);
        mill.Game.Press(Key.Escape);
        mill.Game.Loop.Window.Report(new PlatformEvent.MouseMoved(new(5, 5)));
        mill.Seconds(2);
        Assert.True(IsTold());
        mill.Seconds(5);
        Assert.False(IsTold());
        Assert.Empty(mill.Game.Errors);

        static bool IsTold() => Scenes.First<GoodsCall>()!.TimeText!.Object.ActiveInHierarchy;
    }

    /// <summary>
    /// With one line the flour merely waits, so the feed alone hangs over the mill. The second
    /// upgrade brings the second line, and the flour must then appear without a restart or a new
    /// order.
    /// </summary>
    [Fact]
    public void A_second_line_is_seen_over_a_busy_mill_at_once()
    {
        using var mill = new WorkshopGame();
        mill.Give(Wheat, 7);
        mill.Begin(Feed, Flour);
        mill.Seconds(1);
        Assert.Equal([Feed], Called());
        for (var step = 0; step < 2; step++) mill.Upgrades.UpgradeTheBuilding(mill.Building);
        mill.Seconds(1);
        Assert.Equal([Feed, Flour], Called());
        Assert.Empty(mill.Game.Errors);

        // Sorting by item number makes the comparison independent of the order in which the scene
        // yields its objects.
        static IEnumerable<int> Called() =>
            Scenes.All<GoodsCall>().Select(call => ((ProductionSlotModel)call.Subject!).ResourceItemType).Order();
    }

    /// <summary>
    /// At the highest stage no step is left that could use the 5 of 9 wood put into the save here.
    /// Opening the game returns them to the stock. The second restart proves that the record is
    /// cleared as well, since otherwise each start would pay out 5 more.
    /// </summary>
    [Fact]
    public void What_was_handed_over_for_a_step_that_content_has_dropped_comes_back()
    {
        using var mill = new WorkshopGame();
        while (!mill.Upgrades.IsMaxStageReached(mill.Building)) mill.Upgrades.UpgradeTheBuilding(mill.Building);
        var parts = new PartialProgressModel([new(ExchangeType.ResourceItem, Wood, 9)]);
        parts.GivenExchanges[0].Value = 5;
        mill.Model.SetPartialProgressData(parts);
        var wood = mill.Count(Wood);
        mill.Game.CloseFor(10);
        Assert.Equal(wood + 5, mill.Count(Wood));
        mill.Game.CloseFor(10);
        Assert.Equal(wood + 5, mill.Count(Wood));
        Assert.Empty(mill.Game.Errors);
    }

    /// <summary>
    /// The production model is deliberately not initialized here, so the quest must look at a
    /// sawmill that has no orders or slots of its own yet. It calls as soon as the building is
    /// there, and stops once one wood is in stock.
    /// </summary>
    [Fact]
    public void A_quest_calls_for_the_first_goods_of_a_workshop_that_nobody_has_opened_yet()
    {
        const int SawmillAndFirewood = 2016;
        const int Blade = 1150;
        using var trade = new TradeGame();
        trade.Set(ExchangeType.ResourceItem, Blade, 0); // or the ruin would call
        trade.Whole.Reopen(SawmillAndFirewood);
        Assert.False(IsCalling());
        trade.Building("ProductionBuilding_Sawmill_1_1");
        Assert.True(IsCalling());
        trade.Set(ExchangeType.ResourceItem, Wood, 1);
        Assert.False(IsCalling());

        bool IsCalling() => trade.Get<IStoryQuestManager>() is var story
            && story.IsAnyTaskReady(story.GetStoryQuestModel(SawmillAndFirewood)!);
    }

    /// <summary>Also one whose save still counts them, as those of older versions do.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_step_in_content_does_not_give_back_what_the_last_one_has_cost(bool isOldSave)
    {
        // Two upgrades leave one step, towards which 4 wood are handed over. That step is then
        // completed, so the wood is spent, unlike in the test above, where the step never took
        // place.
        using var mill = new WorkshopGame();
        mill.Upgrades.UpgradeTheBuilding(mill.Building);
        mill.Upgrades.UpgradeTheBuilding(mill.Building);
        mill.Give(Wood, 4);
        Steps().PartialGiveIngredients(mill.Building, new(ExchangeType.ResourceItem, Wood, 4));
        var parts = Steps().GetPartialProgressModel(mill.Building)!;
        mill.Upgrades.UpgradeTheBuilding(mill.Building);
        Assert.True(mill.Upgrades.IsMaxStageReached(mill.Building));
        // The old save is imitated by putting the used-up record back into the model before the
        // restart.
        if (isOldSave)
        {
            mill.Model.SetPartialProgressData(parts);
            mill.Game.CloseFor(10);
        }

        // The content grows by a step that also asks for wood. The full 9 must be open, not 9-4=5,
        // and the stock must stay at 0, because the 4 belonged to the step before.
        Steps().GetUpgradeInfoList(mill.Building).Add(new() { RequiredItems = [new(ExchangeType.ResourceItem, Wood, 9)] });
        var next = Steps().GetPartialProgressModel(mill.Building)!;
        Assert.Equal((0, 9), (mill.Count(Wood), next.GetCap(ExchangeType.ResourceItem, Wood)));
        Assert.Empty(mill.Game.Errors);

        // The manager is asked for on each call, so none is kept across CloseFor.
        IUpgradeableBuildingManager Steps() => mill.Upgrades.GetIUpgradeableBuildingManager(MapItemType.ProductionBuilding)!;
    }
}
