/*
 * Follows the lighthouse through two separate games. Mend goes first: it jumps to a quest,
 * finishes a stage of the restoration and photographs the lamp as it turns. The second game
 * completes the building at once, shows it in three visual states and taps it to open its window.
 * Both reach the tower by the same item id.
 */
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.State;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Tour;

/// <summary>It is mended, and its light goes round; the lamp with all its shards, and the window behind the door.</summary>
public sealed class LighthouseStop : ITourStop
{
    private const string Tower = "RestorableBuilding_Lighthouse_1_1";

    private const int MendingIt = 2020;

    public int Order => 540;

    public void Visit(Album album)
    {
        // Mend disposes of its game before it returns, so the two games are not open at the same
        // time.
        Mend(album);
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        var tower = game.Reveal(Tower);
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", tower.Definition);
        game.Get<ICameraController>().SetPositionAndZoom(tower.Definition.Rect.Position, 0.5f);
        // State 2 is missing from this row; Mend sets that one for its own pictures.
        foreach (var state in new[] { "1", "3", "4" })
        {
            game.Get<IMapItemCustomStateDataManager>().AddCustomState("Base", Tower, "VisualState", state, notify: true);
            game.Seconds(2);
            album.Add(game, "lamp-" + state);
        }

        game.Tap(Tower);
        game.Seconds(2);
        album.Add(game, "lighthouse");
    }

    private static void Mend(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.IsStaff) = (Album.Size, true));
        game.JumpTo(MendingIt);
        game.TapTitleAway();
        game.AnswerGreetings();
        new Beachcomber(game).ListenToStory();
        var (tower, turns) = (game.Reveal(Tower), 0);
        // Subscribed before the stage is finished. A turn signalled earlier than that would go
        // uncounted, and the wait below could run to its limit.
        game.Get<SignalBus>().Subscribe<LampTurnSignal>(_ => turns++);
        game.Get<IMapItemCustomStateDataManager>().AddCustomState("Base", Tower, "VisualState", "2", notify: true); // told before
        game.Get<IRestorationManager>().FinishRestorationStage(tower.Definition, payRequirementsImmediately: true);
        game.Seconds(1);
        album.Add(game, "lighthouse-work");
        // Waits up to 30 seconds for the first turn. The three pictures then fall about 1.6, 3.2
        // and 4.8 seconds after it.
        game.RunUntil(() => turns > 0, maxSeconds: 30);
        for (var i = 1; i <= 3; i++)
        {
            game.Seconds(1.6f);
            album.Add(game, $"lighthouse-turn-{i}");
        }
    }
}
