using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>The woods at the far end of an island, for its first picture: three rows of its own trees, the farthest nearly lost in the air.</summary>
public sealed class FarTrees(SKCanvas canvas, Func<string, Prop> art, SkyHour hour) : MorningLight(canvas, art)
{
    public const int Width = 1920;
    public const int Height = 200;

    /// <summary>From above. Below it the trees melt into the grass.</summary>
    private const double Foot = 172;

    public void Paint()
    {
        Row(.3, Foot - 26, .72, 34);
        Row(.36, Foot - 14, .5, 44);
        Row(.4, Foot, .28, 70);
        using var fade = new SKPaint { BlendMode = SKBlendMode.DstOut, Shader = Down(Foot - 14, Height - 4, (0, "#000000@0"), (1, "#000000@1")) };
        Canvas.DrawRect(Box(0, Foot - 14, Width, Height), fade);
    }

    /// <param name="size">Of the trees, as a share of those near by.</param>
    /// <param name="foot">Where they stand, from above.</param>
    /// <param name="air">How much of it lies before them, as a share.</param>
    /// <param name="gap">Between two of them.</param>
    private void Row(double size, double foot, double air, double gap)
    {
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur((float)air, (float)air) };
        Canvas.SaveLayer(soft);
        Draw(p =>
        {
            for (var x = -gap; x < Width + gap; x += gap * .22)
                p.Path(p.Blob(new(x, foot - (size * 28)), gap * p.Between(.22, .4), size * p.Between(45, 120), 7, .2), Palette.Mix("#1f5f4c", hour.Land[1], p.Between(.2, .6)));
        }, 8);
        var last = "";
        for (var x = -gap; x < Width + gap; x += gap * R(.55, 1.35))
        {
            var tree = hour.Trees[(int)R(0, hour.Trees.Length)];
            if (tree == last) tree = hour.Trees[(int)R(0, hour.Trees.Length)];
            last = tree;
            Stand(tree, x, foot + R(-5, 5), size * R(.72, 1.18), R(0, 1) < .5, 0, false);
        }

        var (near, far) = (Palette.Mix(hour.Land[1], hour.Air[^1], .3), hour.Glow[0][..7]);
        Tint(new SKPoint(0, 0), Palette.Mix(near, far, .35) + $"@{air:0.00}");
        using var mist = new SKPaint
        {
            BlendMode = SKBlendMode.SrcATop,
            Shader = Down(foot - 70, foot, (0, far + "@0"), (1, $"{far}@{air * .55:0.00}")),
        };
        Canvas.DrawRect(Box(0, 0, Width, Height), mist);
        var sun = new Point(hour.Sun.X, foot - 40);
        Glow(sun, 520, SKBlendMode.SrcATop, $"{far}@{air * .95:0.00}", $"{far}@{air * .4:0.00}", far + "@0");
        Canvas.Restore();
    }

    private void Tint(SKPoint at, string colour)
    {
        using var air = new SKPaint { BlendMode = SKBlendMode.SrcATop, Color = Colour(colour) };
        Canvas.DrawRect(SKRect.Create(at, new SKSize(Width, Height)), air);
    }
}
