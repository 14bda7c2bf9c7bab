/*
 * Moves a pretended mouse over small test islands and checks what it marks, when the price or the
 * tool at the pointer appears, and how many clicks order a removal. A test taps the title away
 * where it would disturb, reports a mouse position, lets game.Loop run and then reads the bubbles,
 * the sorting manager or the removal queue. The point (30, 30) serves as a place away from all
 * items. The waits belong to what is tested: a price appears sooner or later depending on the
 * player's energy, and a click counts differently after a rest.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction.Pointing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Game.Tests.Map.Touch;

/// <summary>What the mouse rests on is marked and needs one click only.</summary>
public sealed class PointingTests
{
    /// <summary>They wait for somebody to come there, and the thing is gone before they have clicked again.</summary>
    [Fact]
    public void A_second_click_on_what_has_just_been_cleared_is_none_on_the_counter_above_it()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Flower, "Daisies", 9, 9));
        game.Whole.TapTitleAway();
        var coins = game.Get<CoinArea>();
        var place = UIUtils.GetWorldRect(coins.Button.RectTransform).Center;
        // Shifts the picture by the distance between the two places, so that the flower comes to
        // lie right below the coin counter.
        game.Get<ICameraController>().MovePicture(place - game.PlaceOf(9, 9), 0.1f);
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(Screen.Size / 2));
        game.Loop.Seconds(8);
        // The mouse comes to the counter only now, after eight seconds in the middle of the
        // screen, and so finds the flower there and not the counter.
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(place));
        game.Loop.Seconds(0.2f);
        game.Loop.Finger.Tap(place);
        game.Loop.RunUntil(() => game.ItemAt(9, 9) == null, 3.5f);
        Assert.Equal(1, coins.Quiet!.Alpha);
        game.Loop.Finger.Tap(place);
        game.Loop.Seconds(0.5f);
        Assert.Equal((false, false), (game.Get<TooltipComponent>().IsShowing, game.Get<PopupManager>().IsAnyPopupOpen()));
        // The same tap works four seconds later. Without this half the test would also pass if the
        // counter were dead for good.
        game.Loop.Seconds(4);
        game.Loop.Finger.Tap(place);
        game.Loop.Seconds(0.5f);
        Assert.True(game.Get<TooltipComponent>().IsShowing || game.Get<PopupManager>().IsAnyPopupOpen());
    }

    [Fact]
    public void What_the_mouse_points_at_is_cleared_by_one_click_and_tells_its_price_to_whoever_has_little()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 9, 3)
            .With(MapItemType.Flower, "Daisies", 3, 9));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (tool, marked) = (Scenes.All<ToolAtPointer>().Single().Tool, game.ItemAt(9, 3)!);
        // This mark was asked for and not found by the mouse, so it has to come back whenever the
        // mouse leaves another tree.
        game.Handler.ShowFocusedBasicMapItemUI(marked);
        PointAt(game.PlaceOf(6, 6));
        game.Loop.Seconds(0.6f);
        // With the 50 energy of a new TouchGame the tree is focused and the tool shows, but after
        // 0.8 seconds of rest the price is still invisible.
        Assert.Equal(
            (game.ItemAt(6, 6), 0, true), (game.Bubbles.FocusedMapItem, game.Bubbles.FocusedBubble!.EnergySight.Alpha, tool.Enabled));
        Assert.False(game.Bubbles.FocusedBubble!.EnergySight.BlocksTouches); // or clicks beside the hand would be lost to it
        PointAt(new(30, 30));
        // The bubble of the tree that was only pointed at is gone, and the focus has returned to
        // the one marked before.
        Assert.Equal(
            (marked, null, false), (game.Bubbles.FocusedMapItem, game.Bubbles.BubbleOf(game.ItemAt(6, 6)!), tool.Enabled));
        // The player now holds 20, as the 10 left after the pine show. That pays for a pine but
        // counts as little, so the same rest of 0.8 seconds now brings the price.
        game.Give(ExchangeType.Score, ScoreType.Energy, 20);
        PointAt(game.PlaceOf(6, 6));
        game.Loop.Seconds(0.6f);
        Assert.Equal(1, game.Bubbles.FocusedBubble!.EnergySight.Alpha);
        PointAt(new(30, 30));

        // What costs nothing is outlined all the same, and the mark of the other stays where it was.
        PointAt(game.PlaceOf(3, 9));
        // Two states are kept apart here: LastMarked follows the mouse even to a flower that is
        // free, while the focused bubble stays with the pine.
        Assert.Equal((game.ItemAt(3, 9), marked), (game.Get<MapSortingManager>().LastMarked, game.Bubbles.FocusedMapItem));

        PointAt(game.PlaceOf(6, 6));
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        Assert.False(tool.Enabled); // it is ordered
        game.UntilCleared();
        Assert.Equal((10, false), (game.Energy, tool.Enabled)); // nor does it hang where nothing is left

        // Who hasn't enough is told at once.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 9);
        PointAt(new(30, 30));
        PointAt(game.PlaceOf(9, 3));
        // With 9 energy a pine for 10 can't be paid, and the price is there after the 0.2 seconds
        // of PointAt alone, without the longer rest that was needed with 20.
        Assert.Equal(1, game.Bubbles.BubbleOf(marked)?.EnergySight.Alpha);

        // Each call includes 0.2 seconds for the game to notice the mouse, which add to any wait
        // that follows: 0.2 + 0.6 makes the 0.8 seconds above.
        void PointAt(Vector2 place)
        {
            Input.Pretend(new PlatformEvent.MouseMoved(place));
            game.Loop.Seconds(0.2f);
        }
    }

    /// <summary>Whoever drags the island by a thing, or finds it there after a journey of the view, hasn't asked about it.</summary>
    [Theory]
    [InlineData("by itself", 1.3f, 0)]
    [InlineData("by itself", 2, 1)]
    [InlineData("with the view", 5, 0)]
    [InlineData("with the island", 5, 0)]
    public void Who_has_plenty_hears_a_price_only_if_the_mouse_has_come_there_to_stay(string way, float seconds, float expected)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.LookAt(6, 6);
        game.Loop.Seconds(1);
        // Taken while the tree is in the middle of the view. The place is right again once the
        // view has returned to (6, 6), though the mouse gets there while the view is elsewhere.
        var place = game.PlaceOf(6, 6);
        if (way == "with the view") game.LookAt(12, 12);
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(place));
        game.Loop.Seconds(0.2f);
        if (way == "with the view") game.LookAt(6, 6);
        if (way == "with the island") Drag(place);
        game.Loop.Seconds(seconds);
        // The tree is focused in each case; only the price differs. By itself it is still hidden
        // after 0.2 + 1.3 seconds and visible after 0.2 + 2. If the view or the island was moved,
        // even five seconds don't bring it.
        Assert.Equal((game.ItemAt(6, 6), expected), (game.Bubbles.FocusedMapItem, game.Bubbles.FocusedBubble!.EnergySight.Alpha));
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(new(30, 30)));
        game.Loop.Seconds(0.2f);
        Assert.False(game.Bubbles.IsAny);

        // The mouse and the finger go together, as they would with a real button held down, and
        // the island follows, so the tree is still below the hand at the end.
        void Drag(Vector2 hand)
        {
            game.Loop.Finger.Press(hand);
            for (var step = 1; step <= 30; step++)
            {
                // Steps 1 to 20 go 4 pixels each, 80 in all, and the last ten repeat that place.
                // Without them the island would be thrown on release and slide away from the
                // mouse.
                var next = hand + new Vector2(Math.Min(step, 20) * 4, 0); // it stops before it lets go
                game.Loop.Window.Report(new PlatformEvent.MouseMoved(next));
                game.Loop.Finger.MoveTo(next);
            }

            game.Loop.Finger.Release();
        }
    }

    [Theory]
    [InlineData(50, PriceSight.Hand)]
    [InlineData(0, PriceSight.Price)]
    public void What_somebody_leads_to_tells_its_price_only_to_whoever_cant_pay_it(int energy, PriceSight expected)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6), energy);
        // The mouse must be away from the tree, or it could mark it by itself and the sight would
        // not be that of the signal.
        Input.Pretend(new PlatformEvent.MouseMoved(new(30, 30)));
        game.Loop.Frames(2);
        var tree = game.ItemAt(6, 6)!;
        game.Signals.Fire(new MapItemShowUISignal(tree, [tree]));
        Assert.Equal(expected, game.Bubbles.FocusedBubble?.Sight);
    }

    /// <summary>That may be what they click next.</summary>
    [Fact]
    public void What_the_mouse_finds_hides_nothing_that_stands_before_it()
    {
        // The tree at (7, 7) stands behind the one at (6, 6). A mark by the mouse leaves its
        // drawing order alone, unlike a mark by ShowFocusedBasicMapItemUI, which lifts an item
        // over its neighbours.
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 7, 7));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var back = game.ItemAt(7, 7)!;
        var usual = back.Renderers[0].Order;
        // Aims 20 pixels below the anchor of its bubble, high up on the tree, because the tree in
        // front may cover its foot.
        Input.Pretend(new PlatformEvent.MouseMoved(game.Camera.GetCamera().WorldToScreen(back.GetUIAnchorPosition()) - new Vector2(0, 20)));
        game.Loop.Seconds(0.3f);
        Assert.Equal(back, game.Get<MapSortingManager>().LastMarked);
        Assert.Equal(usual, back.Renderers[0].Order);
    }

    /// <summary>The way to it opens before the fog does.</summary>
    [Fact]
    public void What_is_pale_at_the_edge_of_the_fog_loses_its_outline_when_the_mouse_has_gone()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var pine = game.ItemAt(6, 6)!;
        // Remembered before the item turns pale, since the outline is a change of material and
        // this is the one that has to come back.
        var plain = pine.Renderers[0].Material;
        pine.SetGhostView();
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.Seconds(0.3f);
        Assert.NotEqual(plain, pine.Renderers[0].Material);
        Input.Pretend(new PlatformEvent.MouseMoved(new(30, 30)));
        game.Loop.Seconds(0.3f);
        // Taking the outline away must restore the material without ending the ghost state, so
        // both are compared.
        Assert.Equal((plain, MapItemViewState.Ghost), (pine.Renderers[0].Material, pine.ViewState));
    }

    /// <summary>What a mouse finds, and its price, is nothing that one could close.</summary>
    [Fact]
    public void One_key_leads_out_wherever_the_mouse_rests()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 9, 3));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(9, 3));
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.Seconds(1);
        // This press has the mark of (9, 3) to close, so it is used up by that and opens no popup.
        // The mouse still rests on (6, 6), and its mark goes as well.
        game.Whole.Press(Key.Escape); // the other tree is still marked
        game.Loop.Seconds(1);
        Assert.False(game.Bubbles.IsAny || game.Get<PopupManager>().IsAnyPopupOpen());

        // One pixel is enough to count as a movement and to mark the tree again. Two seconds are
        // longer than the rest after which a player with 50 energy sees the price.
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6) + Vector2.One));
        game.Loop.Seconds(2);
        Assert.Equal(PriceSight.Price, game.Bubbles.FocusedBubble?.Sight);
        // The price is visible, but only the mouse has brought it, so there is nothing to close
        // and the key goes on to open a popup.
        game.Whole.Press(Key.Escape);
        game.Loop.Seconds(1);
        Assert.True(game.Get<PopupManager>().IsAnyPopupOpen());
    }

    /// <summary>It was found by the mouse, but asked about by a click.</summary>
    [Fact]
    public void A_key_takes_back_the_question_about_a_treasure_and_does_not_lead_out()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        // Changes the info that the game itself looks up by the definition; the click then asks
        // first instead of ordering the removal.
        game.Get<MapItemInfoManager>().GetInfo(game.ItemAt(6, 6)!.Definition)!.IsTreasure = true;
        game.Loop.Seconds(3);
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.Seconds(0.3f);
        game.Tap(6, 6);
        game.Loop.Seconds(1);
        Assert.True(game.Handler.IsAnyOpen);
        game.Whole.Press(Key.Escape);
        game.Loop.Seconds(1);
        // The key was used up by the question: neither is it still open, nor has a popup come in
        // its place.
        Assert.Equal((false, false), (game.Handler.IsAnyOpen, game.Get<PopupManager>().IsAnyPopupOpen()));
        Assert.NotNull(game.ItemAt(6, 6));
    }

    [Fact]
    public void A_resting_mouse_points_at_whatever_the_view_brings_below_it()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.LookAt(6, 6);
        game.Loop.Seconds(1);
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.Seconds(0.2f);
        var tool = Scenes.All<ToolAtPointer>().Single().Tool;
        Assert.True(tool.Enabled);
        // The mouse isn't moved from here on. Only the view goes away and comes back, and the tool
        // has to follow what lies below the pointer.
        game.LookAt(12, 12);
        Assert.Equal((false, false), (tool.Enabled, game.Bubbles.IsAny));
        game.LookAt(6, 6);
        game.Loop.Seconds(0.2f);
        Assert.True(tool.Enabled);
    }

    /// <summary>What a click means there may take a search of the whole map.</summary>
    [Fact]
    public void The_island_is_dragged_by_a_tree_as_easily_as_by_bare_ground()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        // Compares a drag over an empty cell with one over the tree. The numbers have to be equal
        // to the byte, so anything allocated per frame just for the tree makes this fail.
        Assert.Equal(GarbageOfDrag(9, 3), GarbageOfDrag(6, 6));

        long GarbageOfDrag(int x, int y)
        {
            var garbage = new List<long>();
            for (var frame = 0; frame < 60; frame++)
            {
                // The island moves a little in each round and the mouse is put back on the same
                // cell, so the pointer stays on the tree, or on the bare ground, through all 60
                // rounds.
                game.Camera.CameraPositionController.Shift(new(0.02f, 0, 0));
                Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(x, y)));
                // Read after the mouse was placed, so that the helper's own allocations don't
                // count. The counter covers this thread only.
                var before = GC.GetAllocatedBytesForCurrentThread();
                game.Loop.Frames(frame == 0 ? 30 : 1); // the mouse rests there first
                garbage.Add(GC.GetAllocatedBytesForCurrentThread() - before);
            }

            // Makes sure that the measurement was of the right thing: the tool shows over the tree
            // and doesn't over the empty cell.
            Assert.Equal(game.ItemAt(x, y) != null, Scenes.All<ToolAtPointer>().Single().Tool.Enabled);
            // The median, here the 31st of 60 sorted values. It drops the first sample, which
            // covers 30 frames, and any single frame with more work than usual.
            return garbage.Order().ElementAt(garbage.Count / 2);
        }
    }

    /// <summary>What they had let go over flashed up, and was gone again.</summary>
    [Fact]
    public void An_island_that_was_thrown_shows_no_price_before_it_rests()
    {
        var island = TouchGame.Island();
        // Fills every second cell with a pine, ten to a row: number 37 stands at (14, 6). Wherever
        // the throw ends, trees have passed below the mouse.
        for (var tree = 0; tree < 100; tree++) island.With(MapItemType.Tree, "Pine", tree % 10 * 2, tree / 10 * 2);
        // Without energy no pine can be paid, so a price would come at once. That makes the
        // flashes likeliest.
        using var game = new TouchGame(island, energy: 0);
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var hand = new Vector2(400, 300);
        game.Loop.Window.Report(new PlatformEvent.MouseMoved(hand));
        game.Loop.Finger.Press(hand);
        for (var frame = 0; frame < 12; frame++)
        {
            hand += new Vector2(25, 6);
            game.Loop.Window.Report(new PlatformEvent.MouseMoved(hand));
            game.Loop.Finger.MoveTo(hand);
        }

        // Let go in full motion, 25 pixels a step and with no pause before it, so the island
        // slides on.
        game.Loop.Finger.Release();
        var priced = new HashSet<MapItem>();
        for (var frame = 0; frame < 120; frame++)
        {
            game.Loop.Frames(1);
            if (game.Bubbles.FocusedMapItem is { } item) priced.Add(item);
        }

        // The set keeps each item once, however many frames it was focused. One is allowed, the
        // tree at which the island comes to rest; none at all would fail too.
        Assert.Single(priced);
    }

    [Fact]
    public void A_price_that_has_gone_below_the_mouse_comes_back_when_it_moves()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 9, 3));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (tree, other) = (game.ItemAt(6, 6)!, game.ItemAt(9, 3)!);
        game.Signals.Fire(new MapItemShowUISignal(other, [other]));
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        // The focus has to pass from the other tree to this one first, or the wait below could end
        // with the wrong price.
        game.Loop.RunUntil(() => game.Bubbles.FocusedMapItem == tree);
        // Nobody touches anything, so the bubbles go by themselves. This takes long, hence the
        // limit of 70 seconds.
        game.Loop.RunUntil(() => !game.Bubbles.IsAny, maxSeconds: 70);
        // Two pixels are still on the same tree. A new movement is enough to show it again, even
        // if the thing below the mouse hasn't changed.
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6) + new Vector2(2, 0)));
        game.Loop.Seconds(0.2f);
        Assert.Equal(tree, game.Bubbles.FocusedMapItem);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_costs_much_or_looks_precious_is_only_cleared_by_a_second_click(bool isCostly)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (pine, info) = (game.ItemAt(6, 6)!, game.Get<MapItemInfoManager>().GetInfo(game.ItemAt(6, 6)!.Definition)!);
        // Two separate reasons to ask: the flag marks the whole kind as a treasure, while the list
        // holds names of sprites, so the name has to be that of the picture which this pine really
        // shows.
        if (isCostly) info.IsTreasure = true;
        else info.Ornaments.Add(((SpriteRenderer)pine.Renderers[0]).Sprite!.Name);
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.Seconds(0.5f);
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        // The first tap only asks. The second, half a second later, puts the pine into the queue.
        Assert.True(game.Removals.IsQueueEmpty());
        game.Loop.Seconds(0.5f);
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        Assert.False(game.Removals.IsQueueEmpty());
    }

    [Fact]
    public void A_treasure_that_a_quest_asks_for_needs_one_click()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6), isPineWanted: true);
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        game.Get<MapItemInfoManager>().GetInfo(game.ItemAt(6, 6)!.Definition)!.IsTreasure = true;
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.Seconds(0.5f);
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        // The wish of the quest outweighs the flag: one tap is enough, where the same treasure
        // needs two without the quest.
        Assert.False(game.Removals.IsQueueEmpty());
    }

    [Fact]
    public void An_ornament_that_stays_needs_one_click()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (pine, info) = (game.ItemAt(6, 6)!, game.Get<MapItemInfoManager>().GetInfo(game.ItemAt(6, 6)!.Definition)!);
        info.Ornaments.Add(((SpriteRenderer)pine.Renderers[0]).Sprite!.Name);
        // With a picked picture in the info the thing isn't lost by the click, so the ornament is
        // ordered by the first tap although its sprite is on the list.
        info.PickedPictures.Add("golden-pear-picked");
        Input.Pretend(new PlatformEvent.MouseMoved(game.PlaceOf(6, 6)));
        game.Loop.Seconds(0.5f);
        game.Loop.Finger.Tap(game.PlaceOf(6, 6));
        Assert.False(game.Removals.IsQueueEmpty());
    }

    [Fact]
    public void Nobody_proposes_an_ornament_and_each_of_them_is_asked_about()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Flower, "Daisies", 9, 6)
            .With(MapItemType.Flower, "Daisies", 6, 9));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (first, second) = (game.ItemAt(9, 6)!, game.ItemAt(6, 9)!);
        // Takes the names from the sprites that the two flowers really show, so the list fits
        // whichever picture each of them has.
        game.Get<MapItemInfoManager>().GetInfo(first.Definition)!.Ornaments
            .AddRange(new[] { first, second }.Select(item => ((SpriteRenderer)item.Renderers[0]).Sprite!.Name));
        Click(game.PlaceOf(6, 6));
        game.UntilCleared();
        Assert.Null(game.ItemAt(6, 6));
        // After a pine the price of a neighbour would usually come next, but here only ornaments
        // are left, and they aren't proposed.
        Assert.False(game.Bubbles.IsAny);

        foreach (var ornament in new[] { first, second })
        {
            var place = game.PlaceOf(ornament.Definition.Rect.X, ornament.Definition.Rect.Y);
            Click(place);
            // Follows the first tap without a pause and so must not pass for an answer. Only the
            // tap after another 0.6 seconds orders the removal.
            game.Loop.Finger.Tap(place); // out of habit
            Assert.True(game.Removals.IsQueueEmpty());
            game.Loop.Seconds(0.6f);
            game.Loop.Finger.Tap(place);
            Assert.False(game.Removals.IsQueueEmpty());
            game.UntilCleared();
        }

        void Click(Vector2 place)
        {
            Input.Pretend(new PlatformEvent.MouseMoved(place));
            game.Loop.Seconds(0.5f);
            game.Loop.Finger.BeforePress = null;
            game.Loop.Finger.Tap(place);
        }
    }

    /// <summary>A finger leaves the mouse where it lay, but sees all counters.</summary>
    [Fact]
    public void A_finger_that_clears_woods_where_the_mouse_lies_reaches_the_counter_over_them()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 10, 10).With(MapItemType.Tree, "Pine", 8, 8));
        game.Whole.TapTitleAway();
        // A second finger with an id of its own. It taps without moving the mouse, which stays on
        // the counter.
        var (finger, counter) = (new Finger(game.Loop, id: 1), UIUtils.GetWorldRectCenter(game.Get<CoinArea>().Button.Rect()));
        // Brings the pine at (10, 10) below the coin counter, so that the mouse and the later tap
        // both lie over a tree and a button at once.
        game.Camera.MovePicture(counter - game.PlaceOf(10, 10), 0.1f);
        game.Loop.Seconds(1);
        Input.Pretend(new PlatformEvent.MouseMoved(counter));
        game.Loop.Seconds(1);
        finger.Tap(game.PlaceOf(8, 8));
        game.Loop.Seconds(1);
        finger.Tap(counter);
        game.Loop.Seconds(1);
        // The tap went to the counter, which opened its popup, and the tree behind it got no
        // bubble.
        Assert.Equal((true, null), (game.Get<PopupManager>().IsAnyPopupOpen(), game.Bubbles.BubbleOf(game.ItemAt(10, 10)!)));
        Assert.Empty(game.Whole.Errors);
    }
}
