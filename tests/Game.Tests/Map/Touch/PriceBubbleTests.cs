/*
 * Checks where the bubble with a price is drawn and which items have one. The tests mark an item
 * by a tap, by a signal, by the hint helper or directly by the interaction handler, let the loop
 * run, and compare rectangles on the screen or the bubbles under the canvas. A new TouchGame holds
 * 50 energy and a pine costs 10, so 40 means that exactly one was paid for. With no mouse over a
 * tree the first tap asks for its price and the second orders the removal. Screen coordinates grow
 * upwards.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Map.Touch;

/// <summary>Where the price of a thing hangs, and whose price is shown.</summary>
public sealed class PriceBubbleTests
{
    [Theory]
    [InlineData(5, 5, null, true)]
    [InlineData(7, 7, null, false)]
    [InlineData(5, 5, MapItemType.AnimalBuilding, false)] // or he would stand on its roof
    [InlineData(5, 5, MapItemType.FarmBuilding, true)]
    [InlineData(5, 5, MapItemType.TreeFarmBed, true)]
    [InlineData(5, 5, MapItemType.FarmPost, true)]
    [InlineData(5, 5, MapItemType.TeaserInfoItem, true)]
    [InlineData(5, 5, MapItemType.RestorableBuilding, true)] // a bridge
    public void A_marked_item_covers_its_neighbours_but_nobody_who_stands_before_it(int x, int y, MapItemType? inFront, bool isBefore)
    {
        var island = TouchGame.Island();
        if (inFront is { } building)
            island.With(building, "Poultry", 2, 2, item => item.IsNavigatable = building == MapItemType.RestorableBuilding, 3, 3);
        // The farther back, the lower the value: -120 for (6, 6), -110 for (5, 6) and -20 for (1,
        // 1). Unmarked, the pine at (6, 6) is therefore drawn behind its neighbour, and only the
        // mark can turn that round.
        foreach (var (column, row) in new[] { (6, 6), (5, 6), (1, 1) })
            island.With(MapItemType.Tree, "Pine", column, row, pine => pine.BaseSortingValue = -10 * (column + row));
        using var game = new TouchGame(island, people: ["Arlen"]);
        var arlen = game.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        game.Get<ICharacterMoveManager>().MoveSomeoneToCell(new(x, y), null);
        // He must have arrived and stopped, as his drawing order depends on where he stands and is
        // remembered next.
        game.Loop.RunUntil(() => arlen.GetModel().CellPosition == new Vector2I(x, y) && !arlen.MoveController.IsMoving());
        var body = ((CharacterView)arlen.View).Body;
        var usual = body.Order;

        game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(6, 6));
        game.Loop.Frames(2);
        var marked = game.ItemAt(6, 6)!.Renderers[0].Order;
        Assert.True(marked > game.ItemAt(5, 6)!.Renderers[0].Order);
        // Before the pine he has to be lifted together with it; behind it, or beside a building
        // that he would then cover, he stays below.
        Assert.Equal(isBefore, body.Order > marked);

        // Marks a tree far from him, to see that his order returns to what it was and no lift is
        // left behind.
        game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(1, 1));
        game.Loop.Frames(2);
        Assert.Equal(usual, body.Order);
    }

    [Fact]
    public void A_price_keeps_off_the_buttons()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        var button = UIUtils.GetWorldRect(game.Get<HomeArea>().Button.RectTransform);
        var (camera, eye) = (game.Camera.CameraPositionController, game.Camera.GetCamera());
        game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(6, 6));
        game.Loop.Seconds(1);
        // The way from the button to the price, and 50 pixels more. Moving the view by it would
        // put the price 50 pixels left of the button's centre, that is, onto it.
        var covered = UIUtils.GetWorldRect(game.Bubbles.FocusedBubble!.Face).Center - button.Center + new Vector2(50, 0);
        // The view moves over the ground, so the distance in pixels is turned into one in the
        // world by the difference of two points on the ground.
        camera.MoveToPosition(camera.GetWorldPosition() + eye.OnGround(covered) - eye.OnGround(Vector2.Zero), 0.1f, null);
        game.Loop.Seconds(1);
        var face = UIUtils.GetWorldRect(game.Bubbles.FocusedBubble!.Face);
        // The price has moved aside, but not far: it still hangs near the place where it would
        // have covered the button.
        Assert.InRange(Vector2.Distance(face.Center, button.Center), 40, 220);
        // Takes one pixel off each side, so that edges which merely touch don't count as an
        // overlap.
        Assert.False(button.Overlaps(new(face.X + 1, face.Y + 1, face.Width - 2, face.Height - 2)));
    }

    /// <summary>Other prices would be those of any things in sight, and one of them would come next.</summary>
    [Fact]
    public void Players_see_one_price_and_then_that_of_the_neighbour()
    {
        var island = TouchGame.Island();
        foreach (var (x, y) in new[] { (5, 6), (6, 6), (3, 12), (8, 12), (12, 8), (12, 5), (10, 11) })
            island.With(MapItemType.Tree, "Pine", x, y);
        using var game = new TouchGame(island);
        game.Tap(5, 6);
        Assert.Equal(game.ItemAt(5, 6), Assert.Single(Shown(game)).MapItem);
        game.Tap(5, 6);
        game.UntilCleared();
        // Of the six pines left, the one in the next cell follows, and it alone.
        Assert.Equal(game.ItemAt(6, 6), Assert.Single(Shown(game)).MapItem);
    }

    /// <summary>Nobody has asked for it: whoever clicks beside the tree means what lies there.</summary>
    [Fact]
    public void The_price_that_comes_next_draws_no_clicks_of_its_neighbours()
    {
        var island = TouchGame.Island().With(MapItemType.Tree, "Pine", 4, 6).With(MapItemType.Tree, "Pine", 6, 6);
        using var game = new TouchGame(island, people: ["Arlen"]);
        game.Tap(4, 6);
        game.Tap(4, 6);
        game.UntilCleared();
        var next = game.ItemAt(6, 6)!;
        Assert.Equal(next, game.Bubbles.FocusedMapItem);

        var tree = game.Camera.GetCamera().PlaceOf(next.GetActiveMapItemCollider()!.MeshCollider);
        // Eight pixels to the right of the tree's collider, close enough to be drawn to it if its
        // price had been asked for.
        game.Loop.Finger.Tap(new(tree.XMax + 8, tree.Center.Y));
        // 40 is what the first pine left. The tap beside the second has neither cost anything nor
        // ordered it.
        Assert.Equal((40, true), (game.Energy, game.Removals.IsQueueEmpty()));
        // The price that came by itself doesn't count as a question, so it still takes two taps to
        // clear the tree.
        game.Tap(6, 6);
        game.Tap(6, 6);
        game.UntilCleared();
        Assert.Equal(30, game.Energy);
    }

    /// <summary>They may watch how it is chopped, and read what is said.</summary>
    [Fact]
    public void Whoever_clears_one_of_the_things_that_they_were_led_to_has_time_for_the_others()
    {
        var island = TouchGame.Island();
        foreach (var x in new[] { 5, 8, 11 }) island.With(MapItemType.Tree, "Pine", x, 6);
        using var game = new TouchGame(island, people: ["Arlen"]);
        // Nine logs are the yield of three pines, so after the first one the others are still
        // needed.
        game.Get<ITaskHintHelper>().ShowResourceItem(TouchGame.Wood, wanted: 9);
        game.Loop.Seconds(2);
        var first = game.Bubbles.FocusedMapItem!;
        // One tap is enough, because the hint has already focused this tree.
        game.Tap(first.Definition.Rect.X, 6);
        game.UntilCleared();
        game.Loop.Seconds(20);
        Assert.Equal((false, 2), (first.IsThere, Shown(game).Count));
    }

    /// <summary>They have the log that they were led to, and look at the next tree.</summary>
    [Fact]
    public void A_price_that_the_player_has_asked_for_outlives_the_guide_that_marked_its_thing()
    {
        var island = TouchGame.Island();
        foreach (var x in new[] { 5, 8, 11 }) island.With(MapItemType.Tree, "Pine", x, 6);
        using var game = new TouchGame(island, people: ["Arlen"]);
        // One log is wanted and the first pine already gives more, so the guide ends while another
        // tree is being looked at.
        game.Get<ITaskHintHelper>().ShowResourceItem(TouchGame.Wood, wanted: 1);
        game.Loop.Seconds(2);
        Assert.Equal(3, Shown(game).Count);
        var first = game.Bubbles.FocusedMapItem!;
        game.Tap(first.Definition.Rect.X, 6);
        // Picks a tree that is neither being cleared nor focused by itself, so its focus can come
        // only from the tap below.
        var asked = Shown(game).Select(bubble => bubble.MapItem).Last(item => item != first && item != game.Bubbles.FocusedMapItem);
        game.Tap(asked.Definition.Rect.X, 6);
        game.Loop.RunUntil(() => game.Count(TouchGame.Wood) > 0);
        game.Loop.Seconds(1);
        Assert.Equal(asked, Assert.Single(Shown(game)).MapItem);
        // The second tree was asked about but not ordered: only the first has been paid for.
        Assert.Equal((asked, 40), (game.Bubbles.FocusedMapItem, game.Energy));
    }

    [Theory]
    [InlineData(8, 8, false)]
    [InlineData(11, 11, true)]
    public void A_price_hangs_below_its_tree_where_it_would_cover_a_building(int x, int y, bool isBelow)
    {
        using var game = new TouchGame(
            TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.AnimalBuilding, "Poultry", x, y));
        // Read from the bubble as it is returned, with no frame in between: the side is chosen
        // when the price is shown.
        Assert.Equal(isBelow, game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(6, 6))!.HangsLow);
    }

    /// <summary>It keeps its size while the island shrinks below it.</summary>
    [Fact]
    public void A_price_makes_room_for_a_building_that_it_covers_once_the_player_has_zoomed_out()
    {
        using var game = new TouchGame(
            TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.AnimalBuilding, "Poultry", 12, 12));
        var price = game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(6, 6))!;
        Assert.False(price.HangsLow);
        // At zoom 1 the building comes so close to the tree on the screen that the price would
        // cover it and has to hang low; at 0 there is room again, and it must go back up.
        foreach (var (zoom, isBelow) in new[] { (1f, true), (0f, false) })
        {
            game.Camera.CameraZoomController.NormalizedZoom(zoom, () => { });
            game.Loop.Seconds(1);
            Assert.Equal(isBelow, price.HangsLow);
        }
    }

    [Fact]
    public void A_chest_that_is_folded_hides_no_price_beside_it()
    {
        using var game = new TouchGame(
            TouchGame.Island().With(MapItemType.SpecialChest, "Strongbox", 6, 6).With(MapItemType.Tree, "Pine", 6, 7));
        var (chest, tree) = (game.ItemAt(6, 6)!, game.ItemAt(6, 7)!);
        // The chest is the focused one of the two, and its open bubble takes the place where the
        // price of the tree would hang.
        game.Signals.Fire(new MapItemShowUISignal(chest, [chest, tree]));
        game.Loop.Seconds(1);
        var price = game.Bubbles.BubbleOf(tree)!.Object;
        // The price exists but is switched off, so folding the chest only has to switch it on
        // again.
        Assert.False(price.ActiveSelf);
        game.Handler.FoldChests();
        game.Loop.Seconds(1);
        Assert.True(price.ActiveSelf);
    }

    [Fact]
    public void Bubbles_follow_the_players_attention()
    {
        var island = TouchGame.Island();
        for (var i = 0; i < 5; i++) island.With(MapItemType.Tree, "Pine", 3 + (i * 2), 6);
        // There are five pines in a row but room for three prices, so the count below shows that
        // the limit is kept.
        using var game = new TouchGame(island, prices: 3);

        game.Tap(5, 6);
        game.Loop.Seconds(0.5f); // bubbles grow
        var bubbles = Shown(game);
        Assert.Equal(3, bubbles.Count);
        Assert.Equal(game.ItemAt(5, 6), game.Bubbles.FocusedMapItem);

        var other = bubbles.Find(bubble => bubble != game.Bubbles.FocusedBubble)!;
        // A tap on the price itself, not on the tree, moves the focus to it. The energy stays at
        // 50, so this orders nothing.
        game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter((RectTransform)other.EnergyArea.Transform));
        Assert.Equal(other, game.Bubbles.FocusedBubble);
        Assert.Equal(50, game.Energy);

        // A spot without any item. The tap there takes the focus away and makes the bubbles small,
        // but doesn't remove them.
        game.Loop.Finger.Tap(game.Camera.GetCamera().WorldToScreen(new(6.5f, 0, 2.5f)));
        Assert.All(bubbles, bubble => Assert.Equal(VisualState.Minimized, bubble.CurrentVisualState));
        Assert.Null(game.Bubbles.FocusedMapItem);

        game.Tap(5, 6);
        game.Tap(5, 6);
        // The second tap has ordered the tree, and its price goes at once, before the tree is
        // cleared and paid for.
        Assert.Equal(2, Shown(game).Count);
        game.UntilCleared();
        Assert.Equal(40, game.Energy);
    }

    [Theory]
    [InlineData(1, -1)]
    [InlineData(-1, 1)]
    [InlineData(1, 1)]
    [InlineData(-1, -1)]
    public void Prices_are_seen_whole_as_long_as_their_items_are_seen(int x, int y)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 9, 9));
        game.Tap(9, 9);
        game.Loop.Seconds(0.5f);
        // The view moves on by one cell in each round, so the tree drifts the opposite way until
        // it leaves the screen; ten rounds are the limit. The first round checks the view as the
        // tap left it.
        for (var cells = 0; cells < 10 && new Rect(0, 0, Screen.Size.X, Screen.Size.Y).Contains(game.PlaceOf(9, 9)); cells++)
        {
            var price = UIUtils.GetWorldRect((RectTransform)game.Bubbles.FocusedBubble!.EnergyArea.Transform);
            Assert.True(price is { X: > 0, Y: > 0 } && price.XMax < Screen.Size.X && price.YMax < Screen.Size.Y, $"{cells}: {price}");
            // Pushing the price back into the screen must not put it over the spot that one has to
            // click.
            Assert.False(price.Contains(game.PlaceOf(9, 9)), $"{cells}: {price} lies on its item");
            game.LookAt(9 + (cells * x), 9 + (cells * y));
        }
    }

    /// <summary>It has to make room for the counters while its thing moves up behind them.</summary>
    [Fact]
    public void The_tail_of_a_price_points_at_its_thing()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Flower, "Daisies", 9, 9));
        game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(9, 9));
        game.Loop.Seconds(0.5f);
        var (camera, view) = (game.Camera.GetCamera(), game.Camera.CameraPositionController);
        // The step that moves the view down by ten pixels, so the flower rises by as much in each
        // round.
        var (face, step) = (game.Bubbles.FocusedBubble!.Face, camera.OnGround(Vector2.Zero) - camera.OnGround(new(0, 10)));
        for (; game.PlaceOf(9, 9).Y < Screen.Size.Y; game.Loop.Frames(1))
        {
            var (price, thing) = (UIUtils.GetWorldRect(face).Center.Y, game.PlaceOf(9, 9).Y);
            // The comparison comes before the equality: the upper tail must show exactly if the
            // price hangs below its thing, also in the frame in which it changes sides.
            Assert.True(price < thing == face.Object.Get<BubbleFace>()!.TailAbove.Object.ActiveSelf,
                $"The price hangs at {price}, its thing lies at {thing}");
            view.SetPosition(view.GetWorldPosition() + step);
        }
    }

    [Fact]
    public void The_price_of_a_tree_with_its_crown_in_the_clouds_hangs_at_its_foot()
    {
        using var game = TestGame.Start(options => options.Island = "TreasureIsland");
        game.TapTitleAway();
        var banyan = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(9, 12))!;
        game.Get<ICameraController>().SetPositionAndZoom(banyan.Definition.Rect.Position, 0.3f);
        game.Get<IBasicMapItemInteractionHandler>().ShowFocusedBasicMapItemUI(banyan);
        game.Seconds(1);
        var price = UIUtils.GetWorldRect(game.Get<IBasicMapItemInteractionHandler>().GetFocusedInteractionUI()!.Face);
        // The top of the price lies below the place of the tree, where it can be read even if the
        // upper part is hidden.
        Assert.True(price.YMax < game.PlaceOnMap(banyan.Definition.Id!).Y);
    }

    /// <summary>Somebody stands there already; the price makes room.</summary>
    [Fact]
    public void A_price_covers_nobodys_face()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6), people: ["Arlen"]);
        var arlen = game.Get<ICharacterManager>().GetCharacterController("Arlen")!;
        game.Tap(6, 6);
        game.Loop.Seconds(0.5f);
        var price = (RectTransform)game.Bubbles.FocusedBubble!.EnergyArea.Transform;
        var free = UIUtils.GetWorldRectCenter(price);
        // Moves him so that the point above his head comes 0.3 above the anchor of the tree's
        // price, right where the price hangs.
        arlen.Transform.Position += game.ItemAt(6, 6)!.GetUIAnchorPosition() + new Vector3(0, 0.3f, 0) - arlen.GetBubbleAnchor();
        game.Loop.Frames(2);
        var head = game.Camera.GetCamera().WorldToScreen(arlen.GetBubbleAnchor());
        Assert.False(UIUtils.GetWorldRect(price).Contains(head));
        // Shows that it was the price that gave way, and that the head wasn't merely beside it.
        Assert.NotEqual(free, UIUtils.GetWorldRectCenter(price));
    }

    /// <summary>
    /// Looks at the objects under the canvas and not at the manager's focus, so every bubble counts
    /// that exists there, whatever its state. OfType drops the children without such a component.
    /// </summary>
    private static List<BasicMapItemInteractionUI> Shown(TouchGame game) =>
        [.. game.Bubbles.CanvasRT.Children.Select(child => child.Object.Get<BasicMapItemInteractionUI>())
            .OfType<BasicMapItemInteractionUI>()];
}
