using BrindleCove.Engine.Graphics.Painting;

namespace BrindleCove.Game.Tests.Map;

public sealed class IdleIslandTests
{
    private const int Frames = 300;

    /// <summary>One less than a graphics card has for a call.</summary>
    private const int Pages = 3;

    [Fact]
    public void Looking_at_an_island_costs_next_to_nothing()
    {
        using var game = TestGame.Start(options => (options.Island, options.Picture) = ("Base", (1280, 720)));
        game.Loop.Loop.Get<WorldPainter>().PagesPerCall = Pages;
        game.TapTitleAway();
        game.Seconds(20);

        var (garbage, calls) = (new List<long>(), 0);
        for (var i = 0; i < Frames; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            game.Frames(1);
            garbage.Add(GC.GetAllocatedBytesForCurrentThread() - before);
            calls = Math.Max(calls, game.Loop.Loop.Get<WorldPainter>().Drawn.Calls);
        }

        // Once a second clocks are written anew, and now and then somebody sets out; that isn't counted.
        Assert.Equal(0, garbage.Order().ElementAt(Frames / 2));
        Assert.InRange(calls, 1, 40);
        Assert.Empty(game.Errors);
    }
}
