/*
 * Starts the game with the flight tool in place of the usual entry, then photographs a plain
 * flight, a flight of rewards and the list of kinds. The tool's button must be on screen before
 * anything is tapped.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Support;
using BrindleCove.Tools.Cheats;
using BrindleCove.Tools.Designer.Flight;

namespace BrindleCove.Tour;

/// <summary>Where designers try how rewards fly.</summary>
public sealed class FlightStop : ITourStop
{
    public int Order => 902;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options =>
        {
            (options.Picture, options.Enters) = (Album.Size, false);
            options.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = DesignerTool.Flight };
        });
        game.RunUntil(() => game.IsShown("TestRewardTween"), 30);
        // A share of the screen keeps the spot independent of the picture's size: 1000 by 500
        // would give (600, 150).
        game.Loop.Finger.Tap(Screen.Size * new Vector2(0.6f, 0.3f));
        game.Seconds(0.3f);
        album.Add(game, "flight");
        game.Tap("TestRewardTween");
        // Set before the tap below, so that flight already uses five.
        Scenes.First<TestBezierTweenManager>()!.tweenCount = 5;
        game.Loop.Finger.Tap(Screen.Size * new Vector2(0.6f, 0.3f));
        game.Seconds(0.8f);
        album.Add(game, "flight-reward");
        game.Tap("Kinds");
        game.Seconds(0.5f);
        album.Add(game, "flight-kinds");
    }
}
