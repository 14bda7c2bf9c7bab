using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The counters in a usual, a low and a wide window.</summary>
public sealed class HudStop : ITourStop
{
    private static readonly (int Width, int Height)[] Sizes = [(1024, 768), (1280, 720), (1920, 1080), (2560, 1080)];

    public int Order => 300;

    public void Visit(Album album)
    {
        foreach (var size in Sizes)
        {
            using var game = TestGame.Start(options => (options.Picture, options.Island) = (size, "Base"));
            game.TapTitleAway();
            game.Seconds(1); // the buttons fade in
            album.Add(game, $"hud-{size.Width}x{size.Height}");
        }
    }
}
