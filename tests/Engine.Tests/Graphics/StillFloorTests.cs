/*
 * Compares pictures of a resting ground pixel by pixel, drawn afresh and drawn from the copy that
 * the painter keeps. The test builds slanted squares in the back and one swaying square in front,
 * then changes one thing after another and calls Check after each. The changes add up, so every
 * Check also starts with the copy kept from the one before.
 */
using BrindleCove.Engine.Graphics.Painting;
using SkiaSharp;

namespace BrindleCove.Tests.Engine.Graphics;

/// <summary>While nothing below the moving things changes, it is painted once and copied. Nobody may see that.</summary>
public sealed class StillFloorTests : IDisposable
{
    private static readonly string[] Colors = ["c03020", "20c030", "3020c0", "c0c020", "20c0c0", "c020c0"];
    private readonly Easel _easel = new();

    [Fact]
    public void The_ground_looks_the_same_as_a_copy_and_follows_changes()
    {
        var painter = _easel.Loop.Loop.Get<WorldPainter>();
        // Odd places and a turn of 10 degrees give slanted edges, on which even a small shift of
        // the copy changes pixels.
        var ground = Colors.Select((color, i) => _easel.Square(color, (i * 1.3f) - 4.2f, (i % 3) - 1.15f)).ToList();
        foreach (var piece in ground) (piece.SortingLayer, piece.Transform.EulerAngles) = ("Back", new(0, 0, 10));
        var tree = _easel.Square("ffffff", 4);
        (tree.SortingLayer, tree.Material) = ("Front", Material.Get("Wind"));
        Check("at rest");
        _easel.Camera.Transform.Position += new Vector3(0.33f, 0.2f, 0);
        Check("from elsewhere");
        _easel.Camera.OrthographicSize = 4.5f;
        Check("from nearer by");
        _easel.Camera.Background = Color.White;
        Check("before another sky");
        ground[1].Tint = Color.Black;
        Check("with another colour");
        ground[2].Sprite = Easel.Paint("808080");
        Check("with another picture");
        ground[0].Enabled = false;
        Check("with a piece less");

        void Check(string when)
        {
            // Drawn straight after the change, while the painter may still hold a copy from before
            // it: an outdated one would show here.
            using var atOnce = _easel.Draw();
            // With KeepsStill off everything is painted anew, which gives the picture that the
            // other two are measured by.
            painter.KeepsStill = false;
            using var drawn = _easel.Draw();
            painter.KeepsStill = true;
            // The ground has to rest for some frames before it is copied. The count of calls then
            // proves that the copy is in use; without that the comparison would say nothing about
            // it.
            _easel.Loop.Frames(10);
            using var kept = _easel.Draw();
            Assert.Equal(2, painter.Drawn.Calls); // the copy, and what moves above it
            Assert.True(Ground(drawn).SequenceEqual(Ground(atOnce)), when);
            Assert.True(Ground(drawn).SequenceEqual(Ground(kept)), $"{when}, after a while");
        }
    }

    public void Dispose() => _easel.Dispose();

    /// <summary>Without the side on which something moves.</summary>
    private static IEnumerable<SKColor> Ground(SKBitmap picture) =>
        picture.Pixels.Where((_, i) => i % picture.Width < picture.Width * 2 / 3);
}
