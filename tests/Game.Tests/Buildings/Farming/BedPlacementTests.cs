/*
 * Plays a whole game to check how garden beds are bought, moved and announced, from the post, from
 * bare soil and by holding a bed. Each test starts from NewGame, an island with four beds and a
 * post at (15, 80), and acts through the finger, popups or managers. Cells become finger positions
 * through OnScreen, which depends on where the camera looks at that moment. Time must be run on
 * between input and assertion, since windows, remarks and camera moves take a while.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Buildings.Farming;

public sealed class BedPlacementTests
{
    /// <summary>
    /// NewGame gives the post this id, and the tests tap the post by it, so the two have to stay
    /// the same.
    /// </summary>
    private const string Post = "FarmPost_Main_1_1";
    /// <summary>
    /// Coins that one bed costs in the game's data. The sums in the tests rest on it.
    /// </summary>
    private const int Price = 100;

    [Fact]
    public void Beds_are_bought_at_the_post_and_stay()
    {
        using var game = NewGame();
        // 250 coins pay for two beds and leave 50, too few for a third, which the grey button has
        // to show.
        game.Give(ExchangeType.Score, ScoreType.Coin, (2 * Price) + 50);
        game.Whole.Tap(Post);
        game.Whole.Seconds(1);
        game.Whole.Tap("PlaceButton");
        game.Whole.Tap("PlaceButton"); // a double click buys one
        game.Whole.Seconds(1);
        game.Whole.Loop.Finger.Tap(game.Whole.PlaceOnMap(FarmGame.Bed(4))); // there is no room for another one on it
        game.Whole.Seconds(0.5f);
        var window = game.Get<PopupManager>().GetActivePopup<FarmEditModePopup>()!;
        var ghost = window.DragItem!;
        // The ghost stands on a bed, so the tap on the button that follows must cost nothing. The
        // sum further down would give it away.
        Assert.False(ghost.GetIsValid());
        game.Whole.Tap("PlaceButton"); // it only shakes its head
        game.Whole.Seconds(1); // it finds back by itself
        Assert.Equal((true, ButtonColor.Green), (ghost.GetIsValid(), window.PurchaseButton.Face().Color));
        game.Whole.Loop.Finger.Tap(OnScreen(new(12, 83)));
        game.Whole.Seconds(1);
        game.Whole.Tap("PlaceButton"); // the window stays for the next one
        game.Whole.Seconds(1);
        // Four beds and two bought make 6, and 250 - 2 * 100 leaves 50. Had the double click
        // bought two, the purchase at (12, 83) would have failed for want of coins or made a
        // seventh bed.
        Assert.Equal((6, 50, ButtonColor.Grey), (Beds(game).Count, game.Coins, window.PurchaseButton.Face().Color));
        game.Whole.Tap("PlaceButton"); // too few coins
        game.Whole.Seconds(1);
        Assert.Equal((6, 50), (Beds(game).Count, game.Coins));

        game.Whole.CloseFor(10);
        // Beds looks the items up again on the map that is active now, so this counts what came
        // back after the game was closed.
        Assert.Equal(6, Beds(game).Count);
        Assert.All(Beds(game), bed => Assert.NotEqual(FarmState.Producing, game.Farms.GetFarmModel(bed.Definition).State));
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>The next bed on the island may be made of it.</summary>
    [Fact]
    public void A_bed_that_was_carried_about_lies_no_higher_than_others_afterwards()
    {
        using var game = NewGame();
        game.Whole.Tap(Post);
        game.Whole.Seconds(1);
        var ghost = game.Get<PopupManager>().GetActivePopup<FarmEditModePopup>()!.DragItem!;
        var (carried, others) = (ghost.Object.GetBelow<MapItem>()!, OrdersOf(Beds(game)[0]));
        // The orders must differ while the bed is carried, or the equality at the end would prove
        // nothing.
        Assert.NotEqual(others, OrdersOf(carried));
        game.Whole.Press(Key.Escape);
        game.Whole.Seconds(1);
        // The same object is read again after its window has gone, so this sees whether the raised
        // orders were put back on it.
        Assert.Equal(others, OrdersOf(carried));

        static List<int> OrdersOf(MapItem bed) => bed.Shadows.ConvertAll(ground => ground.Order);
    }

    [Fact]
    public void A_new_bed_lies_beside_the_others()
    {
        using var game = NewGame();
        var post = game.Get<IBuildingInfoManager>().GetFarmPostInfo("Main");
        var place = game.Get<FarmPlacement>().FindPlace(post)!.Value;
        // Beds are 2 by 2 cells, so a neighbour that touches edge to edge is off by (2, 0) or (0,
        // 2), and the two distances add up to 2.
        Assert.Contains(Beds(game), bed => Math.Abs(bed.Definition.Rect.X - place.X) + Math.Abs(bed.Definition.Rect.Y - place.Y) == 2);
    }

    [Fact]
    public void The_window_of_beds_leads_to_a_place_for_one_while_there_may_be_more()
    {
        using var game = NewGame();
        game.Give(ExchangeType.Score, ScoreType.Coin, 1000);
        var post = game.Get<IBuildingInfoManager>().GetFarmPostInfo("Main");
        // The order matters: the second round lowers the limits of this game's post for good, so
        // the round with room has to come first.
        foreach (var hasRoom in (bool[])[true, false])
        {
            // Four beds stand already, so a limit of 4 leaves no room. The button must then keep
            // its own window open instead of leading to the other.
            if (!hasRoom) post.Limits.ForEach(limit => limit.Limit = 4);
            game.Get<PopupManager>().Show(new FarmSelectPopupData(post));
            game.Whole.Seconds(1);
            game.Whole.Tap("SelectButton");
            game.Whole.Seconds(1);
            Assert.Equal(hasRoom, game.Get<PopupManager>().GetActivePopup<FarmEditModePopup>() != null);
            Assert.Equal(!hasRoom, game.Get<PopupManager>().GetActivePopup<FarmSelectPopup>() != null);
            // Closes whichever of the two windows is open, so that the next round starts from the
            // bare island.
            game.Whole.Press(Key.Escape);
            game.Whole.Seconds(1);
        }
        Assert.Empty(game.Whole.Errors);
    }

    [Theory]
    [InlineData(5, true)]
    [InlineData(4, false)] // they have built them all before anybody could tell them
    public void A_new_level_leads_to_the_post_while_there_is_room_for_beds(int limit, bool isTold)
    {
        using var game = NewGame();
        game.Whole.RunUntil(() => game.Get<QuietMoment>().IsNow);
        var post = game.Get<IBuildingInfoManager>().GetFarmPostInfo("Main");
        // The signal has to find a limit that rises with the level, here from 3 to 5, so that
        // there is something to tell.
        post.Limits = [new() { Level = 1, Limit = 3 }, new() { Level = 2, Limit = 5 }];
        game.Get<SignalBus>().Fire(new LevelChangedSignal(1, 2));
        // Swapped after the signal but before the remark can come: with four beds standing, 5
        // still leaves room for one and 4 leaves none. The remark must go by what holds when it is
        // due, not when the level came.
        post.Limits = [new() { Level = 1, Limit = limit }];
        var remark = game.Get<TooltipComponent>();
        var wasTold = false;
        // The view starts far from the post at (15, 80), so the player has to be led there by the
        // signpost.
        game.Get<ICameraController>().SetPositionAndZoom(new(60, 130), 0.1f);
        // 500 steps of a tenth make 50 seconds. The case without a remark needs the whole span,
        // since only waiting can show that none comes.
        for (var tenth = 0; tenth < 500; tenth++)
        {
            game.Whole.Seconds(0.1f);
            game.Get<PopupManager>().HideActivePopups(); // the new level is celebrated
            if (game.Get<GuidePictures>().Signpost is { } signpost) game.Whole.Loop.Finger.Tap(UIUtils.GetWorldRect(signpost).Center);
            // It says "here"
            if (remark.IsShowing) Assert.True(new Rect(0, 0, Screen.Size.X, Screen.Size.Y).Contains(OnScreen(new(15, 80))));
            // Kept once true, because the remark may have gone again before the loop ends.
            wasTold |= remark.IsShowing;
        }

        Assert.Equal(isTold, wasTold);
    }

    [Fact]
    public void Whoever_gets_a_level_elsewhere_hears_of_new_beds_when_they_are_back()
    {
        using var game = NewGame();
        // Has to be set before the game closes, as the remark is expected from the start that
        // follows. A 4 here means that more beds than were last told of are allowed now.
        game.Get<PlayerPreferences>().Set("Brc.BedsTold.Main", 4);
        game.Whole.CloseFor(60);
        game.Whole.RunUntil(() =>
            game.Get<TooltipComponent>().Text.Text.Contains("room for more beds", StringComparison.Ordinal), maxSeconds: 60);
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Nobody_is_told_of_new_beds_while_they_read_something_else()
    {
        using var game = NewGame();
        game.Get<PlayerPreferences>().Set("Brc.BedsTold.Main", 4);
        game.Whole.CloseFor(60);
        game.Get<ICameraController>().SetPositionAndZoom(new(60, 130), 0.1f);
        // Once a guide is active the news is on its way, so the window opened next really does
        // come between it and the player.
        game.Whole.RunUntil(game.Get<IGuideManager>().IsAnyGuideActive, maxSeconds: 60);
        var (popups, remark) = (game.Get<PopupManager>(), game.Get<TooltipComponent>());
        var window = popups.Show(new SettingsPopupData());
        game.Whole.Seconds(1);
        // With the post in view, the open window is the only thing left to hold the remark back.
        game.Get<ICameraController>().SetPositionAndZoom(new(15, 80), 0.1f);
        game.Whole.Seconds(5);
        Assert.False(remark.IsShowing);
        popups.Hide(window);
        // The news must only be put off, not lost: it has to come once the window is hidden.
        game.Whole.RunUntil(() => remark.IsShowing, maxSeconds: 90);
        Assert.Equal("There is room for more beds here", remark.Text.Text.Trim());
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Bare_soil_beside_the_beds_sells_them_as_the_post_does()
    {
        using var game = NewGame();
        var post = game.Get<IBuildingInfoManager>().GetFarmPostInfo("Main");
        // FindPlace gives the corner cell of a 2 by 2 place, and adding one on both axes hits its
        // middle: for (12, 83) that is (13, 84).
        game.Whole.Loop.Finger.Tap(OnScreen(game.Get<FarmPlacement>().FindPlace(post)!.Value.ToVector2() + Vector2.One));
        game.Whole.Seconds(1);
        Assert.True(game.Get<PopupManager>().IsOpen<FarmEditModePopup>());
        Assert.Empty(game.Whole.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // the finger that has held it goes on with it
    public void An_empty_bed_that_is_held_moves_to_where_it_is_dragged(bool isLetGo)
    {
        using var game = NewGame();
        // Only an empty bed can be taken up, so its harvest is claimed first.
        game.Farms.ClaimCompletedFarm(game.ItemOf(0).Definition);
        var before = game.ItemOf(0).Definition.Rect;
        var (finger, camera) = (game.Whole.Loop.Finger, game.Get<ICameraController>());
        var held = game.Whole.PlaceOnMap(FarmGame.Bed(0));
        finger.Press(held);
        game.Whole.Seconds(2);
        var from = before.Position.ToVector2() + new Vector2(0.5f);
        if (isLetGo)
        {
            finger.Release();
            game.Whole.Seconds(1);
            // Projected afresh, since the view may have moved while the window opened and the old
            // point could miss the bed.
            held = OnScreen(from);
            finger.Press(held);
        }

        // Noted after the hold, so that only the slide is judged: it has to move the bed and leave
        // the island where it is.
        var view = camera.NoteView();
        // The slide is the distance on screen between two cells that lie 2 apart in y, added to
        // wherever the finger is. It therefore fits both cases, though they start from different
        // points.
        finger.SlideTo(held + OnScreen(from + new Vector2(0, 2)) - OnScreen(from), 0.4f);
        finger.Release();
        game.Whole.Seconds(0.5f);
        Assert.Equal(view, camera.NoteView());
        game.Whole.Tap("PlaceButton");
        game.Whole.Seconds(1);
        Assert.Equal(new RectI(10, 83, 2, 2), game.ItemOf(0).Definition.Rect);
        // The cell that was left must be given up on the map as well, or nothing else could be put
        // there.
        Assert.Null(game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(before.Position));
        // Still four, so PlaceButton moved the bed and did not buy another.
        Assert.Equal(4, Beds(game).Count);
        Assert.Empty(game.Whole.Errors);
    }

    [Fact]
    public void Nobody_stands_in_the_way_of_a_bed_that_looks_for_its_place()
    {
        using var game = NewGame();
        game.Whole.KeepStill();
        game.Whole.Tap(Post);
        game.Whole.Seconds(2);
        var ghost = game.Get<PopupManager>().GetActivePopup<FarmEditModePopup>()!.DragItem!;
        var (start, person) = (ghost.GetPosition(), game.Get<ICharacterManager>().GetAllCharacters()[0]);
        var body = StandAt(start);
        // OnScreen(0, 0) - OnScreen(2, 0) is the way of two cells towards smaller x, so the ghost
        // must end at start - (2, 0), although the finger came down on a person.
        game.Whole.Drag(body, body + OnScreen(default) - OnScreen(new(2, 0)));
        Assert.Equal(start - new Vector2I(2, 0), ghost.GetPosition());
        game.Whole.Loop.Finger.Tap(StandAt(new(12, 83)));
        Assert.Equal(new(12, 83), ghost.GetPosition());

        // Puts the person on the cell, in the model as well as in the scene, and returns the point
        // on the screen where their feet are. The ray check makes sure that the finger would
        // really meet the person first; without it the test could pass with nobody in the way.
        Vector2 StandAt(Vector2I cell)
        {
            (person.GetModel().CellPosition, person.Transform.Position) = (cell, CellPlaces.CenterOf(cell));
            ((CharacterView)person.View).SetRenderersEnabled();
            game.Whole.Frames(2);
            var feet = OnScreen(cell.ToVector2() + new Vector2(0.6f));
            Assert.True(Camera.Main!.TryHit(feet, out var hit) && hit.Collider.Object.Get<CharacterCollider>() != null);
            return feet;
        }
    }

    /// <summary>Else trees would be drawn over whoever walks there.</summary>
    [Fact]
    public void Soil_that_a_bed_has_left_has_its_old_place_in_the_order_of_drawing()
    {
        using var game = NewGame();
        var (order, left) = (game.Get<MapSortingManager>(), game.ItemOf(0).Definition.Rect.Position);
        var ofMap = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.MapCellSortDataMap[left];
        // While the bed stands there the cell must have another value than the map gave it, or the
        // comparison after the move would prove nothing.
        Assert.NotEqual(ofMap, ValueThere());
        game.Get<FarmPlacement>().Move(game.ItemOf(0), new(10, 83));
        Assert.Equal(ofMap, ValueThere());

        // A cell without a value gives null, so a value that was merely dropped does not pass for
        // one that was put back.
        int? ValueThere() => order.TryGetSortingValue(left, out var value) ? value : null;
    }

    [Fact]
    public void Whoever_rests_on_a_bed_and_then_drags_the_island_moves_no_bed()
    {
        using var game = NewGame();
        game.Farms.ClaimCompletedFarm(game.ItemOf(0).Definition);
        var (finger, bed) = (game.Whole.Loop.Finger, game.Whole.PlaceOnMap(FarmGame.Bed(0)));
        finger.Press(bed);
        // The finger rests for 0.3 seconds and then slides for 1, so it is down longer than the
        // one second that takes up a bed in other tests. It must be the movement that rules the
        // hold out.
        game.Whole.Seconds(0.3f);
        finger.SlideTo(bed + new Vector2(0, 200), 1);
        finger.Release();
        game.Whole.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
    }

    [Fact]
    public void Who_wastes_soil_hears_what_helps_and_nothing_keeps_them_from_the_island()
    {
        using var game = NewGame();
        // Enough for four beds while only three are bought, and the limit of 8 isn't reached at 7
        // either. What stops the next one can only be the lack of a free place.
        game.Give(ExchangeType.Score, ScoreType.Coin, 4 * Price);
        var post = game.Get<IBuildingInfoManager>().GetFarmPostInfo("Main");
        post.Limits.ForEach(info => info.Limit = 8);
        var placement = game.Get<FarmPlacement>();
        // It covers x 11 and 12 and leaves single columns at 10 and 13, too narrow for a bed that
        // is 2 wide.
        Assert.True(placement.Buy(post, new(11, 83))); // in the middle of a row that has room for two
        Assert.True(placement.Buy(post, placement.FindPlace(post)!.Value));
        game.Whole.Seconds(3);
        // Two beds were bought above, so PlaceButton buys the seventh here, and the remark must
        // come as soon as no place is left after it.
        HearWhatHelps(Post, "PlaceButton");
        Assert.Equal((7, null), (Beds(game).Count, placement.FindPlace(post))); // and no more is wasted
        HearWhatHelps(Post);
        game.Get<PopupManager>().Show(new FarmSelectPopupData(post));
        game.Whole.Seconds(1);
        HearWhatHelps("SelectButton");
        // The remark may still be showing, and the tap must reach the bed all the same and harvest
        // it.
        game.Whole.Loop.Finger.Tap(game.Whole.PlaceOnMap(FarmGame.Bed(2)));
        game.Whole.Seconds(1);
        Assert.Equal((false, FarmState.Empty), (game.Whole.IsShown(nameof(FarmEditModePopup)), game.StateOf(2))); // it was ripe
        Assert.Empty(game.Whole.Errors);

        // Waits until an earlier remark has gone, so that it can't be taken for the new one, then
        // taps the names in order with a second after each. Line breaks in the text count as
        // spaces, because the phrase may be wrapped anywhere.
        void HearWhatHelps(params IReadOnlyList<string> tapped)
        {
            var remark = game.Get<TooltipComponent>();
            game.Whole.RunUntil(() => !remark.IsShowing);
            foreach (var name in tapped)
            {
                game.Whole.Tap(name);
                game.Whole.Seconds(1);
            }

            Assert.True(remark.IsShowing);
            Assert.Contains("Hold an empty bed", remark.Text.Text.Replace('\n', ' '), StringComparison.Ordinal);
        }
    }

    [Fact]
    public void A_full_garden_says_so_at_its_post_and_the_view_stays()
    {
        using var game = NewGame();
        // The limit equals the four beds that stand, which makes the garden full.
        game.Get<IBuildingInfoManager>().GetFarmPostInfo("Main").Limits.ForEach(limit => limit.Limit = 4);
        var view = game.Get<ICameraController>().NoteView();
        game.Whole.Tap(Post);
        game.Whole.Seconds(1);
        var remark = game.Get<TooltipComponent>();
        Assert.Equal((true, false), (remark.IsShowing, game.Get<PopupManager>().IsAnyPopupOpen()));
        Assert.Contains("4 of 4 beds", remark.Text.Text, StringComparison.Ordinal);
        var place = UIUtils.GetWorldRect(remark.Rect());
        var post = game.Whole.PlaceOnMap(Post);
        // Y grows upwards on the screen, so the lower edge of the remark has to lie above the
        // post, and the post's x between its left and right edges.
        Assert.True(place.Y > post.Y && place.X < post.X && post.X < place.XMax, $"{place} isn't above {post}");
        Assert.Equal(view, game.Get<ICameraController>().NoteView());
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>Else an arrow would go on calling to the soil that the bed has left.</summary>
    [Fact]
    public void Whoever_takes_up_the_bed_that_they_were_led_to_has_found_it()
    {
        using var game = NewGame();
        game.Farms.ClaimCompletedFarm(game.ItemOf(0).Definition);
        game.Get<IGuideManager>().AddMapItemGuide(game.ItemOf(0));
        game.Whole.Seconds(1);
        // The arrow must be there first, or its absence at the end would say nothing about taking
        // up the bed.
        Assert.True(game.Get<GuidePictures>().IsAnyShown);
        game.Whole.Loop.Finger.Hold(game.Whole.PlaceOnMap(FarmGame.Bed(0)), 1);
        game.Whole.Seconds(0.5f);
        Assert.Equal((true, false), (game.Whole.IsShown(nameof(FarmEditModePopup)), game.Get<GuidePictures>().IsAnyShown));
    }

    [Fact]
    public void Whoever_holds_a_bed_that_is_not_empty_hears_what_comes_first()
    {
        using var game = NewGame();
        // Nothing was claimed here, so the bed is still Complete. A hold must neither harvest it,
        // as a tap does, nor open the window.
        game.Whole.Loop.Finger.Hold(game.Whole.PlaceOnMap(FarmGame.Bed(0)), 1);
        Assert.StartsWith("Harvest it first", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        Assert.Equal((FarmState.Complete, false), (game.StateOf(0), game.Get<PopupManager>().IsAnyPopupOpen()));
    }

    [Fact]
    public void Whoever_holds_a_bed_while_a_window_comes_moves_no_bed_over_it()
    {
        using var game = NewGame();
        var bed = game.Whole.PlaceOnMap(FarmGame.Bed(0));
        game.Whole.Loop.Finger.Tap(bed); // harvested
        game.Whole.Seconds(2);
        game.Whole.Loop.Finger.Press(bed);
        // The press is under way but has not taken up the bed yet when the settings come. With the
        // second after that the finger is down for 1.4 seconds, long enough for a hold if the
        // window did not end it.
        game.Whole.Seconds(0.4f);
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Whole.Seconds(1);
        game.Whole.Loop.Finger.Release();
        Assert.Null(game.Get<PopupManager>().GetActivePopup<FarmEditModePopup>());

        game.Whole.Press(Key.Escape);
        game.Whole.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        // The same bed held with no window in the way does come up, which shows that it could be
        // moved all along and that the broken hold left nothing behind.
        game.Whole.Loop.Finger.Hold(bed, 1);
        Assert.NotNull(game.Get<PopupManager>().GetActivePopup<FarmEditModePopup>());
    }

    [Fact]
    public void What_is_just_being_cleared_stays_out_of_reach_when_the_board_goes()
    {
        using var game = NewGame();
        var (busy, idle) = (game.ItemOf(0), game.ItemOf(1));
        // Puts only this bed into its clearing view; the idle one is there to compare with.
        busy.SetRemoveView();
        var post = game.Get<IBuildingInfoManager>().GetFarmPostInfo("Main");
        game.Get<PopupManager>().Show(new FarmEditModePopupData(game.Get<FarmPlacement>().BedOf(post), post));
        game.Whole.Seconds(1);
        game.Whole.Press(Key.Escape);
        game.Whole.Seconds(1);
        // Closing the window must make the idle bed reachable again without switching on the
        // collider of the one being cleared.
        Assert.Equal((false, true), (busy.Colliders[0].MeshCollider.Enabled, idle.Colliders[0].MeshCollider.Enabled));
    }

    [Fact]
    public void Whoever_sails_off_while_the_post_speaks_leaves_it_behind()
    {
        using var game = NewGame();
        game.Get<IBuildingInfoManager>().GetFarmPostInfo("Main").Limits.ForEach(limit => limit.Limit = 4);
        game.Whole.Tap(Post);
        // Checked with no time in between, so that the journey surely starts while the remark is
        // showing.
        Assert.True(game.Get<TooltipComponent>().IsShowing);
        var isThere = false;
        // The callback marks the arrival. By then the post that the remark belongs to is no longer
        // on the active map, and that must not raise errors.
        game.Get<IExpeditionManager>().StartChangeExpedition("TreasureIsland", _ => isThere = true);
        game.Whole.RunUntil(() => isThere, 30);
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>
    /// Adds the post to the island that FarmGame builds. Its place (15, 80) is what the camera and
    /// remark tests aim at, so they have to change together.
    /// </summary>
    private static FarmGame NewGame() => new(island => island.With(MapItemType.FarmPost, "Main", 15, 80, post => post.Id = Post));

    /// <summary>
    /// A cell's y is the z of the world, with the ground at height 0. The result holds only for the
    /// present view, so work it out again after the camera has moved.
    /// </summary>
    private static Vector2 OnScreen(Vector2 cell) => Camera.Main!.WorldToScreen(new Vector3(cell.X, 0, cell.Y));

    /// <summary>
    /// Builds a new list from the active map on each call, so a count taken after a purchase or a
    /// restart is up to date.
    /// </summary>
    private static List<MapItem> Beds(FarmGame game) =>
        [.. game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition.ItemType == MapItemType.FarmBuilding)];
}
