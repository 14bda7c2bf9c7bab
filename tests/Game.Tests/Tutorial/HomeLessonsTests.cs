/*
 * Plays the first lessons of the home island in a running game and checks what becomes of a lesson
 * when the player leaves it, strays from it or does more than it asks. A test starts a game,
 * brings it to a quest with Reopen or JumpTo, and lets a Pupil or FollowUntil obey the lesson up
 * to the moment of interest. Then it acts through a simulated finger, key or wheel. Game time has
 * to be moved on after each input, by Seconds, Frames or RunUntil, before the outcome can be
 * asserted. Each test owns its game and ends with a check that game.Errors is empty.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tutorial;
using BrindleCove.Game.Tutorial.Lessons.Home;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot.Hands;
using static BrindleCove.Game.Tests.Tutorial.HomeLesson;

namespace BrindleCove.Game.Tests.Tutorial;

public class HomeLessonsTests
{
    /// <summary>
    /// Harvest to Voyage are quest numbers, passed to Reopen, JumpTo, Learn or IsQuestGuideActive.
    /// They have to agree with the quests the game loads.
    /// </summary>
    private const int Harvest = 12;
    private const int Market = 15;
    private const int Sowing = 17;
    private const int FirstCustomer = 14;
    private const int TracesOfHens = 2001;
    private const int Milling = 24;
    private const int Voyage = 41;
    /// <summary>
    /// Not a quest but an item: the subtype under ExchangeType.ResourceItem, which is also compared
    /// with the SubType of what customers want.
    /// </summary>
    private const int Wheat = 80;

    /// <summary>
    /// The three rows differ only in the input that closes the window. What comes before and after
    /// is shared, so each way out has to meet the same end.
    /// </summary>
    [Theory]
    [InlineData("cross")]
    [InlineData("key")]
    [InlineData("beside")]
    public void Every_way_out_of_a_window_works_in_a_lesson_which_never_comes_back_then(string way)
    {
        using var game = StartAt(TradeGame.Coop);
        var (pupil, popups, lessons) = (new Pupil(game), game.Get<PopupManager>(), game.Get<ITutorialManager>());
        GiveFor(game, Coop);
        game.Reopen(Coop);
        // One step of the lesson is followed per look, for at most 20 looks of 1.5 seconds, 30
        // seconds in all. A look that falls where no lesson is active only waits.
        for (var looks = 0; looks < 20 && !popups.IsOpen<RestorationPopup>(); looks++)
        {
            game.Seconds(1.5f);
            if (lessons.IsAnyTutorialActive()) pupil.TryFollow();
        }

        game.Seconds(2);
        // The lesson must be running before the window is closed. Without this, the last check
        // would also hold for a lesson that had never begun.
        Assert.True(lessons.IsAnyTutorialActive());
        // The cross is the default case. It is tapped at its centre on the screen instead of being
        // called, so a lesson that swallowed touches would be noticed.
        if (way == "key") game.Press(Key.Escape);
        else if (way == "beside") ClickBeside(game);
        else game.Loop.Finger.Tap(UIUtils.GetWorldRect(popups.GetActivePopup<RestorationPopup>()!.Frame().CloseButton.Rect()).Center);

        game.Seconds(1.5f);
        Assert.False(popups.IsAnyPopupOpen());
        // A single look right after closing would miss a lesson that comes back late, so 40
        // seconds pass before it is asked for again.
        game.Seconds(40);
        Assert.False(lessons.IsAnyTutorialActive());
        Assert.Empty(game.Errors);
    }

    /// <summary>Its window covers the whole screen, unseen, and closes when the finger leaves.</summary>
    [Fact]
    public void Whoever_clicks_beside_a_bed_goes_on_without_its_lesson()
    {
        using var game = StartAt(FarmGame.Bed(1));
        var (popups, lessons) = (game.Get<PopupManager>(), game.Get<ITutorialManager>());
        game.Reopen(Harvest);
        // Stops as soon as the bed's window is open, which leaves the lesson in the middle, with
        // its next step still to do.
        FollowUntil(game, popups.IsOpen<FarmPopup>);
        game.Seconds(2);
        ClickBeside(game);
        game.Seconds(1.5f);
        Assert.False(popups.IsAnyPopupOpen());
        // The window is gone by now. The further ten seconds are for the lesson, which must
        // neither linger nor start again.
        game.Seconds(10);
        Assert.False(lessons.IsAnyTutorialActive());
        Assert.Empty(game.Errors);
    }

    /// <summary>For the game the wheel is two fingers, of which the first one lies on the list of quests.</summary>
    [Fact]
    public void Whoever_zooms_beside_another_quest_keeps_their_lesson()
    {
        using var game = StartAt(FarmGame.Bed(1));
        var (list, lessons) = (game.Get<StoryQuestsArea>(), game.Get<ITutorialManager>());
        // Two quests are opened: Harvest brings the lesson, and Coop only the row in the list
        // which the wheel is turned beside.
        game.Reopen(Harvest, Coop);
        // Both are awaited together, because the row is used without a null check below and the
        // lesson must already run when the wheel turns.
        game.RunUntil(() => lessons.IsTutorialActive<FarmCollectTutorial>() && list.GetQuestAreaItem(Coop) != null, maxSeconds: 30);
        game.Seconds(3);
        // The offset is horizontal but measured by the screen's height: on a screen 1080 high it
        // is 216.
        var (row, aside) = (list.GetQuestAreaItem(Coop)!, new Vector2(0.2f * Screen.Size.Y, 0));
        // Begins at the row's centre plus the offset. The loop then moves right by one until no UI
        // lies under the pointer, so that the wheel itself is turned over the island.
        var pointer = UIUtils.GetWorldRectCenter(row.Rect()) + aside;
        while (EventSystem.TopUiAt(pointer) != null) pointer.X++;
        // The loop may have moved the pointer, and the point one offset to its left has moved
        // along. It must still hit the Coop row, or the wheel would not touch the list at all and
        // the test would prove nothing.
        Assert.Same(row, EventSystem.TopUiAt(pointer - aside)?.GetAbove<QuestAreaItem>());
        game.Loop.Window.Report(new PlatformEvent.Wheel(new(0, 1), pointer));
        game.Seconds(2);
        Assert.True(lessons.IsTutorialActive<FarmCollectTutorial>());
        Assert.Empty(game.Errors);
    }

    /// <summary>The way goes on, so its goal must be seen, and where to begin.</summary>
    [Fact]
    public void The_picture_of_the_market_and_the_signpost_stay_on_the_way_there_when_the_lesson_has_ended()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Market);
        var (lessons, path) = (game.Get<ITutorialManager>(), game.Get<GuidePath>());
        // Tells the game of a mouse before the lesson begins, so the lesson is given as to
        // somebody who has one.
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(new(600, 300)));
        // The path's first item must exist as well as the lesson, since its position is read
        // below.
        game.RunUntil(() => lessons.IsTutorialActive<FindMerchantTutorial>() && path.GetPathFirstItem() != null, maxSeconds: 200);
        game.Seconds(3);
        var first = path.GetPathFirstItem()!.Definition.Rect.Position;
        // Looks at the map item farthest from where the path begins, so that the beginning is as
        // far from the middle of the view as the items allow. Squared length is enough for finding
        // the maximum: a place 3 and 4 away counts 25, one 6 and 8 away counts 100.
        game.Get<ICameraController>().SetPositionAndZoom(game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Select(item => item.Definition.Rect.Position).MaxBy(place => (place - first).ToVector2().LengthSquared()), 0);
        game.Seconds(1);
        // Both pictures have to be there while the lesson runs; only then does finding them again
        // below mean that they stayed.
        Assert.Equal((true, true), FindPictures());
        // This tap is what ends the lesson. Escape is pressed only once it has ended, so the key
        // can't be the cause.
        game.Tap(nameof(SettingsArea));
        game.RunUntil(() => !lessons.IsTutorialActive<FindMerchantTutorial>());
        game.Press(Key.Escape);
        game.Seconds(1);
        // The path is asked for too, since the pictures belong to a way that still goes on.
        Assert.Equal((true, (true, true)), (path.IsPathActive(), FindPictures()));
        Assert.Empty(game.Errors);

        (bool Market, bool Signpost) FindPictures() => (
            Scenes.All<WorldArrowComponent>().Any(pointer => pointer.Thing?.ItemType == MapItemType.MerchantBuilding),
            game.Get<GuidePictures>().Signpost != null);
    }

    [Fact]
    public void One_click_beside_the_market_closes_only_its_chest_in_a_lesson()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(FirstCustomer);
        // Learn comes back with the market's window still open, and the next line depends on that.
        new Pupil(game).Learn(FirstCustomer);
        var market = game.Get<PopupManager>().GetActivePopup<MerchantPopup>()!;
        game.Seconds(2);
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(market.ChestButton.Rect()));
        game.Seconds(1);
        // The chest must be open before the click beside it, or its being closed afterwards would
        // say nothing about the click.
        Assert.True(market.ChestPanel.IsOpen);
        ClickBeside(game);
        game.Seconds(1);
        Assert.False(market.ChestPanel.IsOpen);
        // Asks for IsClosing because one click may close one layer only: the window must not even
        // have begun to go, and the lesson goes on in it.
        Assert.False(market.IsClosing);
        Assert.True(game.Get<ITutorialManager>().IsAnyTutorialActive());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Any_button_of_a_window_works_in_its_lesson()
    {
        using var game = StartAt(FarmGame.Bed(1), level: 20);
        var (farms, popups) = (game.Get<IFarmManager>(), game.Get<PopupManager>());
        // Claims what is ripe first, so that the beds are ready for sowing and the window offers
        // seeds. ToList collects the beds before the first claim changes anything.
        foreach (var item in game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition.ItemSubType == "Farmbed").ToList())
            if (farms.GetFarmModel(item.Definition).State == FarmState.Complete) farms.ClaimCompletedFarm(item.Definition);
        game.Reopen(Sowing);
        // At most 20 looks of 2 seconds, 40 seconds in all. Nothing has to be remembered between
        // looks, so each can have a new Pupil.
        for (var looks = 0; looks < 20 && !popups.IsOpen<FarmPopup>(); looks++)
        {
            game.Seconds(2);
            if (game.Get<ITutorialManager>().IsAnyTutorialActive()) new Pupil(game).TryFollow();
        }

        game.Seconds(2);
        var pages = popups.GetActivePopup<FarmPopup>()!.RecipeSelectArea.PaginationArea;
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(pages.NextPageButton!.Rect()).Center);
        game.Seconds(0.5f);
        // Pages are counted from 0, so one tap on the button for the next page leads to 1.
        Assert.Equal(1, pages.PageNumber);
        // A tooltip here would mean that the lesson had answered the tap with a hint, as if it
        // were a mistake.
        Assert.False(game.Get<TooltipComponent>().IsShowing);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_is_told_to_set_sail_may_still_see_to_their_field()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Voyage);
        FollowUntil(game, () => game.Get<ITutorialManager>().GetActiveTutorial<TutorialStep>() is GoToExpeditionTutorial);
        game.Seconds(3);
        var bed = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemSubType == "Farmbed")!;
        // The bed may lie outside the view, and a tap by its id needs it on the screen, so the
        // camera goes there first.
        game.Get<ICameraController>().SetPositionAndZoom(bed.Definition.Rect.Position, 0);
        game.Seconds(1);
        game.Tap(bed.Definition.Id!);
        game.RunUntil(() => game.Get<PopupManager>().GetActivePopup<FarmPopup>() != null);
        // The detour must be over before the chart is tried: the bed's window has to be closed,
        // and then the button the lesson asks for must still work.
        game.Press(Key.Escape);
        game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
        game.Seconds(1);
        game.Tap("ExpeditionArea");
        game.RunUntil(() => game.Get<PopupManager>().GetActivePopup<ExpeditionPopup>() != null);
        Assert.Empty(game.Errors);
    }

    /// <summary>The lesson points at a button, not at a thing of the island.</summary>
    [Theory]
    [InlineData("chart")]
    [InlineData("tree")]
    public void Whoever_would_rather_stay_than_set_sail_isnt_asked_again(string turn)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Voyage);
        var (lessons, popups) = (game.Get<ITutorialManager>(), game.Get<PopupManager>());
        FollowUntil(game, lessons.IsTutorialActive<GoToExpeditionTutorial>);
        game.Seconds(3);
        // Two ways of declining: looking at the chart and closing it again, or taking up other
        // work on the island.
        if (turn == "chart")
        {
            game.Tap("ExpeditionArea");
            game.RunUntil(popups.IsOpen<ExpeditionPopup>);
            game.Seconds(2);
            game.Press(Key.Escape);
            game.RunUntil(() => !popups.IsAnyPopupOpen());
        }
        else
        {
            // Takes a plant or rock which the hands can find on the screen right now, since the
            // taps below need a visible part of it.
            var tree = game.Get<ClearableItems>().FindAll().First(item =>
                item.Definition.ItemType.IsPlantOrRock() && new TestHands(game).LookFor(item).Now() != null);
            // The visible part is looked for again before each tap, so the second tap doesn't rely
            // on the view being as it was before the first.
            for (var taps = 0; taps < 2; taps++)
            {
                game.Loop.Finger.Tap(KeenEye.FindVisiblePart(tree)!.Value);
                game.Seconds(0.6f);
            }

            game.RunUntil(() => !tree.Object.ActiveInHierarchy, maxSeconds: 40);
        }

        game.Seconds(1);
        Assert.False(lessons.IsTutorialActive<GoToExpeditionTutorial>());
        // The lesson has gone already. The 40 seconds are there to catch a reminder that comes
        // later.
        game.Seconds(40);
        Assert.False(lessons.IsTutorialActive<GoToExpeditionTutorial>());
        Assert.Empty(game.Errors);
    }

    /// <summary>No window has been open yet, and the lesson is about none.</summary>
    [Fact]
    public void Whoever_closes_a_quests_card_with_a_key_keeps_their_lesson()
    {
        using var game = StartAt(TradeGame.Coop);
        var (story, list, lessons) = (game.Get<IStoryQuestManager>(), game.Get<StoryQuestsArea>(), game.Get<ITutorialManager>());
        GiveFor(game, Coop);
        game.Reopen(Coop);
        game.RunUntil(lessons.IsAnyTutorialActive, maxSeconds: 60);
        game.Seconds(1);
        // Opened by a call and not by a tap, so that the key is the only input the lesson could
        // take for leaving.
        list.ShowDetails(story.GetStoryQuestModel(Coop)!);
        game.Seconds(1);
        // The card has to be open first, or Escape would have nothing of its own to close.
        Assert.True(list.Details.Panel.IsShown());
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.False(list.Details.Panel.IsShown());
        Assert.True(lessons.IsAnyTutorialActive());
        Assert.Empty(game.Errors);
    }

    /// <summary>Something else was played meanwhile, and the finger was lifted there.</summary>
    [Fact]
    public void A_touch_that_outlasts_a_lesson_isnt_taken_for_a_stroll_in_the_next_one()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Voyage);
        var lessons = game.Get<TutorialManager>();
        FollowUntil(game, () => lessons.GetActiveTutorial<TutorialStep>() is GoToExpeditionTutorial);
        // The order matters. The press comes while the lesson runs, two frames let it be noticed,
        // and the finger is lifted only while the lesson is interrupted, so the lesson doesn't see
        // the release.
        game.Loop.Finger.Press(Screen.Size * new Vector2(0.4f, 0.7f));
        game.Frames(2);
        lessons.LockInterrupt();
        game.Loop.Finger.Release();
        lessons.UnlockInterrupt();
        game.RunUntil(lessons.IsTutorialActive<GoToExpeditionTutorial>, maxSeconds: 60);
        game.Seconds(2);
        // Far from the earlier press on purpose. On a screen of 1000 by 500 the press was at (400,
        // 350) and this tap is at (600, 150); if the old touch were still remembered, the two
        // together would look like a drag across the island.
        game.Loop.Finger.Tap(Screen.Size * new Vector2(0.6f, 0.3f));
        game.Seconds(0.5f);
        Assert.True(lessons.IsTutorialActive<GoToExpeditionTutorial>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_has_grain_for_more_begins_a_second_sack_in_the_lesson()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(Milling);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wheat, 9); // enough for more than the one sack
        var (pupil, popups) = (new Pupil(game), game.Get<PopupManager>());
        // Stops when the first sack is being made. The second is dragged by the test itself,
        // without the lesson's guidance.
        FollowUntil(game, () => PlaceOf(ProductionSlotState.Producing) != null);

        game.Seconds(1.5f);
        var recipe = popups.GetActivePopup<ProductionPopup>()!.ActiveSelectArea.GetSelectedItem()!;
        game.Drag(UIUtils.GetWorldRectCenter(recipe.Rect()), PlaceOf(ProductionSlotState.Empty)!.Value);
        game.Seconds(1);
        Assert.False(game.Get<TooltipComponent>().IsShowing);
        // A sack takes 3 wheat: 9 less one for the lesson's sack and one for the player's own
        // leaves 3.
        Assert.Equal(3, game.Get<InventoryManager>().GetValue(ExchangeType.ResourceItem, Wheat));
        Assert.Null(PlaceOf(ProductionSlotState.Empty));

        // The additional sack must not bar the way, so the lesson is still followed to its end.
        pupil.Learn(Milling);
        Assert.Empty(game.Errors);

        // Centre of the first slot in the given state. It is null both when the window isn't open
        // and when no slot is in that state, so it can be polled from the start.
        Vector2? PlaceOf(ProductionSlotState state) =>
            popups.GetActivePopup<ProductionPopup>()?.SlotArea.GetSlotItems().Find(item => item.Slot?.State == state) is { } slot
                ? UIUtils.GetWorldRectCenter(slot.RectTransform)
                : null;
    }

    [Fact]
    public void What_a_lesson_offers_for_nothing_costs_nothing_until_it_is_taken()
    {
        using var game = TestGame.Start(options => (options.IsStaff, options.WantsGemOffers) = (true, true));
        game.JumpTo(Milling);
        // Exactly one sack's worth, so only a single production can be running when its price is
        // asked for.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wheat, 3);
        FollowUntil(game, () => PriceOfHaste() != null);

        // Leaves the lesson before taking the offer. The price has to stay 0 without it, and also
        // after the game has been closed and opened again.
        game.Press(Key.Escape);
        game.Seconds(2);
        Assert.False(game.Get<ITutorialManager>().IsAnyTutorialActive());
        Assert.Equal(0, PriceOfHaste());
        game.CloseFor(seconds: 1);
        Assert.Equal(0, PriceOfHaste());

        new Pupil(game).Learn(Milling);
        Assert.Empty(game.Errors);

        // Null means that nothing is being made, 0 that finishing it is free. Keeping them apart
        // makes the checks for 0 fail if the production itself were lost.
        int? PriceOfHaste()
        {
            var (mills, mill) = (game.Get<IProductionManager>(), game.Get<MapLoadManager>()
                .GetActiveMap()!.MapItemsController.GetAllMapItems().Find(item => item.Definition.ItemSubType == "Watermill")!);
            return mills.GetSlots(mill.Definition).Find(slot => slot.State == ProductionSlotState.Producing) is { } slot
                ? mills.GetSlotCompletionGemCost(mill.Definition, slot)
                : null;
        }
    }

    /// <summary>The market's lesson shows what to do when something is missing. There are no hens yet, but there is a field.</summary>
    [Fact]
    public void The_second_customer_sends_the_player_to_their_own_wheat()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(FirstCustomer);
        var (pupil, guides) = (new Pupil(game), game.Get<IGuideManager>());
        pupil.Learn(FirstCustomer);
        // With no wheat left the next customer can't be served, which is the case the lesson has
        // to deal with.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wheat, 0);
        for (var looks = 0; looks < 20 && game.Get<PopupManager>().GetActivePopup<MerchantPopup>() is { } market; looks++)
        {
            // Checked at each look, since the order shown may change on the way. While no order is
            // shown the list is empty and the check passes.
            Assert.All(market.OrderDetailItem.Order?.Requirements ?? [], wanted => Assert.Equal(Wheat, wanted.SubType));
            game.Seconds(1.5f);
            pupil.TryFollow();
        }

        // The window has closed within the 20 looks, so the player was sent out of the market, and
        // not after the hens.
        Assert.False(game.Get<PopupManager>().IsOpen<MerchantPopup>());
        Assert.False(guides.IsQuestGuideActive(TracesOfHens));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_turns_to_another_customer_in_the_markets_lesson_can_serve_them()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(FirstCustomer);
        new Pupil(game).Learn(FirstCustomer);
        var market = game.Get<PopupManager>().GetActivePopup<MerchantPopup>()!;
        var stall = market.OrderDetailItem;
        game.RunUntil(() => stall.RequirementItems.Count > 0); // the lesson has chosen somebody
        // Any note will do except the one the lesson has chosen, which is the one now on the
        // stall.
        var other = market.GetOrderItems().First(note => note.GetOrderModel() != stall.Order);
        foreach (var wanted in other.GetOrderModel().Requirements)
            game.Get<InventoryManager>().SetValue(wanted.Type, wanted.SubType, wanted.Value);
        Tap(other.SelectButton);
        // The stall must show the very order that was tapped. If the lesson held on to its own
        // choice, the next tap would serve the wrong customer.
        Assert.Same(other.GetOrderModel(), stall.Order);
        Tap(stall.CompleteButton);
        Assert.DoesNotContain(other, market.GetOrderItems());
        Assert.Empty(game.Errors);

        void Tap(Component button)
        {
            game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(button.Rect()));
            game.Seconds(1);
        }
    }

    [Fact]
    public void The_first_harvest_lies_in_the_light_until_the_player_may_look_round()
    {
        using var game = StartAt(FarmGame.Bed(1));
        var light = game.Get<TutorialCircularFocusComponent>();
        game.Reopen(Harvest);

        // The light has to be seen first; waiting only for darkness would succeed at once, before
        // the lesson had begun. It may then last 5 seconds at most.
        game.RunUntil(() => light.IsShown, maxSeconds: 20);
        game.RunUntil(() => !light.IsShown, maxSeconds: 5);
        Assert.Empty(game.Errors);
    }

    /// <summary>As slowly as people do: many windows close with the press, long before the finger leaves.</summary>
    private static void ClickBeside(TestGame game)
    {
        // At 15 % of the width and half the height, for example (288, 540) on 1920 by 1080, which
        // has to lie outside the windows tested here. Callers wait afterwards, as nothing runs
        // after the release.
        game.Loop.Finger.Press(Screen.Size * new Vector2(0.15f, 0.5f));
        game.Seconds(0.15f);
        game.Loop.Finger.Release();
    }
}
