/*
 * Plays clearing trees and other things on a small test island by tapping, letting game time run,
 * and reading energy, the price bubble and the removal queue. A first tap on a thing brings up its
 * price and a second one pays; after a removal the next thing may be priced by itself, and much
 * here guards that price against clicks not meant for it. Tests therefore turn on how long after
 * one another taps come and where they land. One test runs a full island to see that fast clicking
 * skips nothing.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.SubItems;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class ClearingTests
{
    [Fact]
    public void The_second_tap_on_a_tree_clears_it()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6), energy: 25);

        // The first tap shows the price of 10 and takes nothing, so energy must still be 25 here.
        game.Tap(6, 6);
        Assert.Equal("10", game.Bubbles.FocusedBubble?.EnergyAmountText.Text);
        Assert.Equal(25, game.Energy);

        // Held before the second tap, because ItemAt gives null once the tree is cleared and its
        // view state could no longer be read.
        var tree = game.ItemAt(6, 6)!;
        game.Tap(6, 6);
        Assert.Null(game.Bubbles.FocusedBubble);
        Assert.Equal(MapItemViewState.Removing, tree.ViewState);
        game.UntilCleared();
        Assert.Null(game.ItemAt(6, 6));
        // Energy falls from 25 to 15 by the price of 10, and the pine yields 7 coins and 3 wood.
        Assert.Equal((15, TouchGame.CoinsAtFirst + 7, 3), (game.Energy, game.Coins, game.Count(TouchGame.Wood)));
        game.AssertQuiet();
    }

    /// <summary>What comes next is marked, stands in front, and must not be paid for by accident.</summary>
    [Fact]
    public void One_click_too_many_orders_nothing_else()
    {
        using var game =
            new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 7, 7), energy: 25);
        // Worked out before the taps, since all five must hit the same spot even when the pine
        // there is on its way out.
        var place = game.PlaceOf(6, 6);
        // Two of the five taps order the pine, three are too many. The 15 energy left would pay
        // for the second pine at 10, so it is not poverty that keeps it standing.
        for (var i = 0; i < 5; i++) game.Loop.Finger.Tap(place);
        game.UntilCleared();
        Assert.Equal((null, 15), (game.ItemAt(6, 6), game.Energy));
        Assert.NotNull(game.ItemAt(7, 7));
    }

    [Theory]
    [InlineData(MetaType.NotInteractable)]
    [InlineData(MetaType.QuestRequirement, "9999")]
    public void Nobody_proposes_to_clear_what_is_held_back(MetaType reason, params string[] data)
    {
        // Both pines are alike but for the mark on the one at (6, 6), so a list holding just the
        // other shows that the mark alone kept it out.
        using var game = new TouchGame(
            TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 8, 6).WithMeta(reason, 6, 6, data));
        Assert.Equal([game.ItemAt(8, 6)!], game.Get<ClearableItems>().FindAll());
    }

    /// <summary>Whoever has asked for it may read slowly.</summary>
    [Fact]
    public void A_price_that_nobody_pays_goes_after_a_while_unless_a_guide_shows_it()
    {
        using var game = new TouchGame(
            TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 10, 6)
                .With(MapItemType.Chest, "Sea-Chest", 10, 10));
        game.Tap(6, 6);
        // A price the player asked for must still be payable after 45 seconds. The next one, for
        // the pine at (10, 6), comes by itself and is gone within 10.
        game.Loop.Seconds(45);
        game.Tap(6, 6);
        game.UntilCleared();
        Assert.Equal((null, game.ItemAt(10, 6)), (game.ItemAt(6, 6), game.Bubbles.FocusedMapItem));
        game.Loop.Seconds(10);
        Assert.False(game.Bubbles.IsAny);

        // Shown through the handler instead of by a tap, this price has to outlast 65 seconds
        // twice, 130 in all, where the one that came by itself had 10.
        game.Handler.ShowFocusedBasicMapItemUI(game.ItemAt(10, 6));
        game.Loop.Seconds(65);
        game.Tap(10, 10); // a chest on the way changes nothing
        game.Loop.Seconds(65);
        Assert.Equal((null, game.ItemAt(10, 6)), (game.ItemAt(10, 10), game.Bubbles.FocusedMapItem));
    }

    /// <summary>They are meant for what lies there.</summary>
    [Fact]
    public void What_nobody_has_asked_for_draws_no_clicks_whatever_else_is_touched()
    {
        using var game = new TouchGame(
            TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 10, 6)
                .With(MapItemType.Rock, "Granite", 10, 10));
        // Clearing the first pine brings up the price of the second, which the player never
        // tapped.
        game.Tap(6, 6);
        game.Tap(6, 6);
        game.UntilCleared();
        game.Tap(10, 10); // the player hasn't the level for it
        // The tap on the rock must neither take the focus from the pine nor turn its price into
        // one that was asked for. An empty list of marked items shows the latter.
        var marked = new List<MapItem>();
        game.Handler.AddMarkedItems(marked);
        Assert.Equal(game.ItemAt(10, 6), game.Bubbles.FocusedMapItem);
        Assert.Empty(marked);
    }

    /// <summary>
    /// Half a second after the price has gone, a tap on the tree still counts as payment; after 2
    /// seconds it does not. The third case taps the spot where the price itself stood, 0.05 seconds
    /// after it went.
    /// </summary>
    [Theory]
    [InlineData(0.5f, false, true)]
    [InlineData(2, false, false)]
    [InlineData(0.05f, true, true)]
    public void Whoever_pays_a_price_just_as_it_goes_has_paid(float late, bool clicksOnPrice, bool isOrdered)
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6));
        game.Whole.TapTitleAway();
        game.Tap(6, 6);
        Assert.Equal(game.ItemAt(6, 6), game.Bubbles.FocusedMapItem);
        // Without this hook nothing of it runs between the wait and the press, so the delay is the
        // one the case asks for.
        game.Loop.Finger.BeforePress = null; // they are in a hurry
        // Fetched while the bubble is up: FocusedBubble leads nowhere after the wait, but the
        // place of its face is still needed for the tap.
        var price = game.Bubbles.FocusedBubble!.Face;
        // Lets the price run out by itself, so that the delay is counted from the moment it goes.
        game.Loop.RunUntil(() => !game.Bubbles.IsAny, maxSeconds: 70);
        game.Loop.Seconds(late);
        game.Loop.Finger.Tap(clicksOnPrice ? UIUtils.GetWorldRectCenter(price) : game.PlaceOf(6, 6));
        Assert.Equal(isOrdered, !game.Removals.IsQueueEmpty());
    }

    /// <summary>People run about between the things, and from far away those stand close together.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Quick_clicks_leave_nothing_out(float zoom)
    {
        using var game = TestGame.Start(options => options.Island = "GardensOfGold");
        game.TapTitleAway();
        game.Seconds(5);
        // Enough energy that no order among the ten should fail for want of it.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 500);
        game.Get<ICameraController>().SetPositionAndZoom(new(7, 28), zoom); // no trunk is hidden there
        game.Frames(2);
        var ordered = new List<MapItem>();
        // Subscribed before the first click, as an order that starts earlier would go unheard and
        // look left out.
        game.Get<SignalBus>().Subscribe<MapItemRemoveProcessStartedSignal>(signal => ordered.Add(signal.MapItem));
        // Takes the ten things nearest the middle of the screen. ToList settles the choice now; a
        // lazy query would search again later, when some are already cleared.
        var garden = game.Get<ClearableItems>().FindAll().Where(item => !game.Get<Ornaments>().Contains(item))
            .OrderBy(item => Vector2.Distance(PlaceOf(item), Screen.Size / 2)).Take(10).ToList();
        foreach (var item in garden)
        {
            // The place is asked for anew at each tap, so a camera that has moved meanwhile does
            // not send the click astray. Each thing gets 0.8 seconds, about 8 for all ten, without
            // waiting for its removal to end.
            game.Loop.Finger.Tap(PlaceOf(item));
            game.Seconds(0.3f);
            game.Loop.Finger.Tap(PlaceOf(item));
            game.Seconds(0.5f);
        }

        game.RunUntil(game.Get<IMapItemRemoveManager>().IsQueueEmpty, maxSeconds: 60);
        // Compares ids and not counts, so a failure names what was left out.
        Assert.Empty(garden.Except(ordered).Select(item => item.Definition.Id));

        Vector2 PlaceOf(MapItem item) => game.PlaceOnMap(item.Definition.Id!);
    }

    /// <summary>The next price comes up by itself, and here just where the mouse still is.</summary>
    [Fact]
    public void A_second_click_in_the_same_place_pays_for_nothing_else()
    {
        using var game =
            new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 6).With(MapItemType.Tree, "Pine", 9, 5), prices: 3);
        var (there, energy, camera) = (game.PlaceOf(6, 6), game.Energy, game.Camera.CameraPositionController);
        game.Loop.Finger.Tap(there);
        game.Loop.Finger.Tap(there);
        // The way on the ground from the first pine to the second. Moving the camera by just that
        // much brings the second pine under the unmoved mouse.
        var way = game.Camera.GetCamera().OnGround(game.PlaceOf(9, 5)) - game.Camera.GetCamera().OnGround(there);
        camera.MoveToPosition(camera.GetWorldPosition() + way, 0.1f, null);
        // Time for the camera's 0.1 second move to end and for the next price to come up under the
        // mouse.
        game.Loop.Seconds(1.5f);
        Assert.Equal(game.ItemAt(9, 5), game.Bubbles.FocusedMapItem);

        // This tap falls on the second pine and its price, but so soon after the first order that
        // it must not pay: 6 seconds later only 10 energy is gone.
        game.Loop.Finger.Tap(there);
        game.Loop.Seconds(6);
        Assert.Equal((energy - 10, null), (game.Energy, game.ItemAt(6, 6)));
        // By now the same tap is taken as meant, and a second 10 is spent.
        game.Loop.Finger.Tap(there);
        game.Loop.RunUntil(() => game.Energy == energy - 20);
    }

    /// <summary>The next layer bears the same name, but nobody has seen its price.</summary>
    [Fact]
    public void A_click_too_many_on_a_place_with_layers_pays_for_one()
    {
        var island = TouchGame.Island().With(MapItemType.MultipleItems, "Pines", 6, 6).With(MapItemType.Tree, "Pine", 15, 15);
        var pine = new MapItemTypeTuple(MapItemType.Tree, "Pine");
        // Gives the pile its two layers, both pines. The id comes from the first definition, so
        // the pile has to be put on the island before the tree at (15, 15).
        island.Definitions.MultipleItemDefinitions.Add(
            new(island.Definitions.MapItemDefinitions[0].Id!) { SubItemTypeTuples = [pine, pine] });
        using var game = new TouchGame(island, change: content => content.AddRow(
            "generated-map-items", new("MultipleItems-Pines", BundleRowKind.Template) { Use = SubItemsInstaller.Kind }));
        game.Whole.TapTitleAway();
        game.Loop.Seconds(1);
        var (place, first) = (game.PlaceOf(6, 6), game.ItemAt(6, 6)!);
        Click(place);
        // Both layers have the same type and name, so only comparing the objects tells that the
        // second has come up. The queue must be empty too, or the next click would fall into a
        // removal still running.
        game.Loop.RunUntil(() => game.ItemAt(6, 6) is { } next && next != first && game.Removals.IsQueueEmpty(), maxSeconds: 40);
        game.Loop.Seconds(0.3f);
        Click(place + new Vector2(1, 0)); // no hand is quite still
        game.UntilCleared();
        // Only one layer has been paid for; a second payment of 10 would leave 30.
        Assert.Equal(40, game.Energy);

        // Moves the mouse there first and lets it rest briefly, after which a single tap is enough
        // to order.
        void Click(Vector2 there)
        {
            Input.Pretend(new PlatformEvent.MouseMoved(there));
            game.Loop.Seconds(0.1f);
            game.Loop.Finger.Tap(there);
        }
    }

    [Fact]
    public void Whoever_only_looks_hears_that_a_second_click_clears()
    {
        var pines = new[] { (4, 6), (6, 6), (8, 4), (11, 4) };
        var island = TouchGame.Island();
        foreach (var (x, y) in pines) island.With(MapItemType.Tree, "Pine", x, y);
        using var game = new TouchGame(island);
        // ToList makes the taps happen here and in order. Each pine is tapped once and none is
        // cleared; the hint stays away for the first two and comes with the third and fourth.
        var heard = pines.Select(pine => IsTold(pine.Item1, pine.Item2)).ToList();
        Assert.Equal([false, false, true, true], heard);
        // A second tap on the last pine clears it. The player has now shown that they know how, so
        // looking at the first two again brings no hint.
        game.Loop.Finger.Tap(game.PlaceOf(11, 4));
        game.Loop.Seconds(4);
        Assert.Equal([false, false], pines[..2].Select(pine => IsTold(pine.Item1, pine.Item2)));

        bool IsTold(int x, int y)
        {
            game.Loop.Finger.Tap(game.PlaceOf(x, y));
            // Read right after the tap; the 3 seconds that follow only keep this tap apart from
            // the next one.
            var isTold = game.Get<TooltipComponent>().IsShowing;
            game.Loop.Seconds(3);
            return isTold;
        }
    }
}
