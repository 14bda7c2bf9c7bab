/*
 * Pictures an island away from home, the sea chart, and then four windows about travelling, each
 * under its own name. All share one game, so every window has to be gone before the next is shown.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The chart, and the small windows between two islands.</summary>
public sealed class SeaChartStop : ITourStop
{
    public int Order => 500;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "BramsDen"));
        game.TapTitleAway();
        album.Add(game, "away");
        game.Tap("ExpeditionArea");
        game.Seconds(2);
        album.Add(game, "chart");
        game.Press(Key.Escape);
        game.Seconds(1);
        // Booked before the windows, the first of which is about this same island.
        game.Get<IslandRewards>().Book("BramsDen");
        BasePopupData[] windows =
            [new ExpeditionCompletedPopupData("BramsDen"), new ExpeditionInfoPopupData("GlimmerLake"), new MapComingSoonPopupData(),
                new LastGoodbyePopupData("Tutorial", "Base", () => { })];
        foreach (var data in windows)
        {
            game.Get<PopupManager>().Show(data);
            game.Seconds(2);
            album.Add(game, data.Name);
            // Hiding is done twice, a second apart, to catch a window that comes up after the
            // first has gone.
            game.Get<PopupManager>().HideActivePopups();
            game.Seconds(1);
            game.Get<PopupManager>().HideActivePopups();
            game.Seconds(1);
        }
    }
}
