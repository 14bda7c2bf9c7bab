/*
 * Photographs a list of map corners, starting one game per island with its fog lifted. In each
 * game the greeting and any story speech are cleared away first, as they would cover the view;
 * then the camera visits the corners of that island in the order of the list, each with its own
 * zoom.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The finest corners of the islands, once the fog has gone.</summary>
public sealed class CornerStop : ITourStop
{
    /// <summary>
    /// The name becomes the name of the picture as it stands, so it must be unique in the list.
    /// Rows of one island needn't stand together: the seven of Base above and the five further down
    /// end up in the same group.
    /// </summary>
    private static readonly (string Island, string Name, int X, int Y, float Zoom)[] Corners =
    [
        ("Tutorial", "wreck-beach", 8, 24, 0.4f), ("Tutorial", "palm-grove", 10, 33, 0.4f), ("Tutorial", "creek", 23, 36, 0.5f),
        ("Tutorial", "east-shore", 40, 37, 0.6f),
        ("Base", "harbour", 5, 79, 0.3f), ("Base", "garden", 13, 82, 0.3f), ("Base", "market", 36, 83, 0.45f),
        ("Base", "orchard", 29, 69, 0.5f),
        ("Base", "coop", 26, 52, 0.45f), ("Base", "mill", 40, 52, 0.45f), ("Base", "rocks", 36, 96, 0.5f),
        ("TreasureIsland", "landing", 9, 8, 0.45f), ("TreasureIsland", "camp", 12, 19, 0.45f), ("TreasureIsland", "fox-wood", 30, 21, 0.6f),
        ("TreasureIsland", "dell", 34, 33, 0.45f), ("TreasureIsland", "fox", 41, 31, 0.1f), ("TreasureIsland", "altar", 48, 33, 0.45f),
        ("Base", "bay", 5, 68, 0.4f), ("Base", "timber", 59, 71, 0.45f), ("Base", "mine", 67, 88, 0.45f), ("Base", "hill", 90, 88, 0.5f),
        ("Base", "lamp-garden", 17, 90, 0.3f),
        ("GardensOfGold", "gold-landing", 8, 30, 0.45f), ("GardensOfGold", "parterre", 23, 30, 0.45f),
        ("GardensOfGold", "hedge-rooms", 41, 13, 0.45f), ("GardensOfGold", "fountain", 56, 28, 0.45f),
        ("BramsDen", "tide", 42, 10, 0.45f), ("BramsDen", "wreck", 12, 13, 0.45f), ("BramsDen", "lamps", 12, 29, 0.45f),
        ("BramsDen", "den", 40, 26, 0.4f),
        ("GlimmerLake", "snow-landing", 10, 25, 0.45f), ("GlimmerLake", "ice-gardens", 47, 36, 0.45f),
        ("GlimmerLake", "isle", 31, 25, 0.45f),
    ];

    public int Order => 210;

    public void Visit(Album album)
    {
        foreach (var island in Corners.GroupBy(corner => corner.Island))
        {
            // For "Tutorial" the island option is left null, while the fog is still lifted under
            // that name; every other island is passed by its own name.
            using var game = TestGame.Start(options =>
                (options.Picture, options.Island, options.Content) =
                    (Album.Size, island.Key == "Tutorial" ? null : island.Key, content => content.LiftFog(island.Key)));
            game.Seconds(4);
            game.Loop.Finger.Tap(new(3, 3)); // the name of the island stays until somebody touches the screen
            game.Seconds(3);
            if (game.IsShown("NextSpeech")) game.Press(Key.Escape); // the story can wait
            game.Seconds(2);
            foreach (var (_, name, x, y, zoom) in island)
            {
                game.Get<ICameraController>().SetPositionAndZoom(new(x, y), zoom);
                // Two seconds for the view to settle after each move, before the picture is taken.
                game.Seconds(2);
                album.Add(game, name);
            }
        }
    }
}
