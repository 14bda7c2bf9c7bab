/*
 * Pictures two crossings, each in its own game: from the start to "Base", and from "Base" to
 * "TreasureIsland". Sail starts the journey and takes pictures until the callback reports arrival.
 */
using BrindleCove.Game.Expeditions;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The first crossing, and one with the ship.</summary>
public sealed class VoyageStop : ITourStop
{
    public int Order => 505;

    public void Visit(Album album)
    {
        using (var game = TestGame.Start(options => options.Picture = Album.Size)) Sail(album, game, "Base", "first");
        using (var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base")))
            Sail(album, game, "TreasureIsland", "ship");
    }

    private static void Sail(Album album, TestGame game, string island, string name)
    {
        game.Seconds(4);
        album.Add(game, name + "-before");
        var isThere = false;
        game.Get<IExpeditionManager>().StartChangeExpedition(island, _ => isThere = true);
        // Stops at arrival or after 20 pictures, which is 20 x 0.6 = 12 seconds; the pictures
        // below follow in either case.
        for (var i = 0; !isThere && i < 20; i++)
        {
            game.Seconds(0.6f);
            album.Add(game, $"{name}-{i}");
        }

        game.Seconds(1);
        album.Add(game, name + "-there");
        game.Seconds(3);
        album.Add(game, name + "-moored");
    }
}
