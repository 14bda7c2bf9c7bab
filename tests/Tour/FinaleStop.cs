/*
 * Completes the restorable buildings of the Base island, then plays seven closing scenes one after
 * another and photographs each every two seconds. The buildings come first, so the scenes play
 * before a restored island. A scene is queued only when the queue has gone idle after the one
 * before.
 */
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Support;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Tour;

/// <summary>The night in which the lamp is whole again.</summary>
public sealed class FinaleStop : ITourStop
{
    public int Order => 545;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        var restorations = game.Get<IRestorationManager>();
        // The definitions are copied into a list first, so completing a restoration cannot disturb
        // the walk through the map's items.
        foreach (var item in game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().Select(item => item.Definition)
            .ToList())
        {
            if (item.ItemType.IsBuilding() && restorations.IsRestorableMapItem(item)) restorations.AutoCompleteRestoration("Base", item);
        }

        foreach (var scene in new[
            ] { "cs_2041_post", "cs_2042_post", "cs_2043_post", "cs_2044_post", "cs_2045_post", "cs_2046_post", "cs_2047_post" })
        {
            SmallStory.Queue(game, scene);
            // The loop has no limit of its own and ends only when the queue is idle. Speech is
            // tapped on first, and LastPicture only when no speech can be touched; a scene waiting
            // for either would otherwise hold the loop.
            while (!game.Get<ICutscenePlayQueue>().IsIdle)
            {
                game.Seconds(2);
                album.Add(game, scene);
                if (Targets.CanTouch("NextSpeech")) game.Tap("NextSpeech");
                else if (game.IsShown("LastTouch")) game.Tap("LastPicture");
            }
        }
    }
}
