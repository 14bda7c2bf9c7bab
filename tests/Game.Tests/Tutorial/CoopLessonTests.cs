/*
 * Plays the lessons around the coop, from the ruin over buying and feeding hens to the honey oats,
 * and checks the hand, the windows and the stock. StartAt, GiveFor, FollowUntil, Lessons and the
 * quest Coop come from HomeLesson. Most tests go to a quest and follow the hand until the coop's
 * window opens, then act in it. The two about oats build a TradeGame instead, raise fed hens
 * through the managers and only then open the lesson on its Whole.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tutorial.Lessons.Home;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Support.LongPlay;
using static BrindleCove.Game.Tests.Tutorial.HomeLesson;

namespace BrindleCove.Game.Tests.Tutorial;

public class CoopLessonTests
{
    /// <summary>
    /// These three are quests, while Wood and Feed below are resource items. All are plain
    /// integers, so the compiler won't notice when they are mixed up.
    /// </summary>
    private const int BuyingHens = 23;
    private const int FeedingHens = 25;
    private const int UsingOats = 927;
    private const int Wood = 30;
    private const int Feed = 160;

    /// <summary>
    /// They look for wood before each lesson. The market's chest holds some, but mustn't open over the note that their lesson is about.
    /// </summary>
    [Fact]
    public void Whoever_follows_the_hand_gets_from_a_ruined_coop_to_the_first_chest()
    {
        using var game = StartAt(TradeGame.Coop);
        var (pupil, coveredBoards) = (new Pupil(game), new List<bool>());
        // Notes at each opening of the market's window whether its chest is open. It has to listen
        // before the first lesson so as to miss none.
        game.Get<SignalBus>().Subscribe<MerchantPopupShownSignal>(() =>
            coveredBoards.Add(game.Get<PopupManager>().GetActivePopup<MerchantPopup>()!.ChestPanel.IsOpen));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 500);
        foreach (var (quest, _) in Lessons)
        {
            // The search for wood comes before the quest is reopened, so each lesson starts with
            // that hint already given.
            game.Get<ITaskHintHelper>().ShowResourceItem(Wood);
            GiveFor(game, quest);
            game.Reopen(quest);
            pupil.Learn(quest);
        }

        pupil.FollowToEnd();
        // One entry, and that one false: the window opened exactly once, with its chest shut. A
        // second opening would fail this as well as an open chest.
        Assert.Equal([false], coveredBoards);
        Assert.Empty(game.Errors);
    }

    /// <summary>Somebody has to walk there first.</summary>
    [Fact]
    public void Nobody_goes_on_to_a_coop_that_still_looks_like_a_ruin()
    {
        using var game = StartAt(TradeGame.Coop);
        var (list, hand) = (game.Get<StoryQuestsArea>(), game.Get<TutorialHandController>());
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 500);
        GiveFor(game, Coop);
        // Both quests are opened together, so that the second one could show too early.
        game.Reopen(Coop, BuyingHens);
        new Pupil(game).Learn(Coop);

        // Single also makes sure that there is just one such ruin to watch.
        var ruin = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .SelectMany(item => item.Behavivours.OfType<RestorableItemBehaviour>())
                .Single(ruin => ruin.MapItem.Definition.ItemSubType == "Poultry");
        // If the ruin weren't rising yet, the loop below would end before its first check and
        // prove nothing.
        Assert.True(ruin.IsRising);
        // Every tenth of a second until the coop stands, three things must be missing together:
        // the hand at the ruin, the tick on its quest and the quest for the hens. Afterwards the
        // new quest and the hand have to come within 20 seconds.
        for (; ruin.IsRising; game.Seconds(0.1f))
            Assert.Equal((false, false, false), (hand.IsAt(ruin.MapItem.Transform),
                list.GetQuestAreaItem(Coop)!.Parts.CompleteIcon.Object.ActiveSelf, list.GetQuestAreaItem(BuyingHens) != null));
        game.RunUntil(() => list.GetQuestAreaItem(BuyingHens) != null && hand.IsShown, maxSeconds: 20);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_is_told_to_buy_hens_isnt_asked_to_buy_feed()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(BuyingHens);
        var popups = game.Get<PopupManager>();
        var hens = 0;
        game.Get<SignalBus>().Subscribe<AnimalPurchasedSignal>(() => hens++);
        FollowUntil(game, () =>
        {
            // The check sits inside the condition, so it is made each time FollowUntil asks while
            // the window is open, and not just at the end. Without the window there is nothing to
            // check.
            if (popups.GetActivePopup<AnimalPopup>() is { } window)
                Assert.False(window.InfoArea.Object.ActiveSelf || window.Word.Root.Object.ActiveSelf);
            return hens >= 2;
        });

        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_window_of_the_coop_doesnt_repeat_what_the_lesson_says()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(FeedingHens);
        var popups = game.Get<PopupManager>();
        // Handed over as a method, so it is asked anew until the window is open.
        FollowUntil(game, popups.IsOpen<AnimalPopup>);

        game.Seconds(0.5f);
        Assert.False(popups.GetActivePopup<AnimalPopup>()!.Word.Root.Object.ActiveSelf);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)] // with the last one the lesson closes the window, for there is nothing to feed them with
    public void Neither_price_nor_hand_outlives_the_window_of_the_coop(int hens)
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(BuyingHens);
        // With no feed in store, the third hen leaves the lesson nothing to go on with, and it
        // closes the window. After a single hen the window stays, and Escape has to close it.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Feed, 0);
        var (popups, hand) = (game.Get<PopupManager>(), game.Get<TutorialHandController>());
        FollowUntil(game, popups.IsOpen<AnimalPopup>);
        BuyHens(game, hens);

        game.Frames(2);
        // The price must be visible first, or its absence later would say nothing. Hand and price
        // are judged by their scale: zero means hidden.
        Assert.NotEqual(Vector3.Zero, Scenes.All<FloatingExchangeTween>().Single().Transform.LocalScale);
        if (hens == 1) game.Press(Key.Escape);
        game.RunUntil(() => !popups.IsAnyPopupOpen());
        Assert.Equal(Vector3.Zero, hand.Root.LocalScale);
        Assert.All(Scenes.All<FloatingExchangeTween>(), price => Assert.Equal(Vector3.Zero, price.Transform.LocalScale));
        Assert.Empty(game.Errors);
    }

    /// <summary>It has no frame as other windows have.</summary>
    [Fact]
    public void Whoever_closes_the_coop_with_its_cross_goes_on_without_its_lesson()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(BuyingHens);
        var (popups, lessons) = (game.Get<PopupManager>(), game.Get<ITutorialManager>());
        FollowUntil(game, popups.IsOpen<AnimalPopup>);
        game.Seconds(2);
        // The lesson has to be running before the cross is tapped, or its absence below would have
        // no meaning.
        Assert.True(lessons.IsTutorialActive<AnimalPurchaseTutorial>());
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(popups.GetActivePopup<AnimalPopup>()!.BuyArea.CloseButton.Rect()));
        game.Seconds(1.5f);
        Assert.False(popups.IsAnyPopupOpen());
        // Waits long enough to see that the lesson doesn't come back by itself.
        game.Seconds(40);
        Assert.False(lessons.IsTutorialActive<AnimalPurchaseTutorial>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_window_of_the_coop_stays_for_whoever_can_feed_the_new_hens()
    {
        using var game = TestGame.Start(options => options.IsStaff = true);
        game.JumpTo(BuyingHens);
        // Three portions for three hens: one tap on the feed button must later bring the stock
        // from 3 to 0.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Feed, 3);
        var popups = game.Get<PopupManager>();
        FollowUntil(game, popups.IsOpen<AnimalPopup>);
        BuyHens(game, 3);

        game.Seconds(5);
        var window = popups.GetActivePopup<AnimalPopup>()!;
        Assert.True(window.Word.Root.Object.ActiveInHierarchy); // nobody else says what to do any longer
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(window.AnimalActionSelectArea.FeedActionItem.Rect()));
        game.Seconds(1);
        Assert.Equal(0, game.Get<InventoryManager>().GetValue(ExchangeType.ResourceItem, Feed));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_has_no_honey_oats_is_led_to_the_egg_that_is_ready()
    {
        using var game = new TradeGame();
        var (coop, animals) = (AddFedHens(game, out var hens), game.Get<IAnimalBuildingManager>());
        // Finishes all three at once, so three eggs are ready before the lesson begins.
        Assert.All(hens, each => Assert.True(animals.CompleteWithGem(coop, each)));
        // The stock is emptied after the hens are fed; with oats in it the pupil wouldn't need to
        // be led to an egg.
        game.Set(ExchangeType.ResourceItem, animals.GetFertilizer().Item, 0);
        game.Set(ExchangeType.ResourceItem, TradeGame.Egg, 0);
        StoryLesson.Open(game.Whole, UsingOats);
        game.Whole.RunUntil(() => StoryLesson.Current(game.Whole) == nameof(AnimalFeedSpecialCollectTutorial), maxSeconds: 60);
        var house = Scenes.All<AnimalBuildingItemBehaviour>().Single(each => each.MapItem.Definition == coop);
        var window = (AnimalPopup)game.Get<PopupManager>().Show(new AnimalPopupData(house.MapItem, house.GetSlot(0)!))!;
        // Two hens are emptied and set to work again while the window is open, so only the third
        // still has an egg. The hand has to follow that change and point at the collect button.
        // StartProduction is tried only if the claim succeeded.
        foreach (var each in hens.Take(2)) Assert.True(animals.ClaimProduction(coop, each) && animals.StartProduction(coop, each));
        game.Whole.Seconds(2);
        Assert.True(game.Get<TutorialHandController>().IsAt(window.AnimalActionSelectArea.CollectActionItem.Transform));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Only_the_honey_oats_that_are_missing_are_given()
    {
        using var game = new TradeGame();
        AddFedHens(game, out var hens);
        var oats = game.Get<IAnimalBuildingManager>().GetFertilizer().Item;
        // One portion is there and three hens want one each, so the lesson should add two and end
        // at 3. A fixed gift of three would end at 4.
        game.Set(ExchangeType.ResourceItem, oats, 1);
        game.Set(ExchangeType.ResourceItem, TradeGame.Egg, 0);
        StoryLesson.Open(game.Whole, UsingOats);
        game.Whole.RunUntil(() => StoryLesson.Current(game.Whole) == nameof(AnimalFeedSpecialCollectTutorial), maxSeconds: 60);
        Assert.Equal(hens.Count, game.Whole.Count(oats));
    }

    /// <summary>Three of them move in and eat.</summary>
    private static MapItemDefinition AddFedHens(TradeGame game, out List<AnimalSlotModel> hens)
    {
        // Everything is mended first, so the coop is a working building and no ruin when its slots
        // are set up. CheckInitial comes before the first hen is added.
        game.MendAll();
        var (coop, animals) = (game.Building(TradeGame.Coop), game.Get<IAnimalBuildingManager>());
        animals.CheckInitial(coop);
        var hen = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo(coop.ItemSubType).Recipes[0];
        for (var i = 0; i < 3; i++) Assert.True(animals.AddToSlot(coop, hen));
        // Takes the first three slots, which the hens just added should fill; the check below
        // fails if one of them can't start producing.
        hens = [.. animals.GetSlotModels(coop).Take(3)];
        Assert.All(hens, each => Assert.True(animals.StartProduction(coop, each)));
        return coop;
    }

    /// <summary>
    /// Needs the coop's window open, for the button is looked up in it before each tap. The two
    /// seconds let the window settle after opening or after the last purchase.
    /// </summary>
    private static void BuyHens(TestGame game, int count)
    {
        for (var hen = 0; hen < count; hen++)
        {
            game.Seconds(2);
            game.Loop.Finger.Tap(
                UIUtils.GetWorldRectCenter(game.Get<PopupManager>().GetActivePopup<AnimalPopup>()!.BuyArea.BuyButton.Rect()));
        }
    }
}
