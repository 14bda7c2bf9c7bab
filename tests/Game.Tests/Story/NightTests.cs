/*
 * Checks the night sky by comparing drawn pictures, and a boat by comparing her place and rotation
 * before and after time passes. Both tests run on a bare TestLoop with a picture of 100 by 100
 * instead of a whole game, so each builds the objects it needs. xunit makes a new instance for
 * each test, which gives each its own loop, and Dispose ends it.
 */
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Night;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Pictures;

namespace BrindleCove.Game.Tests.Story;

public sealed class NightTests : IDisposable
{
    private readonly TestLoop _loop = TestLoop.Start(new HeadlessOptions { Picture = new(100, 100) }, MapLayers.Define);

    public void Dispose() => _loop.Dispose();

    /// <summary>Yellow discs lay round people and houses from the first frame of the dusk to the last one of the dawn.</summary>
    [Fact]
    public void Lights_come_with_the_dark_and_go_with_it()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.OrthographicSize, camera.Background) = (5, Color.FromHex("#5a8fb0"));
        var sky = new SceneObject("Sky").Add<NightSky>();
        sky.Lights.Add(new(sky.Transform, default, 3));
        sky.Beacon = new(sky.Transform, default, 2);
        // Off while the reference is drawn, so that day shows the bare background, and on again
        // before anything is compared with it.
        sky.Object.SetActive(false);
        using var day = _loop.Draw();
        sky.Object.SetActive(true);
        Assert.Equal(0, ShareOff(darkness: 0, step: 0));
        Assert.Equal(0, ShareOff(darkness: 0.01f, step: 3));
        using var lit = Draw(darkness: 0.5f);
        sky.Lights.Clear();
        sky.Beacon = null;
        using var unlit = Draw(darkness: 0.5f);
        // Both pictures have the same darkness, so what differs between them can only come from
        // the light and the beacon.
        Assert.NotEqual(0, KnownPicture.ShareOff(unlit, lit, 30));
        Assert.Empty(_loop.Errors);

        float ShareOff(float darkness, int step)
        {
            using var picture = Draw(darkness);
            return KnownPicture.ShareOff(day, picture, step);
        }

        SkiaSharp.SKBitmap Draw(float darkness)
        {
            sky.Darkness = darkness;
            return _loop.Draw();
        }
    }

    /// <summary>All of them stood upright at once when the morning came, and then rocked in step.</summary>
    [Fact]
    public void A_boat_rocks_on_while_she_changes_her_course_and_rests_at_her_berth()
    {
        var berth = new Vector3(9, 0, 3);
        var boat = new SceneObject("Boat").Add<NightBoat>();
        boat.SetSail(new(0, 0, 20), default, behind: 4.2f, seconds: 10);
        _loop.Seconds(3);
        // One second passes after each call, so each new course begins before the last is
        // finished. The last takes 4 seconds, and 1 + 4 pass before she is expected at the berth.
        foreach (var seconds in new[] { 16, 16, 4 }) // another scene may end while she is on her way
        {
            var before = boat.Transform.LocalRotation;
            boat.MakeFor(berth, seconds);
            Assert.Equal(before, boat.Transform.LocalRotation);
            _loop.Seconds(1);
            Assert.NotEqual(before, boat.Transform.LocalRotation);
        }

        _loop.Seconds(4);
        var atRest = (boat.Transform.Position, boat.Transform.LocalRotation);
        Assert.Equal(berth, atRest.Position);
        // A course to where she already lies must not set her rocking again.
        boat.MakeFor(berth, 16);
        _loop.Seconds(1);
        Assert.Equal(atRest, (boat.Transform.Position, boat.Transform.LocalRotation));
    }
}
