/*
 * Starts one game per island with the fog lifted, removes its bushes, flowers and rocks all at
 * once, and then moves the camera from place to place for the pictures. The removal comes before
 * the first camera move, so all the places of an island share one clearing.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>What the islands look like without their bushes, flowers and rocks.</summary>
public sealed class ClearedIslandStop : ITourStop
{
    private static readonly (string Island, string Name, int X, int Y)[] Places =
    [
        ("GardensOfGold", "parterre", 23, 30), ("GardensOfGold", "hedge-rooms", 41, 13), ("GardensOfGold", "fountain", 56, 28),
        ("BramsDen", "tide", 42, 10), ("BramsDen", "lamps", 12, 29), ("GlimmerLake", "ice-gardens", 47, 36), ("GlimmerLake", "isle", 31, 25),
        ("HiddenLibrary", "reading-room", 20, 20),
    ];

    public int Order => 211;

    public void Visit(Album album)
    {
        // Grouping by island saves a new start for each place: the three places of GardensOfGold
        // are seen in one game.
        foreach (var island in Places.GroupBy(place => place.Island))
        {
            using var game = TestGame.Start(options => (options.Picture, options.Island, options.Content) =
                (Album.Size, island.Key, content => content.LiftFog(island.Key)));
            game.TapTitleAway();
            if (game.IsShown("NextSpeech")) game.Press(Key.Escape);
            game.Seconds(2);
            var items = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems();
            // The "or" joins the three types inside the pattern, so IsDestroyable is asked of
            // flowers and rocks as well as of bushes.
            game.Get<IMapItemRemoveManager>().RemoveMapItemsWithPowerUp(items.FindAll(item => item.Definition.IsDestroyable
                && item.Definition.ItemType is MapItemType.Bush or MapItemType.Flower or MapItemType.Rock));
            // Time for the removals to play out before the key is pressed.
            game.Seconds(6);
            game.Press(Key.Enter); // all wishes are granted
            game.Seconds(3);
            foreach (var (_, name, x, y) in island)
            {
                game.Get<ICameraController>().SetPositionAndZoom(new(x, y), 0.35f);
                game.Seconds(2);
                album.Add(game, "cleared-" + name);
            }
        }
    }
}
