using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tutorial.Lessons;
using BrindleCove.Game.Tutorial.Lessons.Home;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Game.Tests.Tutorial;

public class LessonTests
{
    private sealed record LessonGoesOn;

    /// <summary>Takes all that a lesson can take.</summary>
    private sealed class GreedyLesson() : Lesson("GreedyLesson", 12)
    {
        [Inject(Id = TutorialBubbleController.BottomAnchored)] private readonly TutorialBubbleController _bubble = null!;
        [Inject] private readonly TutorialArrowController _arrow = null!;
        [Inject] private readonly TutorialHandController _hand = null!;
        [Inject] private readonly TutorialCircularFocusComponent _disc = null!;

        public int Heard { get; private set; }
        public bool Fails { get; init; }
        public MapItem Item { get; init; } = null!;

        public override bool CanActivate() => true;
        public void Finish() => End();

        protected override void Begin()
        {
            Listen<LessonGoesOn>(() => Heard++);
            LockMapItems();
            LockMapItems();
            AllowOnly(Item);
            LockSurroundings();
            if (Fails) throw new InvalidOperationException("the coop isn't there");
            FreezeHudBut(HudAreaType.StoryQuest);
            StopQuestScrolling();
            Later(3, () => Heard += 10);
            Later(3, () => Heard += 10);
            _bubble.AnimateShow(BubbleCharacter.Maren, "tutorial.step.tap", new(0, 140));
            _arrow.AnimateShow(Item.Transform, 0, 50);
            _hand.AnimateShow(Item.Transform, -135, 10, delay: 0);
            _disc.PlayFadeIn(Item, 0.01f);
        }
    }

    [Fact]
    public void Nothing_stays_of_a_lesson_however_it_ends()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(10);
        var item = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().First();
        var before = Held();

        var lesson = new GreedyLesson { Item = item };
        game.Get<Container>().Inject(lesson);
        var isComplete = false;
        lesson.StartTutorial(() => isComplete = true);
        game.Seconds(1);
        Assert.Contains(HeldLocks.Find(), held => held.Contains("GreedyLesson", StringComparison.Ordinal));
        Assert.True(game.Get<TutorialArrowController>().IsShown);
        game.Get<SignalBus>().Fire<LessonGoesOn>();

        lesson.Finish();
        lesson.Finish();
        game.Seconds(5); // what it has hidden comes back after a moment
        game.Get<SignalBus>().Fire<LessonGoesOn>();
        Assert.Equal(1, lesson.Heard);
        Assert.True(isComplete);
        Assert.Equal(before, Held());
        Assert.False(game.Get<TutorialArrowController>().IsShown || game.Get<TutorialHandController>().IsShown
            || game.Get<TutorialCircularFocusComponent>().IsShown);

        var broken = new GreedyLesson { Item = item, Fails = true };
        game.Get<Container>().Inject(broken);
        Assert.Throws<InvalidOperationException>(() => broken.StartTutorial(() => { }));
        broken.Reset();
        game.Seconds(5);
        Assert.Equal(before, Held());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_touches_something_else_is_beckoned_back()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        var arrow = game.Get<TutorialArrowController>();
        game.RunUntil(() => arrow.IsShown);
        game.Seconds(1);
        game.TapIn("Quest", "Button");
        game.RunUntil(() => arrow.ContentTransform.LocalScale != Vector3.One, maxSeconds: 1);
        Assert.False(game.Get<TooltipComponent>().IsShowing); // and nobody tells them off
    }

    [Fact]
    public void The_arrow_over_a_price_covers_no_counter_when_the_view_is_moved()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        var arrow = game.Get<TutorialArrowController>();
        game.RunUntil(() => arrow.IsShown);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 4); // or that counter isn't there
        game.Seconds(4);
        Assert.Equal(Vector3.One, arrow.Root.LocalScale);
        game.Drag(Screen.Size * new Vector2(0.7f, 0.3f), Screen.Size * new Vector2(0.7f, 0.7f));
        game.Frames(2);
        Assert.Equal(Vector3.Zero, arrow.Root.LocalScale);
    }

    /// <summary>Wherever the lesson's goal is by then: on the screen, or on the way that the player has dragged it along.</summary>
    [Fact]
    public void A_click_takes_only_what_is_seen_there()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 3));
        game.TapTitleAway();
        var (market, lesson) = (game.Reveal("MerchantBuilding_Merchant_1_1"), new MarketLesson());
        game.Get<Container>().Inject(lesson);
        lesson.StartTutorial(() => { });
        Follow(game, lesson, 4);
        var (opened, camera) = (0, game.Get<ICameraController>());
        game.Get<SignalBus>().Subscribe<MapItemTouchSuccessSignal>(signal => opened += signal.MapItem == market ? 1 : 0);
        var before = PlaceOf(market);
        var view = camera.CameraPositionController.GetWorldPosition();
        camera.SetPositionAndZoom(new((int)view.X + 14, (int)view.Z + 14), 0.5f);
        Follow(game, lesson, 0.3f);
        var (now, taps) = (PlaceOf(market), 0);
        for (var share = 0f; share < 1; share += 0.2f)
        {
            var place = Vector2.Lerp(before, now, share);
            if (Vector2.Distance(place, now) < 0.3f * Screen.Size.Y) break;
            game.Loop.Finger.Tap(place);
            Follow(game, lesson, 0.6f);
            taps++;
        }

        Assert.True(taps > 1, $"{before} {now}");
        Assert.Equal(0, opened);

        Vector2 PlaceOf(MapItem item) => Camera.Main!.WorldToScreen(item.GetRectCenterWorldPosition());
    }

    [Fact]
    public void Whoever_has_seen_what_is_marked_may_look_round_and_finds_back_by_the_picture_at_the_edge()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        var arrow = game.Get<TutorialArrowController>();
        game.RunUntil(() => arrow.IsShown);
        game.Seconds(4);
        var camera = game.Get<ICameraController>().CameraPositionController;
        var place = camera.GetWorldPosition();
        for (var i = 0; i < 3; i++) game.Drag(Screen.Size * 0.2f, Screen.Size * 0.8f);
        game.Seconds(1);
        Assert.True(Vector3.Distance(place, camera.GetWorldPosition()) > 3);
        game.Get<ICameraController>().SetPositionAndZoom(new(40, 40), 0);
        game.Loop.Finger.Tap(Screen.Size * 0.6f);
        game.Seconds(2);
        Assert.True(Vector3.Distance(place, camera.GetWorldPosition()) > 3);
        game.RunUntil(() => game.Get<GuidePictures>().Signpost != null, maxSeconds: 10);
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(game.Get<GuidePictures>().Signpost!).Center);
        game.RunUntil(() => Vector3.Distance(place, camera.GetWorldPosition()) < 4, maxSeconds: 3);
        Assert.True(arrow.IsShown);
    }

    /// <summary>Its bubble comes anew whenever the player has looked at something else.</summary>
    [Fact]
    public void The_arrow_stays_at_the_price_of_its_thing()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1146)) player.Play(quest);
        var (arrow, prices) = (game.Get<TutorialArrowController>(), game.Get<IBasicMapItemInteractionHandler>());
        game.RunUntil(() => arrow.IsShown);
        game.Seconds(4);
        prices.ShowRandomInteractionUIs(prices.GetFocusedInteractionUI()!.MapItem);
        game.Seconds(1);
        game.Get<SignalBus>().Fire(new GroundTouchSuccessSignal(default));
        game.Seconds(1);
        for (var zoom = 0; zoom <= 4; zoom++)
        {
            game.Get<ICameraController>().CameraZoomController.NormalizedZoom(zoom / 4f, () => { }, ease: Ease.Linear);
            game.Seconds(1);
            var bubble = UIUtils.GetWorldRect(prices.GetFocusedInteractionUI()!.Face);
            Assert.True(Vector2.Distance(bubble.Center, arrow.PointedAt) < 5, $"{bubble.Center} isn't {arrow.PointedAt}");
        }
    }

    [Fact]
    public void Whoever_has_seen_what_is_marked_may_clear_other_things_and_finds_it_marked_again()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1146)) player.Play(quest);
        var arrow = game.Get<TutorialArrowController>();
        game.RunUntil(() => arrow.IsShown);
        game.Seconds(4);
        var palms = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition is { ItemSubType: "Palm", Rect.Y: < 32 }).Take(2).ToList();
        var inReach = ThingsInReach().Keys.ToHashSet();
        foreach (var palm in palms)
        {
            player.LookAt(palm.Definition.Rect.Position);
            for (var taps = 0; taps < 2; taps++)
            {
                game.Loop.Finger.Tap(KeenEye.FindVisiblePart(palm)!.Value);
                game.Seconds(0.6f);
            }
        }

        var view = game.Get<ICameraController>().CameraPositionController.GetWorldPosition();
        game.RunUntil(() => palms.TrueForAll(palm => !palm.Object.ActiveInHierarchy), maxSeconds: 20);
        game.Seconds(3);
        Assert.Equal(view, game.Get<ICameraController>().CameraPositionController.GetWorldPosition());
        var behind = ThingsInReach().Where(thing => !inReach.Contains(thing.Key)).ToList();
        Assert.NotEmpty(behind);
        Assert.All(behind, thing => Assert.False(game.Get<IMapInteractionManager>().IsMapItemLocked(thing.Value), thing.Key));
        game.RunUntil(() => arrow.IsShown && game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()
            ?.MapItem.Definition.ItemSubType == "SeaGrape", maxSeconds: 10);
        player.Play(1146);
        Assert.True(game.Get<IStoryQuestManager>().IsFinished(1146));
        Assert.Empty(game.Errors);

        Dictionary<string, MapItem> ThingsInReach() => game.Get<ClearableItems>().FindAll().ToDictionary(item => item.Definition.Id!);
    }

    /// <summary>The price of what the lesson marks doesn't push itself before that.</summary>
    [Fact]
    public void One_click_clears_what_the_mouse_points_at_though_a_lesson_marks_something_else()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1146)) player.Play(quest);
        game.RunUntil(() => game.Get<TutorialArrowController>().IsShown);
        game.Seconds(4);
        var palm = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .First(item => item.Definition is { ItemSubType: "Palm", Rect.Y: < 32 });
        player.LookAt(palm.Definition.Rect.Position);
        var place = KeenEye.FindVisiblePart(palm)!.Value;
        Input.Pretend(new PlatformEvent.MouseMoved(place));
        game.Seconds(1);
        Assert.Same(palm, game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()?.MapItem);
        game.Loop.Finger.Tap(place);
        game.RunUntil(() => !palm.Object.ActiveInHierarchy, maxSeconds: 20);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_goes_straight_to_the_thing_needs_no_button_that_leads_there()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1140)) player.Play(quest);
        var light = game.Get<TutorialRectangleFocusComponent>();
        game.RunUntil(() => light.IsShown);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 10); // what is left is kept for just that
        game.RunUntil(() => !light.IsShown, maxSeconds: 4);
        var plank = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(8, 41))!;
        for (var taps = 0; taps < 2; taps++)
        {
            game.Loop.Finger.Tap(KeenEye.FindVisiblePart(plank)!.Value);
            game.Seconds(0.6f);
        }

        game.RunUntil(() => game.Get<IStoryQuestManager>().IsFinished(1140), maxSeconds: 10);
        Assert.Empty(game.Errors);
    }

    /// <summary>Also before they have pressed the button that leads there.</summary>
    [Fact]
    public void Whoever_strolls_during_a_lesson_keeps_the_energy_for_the_story()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1140)) player.Play(quest);
        var (light, map) = (game.Get<TutorialRectangleFocusComponent>(), game.Get<IMapInteractionManager>());
        game.RunUntil(() => light.IsShown);
        game.RunUntil(() => !light.IsShown, maxSeconds: 4);
        var palm = game.Get<ClearableItems>().FindAll().First(item => item.Definition.ItemSubType == "Palm");
        Assert.False(map.IsMapItemLocked(palm));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 10);
        game.Get<SignalBus>().Fire(new MapItemCreationsEndedAfterRemoveSignal("")); // the tree that it went into falls at once
        game.Seconds(0.5f);
        Assert.True(map.IsMapItemLocked(palm));
        Assert.False(map.IsMapItemLocked(game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(8, 41))!));
    }

    [Fact]
    public void Nobody_is_taught_what_they_have_just_done_but_whoever_hesitates()
    {
        using var game = TestGame.Start();
        var lessons = game.Get<ITutorialManager>();
        new Beachcomber(game).Play(1137);
        game.RunUntil(() => game.Get<IStoryQuestManager>().IsActive(1138) && !lessons.IsAnyTutorialActive());
        for (var i = 0; i < 10; i++)
        {
            Input.Pretend(new PlatformEvent.MouseMoved(new(300 + (10 * i), 300)));
            game.Seconds(0.5f);
            Assert.False(lessons.IsAnyTutorialActive());
        }

        game.RunUntil(() => game.Get<TutorialHandController>().IsShown, maxSeconds: 10);
    }

    /// <summary>Anybody may click on sand. Only a thing that waits gets an answer, and always does.</summary>
    [Fact]
    public void Nobody_is_told_off_for_a_click_beside_the_story()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        game.RunUntil(() => game.Get<TutorialArrowController>().IsShown);
        var remark = game.Get<TooltipComponent>();
        var trunk = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(8, 26))!;
        game.Seconds(3);
        Assert.False(Tap(new Vector2(0.85f, 0.1f) * Screen.Size));
        Assert.True(Tap(KeenEye.FindVisiblePart(trunk)!.Value));
        game.Seconds(4);
        Assert.True(Tap(KeenEye.FindVisiblePart(trunk)!.Value));

        bool Tap(Vector2 place)
        {
            game.Loop.Finger.Tap(place);
            game.Seconds(0.6f);
            return remark.IsShowing;
        }
    }

    [Fact]
    public void From_the_cove_on_a_lesson_keeps_nothing_shut_and_leaves_whoever_turns_to_something_else()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 3));
        game.TapTitleAway();
        var (lesson, isOver) = (new RoundLesson(), false);
        game.Get<Container>().Inject(lesson);
        lesson.StartTutorial(() => isOver = true);
        Follow(game, lesson, 2);
        Assert.False(isOver);
        var map = game.Get<IMapInteractionManager>();
        Assert.All(game.Get<ClearableItems>().FindAll(), thing => Assert.False(map.IsMapItemLocked(thing)));

        game.Tap(nameof(SettingsArea));
        Follow(game, lesson, 1);
        Assert.True(game.IsShown("SettingsPopup") && isOver);
        Assert.False(game.Get<TooltipComponent>().IsShowing);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Escape_leaves_a_window_of_a_lesson_that_has_a_cross_and_the_hand_comes_back()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1143)) player.Play(quest);
        var (popups, hand) = (game.Get<PopupManager>(), game.Get<TutorialHandController>());
        for (var looks = 0; looks < 20 && !popups.IsOpen<RestorationPopup>(); looks++)
        {
            game.Seconds(2);
            new Pupil(game).TryFollow(); // the glass, then the bridge behind it
        }

        game.Seconds(2);
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.False(popups.IsAnyPopupOpen());
        game.RunUntil(() => hand.IsShown, maxSeconds: 20);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_new_level_is_celebrated_before_the_next_lesson()
    {
        using var game = TestGame.Start();
        var events = new List<string>();
        game.Get<SignalBus>().Subscribe<TutorialStepStartedSignal>(signal => events.Add(signal.TutorialStep.GetType().Name));
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1135)) player.Play(quest);
        player.Play(1135, () => game.RunUntil(() => game.IsShown("LevelUpPopup"), maxSeconds: 20));
        Assert.DoesNotContain(nameof(FarmCollectTutorial), events);
        game.RunUntil(() => events.Contains(nameof(FarmCollectTutorial)), maxSeconds: 20);
    }

    [Fact]
    public void Whoever_finds_the_music_too_loud_can_change_it_in_a_lesson()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        var arrow = game.Get<TutorialArrowController>();
        game.RunUntil(() => arrow.IsShown);
        game.Seconds(1);
        game.Tap(nameof(SettingsArea));
        game.RunUntil(() => game.IsShown("SettingsPopup"));
        game.Seconds(1);
        game.Press(Key.Escape);
        game.RunUntil(() => arrow.IsShown);
        Assert.Empty(game.Errors);
    }

    /// <summary>Its quest may want something else than what it teaches.</summary>
    [Fact]
    public void A_lesson_that_goes_round_in_circles_lets_go()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var lesson = new RoundLesson();
        game.Get<Container>().Inject(lesson);
        var (isOver, touches) = (false, 0);
        lesson.StartTutorial(() => isOver = true);
        while (!isOver && touches < 100)
        {
            game.Seconds(0.2f);
            lesson.Follow();
            game.Loop.Finger.Tap(new(5, 5));
            lesson.Turn();
            touches++;
        }

        Assert.InRange(touches, 30, 60);
    }

    /// <summary>Whoever clicks to read on means the one who speaks.</summary>
    [Fact]
    public void Nothing_behind_a_speaker_can_be_touched()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        var bubbles = new[] { TutorialBubbleController.TopAnchored, TutorialBubbleController.BottomAnchored }
            .Select(id => Contexts.Of(SceneNames.Main).Resolve<TutorialBubbleController>(id)).ToList();
        game.RunUntil(() => bubbles.Exists(bubble => bubble.IsShown));
        game.Seconds(2);
        var paper = UIUtils.GetWorldRect(bubbles.Find(bubble => bubble.IsShown)!.Animator.Rect());
        Assert.NotNull(game.Get<InputWrapper>().GetUIObjectForScreenPos(paper.Center.X, paper.Center.Y));
        foreach (var bubble in bubbles) bubble.AnimateHide();
        game.Seconds(0.1f);
        Assert.Null(game.Get<InputWrapper>().GetUIObjectForScreenPos(paper.Center.X, paper.Center.Y));
    }

    /// <summary>There is most room at the sides of a window, but in a narrow one not enough.</summary>
    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 800)]
    [InlineData(1280, 720)]
    public void Whoever_speaks_beside_a_window_is_seen_whole(int width, int height)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 3));
        game.Loop.Window.Resize(new(width, height));
        game.TapTitleAway();
        game.Get<PopupManager>().Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(1);
        var window = game.Get<PopupManager>().GetActivePopup<SettingsPopup>()!;
        game.Get<LessonPointers>().Show(Prompt.See(window.Frame().CloseButton).Says(BubbleCharacter.Maren, "tutorial.step.tap"), null);
        game.Seconds(2);
        var bubble = new[] { TutorialBubbleController.TopAnchored, TutorialBubbleController.BottomAnchored }
            .Select(id => Contexts.Of(SceneNames.Main).Resolve<TutorialBubbleController>(id)).Single(bubble => bubble.IsShown);
        Assert.All([bubble.Animator.Rect(), bubble.Portraits[BubbleCharacter.Maren].RectTransform], part =>
        {
            var place = UIUtils.GetWorldRect(part);
            Assert.True(place.X >= 0 && place.XMax <= width && place.Y >= 0 && place.YMax <= height, $"{place} lies beyond the screen");
        });
    }

    /// <summary>When the view is dragged, the thing and the hand may slip behind them.</summary>
    [Fact]
    public void The_hand_covers_no_counter()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 3));
        game.TapTitleAway();
        var market = game.Reveal("MerchantBuilding_Merchant_1_1");
        game.Seconds(2);
        var (hand, camera) = (game.Get<TutorialHandController>(), game.Get<ICameraController>());
        var coins = UIUtils.GetWorldRect(game.Get<HudController>().ShownAreas.First(area => area.HudAreaType == HudAreaType.Coin).Rect());
        var middle = market.GetRectCenterWorldPosition();
        camera.SetPositionAndZoom(new((int)middle.X, (int)middle.Z), 0.5f);
        hand.AnimateShow(market.Transform, -135, 0);
        game.Seconds(1);
        Assert.NotEqual(Vector3.Zero, hand.Root.LocalScale);
        var shift = Camera.Main!.OnGround(Camera.Main!.WorldToScreen(market.Transform.Position)) - Camera.Main!.OnGround(coins.Center);
        var place = camera.CameraPositionController.GetWorldPosition() + shift;
        camera.SetPositionAndZoom(new((int)place.X, (int)place.Z), 0.5f);
        game.Seconds(1);
        Assert.True(coins.Overlaps(new(hand.PointedAt.X, hand.PointedAt.Y - 60, 60, 60)), $"{hand.PointedAt} isn't at {coins}");
        Assert.Equal(Vector3.Zero, hand.Root.LocalScale);
    }

    [Fact]
    public void An_arrow_leaves_with_the_price_that_makes_room_for_a_window()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 3));
        game.TapTitleAway();
        var (prices, arrow) = (game.Get<IBasicMapItemInteractionHandler>(), game.Get<TutorialArrowController>());
        arrow.AnimateShow(prices.ShowFocusedBasicMapItemUI(game.Get<ClearableItems>().FindAll().First())!.Face, 0, 62);
        game.Seconds(1);
        Assert.Equal(Vector3.One, arrow.Root.LocalScale);
        game.Get<PopupManager>().Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(0.1f);
        Assert.Equal(Vector3.Zero, arrow.Root.LocalScale);
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.Equal(Vector3.One, arrow.Root.LocalScale);
    }

    private static void Follow(TestGame game, GuidedLesson lesson, float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.1f)
        {
            game.Seconds(0.1f);
            lesson.Follow();
        }
    }

    private sealed class MarketLesson() : GuidedLesson("MarketLesson", 12)
    {
        protected override bool IsOver => false;
        protected override Prompt? Next() => Prompt.Tap(Find(MapItemType.MerchantBuilding)!);
    }

    /// <summary>Always knows something else to do.</summary>
    private sealed class RoundLesson() : GuidedLesson("RoundLesson", 12)
    {
        private int _turns;

        public void Turn() => _turns++;
        protected override bool IsOver => false;
        protected override Prompt? Next() => Prompt.Tap(Items.ElementAt(_turns % 2));
    }

    /// <summary>People stroll when nobody needs them, whatever lessons do.</summary>
    private static List<string> Held() =>
        [.. HeldLocks.Find().Where(held => !held.StartsWith("DefaultIdleBehaviour", StringComparison.Ordinal))];
}
