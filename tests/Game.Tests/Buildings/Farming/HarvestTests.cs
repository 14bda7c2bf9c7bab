/*
 * Checks how ripe beds are harvested and what may come between the finger and a bed: people,
 * trees, tall wheat, an open window. Each test starts a `FarmGame` with four beds of ripe wheat
 * and looks at bed states, stock and which parts of the window are shown. The window offers the
 * basket (`FarmPopupCollectArea`) while a bed is ripe and changes to the seeds (`Crop_80` and
 * others) when the last one is harvested, so many tests use these two to tell how far the harvest
 * is. Two tests leave the finger out and compare the drawing order of a person on a cell with that
 * of the beds.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;
using static BrindleCove.Support.FarmGame;

namespace BrindleCove.Game.Tests.Buildings.Farming;

public sealed class HarvestTests
{
    [Theory]
    [InlineData(0.3f)]
    [InlineData(0.02f)] // a field in two reports of the finger
    public void A_sweep_harvests_every_bed_however_fast_it_is(float secondsForEach)
    {
        using var game = new FarmGame();
        var (wheat, experience) = (game.Whole.Count(Wheat), game.Experience);
        game.Open(2);
        // At 0.02 seconds for each bed the finger is reported only at a few points, with beds
        // lying between them. The harvest has to cover the way between two reports, not only the
        // points themselves.
        game.Sweep("FarmPopupCollectArea", AllBeds, secondsForEach);
        Assert.Equal(Enumerable.Repeat(FarmState.Empty, 4), game.States);
        // Each bed gives one wheat and one experience, so four beds give 4 of both, and no bed may
        // pay twice when the finger crosses it again.
        Assert.Equal((wheat + 4, experience + 4), (game.Whole.Count(Wheat), game.Experience));
        Assert.True(game.Whole.IsShown("Crop_40")); // it can be sown anew at once
        Assert.Empty(game.Whole.Errors);
    }

    [Theory]
    [InlineData(FarmState.Complete, true)]
    [InlineData(FarmState.Producing, false)] // there is nothing to do, so they are the ones who are meant
    public void Nobody_who_stands_before_a_ripe_bed_takes_its_click(FarmState state, bool opens)
    {
        using var game = new FarmGame();
        if (state == FarmState.Producing)
        {
            // The whole field is harvested and only bed 2 is sown, so no ripe bed is left that
            // could answer the click. The window must be gone, with a second to spare, because
            // people are out of sight while a bed is open.
            game.Open(2);
            game.Sweep("FarmPopupCollectArea", AllBeds);
            game.Sweep("Crop_80", [2]);
            game.Whole.Press(Key.Escape);
            game.Whole.RunUntil(() => !game.Whole.IsShown("FarmPopup"));
            game.Whole.Seconds(1);
        }

        Assert.Equal(state, game.StateOf(2));
        var tobo = game.Get<ICharacterManager>().GetCharacterController("Tobo")!;
        // He has to stop walking first, or he would leave the spot before the tap.
        tobo.MoveController.StopMoveSequence();
        var place = game.Whole.PlaceOnMap(Bed(2));
        // Puts him on the ground point that lies 40 pixels below the middle of the bed on the
        // screen, so that his figure covers the place that is tapped.
        tobo.Transform.Position += game.Get<ICameraController>().GetCamera().OnGround(place - new Vector2(0, 40)) - tobo.Transform.Position;
        game.Whole.Frames(2);
        game.Whole.Loop.Finger.Tap(place);
        game.Whole.Seconds(1);
        Assert.Equal(opens, game.Whole.IsShown("FarmPopup"));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>
    /// On the map no column of cells knows how far the next one is, since nothing but the player's beds lies across both.
    /// </summary>
    [Fact]
    public void Wheat_is_never_drawn_over_who_stands_before_it()
    {
        using var game = new FarmGame(island =>
        {
            var order = island.Definitions.MapCellItemSortDataList;
            order.Clear();
            // Every second diagonal is pushed back by 300, so neighbouring cells no longer follow
            // each other in order. Where X + Y is 10, 11 and 12 the values are -100, -410 and
            // -120. An order for people that was read from the cell alone would then put some of
            // them behind the wheat.
            foreach (var cell in island.Definitions.MapRect)
                order.Add(new(cell, (-10 * (cell.X + cell.Y)) - ((cell.X + cell.Y) % 2 * 300)));
        });
        foreach (var bed in AllBeds.Select(game.ItemOf))
        {
            var cells = bed.Definition.Rect;
            // Two cells along each of the two front sides, where X or Y is one less than the
            // bed's. For a bed at (10, 20) these are (10, 19), (11, 19), (9, 20) and (9, 21).
            foreach (var cell in (Vector2I[])[new(cells.X, cells.Y - 1), new(cells.X + 1, cells.Y - 1), new(cells.X - 1, cells.Y),
                new(cells.X - 1, cells.Y + 1)])
            {
                Assert.True(game.Get<MapSortingManager>().TryGetValueOfPerson(cell, out var order));
                // The person must lie above the highest of the bed's renderers, since a single
                // plant with a higher order would already cover them.
                Assert.True(order > bed.Renderers.Max(plant => plant.Order), $"{cell} lies behind the bed at {cells.Position}");
            }
        }
    }

    [Fact]
    public void Wheat_hides_who_stands_behind_it_whatever_is_sown_at_the_other_end_of_the_island()
    {
        using var game = new FarmGame();
        game.Give(ExchangeType.Score, ScoreType.Coin, 1000);
        // Buys a farm post far from the four beds. It must not shift the order of the beds tested
        // below.
        Assert.True(game.Get<FarmPlacement>().Buy(game.Get<IBuildingInfoManager>().GetFarmPostInfo("Main"), new(30, 95)));
        var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController;
        foreach (var bed in AllBeds.Select(number => game.ItemOf(number).Definition))
        {
            // The cells behind a bed are those at `XMax` or `YMax`, the first ones outside its
            // rectangle. Cells that hold another item are left out, as that item brings an order
            // of its own.
            var cells = new RectIntNeighbourIterator(bed.Rect, includeDiagonal: false)
                .Where(cell => (cell.X == bed.Rect.XMax || cell.Y == bed.Rect.YMax) && items.GetMapItemAtCell(cell) == null);
            foreach (var cell in cells)
            {
                Assert.True(game.Get<MapSortingManager>().TryGetValueOfPerson(cell, out var order));
                Assert.True(order < bed.BaseSortingValue, $"{cell} lies before the bed at {bed.Rect.Position}");
            }
        }
    }

    [Fact]
    public void The_basket_stays_in_reach_until_every_ripe_bed_is_harvested()
    {
        using var game = new FarmGame();
        game.Open(0);
        game.Sweep("FarmPopupCollectArea", [0]);
        // One harvested bed does not bring the seeds yet: three others are still ripe, and the
        // basket is needed for them.
        Assert.Equal((true, false), (game.Whole.IsShown("FarmPopupCollectArea"), game.Whole.IsShown("Crop_80")));
        game.Sweep("FarmPopupCollectArea", [1, 2, 3]);
        Assert.Equal((false, true), (game.Whole.IsShown("FarmPopupCollectArea"), game.Whole.IsShown("Crop_80")));
        Assert.All(game.States, state => Assert.Equal(FarmState.Empty, state));
    }

    /// <summary>The seeds for the other beds still hang there.</summary>
    [Fact]
    public void One_click_harvests_the_field_also_where_the_window_was_opened()
    {
        using var game = new FarmGame();
        game.Open(0);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        // Beds 2 and 3 stay empty, which keeps the window open with its seeds while the first two
        // ripen.
        game.Sweep("Crop_80", [0, 1]);
        game.Whole.RunUntil(() => game.StateOf(0) == FarmState.Complete && game.StateOf(1) == FarmState.Complete, 90);
        Assert.True(game.Whole.IsShown("Crop_80"));
        // Bed 0 is the bed for which the window was opened. A tap on it must still count as a
        // harvest, and it takes bed 1 along.
        game.Whole.Loop.Finger.Tap(game.Whole.PlaceOnMap(Bed(0)));
        game.Whole.Seconds(1);
        Assert.All(game.States, state => Assert.Equal(FarmState.Empty, state));
        Assert.True(game.Whole.IsShown("Crop_80"));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Whoever_takes_the_basket_while_the_field_is_harvested_keeps_nothing_in_their_hand()
    {
        using var game = new FarmGame();
        game.Open(2);
        var basket = game.Whole.PlaceOf("FarmPopupCollectArea");
        game.Whole.Loop.Finger.Tap(basket);
        // The tap has set off the harvest, which goes from bed to bed. The basket is pressed again
        // before it is through, so it is in the hand when the last bed is emptied.
        game.Whole.Loop.Finger.Press(basket);
        game.Whole.Loop.Finger.SlideTo(basket - new Vector2(0, 60), 0.1f);
        Assert.True(game.Whole.IsShown("DraggableItem"));
        game.Whole.RunUntil(() => game.Whole.IsShown("Crop_80"));
        game.Whole.Frames(2);
        // The finger is still down here. The basket has to vanish from it with the change to the
        // seeds, not only at the release.
        Assert.False(game.Whole.IsShown("DraggableItem"));
        game.Whole.Loop.Finger.Release();
        Assert.Empty(game.Whole.Errors);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void A_click_on_the_tips_of_the_wheat_is_for_its_own_bed(int bed)
    {
        using var game = new FarmGame();
        var wheat = game.ItemOf(bed).Behavivours.OfType<FarmItemBehaviour>().Single().GetFarmItemRoot(FarmGame.Wheat)!;
        var plants = new List<SpriteRenderer>();
        wheat.Object.GetAll(plants, below: true);
        // Looks for the visible plant that reaches highest. Shadows are left out, because they are
        // not part of what the player aims at.
        var highest = plants.Where(plant => plant.Object.ActiveInHierarchy && plant.SortingLayer != MapLayers.Shadow)
            .MaxBy(plant => plant.Bounds.Max.Y)!.Bounds;
        // The centre is at half the height, and 0.3 more makes 80 percent of the way up. On a
        // plant 2 units high that is 1.6 above its foot, where it may already cover the bed
        // behind.
        game.Whole.Loop.Finger.Tap(Camera.Main!.WorldToScreen(highest.Center + new Vector3(0, highest.Size.Y * 0.3f, 0)));
        // Stops at the first empty bed. The rest of the field follows shortly after, so with a
        // longer wait it could no longer be told which bed took the click.
        game.Whole.RunUntil(() => game.States.Contains(FarmState.Empty));
        Assert.Equal([bed], Enumerable.Range(0, 4).Where(each => game.StateOf(each) == FarmState.Empty)); // the others follow
    }

    /// <summary>People go out of sight while a bed is open, and a tree is only in the way.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nothing_that_stands_before_a_bed_takes_its_click_or_its_harvest(bool isPerson)
    {
        using var game = new FarmGame(isPerson ? null : island => island.With(MapItemType.Tree, "Pine", 9, 78));
        // The bed with the smallest X + Y stands foremost, as lower cells lie nearer to the
        // viewer.
        var front = AllBeds.MinBy(bed => game.ItemOf(bed).Definition.Rect.X + game.ItemOf(bed).Definition.Rect.Y);
        var cells = game.ItemOf(front).Definition.Rect;
        var place = Camera.Main!.WorldToScreen(new Vector3(cells.X + 0.5f, 0, cells.Y + 0.5f));
        // The window is opened from another bed, so that the front one is reached only through
        // whatever stands before it.
        game.Open(AllBeds.First(bed => bed != front));
        if (isPerson)
        {
            var tobo = game.Get<ICharacterManager>().GetCharacterController("Tobo")!;
            tobo.MoveController.StopMoveSequence();
            tobo.Transform.Position += Camera.Main!.OnGround(place - new Vector2(0, 40)) - tobo.Transform.Position;
            game.Whole.Frames(2);
        }

        // Sweeps over a bare point of the screen, the same one that is tapped later, so that both
        // gestures meet the obstacle.
        game.Whole.Sweep("FarmPopupCollectArea", [place]);
        Assert.Equal(FarmState.Empty, game.StateOf(front));
        game.Whole.Seconds(1);
        // Harvests whatever is still ripe, so that the seeds hang there for the tap. On the empty
        // front bed that tap must leave them open.
        game.Sweep("FarmPopupCollectArea", [.. AllBeds.Where(bed => game.StateOf(bed) == FarmState.Complete)]);
        game.Whole.Loop.Finger.Tap(place);
        game.Whole.Seconds(1);
        Assert.Equal((FarmState.Empty, true), (game.StateOf(front), game.Whole.IsShown("Crop_80")));
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void After_the_harvest_the_first_tap_on_a_button_counts()
    {
        using var game = new FarmGame();
        // The place is noted before the window opens. The single tap must then both close the
        // window and open the settings.
        var button = game.Whole.PlaceOf(nameof(SettingsArea));
        game.Open(2);
        game.Sweep("FarmPopupCollectArea", AllBeds);
        game.Whole.Loop.Finger.Tap(button);
        game.Whole.Seconds(1);
        Assert.Equal((true, false), (game.Whole.IsShown("SettingsPopup"), game.Whole.IsShown("FarmPopup")));
    }

    [Fact]
    public void While_the_basket_hangs_there_a_click_harvests_one_bed_and_a_drag_beside_them_none()
    {
        using var game = new FarmGame();
        game.Open(2);
        game.Whole.Drag("FarmPopupCollectArea", new(0, -60));
        game.Whole.Seconds(1);
        Assert.All(game.States, state => Assert.Equal(FarmState.Complete, state));
        var wheat = game.Whole.Count(Wheat);
        // With no window open, a tap on a bed harvests the whole field. With the basket hanging
        // there it takes only the bed under the finger, so one wheat is added and three beds stay
        // ripe.
        game.Whole.Loop.Finger.Tap(game.Whole.PlaceOnMap(Bed(1)));
        game.Whole.Seconds(1);
        Assert.Equal((FarmState.Empty, wheat + 1), (game.StateOf(1), game.Whole.Count(Wheat)));
        Assert.Equal(3, game.States.Count(state => state == FarmState.Complete));
        Assert.True(game.Whole.IsShown("FarmPopupCollectArea"));
        Assert.Empty(game.Whole.Errors);
    }
}
