/*
 * Starts a fresh game for each of five islands and photographs one cell at three zooms, 15
 * pictures in all. The title is tapped away first, so that it does not cover the fog.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The fog of each island, from as near, half and as far as one gets.</summary>
public sealed class FogStop : ITourStop
{
    private static readonly (string Island, Vector2I Cell)[] Places =
        [("Base", new(14, 84)), ("GardensOfGold", new(16, 16)), ("BramsDen", new(16, 16)), ("GlimmerLake", new(16, 16)),
            ("HiddenLibrary", new(16, 16))];

    public int Order => 209;

    public void Visit(Album album)
    {
        foreach (var (island, cell) in Places)
        {
            using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, island));
            game.TapTitleAway();
            // Zoom runs from 0, nearest, to 1, farthest, and the name goes into the picture's, as
            // in "fog-Base-near".
            foreach (var (zoom, name) in new[] { (0f, "near"), (0.5f, "half"), (1f, "far") })
            {
                game.Get<ICameraController>().SetPositionAndZoom(cell, zoom);
                game.Seconds(1);
                album.Add(game, $"fog-{island}-{name}");
            }
        }
    }
}
