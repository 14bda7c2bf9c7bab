/*
 * Checks how lessons begin, hold things and let go, using small lessons declared here beside those
 * of the game. A lesson made by hand must be injected by the container before StartTutorial, whose
 * callback reports its end. Guided lessons are moved on by calling Follow between short stretches
 * of game time. To prove that nothing is left behind, the locks found by HeldLocks are compared
 * before and after a lesson, leaving out those of strolling people.
 */
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.TitleCards;
using BrindleCove.Game.Tutorial;
using BrindleCove.Game.Tutorial.Lessons;
using BrindleCove.Game.Tutorial.Lessons.Home;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Tutorial;

public class LessonTests
{
    /// <summary>
    /// Carries no data; it is fired only to see whether GreedyLesson is still listening.
    /// </summary>
    private sealed record LessonGoesOn;

    /// <summary>Takes all that a lesson can take.</summary>
    private sealed class GreedyLesson() : Lesson("GreedyLesson", 12)
    {
        [Inject] private readonly Container _container = null!;
        [Inject(Id = TutorialBubbleController.BottomAnchored)] private readonly TutorialBubbleController _bubble = null!;
        [Inject] private readonly TutorialArrowController _arrow = null!;
        [Inject] private readonly TutorialHandController _hand = null!;
        [Inject] private readonly TutorialCircularFocusComponent _disc = null!;

        /// <summary>
        /// Adds up two kinds of events: 1 for each signal heard and 10 for each delayed call that
        /// ran, so the total tells which of them outlived the lesson.
        /// </summary>
        public int Heard { get; private set; }
        /// <summary>
        /// Makes Begin throw halfway, when listeners and locks are already taken but timers and
        /// pictures are not.
        /// </summary>
        public bool Fails { get; init; }
        public MapItem Item { get; init; } = null!;

        public override bool CanActivate() => true;
        public void Finish() => End();

        protected override void Begin()
        {
            Listen<LessonGoesOn>(() => Heard++);
            var rest = _container.New<RestOfIsland>(LockName, Trace, true, () => Item);
            // Begun twice in a row, so that what was held for the first prompt must also be
            // released once the second has taken its place.
            rest.BeginAnew(Prompt.Tap(Item), last: null);
            rest.BeginAnew(Prompt.See(_arrow), last: null);
            // Must stay behind the calls above; thrown any earlier, there would be nothing for
            // Reset to clean up.
            if (Fails) throw new InvalidOperationException("the coop isn't there");
            StopQuestScrolling();
            Later(3, () => Heard += 10);
            Later(3, () => Heard += 10);
            _bubble.AnimateShow(BubbleCharacter.Maren, "tutorial.step.tap", new(0, 140));
            _arrow.AnimateShow(Item.Transform, 0, 50);
            _hand.AnimateShow(Item.Transform, -135, 10, delay: 0);
            _disc.PlayFadeIn(Item, 0.01f);
        }
    }

    /// <summary>
    /// Hides the HUD under a made-up holder's name, then expects F8 to bring that name into the log
    /// of a game started with IsStaff.
    /// </summary>
    [Fact]
    public void Makers_whose_game_ignores_them_read_in_the_log_who_holds_it()
    {
        using var game = TestGame.Start(options => (options.Island, options.IsStaff) = ("Base", true));
        game.Get<HudController>().AddHideLockToAll("Somebody");
        game.Press(Key.F8);
        game.Seconds(6); // lines are written together
        Assert.Contains("Somebody", Files.ReadText("logs/game.log"), StringComparison.Ordinal);
    }

    [Fact]
    public void Nothing_stays_of_a_lesson_however_it_ends()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // Lets the start of the game settle, so that the locks noted in before are not ones that
        // would soon go by themselves.
        game.Seconds(10);
        var item = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().First();
        var before = Held();

        var lesson = new GreedyLesson { Item = item };
        game.Get<Container>().Inject(lesson);
        var isComplete = false;
        lesson.StartTutorial(() => isComplete = true);
        game.Seconds(1);
        // Proves that the lesson really holds something; otherwise the equal lists at the end
        // would say nothing.
        Assert.Contains(HeldLocks.Find(), held => held.Contains("GreedyLesson", StringComparison.Ordinal));
        Assert.True(game.Get<TutorialArrowController>().IsShown);
        game.Get<SignalBus>().Fire<LessonGoesOn>();

        lesson.Finish();
        // Ending twice must do no more than ending once.
        lesson.Finish();
        game.Seconds(5); // what it has hidden comes back after a moment
        game.Get<SignalBus>().Fire<LessonGoesOn>();
        // One signal came before the end and one after it, and the delayed calls were due at three
        // seconds while the lesson ended after one. So 1 is right; 2 would mean a listener left
        // over, and 11 or 21 delayed calls that still ran.
        Assert.Equal(1, lesson.Heard);
        Assert.True(isComplete);
        Assert.Equal(before, Held());
        Assert.False(game.Get<TutorialArrowController>().IsShown || game.Get<TutorialHandController>().IsShown
            || game.Get<TutorialCircularFocusComponent>().IsShown);

        var broken = new GreedyLesson { Item = item, Fails = true };
        game.Get<Container>().Inject(broken);
        // The exception reaches the caller of StartTutorial, and Reset then has to release what
        // the unfinished Begin had taken.
        Assert.Throws<InvalidOperationException>(() => broken.StartTutorial(() => { }));
        broken.Reset();
        game.Seconds(5);
        Assert.Equal(before, Held());
        Assert.Empty(game.Errors);
    }

    /// <summary>And the island is named as if there were none.</summary>
    [Theory]
    [InlineData(BrokenLesson.InQuestion)]
    [InlineData(BrokenLesson.InBeginning)]
    [InlineData(BrokenLesson.InFollowing)]
    public void A_lesson_with_an_error_is_tried_once_and_holds_nothing(string part)
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Parts) = ("Base", new GameParts(typeof(BrokenLesson).Assembly) { Tool = part }));
        // A lesson that fails in its question or beginning must not keep the island's title card
        // from being seen. One that fails while being followed has already begun, so the card
        // isn't awaited.
        if (part != BrokenLesson.InFollowing) game.RunUntil(() => game.Get<MapDescriptorCinematic>().IsSeen, maxSeconds: 5);
        game.Seconds(10);
        // Exactly one such error within the ten seconds shows that the broken lesson isn't tried
        // again.
        Assert.Single(game.Errors, error => error.Contains("A lesson can't go on", StringComparison.Ordinal));
        Assert.DoesNotContain(HeldLocks.Find(), held => held.Contains(nameof(BrokenLesson), StringComparison.Ordinal));
        Assert.False(game.Get<TutorialManager>().IsTutorialActive<BrokenLesson>());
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
        // The beckoning shows in the arrow's size: any scale other than one within a second
        // counts.
        game.RunUntil(() => arrow.ContentTransform.LocalScale != Vector3.One, maxSeconds: 1);
        Assert.False(game.Get<TooltipComponent>().IsShowing); // and nobody tells them off
    }

    /// <summary>
    /// Counts how often each canvas is recorded. During the first 60 frames the rings close and
    /// each count must rise by more than 10; during the next 60 neither may rise at all.
    /// </summary>
    [Fact]
    public void Rings_round_something_at_rest_are_not_drawn_anew()
    {
        using var game = TestGame.Start(options => (options.Island, options.Picture) = ("Base", (640, 360)));
        game.TapTitleAway();
        var (disc, frame) = (game.Get<TutorialCircularFocusComponent>(), game.Get<TutorialRectangleFocusComponent>());
        disc.PlayFadeIn(game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().First(), 0.01f);
        frame.PlayFadeIn((RectTransform)game.Get<SettingsArea>().Button.Transform, Vector4.Zero);
        var canvases = new[] { disc.Object.Get<Canvas>()!, frame.Object.Get<Canvas>()! };
        var first = CountDrawings();
        game.Frames(60);
        var closed = CountDrawings();
        Assert.All(closed.Zip(first), counts => Assert.True(counts.First > counts.Second + 10, "it closes step by step"));
        game.Frames(60);
        Assert.Equal(closed, CountDrawings());
        Assert.True(disc.IsShown && frame.IsShown);

        // Keeps the order of canvases, disc first, so that Zip compares each one with its own
        // earlier count.
        int[] CountDrawings() => [.. canvases.Select(canvas => canvas.RecordCount)];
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
        // Counts touches of the market alone; other things along the way may be hit without harm
        // to the result.
        game.Get<SignalBus>().Subscribe<MapItemTouchSuccessSignal>(signal => opened += signal.MapItem == market ? 1 : 0);
        var before = PlaceOf(market);
        var view = camera.CameraPositionController.GetWorldPosition();
        // Moves the view 14 cells along both axes, so the market's place on the screen is no
        // longer the one stored in before.
        camera.SetPositionAndZoom(new((int)view.X + 14, (int)view.Z + 14), 0.5f);
        Follow(game, lesson, 0.3f);
        var (now, taps) = (PlaceOf(market), 0);
        // Taps in steps of a fifth along the line from the market's old place on the screen to its
        // present one.
        for (var share = 0f; share < 1; share += 0.2f)
        {
            var place = Vector2.Lerp(before, now, share);
            // Stops within 30% of the screen's height of the market, where a tap could rightly hit
            // it.
            if (Vector2.Distance(place, now) < 0.3f * Screen.Size.Y) break;
            game.Loop.Finger.Tap(place);
            Follow(game, lesson, 0.6f);
            taps++;
        }

        // At least two taps must have been made, or the zero touches below would prove nothing.
        Assert.True(taps > 1, $"{before} {now}");
        Assert.Equal(0, opened);

        // Depends on the camera at the moment of the call, so the same item gives different places
        // before and after the move.
        Vector2 PlaceOf(MapItem item) => Camera.Main!.WorldToScreen(item.GetRectCenterWorldPosition());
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

        // RoundLesson never reports itself as over, so isOver can only come from the player's
        // turning to the settings.
        game.Tap(nameof(SettingsArea));
        Follow(game, lesson, 1);
        Assert.True(game.IsShown("SettingsPopup") && isOver);
        Assert.False(game.Get<TooltipComponent>().IsShowing);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_new_level_is_celebrated_before_the_next_lesson()
    {
        using var game = TestGame.Start();
        var events = new List<string>();
        // Notes the type name of each step that starts, which lets the test tell that the farm
        // lesson came only after the popup.
        game.Get<SignalBus>().Subscribe<TutorialStepStartedSignal>(signal => events.Add(signal.TutorialStep.GetType().Name));
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1135)) player.Play(quest);
        player.Play(1135, () => game.RunUntil(() => game.IsShown("LevelUpPopup"), maxSeconds: 20));
        Assert.DoesNotContain(nameof(FarmCollectTutorial), events);
        game.RunUntil(() => events.Contains(nameof(FarmCollectTutorial)), maxSeconds: 20);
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
        // The limit of 100 ends the loop if the lesson never lets go; the range below then fails
        // instead of the test hanging.
        while (!isOver && touches < 100)
        {
            game.Seconds(0.2f);
            lesson.Follow();
            game.Loop.Finger.Tap(new(5, 5));
            // Turning after Follow gives the next round a different prompt, so the lesson keeps
            // moving without getting anywhere.
            lesson.Turn();
            touches++;
        }

        Assert.InRange(touches, 30, 60);
    }

    /// <summary>
    /// Lets game and lesson advance together in steps of a tenth of a second; 2 seconds make about
    /// twenty calls of Follow.
    /// </summary>
    private static void Follow(TestGame game, GuidedLesson lesson, float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.1f)
        {
            game.Seconds(0.1f);
            lesson.Follow();
        }
    }

    /// <summary>
    /// Never ends and keeps asking for the same building, which must be on the island already
    /// because Find's result is used unchecked.
    /// </summary>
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
        /// <summary>
        /// Switches between the first two items: turns 0, 1, 2 give items 0, 1, 0. With fewer than
        /// two items ElementAt would throw.
        /// </summary>
        protected override Prompt? Next() => Prompt.Tap(Items.ElementAt(_turns % 2));
    }

    /// <summary>People stroll when nobody needs them, whatever lessons do.</summary>
    private static List<string> Held() =>
        [.. HeldLocks.Find().Where(held => !held.StartsWith("DefaultIdleBehaviour", StringComparison.Ordinal))];
}
