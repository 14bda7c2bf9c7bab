/*
 * Checks that the hand, the arrow and the speaking bubbles of a lesson stand where they should and
 * give way to counters, speech and windows. Each test starts its own game, brings a pointer up
 * through a real lesson or by calling its controller, then moves the view, the zoom or the window.
 * Whether a pointer can be seen is read from the scale of its Root, one for visible and zero for
 * hidden. Places are compared in screen pixels, and Speakers gives the bubbles that are shown at
 * that moment.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Story.Remarks;
using BrindleCove.Game.Tutorial.Lessons;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Tutorial;

/// <summary>Where hand, arrow and speaker of a lesson have their places.</summary>
public class HandAndArrowTests
{
    [Fact]
    public void The_arrow_over_a_price_covers_no_counter_when_the_view_is_moved()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        var arrow = game.Get<TutorialArrowController>();
        game.RunUntil(() => arrow.IsShown);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 4); // or that counter isn't there
        game.Seconds(4);
        // Makes sure the arrow is seen at full size first; otherwise the zero below might only
        // mean that it had never come up.
        Assert.Equal(Vector3.One, arrow.Root.LocalScale);
        // The view is dragged by 0.4 of the screen's height, 288 pixels of 720, which carries the
        // price and its arrow to the counters.
        game.Drag(Screen.Size * new Vector2(0.7f, 0.3f), Screen.Size * new Vector2(0.7f, 0.7f));
        // With two frames to do it in, the arrow has to vanish at once and not fade out slowly.
        game.Frames(2);
        Assert.Equal(Vector3.Zero, arrow.Root.LocalScale);
    }

    /// <summary>Its bubble comes anew whenever the player has looked at something else.</summary>
    [Fact]
    public void The_arrow_stays_at_the_price_of_its_thing()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        // Plays the quests in their order and stops before 1146, so that this one is left open and
        // its lesson brings the arrow.
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1146)) player.Play(quest);
        var (arrow, prices) = (game.Get<TutorialArrowController>(), game.Get<IBasicMapItemInteractionHandler>());
        game.RunUntil(() => arrow.IsShown);
        game.Seconds(4);
        prices.ShowRandomInteractionUIs(prices.GetFocusedInteractionUI()!.MapItem);
        game.Seconds(1);
        // The touch of the ground is fired as a signal, so the test needs no free spot on the
        // screen to tap.
        game.Get<SignalBus>().Fire(new GroundTouchSuccessSignal(default));
        game.Seconds(1);
        for (var zoom = 0; zoom <= 4; zoom++)
        {
            // Goes through 0, 0.25, 0.5, 0.75 and 1. The division must be by 4f: whole numbers
            // would give 0 four times and then 1.
            game.Get<ICameraController>().CameraZoomController.NormalizedZoom(zoom / 4f, () => { }, ease: Ease.Linear);
            game.Seconds(1);
            // Bubble and arrow are both read anew in each round, as zooming shifts them on the
            // screen; they may lie up to 5 pixels apart.
            var bubble = UIUtils.GetWorldRect(prices.GetFocusedInteractionUI()!.Face);
            Assert.True(Vector2.Distance(bubble.Center, arrow.PointedAt) < 5, $"{bubble.Center} isn't {arrow.PointedAt}");
        }
    }

    /// <summary>By the way nobody says anything below it. What the player has asked for is read in any case.</summary>
    [Fact]
    public void The_arrow_covers_nothing_that_somebody_is_saying()
    {
        using var game = TestGame.Start();
        var player = new Beachcomber(game);
        foreach (var quest in Beachcomber.Quests.TakeWhile(quest => quest != 1146)) player.Play(quest);
        var (arrow, speeches) = (game.Get<TutorialArrowController>(), game.Get<SpeechBubbleCanvasHandler>());
        game.RunUntil(() => arrow.IsShown);
        var maren = game.Get<ICharacterManager>().GetCharacterController("Maren")!;
        maren.Object.Get<DefaultIdleBehaviour>()!.LockBin.Add("Test"); // she stays behind the grapes
        // She is put there in one step and without closing bubbles; the lock added above keeps her
        // idling from leading her away again.
        game.Get<ICharacterMoveManager>().MoveCharacter(maren, new(12, 36),
            teleport: true, isUserMove: false, run: false, closeBubble: false, () => { });
        game.RunUntil(() => !maren.MoveController.IsMoving());
        var info = new IdleSpeechBubbleInfo
        {
            IdleSpeechBubbleName = "Grapes",
            CharacterName = "Maren",
            SpeechItems = [new(4, "bubble.ToboTides.1")],
        };
        // Unasked, the bubble must be unreadable and the arrow stay at scale 1; asked for, the
        // bubble must be readable and the arrow shrink to 0. So the pairs expected are (false, 1)
        // and (true, 0).
        foreach (var isAskedFor in new[] { false, true })
        {
            speeches.ShowIdleCharacterSpeechBubble(info, 0, isAskedFor);
            game.Seconds(0.5f);
            Assert.Equal((isAskedFor, isAskedFor ? 0 : 1), (speeches.IsReadable(info), arrow.Root.LocalScale.X));
            // Clears the bubble away, so that the second round isn't judged by what the first has
            // left.
            speeches.DestroyCharacterSpeechBubble("Grapes", "Maren");
        }
    }

    /// <summary>With a finger the first tap only shows the price.</summary>
    [Fact]
    public void Nobody_says_that_one_tap_is_enough_while_the_hand_shows_two()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).Play(1137);
        var (hand, pupil) = (game.Get<TutorialHandController>(), new Pupil(game));
        game.RunUntil(() => hand.IsShown, maxSeconds: 40);
        game.Seconds(2);
        // Before the first tap nobody may speak at all; the words about the second tap belong only
        // after it.
        Assert.Empty(Speakers());
        Assert.True(pupil.TryFollow());
        game.Seconds(2);
        // Assert.Single hands back the one speaker it finds, so a second bubble fails here as well
        // as a wrong text.
        Assert.Equal(game.Get<LocalizationManager>().GetLocalizedString("tutorial.step.doubletap"), Assert.Single(Speakers()).Text.Text);
        // The second tap is the one that counts: quest 1138 has to be finished by it.
        Assert.True(pupil.TryFollow());
        game.RunUntil(() => game.Get<IStoryQuestManager>().IsFinished(1138), maxSeconds: 20);
        Assert.Empty(game.Errors);
    }

    /// <summary>Whoever clicks to read on means the one who speaks.</summary>
    [Fact]
    public void Nothing_behind_a_speaker_can_be_touched()
    {
        using var game = TestGame.Start();
        new Beachcomber(game).ListenToStory();
        game.RunUntil(() => Speakers().Any());
        game.Seconds(2);
        var bubble = Speakers().First();
        // Measured while the bubble is fully shown, because the same point is tested again once it
        // has begun to hide.
        var paper = UIUtils.GetWorldRect(bubble.Animator.Rect());
        Assert.NotNull(game.Get<InputWrapper>().GetUIObjectForScreenPos(paper.Center.X, paper.Center.Y));
        bubble.AnimateHide();
        // Only a tenth of a second passes: the bubble must stop catching touches as soon as it
        // starts to leave, or it would swallow the player's next tap.
        game.Seconds(0.1f);
        Assert.Null(game.Get<InputWrapper>().GetUIObjectForScreenPos(paper.Center.X, paper.Center.Y));
    }

    /// <summary>There is most room at the sides of a window, but in a narrow one not enough.</summary>
    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 800)]
    [InlineData(1280, 720)]
    [InlineData(1024, 768, 1280)] // it becomes narrower while they speak
    public void Whoever_speaks_beside_a_window_is_seen_whole(int width, int height, int? widthAtFirst = null)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 3));
        // In the last case the window opens 1280 wide and shrinks to 1024 once the words are
        // there. In the others widthAtFirst is null, so the later resize repeats the same size.
        game.Loop.Window.Resize(new(widthAtFirst ?? width, height));
        game.TapTitleAway();
        game.Get<PopupManager>().Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(1);
        var window = game.Get<PopupManager>().GetActivePopup<SettingsPopup>()!;
        var prompt = Prompt.See(window.Frame().CloseButton).Says(BubbleCharacter.Maren, "tutorial.step.tap");
        game.Get<LessonPointers>().Show(prompt, null);
        game.Seconds(2);
        game.Loop.Window.Resize(new(width, height));
        // Five rounds of half a second give the words 2.5 seconds to find a new place after the
        // resize.
        for (var looks = 0; looks < 5; looks++)
        {
            game.Get<LessonPointers>().KeepWordsBeside(prompt); // as each lesson does
            game.Seconds(0.5f);
        }

        var bubble = Speakers().Single();
        // Paper and portrait are checked each for itself, since one could fit on the screen while
        // the other sticks out.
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
        // In the middle of the view the hand has to be visible, so that the zero at the end can
        // only come from the counter.
        Assert.NotEqual(Vector3.Zero, hand.Root.LocalScale);
        // The way on the ground from below the counter to the market. If the market lies at 10 and
        // the counter hangs over 6, the shift is 4; moving the camera by 4 brings the market to
        // where the counter is.
        var shift = Camera.Main!.OnGround(Camera.Main!.WorldToScreen(market.Transform.Position)) - Camera.Main!.OnGround(coins.Center);
        var place = camera.CameraPositionController.GetWorldPosition() + shift;
        camera.SetPositionAndZoom(new((int)place.X, (int)place.Z), 0.5f);
        game.Seconds(1);
        // Confirms that the hand really has come to the coins before its hiding is judged. With
        // PointedAt at (100, 700), the square tested runs from 100 to 160 across and from 640 to
        // 700 in height.
        Assert.True(coins.Overlaps(new(hand.PointedAt.X, hand.PointedAt.Y - 60, 60, 60)), $"{hand.PointedAt} isn't at {coins}");
        Assert.Equal(Vector3.Zero, hand.Root.LocalScale);
    }

    [Fact]
    public void The_hand_drags_to_its_goal_wherever_the_view_has_it()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 3));
        game.TapTitleAway();
        var market = game.Reveal("MerchantBuilding_Merchant_1_1");
        var (hand, camera) = (game.Get<TutorialHandController>(), game.Get<ICameraController>());
        var middle = market.GetRectCenterWorldPosition();
        camera.SetPositionAndZoom(new((int)middle.X, (int)middle.Z), 0.5f);
        var coins = game.Get<HudController>().ShownAreas.First(area => area.HudAreaType == HudAreaType.Coin);
        // The drag starts from the callback, when the hand has finished appearing at the coins;
        // its goal is given as the market's transform and not as a fixed point.
        hand.AnimateShow(coins.Transform, TutorialHandController.LowerRight, 0, callback: () => hand.AnimateDragTo(new(market.Transform)));
        game.Seconds(1);
        // Moves the view while the hand is at work, so a goal worked out only once in pixels would
        // now be off.
        camera.SetPositionAndZoom(new((int)middle.X + 3, (int)middle.Z), 0.5f);
        // PixelsOf is asked again at each check, so the hand is measured against the market's
        // present place and must come within 5 pixels of it.
        game.RunUntil(() => Vector2.Distance(UIUtils.GetWorldRectCenter(hand.Root.Rect()), hand.PixelsOf(new(market.Transform))) < 5, 1.5f);
    }

    [Fact]
    public void An_arrow_leaves_with_the_price_that_makes_room_for_a_window()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 3));
        game.TapTitleAway();
        var (prices, arrow) = (game.Get<IBasicMapItemInteractionHandler>(), game.Get<TutorialArrowController>());
        // The arrow is tied to the face of the price, not to the thing on the map, which is why it
        // has to share the price's fate below.
        arrow.AnimateShow(prices.ShowFocusedBasicMapItemUI(game.Get<ClearableItems>().FindAll().First())!.Face, 0, 62);
        game.Seconds(1);
        Assert.Equal(Vector3.One, arrow.Root.LocalScale);
        game.Get<PopupManager>().Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(0.1f);
        Assert.Equal(Vector3.Zero, arrow.Root.LocalScale);
        // Escape closes the settings again; price and arrow must both come back without anybody
        // calling AnimateShow a second time.
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.Equal(Vector3.One, arrow.Root.LocalScale);
    }

    /// <summary>
    /// Looks up both bubbles, top and bottom, in the main scene's context and keeps those that are
    /// shown. The query runs when it is read, so each call sees the present state, and it is empty
    /// when nobody speaks.
    /// </summary>
    private static IEnumerable<TutorialBubbleController> Speakers() =>
        new[] { TutorialBubbleController.TopAnchored, TutorialBubbleController.BottomAnchored }
            .Select(id => Contexts.Of(SceneNames.Main).Resolve<TutorialBubbleController>(id)).Where(bubble => bubble.IsShown);
}
