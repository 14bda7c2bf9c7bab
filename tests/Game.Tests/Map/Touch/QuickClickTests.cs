/*
 * Runs a whole game on pretended input and checks which clicks reach the map when they come in
 * haste: right after a window, a scene, a talk or a move of the view, or one close upon another.
 * The tests build an island, tap the title away, let time pass and take off the finger's
 * BeforePress hook before the clicks that matter. Whether a click was heard is read from the
 * removal queue, which isn't empty once a tree is ordered, or from MapItemTouchSuccessSignal.
 * Mouse moves go through Input.Pretend, clicks through Loop.Finger. The waits and pixel offsets
 * are the rules under test, so changing one tests something else.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Game.Tests.Map.Touch;

/// <summary>Hands are faster than the game: a click was meant for what was there when it set out.</summary>
public sealed class QuickClickTests
{
    /// <summary>It was meant for what has just gone.</summary>
    [Theory]
    [InlineData("view")]
    [InlineData("window")]
    [InlineData("scene")]
    public void A_click_right_after_something_has_ended_reaches_neither_the_map_nor_its_bubbles(string gone)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        // The hen is a cube one unit wide around (9.5, 4.5), so it fills cell (9, 4). It is
        // clickable without being a map item, and calls counts its clicks.
        var (hen, calls) = (new SceneObject("Hen"), 0);
        hen.Transform.Position = new(9.5f, 0, 4.5f);
        hen.Add<BoxCollider>().Size = new(1);
        hen.Add<ClickableBoxCollider>().Init(() => calls++);
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null; // they are in a hurry
        // A scene is ended by its signal alone. The view moves to where it already stands, so
        // places on the screen stay the same. The window needs a second Escape.
        if (gone == "scene") game.Signals.Fire(new CutscenePlayFinishedSignal(new(), false));
        else if (gone == "view")
            game.Camera.CameraPositionController.MoveToPosition(game.Camera.CameraPositionController.GetWorldPosition(), 0.2f, null);
        else
        {
            game.Whole.Press(Key.Escape); // does they want to leave?
            game.Loop.Seconds(1);
            game.Whole.Press(Key.Escape);
            // Closing takes a while. Waiting here makes the 0.25 seconds below count from the
            // moment the window is gone, not from the key.
            game.Loop.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
        }

        game.Loop.Seconds(0.25f);
        game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(6, 6)); // one more click pays
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        // The bubble is there only because the tree was marked two lines earlier. Its face is a
        // target of its own and has to be as deaf as the tree.
        game.Loop.Finger.Tap(UIUtils.GetWorldRect(game.Handler.GetFocusedInteractionUI()!.Face).Center);
        game.Loop.Finger.Tap(game.PlaceOf(9, 4));
        Assert.Equal((true, 0), (game.Removals.IsQueueEmpty(), calls));

        // By now at least 0.85 seconds have passed since the end (0.25 + 0.6), and the same places
        // answer again. That calls is 1 and not 2 shows that the early tap on the hen was dropped,
        // not kept for later.
        game.Loop.Seconds(0.6f);
        game.Loop.Finger.Tap(game.PlaceOf(9, 4));
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        Assert.Equal((false, 1), (game.Removals.IsQueueEmpty(), calls));
    }

    /// <summary>They see it already. The mouse needn't move for that: they have closed the window with a key.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_click_on_what_lies_behind_a_window_that_leaves_isnt_lost(bool hasMouse)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        MapItem? touched = null;
        game.Signals.Subscribe<MapItemTouchSuccessSignal>(signal => touched = signal.MapItem);
        var (pine, place) = (game.ItemAt(6, 6), game.PlaceOf(6, 6));
        game.Whole.Press(Key.Escape);
        // With a mouse, the pointer lies over the pine before the window closes. Without one, the
        // tap itself is the first the game hears of that place. Both have to end alike.
        if (hasMouse) Input.Pretend(new PlatformEvent.MouseMoved(place));
        game.Loop.Seconds(1);
        game.Whole.Press(Key.Escape);
        game.Loop.Frames(2);
        // Guards the test itself: if the window were gone after two frames, the tap would no
        // longer fall into its leaving and would prove nothing.
        Assert.True(game.Get<PopupManager>().IsAnyPopupOpen());
        game.Loop.Finger.Tap(place);
        // The click is kept, not carried out at once: nothing is touched yet, and 0.6 seconds
        // later the pine is, without a second tap.
        Assert.Null(touched);
        game.Loop.Seconds(0.6f);
        Assert.Equal(pine, touched);
    }

    /// <summary>While it left they have seen what lies behind it.</summary>
    [Fact]
    public void Who_has_aimed_at_something_else_while_a_window_left_is_heard_as_soon_as_it_is_gone()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        MapItem? touched = null;
        game.Signals.Subscribe<MapItemTouchSuccessSignal>(signal => touched = signal.MapItem);
        game.Whole.Press(Key.Escape);
        // The mouse waits in a corner while the window is open, so that going to the tree during
        // its leaving is a true change of aim.
        Input.Pretend(new PlatformEvent.MouseMoved(new(30, 30)));
        game.Loop.Seconds(1);
        game.Whole.Press(Key.Escape);
        game.Loop.Frames(2);
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
        // Two frames after the window has gone the click already counts, whereas in the first test
        // 0.25 seconds were too few. The difference is the mouse move made while the window was
        // leaving.
        game.Loop.Frames(2);
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        Assert.Equal(game.ItemAt(6, 6), touched);
    }

    /// <summary>It leaves by itself when there is nothing more to do in it, and they were on their way to close it.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(100, true)]
    public void A_click_on_the_cross_of_a_window_that_has_just_left_reaches_nothing_behind_it(float way, bool isHeard)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        MapItem? touched = null;
        game.Signals.Subscribe<MapItemTouchSuccessSignal>(signal => touched = signal.MapItem);
        Input.Pretend(new PlatformEvent.MouseMoved(new(30, 30)));
        game.Whole.Press(Key.Escape);
        game.Loop.Seconds(1);
        var (popups, tree) = (game.Get<PopupManager>(), game.PlaceOf(6, 6));
        // Has to be read while the window is open; once it is hidden there may be no current popup
        // to ask.
        var cross = popups.CurrentPopup!.Cross!;
        // Switched on and laid over the tree, or 100 pixels beside it, so that the case doesn't
        // depend on whether and where this window shows its cross.
        cross.Object.SetActive(true);
        cross.Transform.Position = new(tree + new Vector2(way, 0), 0);
        popups.HideActivePopup();
        game.Loop.Seconds(0.7f);
        Assert.False(popups.IsAnyPopupOpen());
        Input.Pretend(new PlatformEvent.MouseMoved(tree));
        game.Loop.Finger.Tap(tree);
        // In both cases the mouse has just come from (30, 30), which elsewhere is enough to be
        // heard. With 0 it arrives where the cross was and the click is dropped; with 100 it gets
        // through.
        Assert.Equal(isHeard, touched != null);
    }

    /// <summary>
    /// The counterpart to the first test: 0.2 seconds after a scene are enough here, because the
    /// mouse was led to the tree after the scene had ended.
    /// </summary>
    [Fact]
    public void Who_has_aimed_at_something_else_since_then_is_heard_at_once()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        Input.Pretend(new PlatformEvent.MouseMoved(new(30, 30)));
        // Gives the game frames in which the mouse is in the corner before the scene ends, so the
        // later move starts from a known place.
        game.Loop.Frames(2);
        game.Signals.Fire(new CutscenePlayFinishedSignal(new(), false));
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.Seconds(0.2f);
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        Assert.False(game.Removals.IsQueueEmpty());
    }

    /// <summary>They click once more than the talk was long.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_talk_a_mouse_that_rests_fells_nothing(bool isLedElsewhere)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        var tree = game.PlaceOf(6, 6);
        Input.Pretend(new PlatformEvent.MouseMoved(isLedElsewhere ? new(30, 30) : tree));
        game.Loop.Seconds(0.5f);
        // No talk is ever started. Its end is announced by the signal alone, so no click of an
        // earlier talk can play a part in the result.
        game.Signals.Fire(new DialogueFinishedSignal(new()));
        game.Loop.Seconds(0.7f);
        // If the mouse already rested on the tree, this move leads to the same point and is no new
        // aim, so the click is dropped. Coming from (30, 30) it is one, and the tree is ordered.
        Input.Pretend(new PlatformEvent.MouseMoved(tree));
        game.Loop.Frames(2);
        game.Loop.Finger.Tap(tree);
        Assert.Equal(!isLedElsewhere, game.Removals.IsQueueEmpty());
    }

    /// <summary>Also while its panel leaves, and also with a hand that isn't quite still.</summary>
    [Theory]
    [InlineData(0, 0.05f)]
    [InlineData(300, 0.05f)]
    [InlineData(300, 0.6f)]
    [InlineData(30, 1.4f)]
    public void A_quick_click_meant_for_a_talk_fells_nothing(float way, float seconds)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        var tree = game.PlaceOf(6, 6);
        // The talk has a single speech, so the first click below is the one meant for it and the
        // second is the one too many.
        game.Get<DialogueManager>().StartDialog(new DialogueInfo
        {
            DialogueName = "short",
            Speeches = [new() { Id = 1, LeftSpeaker = new() { CharacterId = 1, Pose = "Talk", IsActive = true } }],
        });
        game.Loop.Seconds(3);
        Click(tree + new Vector2(way, 0));
        game.Loop.Seconds(seconds);
        // Refused for different reasons. After 0.05 seconds it is too early wherever the mouse
        // was, and 300 pixels don't help after 0.6 seconds either. After 1.4 seconds it has come
        // only 30 pixels, which is an unsteady hand and no new aim.
        Click(tree);
        Assert.True(game.Removals.IsQueueEmpty());
        // The deafness wears off: after 11 more seconds a click on the very same point orders the
        // tree, though the mouse has never left it.
        game.Loop.Seconds(11);
        Click(tree);
        Assert.False(game.Removals.IsQueueEmpty());

        // The two frames let the game see the mouse at its place before the press, unlike in the
        // next test.
        void Click(Vector2 place)
        {
            Input.Pretend(new PlatformEvent.MouseMoved(place));
            game.Loop.Frames(2);
            game.Loop.Finger.Tap(place);
        }
    }

    /// <summary>The mouse gets there and clicks between two frames.</summary>
    [Fact]
    public void After_a_talk_a_quick_hand_is_heard_where_it_has_gone()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        var elsewhere = game.PlaceOf(6, 6) + new Vector2(300, 0);
        Input.Pretend(new PlatformEvent.MouseMoved(elsewhere));
        // This click fixes the place from which the later move is judged, 300 pixels from the
        // tree.
        game.Loop.Finger.Tap(elsewhere);
        game.Signals.Fire(new DialogueFinishedSignal(new()));
        game.Loop.Seconds(3);
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        // No frames are run between the move and the tap. If a new aim were noticed only in a
        // frame before the press, this click would be lost.
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        Assert.False(game.Removals.IsQueueEmpty());
    }

    /// <summary>One line every two seconds, and one click too many.</summary>
    [Theory]
    [InlineData(MapItemType.Tree, "Pine", 0, true)]
    [InlineData(MapItemType.Tree, "Pine", 5, true)] // no hand is quite still
    [InlineData(MapItemType.Tree, "Pine", 100, false)]
    [InlineData(MapItemType.Chest, "Sea-Chest", 0, false)]
    public void A_mouse_that_stays_where_it_clicked_a_talk_away_fells_nothing(MapItemType type, string kind, float way, bool isDeaf)
    {
        using var game = new TouchGame(TouchGame.Island().With(type, kind, 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        var place = game.PlaceOf(6, 6);
        game.Get<DialogueManager>().StartDialog(new DialogueInfo
        {
            DialogueName = "short",
            Speeches = [new() { Id = 1, LeftSpeaker = new() { CharacterId = 1, Pose = "Talk", IsActive = true } }],
        });
        game.Loop.Seconds(3);
        PointAt(place);
        game.Loop.Finger.Tap(place);
        game.Loop.Seconds(1);
        // Away and back, so the mouse ends exactly where it clicked and only the length of the
        // detour differs: 5 pixels change nothing, 100 count as a new aim.
        PointAt(place + new Vector2(way, 0));
        PointAt(place);
        game.Loop.Seconds(1.5f);
        game.Loop.Finger.Tap(place);
        game.Loop.Seconds(0.2f);
        // Deaf means that nothing is ordered and the item still stands. Either one failing shows
        // that the click was heard, which is expected of the chest even below a mouse that hasn't
        // moved.
        Assert.Equal(isDeaf, game.Removals.IsQueueEmpty() && game.ItemAt(6, 6) != null);

        void PointAt(Vector2 there)
        {
            Input.Pretend(new PlatformEvent.MouseMoved(there));
            game.Loop.Frames(2);
        }
    }

    /// <summary>In scenes people speak in bubbles, which are clicked on as a talk is.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(100, false)]
    public void One_click_more_than_a_scene_was_long_fells_nothing(float way, bool isDeaf)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        var (place, locks) = (game.PlaceOf(6, 6), game.Get<IMapInteractionManager>().GetAllMapItemInteractionsLockBin());
        game.Signals.Fire(new CutscenePlayStartedSignal(new()));
        // While the lock is held the first click can't order the tree. With a way of 0 it would
        // otherwise hit the pine itself and spoil the last check.
        locks.Add("Scene");
        Click(place + new Vector2(way, 0));
        game.Loop.Seconds(1);
        // Has to be released before the last click, or the queue would stay empty in both cases
        // because of the lock.
        locks.Remove("Scene");
        game.Signals.Fire(new CutscenePlayFinishedSignal(new(), false));
        game.Loop.Seconds(1.5f);
        Click(place);
        Assert.Equal(isDeaf, game.Removals.IsQueueEmpty());

        void Click(Vector2 there)
        {
            Input.Pretend(new PlatformEvent.MouseMoved(there));
            game.Loop.Frames(2);
            game.Loop.Finger.Tap(there);
        }
    }

    /// <summary>The mouse hasn't rested anywhere, so no price has come up before the click.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Of_quick_clicks_none_is_lost(bool isPriceSeen)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 9, 3)
            .With(MapItemType.Tree, "Pine", 4, 9).With(MapItemType.Tree, "Pine", 5, 8).With(MapItemType.Tree, "Pine", 6, 7));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null; // he is in a hurry
        var energy = game.Energy;
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        // The first pine is either looked at for half a second and tapped once, or tapped twice at
        // once. Both ways it must be ordered and paid for exactly once.
        if (isPriceSeen) game.Loop.Seconds(0.5f);
        else game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        // Each of the other four gets a single tap right after the mouse arrives, with 0.1 seconds
        // before the next one.
        foreach (var (x, y) in new[] { (9, 3), (4, 9), (5, 8), (6, 7) })
        {
            Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(x, y)));
            game.Loop.Finger.Tap(game.PlaceOf(x, y));
            game.Loop.Seconds(0.1f);
        }

        game.UntilCleared();
        // Five pines at 10 each make 50. A lost click would leave the difference at 40.
        Assert.Equal(energy - 50, game.Energy);
    }

    /// <summary>The view has moved on, and under the mouse that has ordered a tree lies the next one.</summary>
    [Fact]
    public void One_click_is_enough_where_something_else_was_cleared_long_ago()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 12, 12));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Loop.Finger.BeforePress = null;
        game.LookAt(6, 6);
        // Taken once and kept: LookAt brings first (6, 6) and then (12, 12) below this same point
        // of the screen.
        var place = game.PlaceOf(6, 6);
        foreach (var cell in (int[])[6, 12])
        {
            game.LookAt(cell, cell);
            // The mouse rests 60 pixels aside first, so each tree is approached anew. Its single
            // tap must do, although the second falls on the point where the first was ordered.
            Input.Pretend(new PlatformEvent.MouseMoved(place + new Vector2(60, 0)));
            game.Loop.Seconds(3);
            Input.Pretend(new PlatformEvent.MouseMoved(place));
            game.Loop.Seconds(0.5f);
            game.Loop.Finger.Tap(place);
            game.UntilCleared();
            Assert.Null(game.ItemAt(cell, cell));
        }
    }

    /// <summary>Nobody has got to the first tree yet.</summary>
    [Fact]
    public void One_click_is_enough_where_another_part_of_the_island_has_come_below_the_mouse()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 14, 14).With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.LookAt(14, 14);
        var place = game.PlaceOf(14, 14);
        game.Loop.Finger.BeforePress = null;
        Input.Pretend(new PlatformEvent.MouseMoved(place));
        game.Loop.Seconds(0.5f);
        game.Loop.Finger.Tap(place);
        game.Loop.Seconds(1.2f);
        // Shows that the first tree is still waiting when the second is ordered.
        Assert.False(game.Removals.IsQueueEmpty());
        // Only the view moves. The mouse gets no new event, so the second tap must count for the
        // tree that now lies below it, not for the one ordered there before.
        game.LookAt(6, 6);
        game.Loop.Finger.Tap(place);
        game.UntilCleared();
        Assert.Equal((null, null), (game.ItemAt(14, 14), game.ItemAt(6, 6)));
    }

    /// <summary>The mouse hardly moves from one to the other.</summary>
    [Fact]
    public void Two_quick_clicks_fell_two_trees_that_stand_close_together()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 6, 7));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (first, second) = (game.ItemAt(6, 6)!, game.ItemAt(6, 7)!);
        // Goes pixel by pixel from the first pine towards the second until a ray hits the second.
        // It ends only if the line between them crosses that tree's collider.
        var edge = game.PlaceOf(6, 6);
        while (TreeAt(edge) != second) edge += Vector2.Normalize(game.PlaceOf(6, 7) - game.PlaceOf(6, 6));
        // A point 5 pixels from the edge that still means the first pine. After a talk 5 pixels
        // were no new aim; here two different trees lie below them, so both clicks have to count.
        var beside = Enumerable.Range(0, 360).Select(degrees => edge + (5 * new Vector2(MathF.Cos(degrees), MathF.Sin(degrees))))
            .First(place => TreeAt(place) == first);
        game.Loop.Finger.BeforePress = null;
        foreach (var place in new[] { beside, edge })
        {
            Input.Pretend(new PlatformEvent.MouseMoved(place));
            game.Loop.Seconds(0.1f);
            game.Loop.Finger.Tap(place);
        }

        game.UntilCleared();
        Assert.Equal((null, null), (game.ItemAt(6, 6), game.ItemAt(6, 7)));

        MapItem? TreeAt(Vector2 place)
        {
            // Asks the colliders directly, without a touch. The result is null where the ray hits
            // nothing or something that belongs to no map item.
            var camera = game.Camera.GetCamera();
            return Picking.Ray(camera.ScreenToWorld(place), camera.Forward, out var hit)
                ? hit.Collider.Object.Get<MapItemCollider>()?.MapItem : null;
        }
    }
}
