using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Story.Remarks;

namespace BrindleCove.Game.Tests.Story;

/// <summary>What is painted into the ground answers a click.</summary>
public sealed class SceneryTests
{
    private const string Bench = "scenery.bench";

    /// <summary>For the game the wheel is two fingers, of which the first one may lie on something.</summary>
    [Fact]
    public void Whoever_zooms_has_clicked_nothing()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content => content.LiftFog("Base")));
        game.TapTitleAway();
        game.Get<ICameraController>().SetPositionAndZoom(new(41, 76), 0.3f);
        game.Seconds(1);
        var (window, heard) = (game.Loop.Window, game.Get<HeardRemarks>());
        var aside = new Vector2(0.2f * Screen.Size.Y, 0);
        window.Report(new PlatformEvent.Wheel(new(0, 1), FindBench() + aside));
        game.Seconds(1);
        Assert.True(heard.IsFresh(Bench));

        var bench = FindBench();
        window.Report(new PlatformEvent.Pointer(0, TouchPhase.Began, bench));
        window.Report(new PlatformEvent.Pointer(1, TouchPhase.Began, bench + aside));
        game.Frames(2);
        foreach (var (finger, place) in new[] { (1, bench + aside), (0, bench) })
        {
            window.Report(new PlatformEvent.Pointer(finger, TouchPhase.Ended, place));
            game.Frames(2);
        }

        game.Seconds(1);
        Assert.True(heard.IsFresh(Bench));

        game.Loop.Finger.Tap(FindBench());
        game.Seconds(0.5f);
        Assert.False(heard.IsFresh(Bench));
        Assert.Empty(game.Errors);

        // A mouse points at whole pixels
        Vector2 FindBench() => Vector2.Round(game.Get<ICameraController>().GetCamera().WorldToScreen(new(40.9f, 0, 76)));
    }
}
