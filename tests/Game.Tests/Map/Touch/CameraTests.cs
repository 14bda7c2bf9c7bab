/*
 * Moves the camera by finger, wheel and key, and by the calls the game itself makes, then checks
 * where the view ends and how near it is. Glides, flights and springs need time, so the tests let
 * frames or seconds run between an input and its result. Zoom has two scales: the plain one, here
 * from 6 when near to 15 when far, and the normalised one from 0 to 1, so that 0.5 is 6 + 0.5 * 9
 * = 10.5. Position, Ground and AssertNear do the measuring on the small test island, while the
 * last tests run on islands of the whole game.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class CameraTests
{
    /// <summary>
    /// The centre of a screen of 1280 by 720 pixels, in pixels.
    /// </summary>
    private static readonly Vector2 Middle = new(640, 360);

    [Fact]
    public void The_ground_stays_under_the_finger()
    {
        using var game = new TouchGame(TouchGame.Island());
        var touched = Ground(game, Middle);
        game.Loop.Finger.Press(Middle);
        game.Loop.Finger.MoveTo(Middle + new Vector2(120, 70));
        // The finger rests for 60 frames. Without them the release would come straight out of a
        // movement and count as a throw.
        for (var i = 0; i < 60; i++) game.Loop.Finger.MoveTo(Middle + new Vector2(120, 70));
        AssertNear(touched, Ground(game, Middle + new Vector2(120, 70)));

        game.Loop.Finger.Release();
        game.Loop.Seconds(1);
        AssertNear(touched, Ground(game, Middle + new Vector2(120, 70))); // it rested before, so nothing glides
    }

    [Fact]
    public void A_quick_throw_glides_on_but_not_beyond_the_island()
    {
        using var game = new TouchGame(TouchGame.Island());
        game.Loop.Finger.Drag(Middle, Middle - new Vector2(500, 0), seconds: 0.15f);
        // Taken right after the release, so that the distance below is the glide alone and not the
        // drag.
        var released = Position(game);
        game.Loop.Seconds(1);
        Assert.True(Vector3.Distance(released, Position(game)) > 3);

        // A single throw might stop short of the edge. Eight of them would carry the view well
        // past it if nothing held it.
        for (var i = 0; i < 8; i++) game.Loop.Finger.Drag(Middle, Middle - new Vector2(600, 0), seconds: 0.15f);
        game.Loop.Seconds(1);
        Assert.InRange(Position(game).X, 0, 20);
        Assert.InRange(Position(game).Z, 0, 20);
    }

    [Fact]
    public void Whoever_is_led_to_where_they_are_stays_there()
    {
        // With a distance of 0 the camera goes all the way to the point instead of stopping short
        // of it.
        using var game = new TouchGame(
            TouchGame.Island(), change: content => content.Add("collections", new() { ["Settings"] = """
                {"Settings":[{"Name":"camera.get.closer.distance","A":"0"}]}
                """ }));
        // The first round brings the view to the point, the second leads it from there to the same
        // place. A way of length zero must not spoil the position, and the exact comparison would
        // also show a NaN.
        for (var i = 0; i < 2; i++)
        {
            game.Camera.CameraPositionController.GetCloserToPosition(new(10, 0, 10), 0.2f, null, Ease.Linear);
            game.Loop.Seconds(1);
            Assert.Equal(new(10, 0, 10), Position(game));
        }
    }

    [Fact]
    public void Who_takes_hold_of_something_else_ends_a_throw()
    {
        using var game = new TouchGame(TouchGame.Island());
        game.Loop.Finger.Drag(Middle, Middle - new Vector2(300, 0), seconds: 0.15f);
        game.Loop.Frames(2);
        // The lock comes while the view still glides from the throw.
        game.Camera.LockMove("Test");
        game.Loop.Frames(2);
        // Everything from here on happens under the lock. After it is lifted, neither the rest of
        // the throw nor the drag made meanwhile may move the view.
        var held = Position(game);
        game.Loop.Finger.Press(Middle);
        game.Loop.Finger.MoveTo(Middle + new Vector2(150, 0));
        game.Loop.Finger.Release();
        game.Camera.UnlockMove("Test");
        game.Loop.Seconds(1);
        Assert.Equal(held, Position(game));
    }

    [Fact]
    public void The_wheel_zooms_and_springs_back_inside_the_limits()
    {
        using var game = new TouchGame(TouchGame.Island());
        game.Camera.CameraZoomController.CenterZoom();
        // The middle between the limits of 6 and 15.
        Assert.Equal(10.5f, game.Camera.CameraZoomController.GetZoom());

        Turn(1);
        Assert.InRange(game.Camera.CameraZoomController.GetZoom(), 7, 10);
        // More notches than the range holds, each with a second to spring back, so the zoom must
        // come to rest on the limit itself.
        for (var i = 0; i < 10; i++) Turn(1);
        Assert.Equal(6, game.Camera.CameraZoomController.GetZoom(), 0.05f);
        for (var i = 0; i < 30; i++) Turn(-1);
        Assert.Equal(15, game.Camera.CameraZoomController.GetZoom(), 0.05f);

        void Turn(float notches)
        {
            game.Loop.Window.Report(new PlatformEvent.Wheel(new(0, notches), Middle));
            game.Loop.Seconds(1);
        }
    }

    /// <summary>
    /// Each case starts at one end of the range and turns towards the other, so that five notches
    /// are not cut short by the limit they start from.
    /// </summary>
    [Theory]
    [InlineData(0, -1)]
    [InlineData(1, 1)]
    public void Each_notch_of_the_wheel_counts_the_same_however_quickly_it_is_turned(float start, float notch)
    {
        using var game = new TouchGame(TouchGame.Island());
        // A full 60 frames between notches let each zoom settle first, which gives the measure for
        // the quicker turns.
        var slow = Turn(framesBetween: 60);
        // Down to one frame between notches, where a new notch arrives while the last is still
        // being carried out. If it replaced what was left of the last, quick turns would zoom
        // less.
        Assert.All([1, 2, 3, 4, 6, 10], frames => Assert.Equal(slow, Turn(frames), 0.3f));

        float Turn(int framesBetween)
        {
            game.Camera.CameraZoomController.SetNormalizedZoom(start);
            for (var i = 0; i < 5; i++)
            {
                game.Loop.Window.Report(new PlatformEvent.Wheel(new(0, notch), Middle));
                game.Loop.Frames(framesBetween);
            }

            game.Loop.Seconds(1);
            return game.Camera.CameraZoomController.GetZoom();
        }
    }

    [Fact]
    public void A_view_that_is_held_while_it_springs_back_is_inside_its_limits_once_it_is_free()
    {
        using var game = new TouchGame(TouchGame.Island());
        game.Camera.SetPositionAndZoom(new(8, 8), 0);
        game.Loop.Frames(2);
        Spread(TouchPhase.Began, 50);
        // The fingers go from 50 to 240 pixels on either side of the middle, which pulls the view
        // nearer than the limit of 6 allows.
        for (var i = 0; i < 20; i++) Spread(TouchPhase.Moved, 50 + (i * 10));
        // Beyond the limit, but not far: while fingers hold it the zoom gives way a little.
        Assert.InRange(game.Camera.CameraZoomController.GetZoom(), 4.9f, 5.8f);
        // Locked before the fingers leave, so the spring back cannot run when it normally would.
        // It has to be made up for once the lock is gone.
        game.Camera.LockMove("Test");
        Spread(TouchPhase.Ended, 250);
        game.Loop.Seconds(1);
        game.Camera.UnlockMove("Test");
        game.Loop.Seconds(1);
        Assert.Equal(6, game.Camera.CameraZoomController.GetZoom(), 0.05f);

        void Spread(TouchPhase phase, float away)
        {
            game.Loop.Window.Report(new PlatformEvent.Pointer(0, phase, Middle - new Vector2(away, 0)));
            game.Loop.Window.Report(new PlatformEvent.Pointer(1, phase, Middle + new Vector2(away, 0)));
            game.Loop.Frames(1);
        }
    }

    [Fact]
    public void The_wheel_zooms_towards_the_pointer()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 7));
        // The pine must lie away from the middle of the screen, since a zoom towards the middle
        // would leave a thing there in place anyway.
        game.Camera.SetPositionAndZoom(new(10, 10), 0.7f);
        game.Loop.Frames(2);
        var pine = game.PlaceOf(6, 7);
        game.Loop.Window.Report(new PlatformEvent.Wheel(new(0, 2), pine));
        game.Loop.Seconds(2);
        Assert.InRange(game.Camera.CameraZoomController.GetZoom(), 6, 9.5f);
        // The pixel under the pointer must still show the pine, give or take 12 pixels.
        Assert.InRange(Vector2.Distance(pine, game.PlaceOf(6, 7)), 0, 12);
    }

    [Fact]
    public void The_wheel_zooms_also_where_a_price_hangs_over_the_island()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.Tree, "Pine", 6, 7));
        // Starts at the far limit, 15, so that any value up to 14 below proves that the wheel was
        // heard.
        game.Camera.SetPositionAndZoom(new(8, 8), 1);
        game.Loop.Frames(2);
        game.Tap(6, 7);
        game.Loop.Seconds(1);
        var price = UIUtils.GetWorldRectCenter(game.Bubbles.BubbleOf(game.ItemAt(6, 7)!)!.Face);
        // Makes sure that the pointer really is over the price. Otherwise the test would turn the
        // wheel over bare ground and prove nothing.
        Assert.NotNull(EventSystem.TopUiAt(price));
        game.Loop.Window.Report(new PlatformEvent.Wheel(new(0, 2), price));
        game.Loop.Seconds(2);
        Assert.InRange(game.Camera.CameraZoomController.GetZoom(), 6, 14);
    }

    [Fact]
    public void The_finger_stops_a_move_and_nobody_moves_what_is_locked()
    {
        using var game = new TouchGame(TouchGame.Island());
        var arrived = 0;
        game.Camera.MoveAndNormalizedZoom(new Vector2I(15, 15), 1, 0.5f, () => arrived++);
        // A little longer than the flight of one second, so that it has arrived and made its call.
        game.Loop.Seconds(1.2f);
        AssertNear(new(15, 0, 15), Position(game));
        Assert.Equal((1, 10.5f), (arrived, game.Camera.CameraZoomController.GetZoom()));

        game.Loop.Finger.BeforePress = null; // they are in a hurry
        game.Camera.MoveAndZoom(new Vector2I(2, 2), 1, 8, () => arrived++);
        game.Loop.Finger.Drag(Middle, Middle + new Vector2(50, 0));
        game.Loop.Seconds(2);
        // Still the one call from the first flight: a flight that is stopped does not report its
        // arrival.
        Assert.Equal(1, arrived);
        // The flight led from 15 to 2, so a view beyond 5 was stopped on the way.
        Assert.True(Position(game).X > 5);

        game.Camera.LockMove("Test");
        var before = Position(game);
        game.Loop.Finger.Drag(Middle, Middle + new Vector2(200, 0));
        Assert.Equal(before, Position(game));
        // The same drag as under the lock, to show that the lock alone had held the view.
        game.Camera.UnlockMove("Test");
        game.Loop.Finger.Drag(Middle, Middle + new Vector2(200, 0));
        Assert.NotEqual(before, Position(game));
    }

    [Fact]
    public void Whoever_stops_a_flight_over_the_whole_island_is_soon_as_near_as_ever()
    {
        using var game = new TouchGame(TouchGame.Island());
        var farthest = game.Camera.CameraZoomController.zoomHardLimits.Y;
        // The flight aims a quarter beyond the farthest zoom a player may have. Its callback fails
        // the test, as the drag has to end the flight before it arrives.
        game.Camera.MoveAndZoom(new Vector2I(14, 8), 1, farthest * 1.25f, () => Assert.Fail("It was stopped."));
        game.Loop.Seconds(0.5f);
        new Finger(game.Loop).Drag(Middle, Middle + new Vector2(100, 0));
        game.Loop.Seconds(2);
        // Nobody zooms after the stop, so the view has to find its way back to the limit by
        // itself.
        Assert.Equal(farthest, game.Camera.CameraZoomController.GetZoom(), 0.1f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_zooms_while_the_view_is_on_its_way_is_heard_unless_somebody_holds_it(bool usesKey)
    {
        using var game = new TouchGame(TouchGame.Island());
        var zoom = game.Camera.CameraZoomController;
        // While somebody holds the view, the flight still runs to its end at zoom 0, but the
        // player's wheel or key is ignored.
        game.Camera.LockMove("Test");
        ZoomOutOnTheWay();
        Assert.Equal(0, zoom.GetNormalizedZoom());

        game.Camera.UnlockMove("Test");
        ZoomOutOnTheWay();
        Assert.InRange(zoom.GetNormalizedZoom(), 0.2f, 1);
        // The player's zoom changes how near the view is, not where it goes: the flight still
        // reaches its goal.
        AssertNear(new(14, 0, 14), Position(game));

        // The flight goes from 0.5 to 0 within a second, and the player zooms out after 0.3
        // seconds, against its direction.
        void ZoomOutOnTheWay()
        {
            game.Camera.SetPositionAndZoom(new(8, 8), 0.5f);
            game.Loop.Frames(2);
            game.Camera.MoveAndNormalizedZoom(new Vector3(14, 0, 14), 1, 0, null);
            game.Loop.Seconds(0.3f);
            if (usesKey) game.Loop.Press(Key.Minus);
            else game.Loop.Window.Report(new PlatformEvent.Wheel(new(0, -1), Middle));
            game.Loop.Seconds(2);
        }
    }

    /// <summary>A click on a quest ends the small window over a building, and the view goes back from there.</summary>
    [Theory]
    [InlineData(2, 2)] // out of sight by then
    [InlineData(9, 9)]
    public void What_a_quest_is_about_is_seen_beside_its_panel_also_while_the_view_leaves_a_window(int x, int y)
    {
        using var game = new TouchGame(TouchGame.Island());
        var (goal, panel) = (new Vector3(10, 0, 10), 0.4f);
        game.Camera.SetPositionAndZoom(new(x, y), 0.3f);
        game.Loop.Frames(2);
        // Noted before the view goes to the goal, so that returning starts a flight away from the
        // very thing that is to be seen.
        var before = game.Camera.NoteView(staysThere: false);
        game.Camera.MoveAndNormalizedZoom(goal, 0.5f, 0, null);
        game.Loop.Seconds(1);
        game.Camera.ReturnTo(before, staysThere: false);
        // Two frames only, so the way back has hardly begun when the goal is to be uncovered. The
        // place must be reckoned from where that flight would end, not from where the view is now.
        game.Loop.Frames(2);
        game.Get<GoalView>().Uncover([goal], panel * Screen.Size.X);
        game.Loop.Seconds(2);
        var place = game.Camera.GetCamera().WorldToScreen(goal) / Screen.Size;
        // In shares of the screen: right of the panel, which covers the left 0.4, and clear of the
        // other edges.
        Assert.True(place.X > panel - 0.01f && place.X < 0.89f && place.Y > 0.13f && place.Y < 0.63f, $"It lies at {place}");
        // The zoom of the noted view is still reached, although the flight towards it was given
        // another place.
        Assert.Equal(0.3f, game.Camera.CameraZoomController.GetNormalizedZoom(), 0.01f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // something else moves the view before it has ended
    public void Whoever_clicks_while_the_ground_trembles_keeps_their_view(bool isStopped)
    {
        using var game = new TouchGame(TouchGame.Island());
        game.Loop.Seconds(1);
        // Both are kept because trembling might shift what is seen without changing the position
        // the camera reports.
        var (before, seen) = (Position(game), Ground(game, Middle));
        game.Camera.CameraPositionController.Shake(1.4f, 5, () => { });
        game.Loop.Seconds(0.2f);
        // Makes sure that the ground does tremble when the tap comes.
        Assert.True(Vector3.Distance(seen, Ground(game, Middle)) > 0.5f);
        game.Loop.Finger.Tap(Middle);
        if (isStopped) game.Camera.CameraPositionController.Stop();
        game.Loop.Seconds(2);
        AssertNear(before, Position(game));
        AssertNear(seen, Ground(game, Middle));
    }

    [Fact]
    public void Each_island_remembers_where_the_player_looked()
    {
        using var game = new TouchGame(TouchGame.Island());
        game.Camera.SetPositionAndZoom(new(12, 7), 0.5f);
        // Minimised before it is killed, so the view has to be kept by then and not on an orderly
        // end.
        game.Loop.Minimize(5);
        game.Kill();
        Assert.Equal(new CameraLastState("TreasureIsland", new(12, 7), 0.5f), game.Get<ICameraLastStateManager>()
            .GetCameraLastState("TreasureIsland"));
        // An island that was not visited has no view, so the one of another island must not be
        // handed out for it.
        Assert.Null(game.Get<ICameraLastStateManager>().GetCameraLastState(MapTypeHelper.BaseMapIndex));
    }

    /// <summary>
    /// Without the screen's sides, x and z are each held between 0 and 20, so (100, -50) becomes
    /// (20, 0). Along the screen it is x + z that stays within 0 and 40, and x - z within -20 and
    /// 20. There (100, -50) has the sum 50, cut to 40, and the difference 150, cut to 20, which
    /// gives x = (40 + 20) / 2 = 30 and z = (40 - 20) / 2 = 10.
    /// </summary>
    [Theory]
    [InlineData(false, 100, -50, 20, 0)]
    [InlineData(true, 100, -50, 30, 10)] // far to the right
    [InlineData(true, 50, 50, 20, 20)]
    [InlineData(true, 15, -5, 15, -5)] // outside the map's own sides, but not outside the screen's
    public void The_camera_stays_in_its_rectangle(bool alongScreen, float x, float z, float expectedX, float expectedZ)
    {
        var island = TouchGame.Island();
        island.Definitions.LimitCamera2D = alongScreen;
        using var game = new TouchGame(island);
        // The height of 3 is to be dropped, as the expected position lies at 0.
        game.Camera.CameraPositionController.MoveToPosition(new(x, 3, z), 0.1f, null);
        game.Loop.Seconds(0.3f);
        AssertNear(new(expectedX, 0, expectedZ), Position(game));
    }

    [Fact]
    public void A_key_that_is_up_again_within_the_frame_moves_the_view_too()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Seconds(2);
        var camera = game.Get<ICameraController>().CameraPositionController;
        var before = camera.GetWorldPosition();
        // Both reports arrive before a frame runs. Whoever asks only whether the key is down now
        // would miss it.
        game.Loop.Window.Report(new PlatformEvent.KeyChanged(Key.Up, true, false, false));
        game.Loop.Window.Report(new PlatformEvent.KeyChanged(Key.Up, false, false, false));
        game.Seconds(1);
        Assert.True(Vector3.Distance(before, camera.GetWorldPosition()) > 0.5f);
    }

    [Theory]
    [InlineData("Base", 1280, 720)]
    [InlineData("Base", 450, 750)]
    [InlineData("GlimmerLake", 1280, 720)]
    public void Who_drags_into_the_fog_or_out_to_sea_still_sees_the_island(string island, int width, int height)
    {
        using var game = TestGame.Start(options => options.Island = island);
        game.Loop.Window.Resize(new(width, height));
        game.TapTitleAway();
        game.Seconds(2);
        var (camera, clouds) = (game.Get<ICameraController>(), game.Get<ICloudManager>());
        var start = camera.CameraPositionController.GetCellPosition();
        // Along both axes and both ways, each time from the same starting cell.
        foreach (var way in (Vector2[])[new(1, 0), new(-1, 0), new(0, 1), new(0, -1)])
        {
            camera.SetPositionAndZoom(start, 0);
            // Pushes at the nearest zoom, where the least of the island fits on the screen.
            for (var i = 0; i < 60; i++) camera.CameraPositionController.Push(way);
            AssertSomethingIsSeen(way);

            // The wheel draws the view towards the pointer, and away from it again.
            camera.SetPositionAndZoom(start, 1);
            // Zooming in towards one side and out from the opposite side shifts the view the same
            // way both times, so six rounds add up.
            for (var i = 0; i < 6; i++)
            {
                Turn(10, way);
                AssertSomethingIsSeen(way);
                Turn(-10, -way);
            }
        }

        void Turn(float notches, Vector2 way)
        {
            // Halfway between the middle and the edge: on 1280 by 720 the way (1, 0) gives (960,
            // 360), and its opposite (320, 360).
            var pointer = Screen.Size / 2 * (Vector2.One + (way * 0.5f));
            game.Loop.Window.Report(new PlatformEvent.Wheel(new(0, notches), pointer));
            game.Seconds(1);
        }

        void AssertSomethingIsSeen(Vector2 way)
        {
            game.Seconds(1);
            var share = ShareWithoutFog();
            // Of 400 points more than 8 must be free of fog. Open sea counts as free as well,
            // which is why land is asked for separately.
            Assert.True(share > 0.02f, $"{way}: only {share:P0} without fog at {camera.CameraPositionController.GetCellPosition()}");
            Assert.True(clouds.OpenLand.Any(IsInView), $"{way}: nothing but sea at {camera.CameraPositionController.GetCellPosition()}");
        }

        bool IsInView(RectI land)
        {
            // Looks at the first cell of the land alone, so a piece whose other cells are in view
            // does not count.
            var pixel = camera.GetCamera().WorldToScreen(CellPlaces.CenterOf(land.Position));
            return pixel.X >= 0 && pixel.X < Screen.Size.X && pixel.Y >= 0 && pixel.Y < Screen.Size.Y;
        }

        // Estimates the share from a grid of 20 by 20 points over the screen. Each lies in the
        // middle of its field, so the first is at 0.5 / 20 of the width and height and none falls
        // on the edge.
        float ShareWithoutFog()
        {
            const int points = 20;
            var open = 0;
            for (var i = 0; i < points * points; i++)
            {
                var place = camera.GetCamera().OnGround(new Vector2((i % points) + 0.5f, (i / points) + 0.5f) * Screen.Size / points);
                // Rounded down and not just cast, as a cast goes towards zero and would put -0.5
                // into cell 0 instead of -1.
                if (!clouds.IsVisuallyUnderCloud(new((int)MathF.Floor(place.X), (int)MathF.Floor(place.Z)))) open++;
            }

            return open / (float)(points * points);
        }
    }

    private static Vector3 Position(TouchGame game) => game.Camera.CameraPositionController.GetWorldPosition();
    /// <summary>
    /// The point of the ground that is seen at a pixel. Taken before and after a gesture, it tells
    /// whether the picture itself has moved.
    /// </summary>
    private static Vector3 Ground(TouchGame game, Vector2 pixels) => game.Camera.GetCamera().OnGround(pixels);
    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.1f, $"{actual} instead of {expected}");
}
