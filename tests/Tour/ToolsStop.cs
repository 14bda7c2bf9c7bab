/*
 * Starts a staff game, pictures the cheat list under four searches, and then lets the bot play.
 * Pressing the float button leaves a panel on the screen. Two of the four stay until their shared
 * picture is taken and are then destroyed, before the bot's area is switched on.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot;
using BrindleCove.Tools.Bot.Hud;
using BrindleCove.Tools.Cheats.Overlay;

namespace BrindleCove.Tour;

/// <summary>What only makers see: the list of cheats, what can be pinned, the hen that plays, and her report.</summary>
public sealed class ToolsStop : ITourStop
{
    private const int FirstOfTreasure = 2101;
    private const float LongestIsland = 1800;

    public int Order => 900;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.IsStaff) = (Album.Size, true));
        game.JumpTo(FirstOfTreasure);
        new Beachcomber(game).ListenToStory();
        foreach (var entry in (string[])["", "resource item", "scores", "map zoom"])
        {
            game.Press(Key.F1);
            game.Seconds(1);
            if (entry != "") game.Loop.Type(entry);
            game.Seconds(1);
            // An empty search gives "tools-cheats-list", and "map zoom" gives
            // "tools-cheats-map-zoom".
            album.Add(game, $"tools-cheats-{(entry == "" ? "list" : entry.Replace(' ', '-'))}");
            game.Get<PopupManager>().GetActivePopup<CheatPopup>()!.CheatView.FloatButton.Clicked.Invoke();
            game.Seconds(1);
            // Single needs exactly one panel. That holds because these two searches come first and
            // each removes its own panel; those of "scores" and "map zoom" stay for
            // "tools-pinned".
            if (entry is "" or "resource item") Scenes.All<CheatGUIView>().Single().Object.Destroy();
        }

        album.Add(game, "tools-pinned");
        foreach (var panel in Scenes.All<CheatGUIView>().ToList()) panel.Object.Destroy();

        game.Get<AutoPlayArea>().Activate(true);
        game.Seconds(1);
        album.Add(game, "tools-hen-idle");
        game.Tap("RecordLogsButton");
        game.Tap("PlayStopButton");
        game.Seconds(12);
        album.Add(game, "tools-hen-plays");
        // The report is pictured once the bot has stopped, for which it gets up to 1800.
        game.RunUntil(() => !game.Get<AutoPlayManager>().IsPlaying(), LongestIsland);
        game.Seconds(1);
        album.Add(game, "tools-report");
    }
}
