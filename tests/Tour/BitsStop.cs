/*
 * Lays out the clearing effects of four item types, then the named ones, with duplicates dropped,
 * on a grid around one map point over the sea, and takes a single picture 0.4 seconds after they
 * start.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>What flies about when something is cleared, side by side.</summary>
public sealed class BitsStop : ITourStop
{
    private const int Row = 4;

    public int Order => 211;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        game.Get<ICameraController>().SetPositionAndZoom(new(-1, 66), 0); // over the sea
        game.Seconds(1);
        MapItemType[] types = [MapItemType.Tree, MapItemType.Bush, MapItemType.Flower, MapItemType.Chest];
        var effects = types.Select(ClearingEffects.For).Concat(ClearingEffects.ByName.Values).Distinct().ToList();
        for (var i = 0; i < effects.Count; i++)
        {
            // Four effects go to a row, three steps apart, and the grid lies diagonally on the
            // map: i = 5 gives column -1 and row 0, so that effect lands at (-2, 67).
            var (column, row) = ((i % Row * 3) - 4, (i / Row * 3) - 3);
            game.Get<IMapFxManager>().CreateFX(effects[i], new Vector2(-1 + column - row, 66 - column - row), 1, 2);
        }

        game.Seconds(0.4f);
        album.Add(game, "bits");
    }
}
