/*
 * Plays touches on a running game and checks what each one is taken for: a tap, a hold, a pan or
 * nothing, and what follows from it, such as somebody walking, a price or a tooltip. Several tests
 * share the list _heard: Listen subscribes to the touch signals and writes a word for each,
 * AddPart adds a clickable cube that writes its own, and Expect compares the words with those
 * awaited and empties the list for the next step. Other tests catch a single signal in a local
 * variable or look at the focused bubble, the tooltip and the removal queue. Places on the screen
 * hold only for the camera position at which they were computed.
 */
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Interaction.Ground;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Tests.Map.People;
using BrindleCove.Support.Headless;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class TapTests
{
    /// <summary>
    /// What has been heard since the last Expect, in order. xUnit makes a new instance for each
    /// test case, so it starts empty.
    /// </summary>
    private readonly List<string> _heard = [];

    /// <summary>
    /// One touch after another in the same game, each followed by Expect, so that a word too many
    /// is blamed on the right step.
    /// </summary>
    [Fact]
    public void Taps_holds_and_pans_are_told_apart()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        Listen(game);
        var tree = game.PlaceOf(6, 6);
        var finger = game.Loop.Finger;

        finger.Hold(tree, 2); // still: a tap, however long
        Expect("tap");
        // 250 pixels in 0.15 seconds is a pan, though it begins on the tree.
        finger.Drag(tree, tree + new Vector2(250, 0), seconds: 0.15f);
        Expect();
        // The finger is never lifted here. Losing the focus has to end the touch by itself,
        // without a tap.
        finger.Press(tree);
        game.Loop.Window.Report(new PlatformEvent.Focused(false)); // the player is elsewhere
        game.Loop.Frames(2);
        Expect();

        game.Camera.SetPositionAndZoom(new(0, 0), 1); // the island's end: nothing moves below the finger
        // The place is computed again because the camera has moved. As the view can't follow at
        // the island's end, the pan has to be told by the finger's way alone.
        finger.Drag(game.PlaceOf(6, 6), game.PlaceOf(6, 6) + new Vector2(0, 120), seconds: 0.15f);
        Expect();

        game.Camera.SetPositionAndZoom(new(6, 6), 0);
        // This lock silences the ground at (3, 3) but not map items, so the tree still answers.
        // The lock added below names this one tree and silences it as well.
        game.Get<IMapInteractionManager>().GetOtherInteractionsLockBin().Add("Test");
        finger.Tap(game.PlaceOf(3, 3));
        Expect();
        finger.Tap(game.PlaceOf(6, 6));
        Expect("tap");
        game.Get<IMapInteractionManager>().GetMapItemInteractionsLockBin().Add(game.ItemAt(6, 6)!);
        finger.Tap(game.PlaceOf(6, 6));
        Expect();
    }

    /// <summary>A quick hand lets go before anything has heard that it drags, and at the island's end nothing moves below it.</summary>
    [Fact]
    public void Whoever_throws_the_island_aside_has_clicked_nothing()
    {
        using var game = new TouchGame(TouchGame.Island());
        AddPart();
        Listen(game);
        // Two views times two targets: in the middle the island can follow the finger, at its end
        // it can't, and neither the cube nor the ground may take the throw for a click.
        foreach (var (camera, zoom) in new[] { (new Vector2I(6, 6), 0f), (new Vector2I(0, 0), 1f) })
        {
            foreach (var (x, y, name) in new[] { (6, 6, "part"), (9, 4, "ground") })
            {
                // Set anew for each target, since the throw before may have shifted the view. The
                // place has to be computed after it.
                game.Camera.SetPositionAndZoom(camera, zoom);
                var place = game.PlaceOf(x, y);
                game.Loop.Finger.Tap(place);
                // The plain tap comes first to prove that the target can be hit there. Otherwise
                // the silence after the throw would say nothing.
                Expect(name);
                game.Loop.Finger.Press(place);
                game.Loop.Finger.MoveTo(place + new Vector2(0, 120));
                game.Loop.Finger.Release();
                Expect();
                game.Loop.Seconds(1);
            }
        }
    }

    /// <summary>They have thought better of it before the view has followed.</summary>
    [Theory]
    [InlineData(6, 0)]
    [InlineData(0, 1)] // the island's end
    public void Whoever_drags_the_island_there_and_back_picks_no_flowers(int cell, float zoom)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Flower, "Daisies", 6, 6));
        game.Whole.TapTitleAway();
        game.Camera.SetPositionAndZoom(new(cell, cell), zoom);
        game.Loop.Seconds(1);
        Listen(game);
        var (finger, daisies) = (game.Loop.Finger, game.PlaceOf(6, 6));
        finger.Press(daisies);
        // 60 pixels out and back, so press and release are at the same point. Comparing only those
        // two would make it a tap; the way between them has to count.
        finger.MoveTo(daisies + new Vector2(0, 60));
        finger.MoveTo(daisies);
        finger.Release();
        Expect();
        game.Loop.Seconds(1);
        // A plain tap afterwards still works, so the silence came from the drag and not from
        // flowers that can't be reached.
        game.Tap(6, 6);
        Expect("tap");
    }

    /// <summary>A window that closes carries out the click beside it when the finger has long gone.</summary>
    [Fact]
    public void What_is_cleared_between_two_touches_uses_up_neither()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Signals.Subscribe<ScreenInteractionSignal>(() => _heard.Add("touch"));
        // Orders the removal without any touch, as a late click would. The one tap that follows
        // must be reported exactly once: an empty list would mean that the removal had used it up,
        // two entries that it had counted as a touch.
        game.Handler.OnRemoveItemClick(game.ItemAt(6, 6)!);
        game.Loop.Finger.Tap(game.PlaceOf(3, 3));
        Assert.Equal(["touch"], _heard);
    }

    /// <summary>
    /// Follows a tap on the ground from the signal over the ripple to the character who arrives
    /// there.
    /// </summary>
    [Fact]
    public void Somebody_walks_to_the_ground_that_is_tapped()
    {
        using var game = new TouchGame(TouchGame.Island(), people: ["Arlen"]);
        var arlen = game.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        GroundTouchPositionsCalculatedSignal? tapped = null;
        game.Signals.Subscribe<GroundTouchPositionsCalculatedSignal>(signal => tapped = signal);

        // Ground is stricter than a tree: 0.4 seconds are too long here, while the tree above took
        // a hold of 2 seconds for a tap.
        game.Loop.Finger.Hold(game.PlaceOf(5, 3), 0.4f);
        Assert.Null(tapped); // too long for a tap
        // With the longest frames even a short tap takes long by the clock. It must still count,
        // so the length of a touch can't be judged by the time between frames alone.
        game.Loop.Clock.FrameLength = FakeClock.LongestFrame; // as long as that, but nobody's hand was
        // (5.5, 3.5) is the middle of cell (5, 3), so a trembling finger stays within the cell
        // that is expected below.
        game.Loop.Finger.TapTrembling(game.Camera.GetCamera().WorldToScreen(new(5.5f, 0, 3.5f)));
        game.Loop.Clock.FrameLength = 1;
        Assert.Equal((GroundColliderType.Ground, new Vector2I(5, 3)), (tapped!.GroundColliderType, tapped.CellPosition));
        game.Loop.Seconds(0.3f);
        Assert.InRange(Scenes.All<GroundTouchEffect>().Single().Ripple!.Bounds.Size.Length(), 0.5f, 3); // about a cell
        game.Loop.RunUntil(() => arlen.GetModel().CellPosition == new Vector2I(5, 3));
        Assert.Empty(game.Loop.Errors);
    }

    /// <summary>
    /// The way to a cell behind the gate opens only when the clouds are built again, not as soon as
    /// the gate's item is gone from the data.
    /// </summary>
    [Fact]
    public void Nobody_is_sent_into_the_fog()
    {
        using var game = new TouchGame(DrawnIsland.WithGate(), people: ["Arlen"]);
        var (arlen, clouds) = (game.Get<ICharacterManager>().GetCharacterController("Arlen")!, game.Get<ICloudManager>());
        // Taken out of the placement data only; the clouds still lie as before, so the first tap
        // must move nobody.
        game.Get<IMapPlacementDataManager>().RemoveMapItem(game.ItemAt(6, 5)!.Definition); // somebody has begun to clear it
        game.Loop.Seconds(1);
        Tap();
        Assert.False(arlen.MoveController.IsMoving());

        // Called without the asynchronous wait and before RefreshComponents, so that the refresh
        // works on the new cloud positions.
        clouds.BuildCloudPositions(asyncWaitNavigationCalculations: false);
        clouds.RefreshComponents();
        game.Loop.Seconds(2);
        Tap();
        Assert.True(arlen.MoveController.IsMoving());

        void Tap()
        {
            // The middle of cell (12, 5), behind the gate at (6, 5). Half a second gives Arlen
            // time to set out.
            game.Loop.Finger.Tap(game.Camera.GetCamera().WorldToScreen(new(12.5f, 0, 5.5f)));
            game.Loop.Seconds(0.5f);
        }
    }

    /// <summary>
    /// The same cell as in the test before, but the gate still stands, so the tap is answered with
    /// a tooltip.
    /// </summary>
    [Fact]
    public void Whoever_taps_the_fog_hears_how_it_opens()
    {
        using var game = new TouchGame(DrawnIsland.WithGate(), people: ["Arlen"]);
        game.Whole.TapTitleAway();
        game.Loop.Finger.Tap(game.Camera.GetCamera().WorldToScreen(new(12.5f, 0, 5.5f)));
        Assert.Contains("Nobody gets through there yet", game.Get<TooltipComponent>().Text.Text);
    }

    [Fact]
    public void Whoever_taps_what_nobody_gets_to_sees_what_to_clear_first()
    {
        // Uses a real island instead of a drawn one, because the answer depends on what grows
        // around the bramble at (16, 86).
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 3));
        game.TapTitleAway();
        var bramble = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(16, 86))!;
        game.Get<ICameraController>().SetPositionAndZoom(bramble.Definition.Rect.Position, 0.2f);
        game.Seconds(0.2f);
        // Neighbours may cover the bramble's middle, so a point is sought where it shows. If there
        // were none, the test would fail here.
        game.Loop.Finger.Tap(KeenEye.FindVisiblePart(bramble)!.Value);
        game.Seconds(0.5f);
        var first = game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()!.MapItem;
        // Which item is named depends on the island, so only the rule is checked: it is another
        // one than was tapped, and it can be reached already.
        Assert.NotEqual(bramble, first);
        Assert.True(game.Get<ClearableItems>().IsReachableBasicItem(first.Definition));
        Assert.StartsWith("This one is in the way", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
    }

    /// <summary>It lies behind the only gate of a meadow.</summary>
    [Theory]
    [InlineData(MapItemType.Tree, "Pine", true)]
    [InlineData(MapItemType.Rock, "Granite", false)] // only a later level lets them clear it
    public void Nobody_is_told_to_clear_first_what_they_may_not(MapItemType type, string subType, bool isFirst)
    {
        // Eleven rows, of which only the middle one is open up to column 7; the others end at
        // column 5. So (6, 5) is the only way to the pine at (7, 5), and whatever stands there
        // blocks it.
        var island = DrawnIsland.Of([.. Enumerable.Repeat("......######", 5), "P.......####", .. Enumerable.Repeat("......######", 5)])
            .With(type, subType, 6, 5).With(MapItemType.Tree, "Pine", 7, 5);
        using var game = new TouchGame(island, people: ["Arlen"]);
        game.Whole.TapTitleAway();
        // Fired directly, so the test needs no tap that would have to find the pine behind its
        // neighbour.
        game.Signals.Fire(new UnreachableItemTouchedSignal(game.ItemAt(7, 5)!.Definition));
        game.Loop.Seconds(0.5f);
        Assert.Equal(isFirst, game.Get<TooltipComponent>().Text.Text.StartsWith("This one is in the way", StringComparison.Ordinal));
        // With granite in the way neither the tooltip nor a bubble may point at it, so nothing is
        // focused.
        Assert.Equal(isFirst ? game.ItemAt(6, 5) : null, game.Handler.GetFocusedInteractionUI()?.MapItem);
    }

    /// <summary>They have a laptop with both. Once a finger has come, nobody is warned by what the mouse points at.</summary>
    [Theory]
    [InlineData("elsewhere")]
    [InlineData("at the tree")]
    [InlineData("led there")]
    public void The_first_tap_of_a_finger_shows_the_price_also_after_a_mouse_has_moved(string mouse)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var tree = game.PlaceOf(6, 6);
        Input.Pretend(new PlatformEvent.MouseMoved(mouse == "at the tree" ? tree : new(30, 30)));
        game.Loop.Seconds(1);
        // The third case marks the tree while the mouse stays in the corner, as if it had been led
        // there. That mark must not count as a price the finger has seen.
        if (mouse == "led there") game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(6, 6));
        Tap();
        // Even after the mouse has rested on the tree, the first tap of a finger only shows the
        // price. The second one orders.
        Assert.True(game.Removals.IsQueueEmpty());
        Assert.Equal(PriceSight.Price, game.Bubbles.BubbleOf(game.ItemAt(6, 6)!)!.Sight);
        Tap();
        Assert.False(game.Removals.IsQueueEmpty());

        void Tap()
        {
            Input.Pretend(new PlatformEvent.Pointer(1, TouchPhase.Began, tree));
            game.Loop.Frames(2);
            // Comes between the beginning and the end of the touch. A mouse event must neither
            // move the finger nor break off its tap.
            Input.Pretend(new PlatformEvent.MouseMoved(new(100_000, -100_000))); // it leaves the window
            Input.Pretend(new PlatformEvent.Pointer(1, TouchPhase.Ended, tree));
            game.Loop.Seconds(1);
        }
    }

    /// <summary>A pine stands in front of the daisies and hides them.</summary>
    [Fact]
    public void What_is_marked_is_seen_and_touched_also_behind_a_neighbour_and_a_little_beside_it()
    {
        var island = TouchGame.Island().With(MapItemType.Flower, "Daisies", 6, 6).With(MapItemType.Tree, "Pine", 5, 5)
            .With(MapItemType.Flower, "Daisies", 3, 9);
        using var game = new TouchGame(island, people: ["Arlen"]);
        MapItem? touched = null;
        game.Signals.Subscribe<MapItemTouchSuccessSignal>(signal => touched = signal.MapItem);
        var (hidden, pine, free) = (game.ItemAt(6, 6)!, game.ItemAt(5, 5)!, game.ItemAt(3, 9)!);
        var beside = game.PlaceOf(3, 9) + new Vector2(50, 0);

        // Kept so that the last check of this part can show that unmarking puts the drawing order
        // back.
        var usual = hidden.Renderers[0].Order;
        game.Handler.ShowFocusedBasicMapItemUI(hidden);
        // While it is marked, the hidden item is drawn above the pine in front of it.
        Assert.True(hidden.Renderers[0].Order > pine.Renderers[0].Order);
        game.Handler.ClearAll();
        Assert.Equal(usual, hidden.Renderers[0].Order);

        Assert.Equal(pine, TouchedAt(game.PlaceOf(6, 6), null));
        Assert.Equal(hidden, TouchedAt(game.PlaceOf(6, 6), hidden));
        // The mark doesn't win everywhere: 20 pixels from the pine's anchor the pine is still
        // meant, though the daisies are marked.
        Assert.Equal(pine, TouchedAt(game.Camera.GetCamera().WorldToScreen(pine.GetUIAnchorPosition()) - new Vector2(0, 20), hidden));
        Assert.Null(TouchedAt(beside, null));
        // The same point, 50 pixels beside the daisies, hits nothing without the mark. A marked
        // item can be touched from farther away.
        Assert.Equal(free, TouchedAt(beside, free));

        // Clears the last result and sets the mark before each tap; null stands for no mark.
        // Without the reset an earlier hit would pass for a new one.
        MapItem? TouchedAt(Vector2 place, MapItem? marked)
        {
            touched = null;
            game.Handler.ShowFocusedBasicMapItemUI(marked);
            game.Loop.Finger.Tap(place);
            return touched;
        }
    }

    /// <summary>Above its branches a pine has much air in its picture.</summary>
    [Fact]
    public void A_tap_beside_the_tip_of_a_tree_means_the_one_that_shows_there()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 7, 7));
        var (front, back) = (game.ItemAt(6, 6)!, game.ItemAt(7, 7)!);
        var camera = game.Camera.GetCamera();
        var (low, high) = (camera.WorldToScreen(front.Transform.Position), camera.WorldToScreen(front.GetUIAnchorPosition()));
        MapItem? touched = null;
        game.Signals.Subscribe<MapItemTouchSuccessSignal>(signal => touched = signal.MapItem);
        // 85% of the way from the foot to the anchor, and aside by 12% of that height. If the tree
        // were 200 pixels high, that would be 170 up and 24 beside, where the front pine's picture
        // is empty and the back one shows.
        game.Loop.Finger.Tap(Vector2.Lerp(low, high, 0.85f) + new Vector2((high.Y - low.Y) * 0.12f, 0));
        Assert.Equal(back, touched);
        game.Handler.ClearAll(); // it would stand in front now
        // At 40% of the height and without a step aside the point lies on the front pine itself,
        // so that one is meant.
        game.Loop.Finger.Tap(Vector2.Lerp(low, high, 0.4f));
        Assert.Equal(front, touched);
    }

    /// <summary>
    /// Counts the focus signals of a single tap. A second pine stands nearby, so a focus that went
    /// to it and back would be counted too.
    /// </summary>
    [Fact]
    public void A_tap_moves_the_attention_once()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 4, 6));
        var focused = 0;
        game.Signals.Subscribe<BasicMapItemFocusedSignal>(() => focused++);
        game.Tap(6, 6);
        Assert.Equal(1, focused);
    }

    [Theory]
    [InlineData("Granite", 10, "You can do that from level", null)]
    [InlineData("Oak", 10, "Something is still missing", null)]
    [InlineData("Pine", 0, null, "MapInteraction.Remove")] // a window tells what goes on without it
    public void The_player_learns_why_something_cannot_be_cleared(string subType, int energy, string? tooltip, string? lacking)
    {
        using var game =
            new TouchGame(TouchGame.Island().With(subType == "Granite" ? MapItemType.Rock : MapItemType.Tree, subType, 6, 6), energy);
        string? heard = null;
        game.Signals.Subscribe<MapItemEnergyInsufficientSignal>(signal => heard = signal.Reason);
        game.Tap(6, 6);
        // The first tap shows the price and the second tries to pay, which is when the lack of
        // energy is reported.
        game.Tap(6, 6);
        Assert.Equal(lacking, heard);
        // Checked before the long wait below, while the tooltip is still fresh.
        Assert.Equal(tooltip != null, game.Get<TooltipComponent>().IsShowing);
        if (tooltip != null) Assert.StartsWith(tooltip, game.Get<TooltipComponent>().Text.Text);
        // Ten seconds in which the window can appear and in which somebody would have had time for
        // the tree. The item must still be there and nothing ordered.
        game.Loop.Seconds(10);
        Assert.Equal(lacking != null, game.Whole.IsShown("RestPopup"));
        Assert.NotNull(game.ItemAt(6, 6));
        Assert.True(game.Removals.IsQueueEmpty());
    }

    /// <summary>No tree has a use for being held, however long.</summary>
    [Theory]
    [InlineData(30, "hold", "hold canceled", "tap")]
    [InlineData(60, "hold", "held", "hold ended", "tap")]
    public void Whoever_holds_a_tree_with_a_trembling_hand_has_clicked_slowly(int frames, params string[] heard)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        Listen(game);
        var tree = game.PlaceOf(6, 6);
        game.Loop.Finger.Press(tree);
        // The finger jumps between 0 and 16 pixels, too little for a pan. After 30 moves the hold
        // has begun but isn't complete and is canceled; after 60 it is complete and ends. Both
        // finish with a tap.
        for (var i = 0; i < frames; i++) game.Loop.Finger.MoveTo(tree + new Vector2(i % 2 * 16, 0));
        game.Loop.Finger.Release();
        Expect(heard);
    }

    /// <summary>Such as an animal or a ship. No hand is quite still, and a pan may end where it began.</summary>
    [Theory]
    [InlineData(1, "part")]
    [InlineData(16, "part")]
    [InlineData(120)]
    public void Part_of_a_building_takes_a_slow_click_but_no_pan(int way, params string[] heard)
    {
        using var game = new TouchGame(TouchGame.Island());
        AddPart();
        var place = game.PlaceOf(6, 6);
        game.Loop.Finger.Press(place);
        // 31 moves, the last with i = 30, which is even, so the finger is released where it was
        // pressed. With 120 pixels it is therefore a pan that ends at its start, and the cube must
        // stay silent.
        for (var i = 0; i < 31; i++) game.Loop.Finger.MoveTo(place + new Vector2(i % 2 * way, 0));
        game.Loop.Finger.Release();
        Expect(heard);
    }

    /// <summary>
    /// A cube one unit wide around (6.5, 6.5), so it fills cell (6, 6) and PlaceOf(6, 6) hits it.
    /// Its click reports straight to _heard, without a signal, and so works without Listen.
    /// </summary>
    private void AddPart()
    {
        var part = new SceneObject("Part");
        part.Transform.Position = new(6.5f, 0, 6.5f);
        part.Add<BoxCollider>().Size = new(1);
        part.Add<ClickableBoxCollider>().Init(() => _heard.Add("part"));
    }

    /// <summary>
    /// Compares number and order exactly; without arguments it demands silence. It then empties the
    /// list, so each call covers only what came after the one before.
    /// </summary>
    private void Expect(params string[] heard)
    {
        Assert.Equal(heard, _heard);
        _heard.Clear();
    }

    /// <summary>
    /// Call it once for each game, since a second call would write every word twice. Taps made
    /// before it, such as the one on the title, leave no trace in the list.
    /// </summary>
    private void Listen(TouchGame game)
    {
        game.Signals.Subscribe<MapItemTouchSuccessSignal>(() => _heard.Add("tap"));
        game.Signals.Subscribe<MapItemHoldStartedSignal>(() => _heard.Add("hold"));
        game.Signals.Subscribe<MapItemHoldCanceledSignal>(() => _heard.Add("hold canceled"));
        game.Signals.Subscribe<MapItemHoldSuccessSignal>(() => _heard.Add("held"));
        game.Signals.Subscribe<MapItemHoldEndedSignal>(() => _heard.Add("hold ended"));
        game.Signals.Subscribe<GroundTouchSuccessSignal>(() => _heard.Add("ground"));
    }
}
