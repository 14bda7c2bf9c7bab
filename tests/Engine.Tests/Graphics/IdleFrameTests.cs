/*
 * Watches what WorldPainter spends on a scene through one Easel per test. The first test fills the
 * world with a thousand squares, lets it settle, and then checks the bytes allocated per frame and
 * the numbers in Drawn. The second runs a smoking sprite frame by frame and gathers how many
 * sprites were drawn.
 */
using BrindleCove.Engine.Graphics.Painting;

namespace BrindleCove.Tests.Engine.Graphics;

public sealed class IdleFrameTests : IDisposable
{
    private const int MostGarbage = 2048;
    private const int FramesOfTurn = 5 * 60; // of smoke, and some more
    private readonly Easel _easel = new();

    [Fact]
    public void A_frame_in_which_nothing_happens_leaves_no_garbage_and_draws_in_one_go()
    {
        var sprites = new[] { Easel.Paint("ff0000"), Easel.Paint("00ff00"), Easel.Paint("0000ff") };
        for (var i = 0; i < 1000; i++)
        {
            var square = new SceneObject("Square").Add<SpriteRenderer>();
            // Fills a grid of 40 columns and 25 rows around the origin with depths from 0 to 6: i
            // = 85 lands at (-15, -10, 1).
            square.Transform.Position = new((i % 40) - 20, (i / 40) - 12, i % 7);
            square.Sprite = sprites[i % 3];
            square.Material = Material.Get(i % 5 == 0 ? "Wind" : i % 5 == 1 ? "Foggy" : "Plain");
        }
        _easel.Loop.Loop.Get<WorldPainter>().PagesPerCall = sprites.Length;
        // Whatever is set up in the first frames may allocate, so they run before the measuring
        // begins.
        _easel.Loop.Frames(10);

        var before = GC.GetAllocatedBytesForCurrentThread();
        _easel.Loop.Frames(10);
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / 10, 0, MostGarbage);

        var (drawn, calls) = _easel.Loop.Loop.Get<WorldPainter>().Drawn;
        Assert.Equal(1, calls);
        Assert.InRange(drawn, 100, 250); // what lies outside the view isn't drawn
    }

    [Theory]
    [InlineData(8, false)] // it rises out of the view
    [InlineData(-8, true)] // and into it
    public void Smoke_is_drawn_only_while_its_way_leads_through_the_view(float height, bool comes)
    {
        var smoke = _easel.Square("808080", 0, height);
        smoke.Sprite = new("smoke", smoke.Sprite!.Texture, smoke.Sprite.TextureRect, smoke.Sprite.Pivot,
            pixelsPerUnit: smoke.Sprite.PixelsPerUnit)
        { Motion = Motion.Smoke };

        var drawn = new HashSet<int>();
        // One frame at a time, since a single frame with the smoke in view has to be noticed; the
        // set keeps each differing count once.
        for (var i = 0; i < FramesOfTurn; i++)
        {
            _easel.Loop.Frames(1);
            drawn.Add(_easel.Loop.Loop.Get<WorldPainter>().Drawn.Sprites);
        }
        Assert.Equal(comes ? [0, 1] : [0], drawn.Order());
    }

    public void Dispose() => _easel.Dispose();
}
