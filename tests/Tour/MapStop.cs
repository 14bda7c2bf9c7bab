/*
 * Photographs two islands from near and from far, after a first game that shows the fog drawing
 * back. OpenFog and Show each play in a game of their own, which they get from Start with the
 * title already tapped away. Show takes one picture before it moves the camera, and then one for
 * each cell it is given.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Model;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The islands themselves: from near, from as far as one gets, and along their coasts.</summary>
public sealed class MapStop : ITourStop
{
    private const float TitleSeconds = 6;

    public int Order => 210;

    public void Visit(Album album)
    {
        OpenFog(album);
        Show(album, "Base", new(4, 78), new(-10, 101), new(117, 3));
        Show(album, "TreasureIsland", new(9, 8), new(0, 0));
    }

    /// <summary>The gate of the first zone is gone, and the fog draws back from the farm.</summary>
    private static void OpenFog(Album album)
    {
        using var game = Start("Base");
        var map = game.Get<IMapPlacementDataManager>();
        // The gate has to go before the clouds are built anew, or they would still reckon with it.
        // The lookup throws if nothing has its main position at (7, 79).
        map.RemoveMapItem(map.GetActiveMapDataModel()!.MapItemDefinitionsByMainPosition[new(7, 79)]);
        game.Get<ICloudManager>().BuildCloudPositions(asyncWaitNavigationCalculations: true);
        var isUncovered = false;
        // The refresh reports its end through the callback, so the game runs on until the flag is
        // set; only then do the pictures begin.
        game.Get<ICloudManager>().RefreshComponentsAsync(checkMapItemsComplete: () => isUncovered = true);
        game.RunUntil(() => isUncovered);
        for (var i = 0; i < 3; i++)
        {
            game.Seconds(0.3f);
            album.Add(game, "fog-opens");
        }
    }

    private static TestGame Start(string island)
    {
        // Declared without using, because the game passes to the caller, who disposes of it.
        var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, island));
        game.Seconds(TitleSeconds);
        game.Loop.Finger.Tap(new(Album.Size.Width / 2, 20));
        game.Seconds(1);
        return game;
    }

    private static void Show(Album album, string island, params Vector2I[] cells)
    {
        using var game = Start(island);
        album.Add(game, island + "-near");
        foreach (var cell in cells)
        {
            game.Get<ICameraController>().SetPositionAndZoom(cell, 1);
            game.Seconds(1);
            album.Add(game, $"{island}-far-{cell.X}-{cell.Y}");
        }
    }
}
