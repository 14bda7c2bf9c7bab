/*
 * Starts a game whose consent is still open and follows it to the island, adding a picture to the
 * album at each of four stages.
 */
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The road from the first picture to the island.</summary>
public sealed class StartStop : ITourStop
{
    public int Order => 100;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.HasConsent, options.Enters) = (Album.Size, false, false));
        game.RunUntil(() => game.IsShown("ConsentPopup"));
        game.Seconds(1);
        album.Add(game, "consent");
        game.TapIn("ConsentPopup", "Button");
        game.Seconds(0.4f);
        album.Add(game, "loading");
        // Loading gets a limit of 60 here; the wait for the consent popup keeps the default of
        // RunUntil.
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        game.Seconds(0.5f);
        album.Add(game, "play");
        game.Enter();
        game.Seconds(2);
        album.Add(game, "island");
    }
}
