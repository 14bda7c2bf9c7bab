/*
 * Starts a new game for each island with its fog lifted, points the camera at the middle of the
 * map and takes one picture named after the island.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>Every island in its own light, from as far as one gets, without its fog.</summary>
public sealed class LightStop : ITourStop
{
    private static readonly string[] Islands = ["Base", "TreasureIsland", "GardensOfGold", "BramsDen", "GlimmerLake", "HiddenLibrary"];

    public int Order => 205;

    public void Visit(Album album)
    {
        foreach (var island in Islands)
        {
            using var game = TestGame.Start(options =>
                (options.Picture, options.Island, options.Content) = (Album.Size, island, content => content.LiftFog(island)));
            game.TapTitleAway();
            // The middle is the corner plus half the size, in whole numbers: X = -10 and a width
            // of 41 give -10 + 20 = 10.
            var map = game.Get<MapLoadManager>().GetActiveMap()!.MapDefinitions.MapRect;
            game.Get<ICameraController>().SetPositionAndZoom(new Vector2I(map.X + (map.Width / 2), map.Y + (map.Height / 2)), 1);
            game.Seconds(1);
            album.Add(game, "light-" + island);
        }
    }
}
