using SkiaSharp;

namespace BrindleCove.Tests.Engine.Graphics;

public sealed class HorizonTests : IDisposable
{
    private readonly Easel _easel = new();

    public void Dispose() => _easel.Dispose();

    /// <summary>The line runs through the middle of the picture, and the sky hangs down to it.</summary>
    [Fact]
    public void What_stands_nearer_rises_before_the_sky_and_all_else_lies_behind_it()
    {
        _easel.Square("#00ff00", x: -3, y: 3).SortingLayer = "Back";      // ground
        _easel.Square("#ff0000", x: 0, y: 2).SortingLayer = "Front";      // its foot is beyond the line
        _easel.Square("#ffff00", x: 3, y: -0.1f).SortingLayer = "Front";  // its foot is before it, its head over it
        var clouds = new SceneObject("Clouds").Add<QuadMesh>();
        clouds.SortingLayer = "Front";
        clouds.SetQuads([new(new(-1, 3.5f, 0), Easel.Paint("#ff00ff")), new(new(-3, -2, 0), Easel.Paint("#ff00ff"))]);
        _easel.Camera.Horizon = new Blue { FirstStanding = "Front", Line = 0.5f };

        Assert.Equal(["0000ff", "0000ff", "ffff00", "0000ff", "ff00ff"],
            [_easel.ColorAt(-3, 3), _easel.ColorAt(0, 2), _easel.ColorAt(3, 0.2f), _easel.ColorAt(-1, 3.5f), _easel.ColorAt(-3, -2)]);

        _easel.Camera.Horizon = new Blue { FirstStanding = "Front", Line = 0.5f, Haze = 0.1f };
        Assert.Equal("0000ff", _easel.ColorAt(3, 0.2f)); // it would float in the haze

        _easel.Camera.Horizon.Line = 0;
        Assert.Equal(["00ff00", "ff0000"], [_easel.ColorAt(-3.5f, 3), _easel.ColorAt(0.5f, 2)]);
    }

    /// <summary>Neighbours in the order of drawing share their outline, but not the side of the line on which they stand.</summary>
    [Fact]
    public void An_outlined_thing_beyond_the_line_stays_behind_the_sky()
    {
        var outline = Material.Get("Outline").Copy();
        foreach (var (color, x, y) in new[] { ("#ffff00", 3, -0.1f), ("#ff0000", 0, 2f) })
        {
            var thing = _easel.Square(color, x, y);
            (thing.SortingLayer, thing.Material) = ("Front", outline);
        }

        _easel.Camera.Horizon = new Blue { FirstStanding = "Front", Line = 0.5f };
        Assert.Equal(["0000ff", "ffff00"], [_easel.ColorAt(0, 2), _easel.ColorAt(3, 0.2f)]);
        _easel.Camera.Horizon = null;
        Assert.Equal("ff0000", _easel.ColorAt(0, 2));
    }

    private sealed class Blue : Horizon
    {
        protected override void Draw(SKCanvas canvas, Vector2 view)
        {
            using var paint = new SKPaint { Color = SKColors.Blue };
            canvas.DrawRect(0, 0, view.X, view.Y * Line, paint);
        }
    }
}
