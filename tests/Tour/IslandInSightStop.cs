/*
 * Starts one game for each of three window sizes and three levels, nine in all, and photographs
 * the island with the dock closed and, if it has anything on, open. Quests first opens a number of
 * quests to suit the level and puts the camera back where it was. At level 24 the same game then
 * travels to the event map for another set of pictures.
 */
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Quests.List;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>How much of the island the buttons leave, from the first levels to a busy year, with the bell closed and open.</summary>
public sealed class IslandInSightStop : ITourStop
{
    private static readonly (int Width, int Height)[] Sizes = [(1280, 720), (1920, 1080), (1024, 768)];

    private static readonly int[] Open = [2005, 2007, 2009, 2011];

    public int Order => 301;

    public void Visit(Album album)
    {
        foreach (var size in Sizes)
            foreach (var level in (int[])[5, 14, 24])
            {
                using var game = TestGame.Start(options =>
                    (options.Picture, options.Island, options.Level, options.Later) = (size, "Base", level, IslandTime.SecondsTo(1, 0)));
                game.TapTitleAway();
                game.Seconds(20);
                // Popups may follow one another, so Escape is pressed until none is open, but at
                // most six times, lest one that will not close hold the tour for good.
                for (var closed = 0; closed < 6 && game.Get<Framework.Ui.Popups.PopupManager>().IsAnyPopupOpen(); closed++)
                {
                    game.Press(Key.Escape);
                    game.Seconds(3);
                }

                Quests(game, level);
                Take(game, album, $"home-level-{level}-{size.Width}");
                // Only level 24 goes on to the event, so it is visited once per window size.
                if (level < 24) continue;
                game.Get<EventTravel>().LoadCurrentMap();
                game.RunUntil(() => game.Get<MapEventManager>().IsEventMapLoaded(), 60);
                game.Seconds(5);
                new Support.LongPlay.Beachcomber(game).ListenToStory();
                Take(game, album, $"event-{size.Width}");
            }
    }

    /// <summary>As many as are open at that time.</summary>
    private static void Quests(TestGame game, int level)
    {
        var (rows, view) = (game.Get<StoryQuestsArea>(), game.Get<ICameraController>());
        // Remembers the ground under the middle of the screen, because reopening quests may move
        // the camera; the view is set back to it at the end.
        var place = view.GetCamera().OnGround(view.GetCamera().PixelSize / 2);
        // Whole division picks the number: level 5 opens one quest, 14 opens two and 24 opens
        // four.
        game.Reopen([.. Open.Take(level / 5)]);
        game.Seconds(5);
        rows.HideDetails();
        game.Seconds(20);
        view.CameraPositionController.SetPosition(place);
        game.Seconds(1);
    }

    private static void Take(TestGame game, Album album, string name)
    {
        album.Add(game, name);
        // With nothing on in the dock there is no open state to show, and only the first picture
        // is taken.
        if (!game.Get<ScreenDock>().IsAnyOn) return;
        game.OpenDock();
        album.Add(game, name + "-open");
        game.Press(Key.B);
        game.Seconds(0.5f);
    }
}
