using BrindleCove.Game.Map.Cameras;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The islands themselves: from near, from as far as one gets, and along their coasts.</summary>
public sealed class MapStop : ITourStop
{
    private const float TitleSeconds = 6;

    public int Order => 210;

    public void Visit(Album album)
    {
        Show(album, "Base", new(4, 78), new(-10, 101), new(117, 3));
        Show(album, "TreasureIsland", new(9, 8), new(0, 0));
    }

    public static void Show(Album album, string island, params Vector2I[] cells)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, island));
        game.Seconds(TitleSeconds);
        game.Loop.Finger.Tap(new(Album.Size.Width / 2, 20));
        game.Seconds(1);
        album.Add(game, island + "-near");
        foreach (var cell in cells)
        {
            game.Get<ICameraController>().SetPositionAndZoom(cell, 1);
            game.Seconds(1);
            album.Add(game, $"{island}-far-{cell.X}-{cell.Y}");
        }
    }
}
