/*
 * Starts a game on the island "Base", taps the title away and takes one picture, with no wait
 * between.
 */
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>Home, when the story is over.</summary>
public sealed class OpenIslandStop : ITourStop
{
    public int Order => 200;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        album.Add(game, "home");
    }
}
