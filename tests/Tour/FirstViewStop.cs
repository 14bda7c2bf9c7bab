using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>What somebody sees first of each island, and the same two seconds later: everything should have moved.</summary>
public sealed class FirstViewStop : ITourStop
{
    private static readonly string[] Islands = ["Base", "GardensOfGold", "BramsDen", "GlimmerLake", "HiddenLibrary", "TreasureIsland"];

    public int Order => 205;

    public void Visit(Album album)
    {
        using (var beginning = TestGame.Start(options => options.Picture = Album.Size))
        {
            beginning.Seconds(4);
            album.Add(beginning, "first-Tutorial-title");
            beginning.TapTitleAway();
            album.Add(beginning, "first-Tutorial");
        }

        foreach (var island in Islands)
        {
            using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, island));
            game.Seconds(4);
            album.Add(game, "first-" + island + "-title");
            game.TapTitleAway();
            game.Get<TooltipComponent>().Hide(); // the fog has answered the last tap
            game.Seconds(2);
            album.Add(game, "first-" + island);
            game.Seconds(2);
            album.Add(game, "first-" + island + "-later");
        }
    }
}
