/*
 * Puts single props into a scene so that they share one sun, one haze and one kind of shadow.
 * Place is the way in for subclasses: it first draws what lies under a thing (a reflection, a cast
 * shadow or a contact line), then a bright rim, then the thing itself with light and haze on its
 * own pixels. Positions are in a frame of 1920 by 1080, and depth follows from how far below the
 * horizon a foot stands. Colours and the place of the sun come from the hour.
 */
using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>What all parts of an island's first picture have in common: one low sun behind everything, and how far things are.</summary>
public abstract class SceneLight(SKCanvas canvas, Func<string, Prop> art, SkyHour hour) : MorningLight(canvas, art)
{
    public const int Width = 1920;
    public const int Height = 1080;

    /// <summary>From above, where sky and sea meet.</summary>
    protected double Edge => hour.Horizon;

    /// <summary>
    /// Shadow folds a thing down at half its height until this is reached: up to 460 above the foot
    /// the share is .5, at 920 it is .25. WideShadow stops at half of this.
    /// </summary>
    private const double LongestShadow = 230;

    /// <summary>Whose foot rises more than this towards its ends stands askew, as buildings do.</summary>
    private const double Level = 14;

    protected SkyHour Hour => hour;

    /// <summary>0 at the horizon, and 1 right before the viewer.</summary>
    protected double Near(double y) => Math.Clamp((y - Edge) / (Height - Edge), 0, 1);

    /// <summary>Gold on the side of the sun, the shade of the hour on the other, its shadow away from the sun.</summary>
    protected void Place(Thing thing, bool isNear = false)
    {
        var (s, k) = (Art(thing.Name), (float)thing.Size);
        var (x, y) = ((float)thing.Foot.X, (float)thing.Foot.Y);
        // A mirrored prop has its anchor as far from the right edge as it was from the left: 200
        // wide with the anchor at 60, it begins 140 * k left of the foot.
        var left = x - ((thing.IsMirrored ? s.Width - s.AnchorX : s.AnchorX) * k);
        var top = y - (s.AnchorY * k);
        var box = SKRect.Create(left - 6, top - 6, (s.Width * k) + 12, (s.Height * k) + 12);
        var toSun = hour.Sun.X < x ? -1 : 1;
        if (thing.Floats)
        {
            Mirror(s, thing, left, top);
        }
        else if (!isNear && !thing.Shines && (!thing.IsHeavy || !WideShadow(FootOf(thing), thing, top)))
        {
            Shadow(s, thing, left, top);
        }

        if (thing.IsHeavy) Touch(FootOf(thing), k);

        using var gold = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Colour(hour.Glow[0][..7]), SKBlendMode.SrcIn) };
        if (!isNear && !hour.IsMoon) // dark leaves right before the viewer would look like glass, and by night nothing has such an edge
        {
            using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(1.6f, 1.6f), Color = SKColors.White.WithAlpha(170) };
            Canvas.SaveLayer(box, soft);
            // Moved a little towards the sun and up, so that only a thin rim still shows once the
            // thing is drawn over it.
            s.Draw(Canvas, left + (toSun * 1.6f), top - 1, k, thing.IsMirrored, gold);
            Canvas.Restore();
        }

        // The thing needs a layer of its own: SrcATop below colours only what the layer already
        // holds, and without it light and haze would fill the whole box.
        Canvas.SaveLayer(box, null);
        s.Draw(Canvas, left, top, k, thing.IsMirrored);
        using var light = new SKPaint
        {
            BlendMode = SKBlendMode.SrcATop,
            Shader = SKShader.CreateLinearGradient(
                new(toSun > 0 ? box.Right : box.Left, box.Top), new(toSun > 0 ? box.Left : box.Right, box.Bottom),
                [Colour(hour.Glow[1][..7] + "@0.3"), Colour(hour.Glow[1][..7] + "@0.06"), Colour(hour.Shade + (isNear ? "@0.16" : "@0.34"))],
                [0, .45f, 1],
                SKShaderTileMode.Clamp),
        };
        Canvas.DrawRect(box, light);
        // The cube makes haze fall off fast: .62 at the horizon, but .62 * .125, about .08,
        // halfway to the viewer.
        var far = isNear ? 0 : Math.Pow(1 - Near(y), 3) * (thing.Floats ? .24 : thing.IsHeavy ? .3 : .62); // walls that fade would look like glass
        var haze = Palette.Mix(hour.Air[^1], hour.Glow[0][..7], .5);
        using var air = new SKPaint { BlendMode = SKBlendMode.SrcATop, Color = Colour($"{haze}@{far:0.00}") };
        Canvas.DrawRect(box, air);
        Canvas.Restore();
    }

    protected void Silhouette(Thing thing, SKPaint colour)
    {
        var (s, k) = (Art(thing.Name), (float)thing.Size);
        var left = (float)thing.Foot.X - ((thing.IsMirrored ? s.Width - s.AnchorX : s.AnchorX) * k);
        s.Draw(Canvas, left, (float)thing.Foot.Y - (s.AnchorY * k), k, thing.IsMirrored, colour);
    }

    /// <summary>Where it meets the ground, from left to right.</summary>
    protected Point[] FootOf(Thing thing)
    {
        var s = Art(thing.Name);
        var side = thing.IsMirrored ? -1 : 1;
        // Mirroring turns the order of the points round, so they are reversed again below.
        // WideShadow relies on this when it takes the last x minus the first as the width.
        var foot = s.Foot.Select(at => thing.Foot + new Point((at.X - s.AnchorX) * thing.Size * side, (at.Y - s.AnchorY) * thing.Size));
        return [.. thing.IsMirrored ? foot.Reverse() : foot];
    }

    /// <summary>The dark line right under it, without which it would hover.</summary>
    private void Touch(Point[] foot, float size)
    {
        // Without the closing Z the stroke stays open and does not run back from the last point to
        // the first.
        using var line = SKPath.ParseSvgPathData(Picture.Poly(foot).TrimEnd('Z'));
        using var dark = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = 11 * size,
            StrokeJoin = SKStrokeJoin.Round,
            StrokeCap = SKStrokeCap.Round,
            Color = Colour(hour.Shade + "@0.5"),
            ImageFilter = SKImageFilter.CreateBlur(3.4f * size, 2.2f * size),
        };
        Canvas.Save();
        Canvas.Translate(0, 2.5f * size);
        Canvas.DrawPath(line, dark);
        Canvas.Restore();
    }

    /// <summary>Of something that stands askew: its whole foot throws it, and not only its lowest corner.</summary>
    /// <returns>Whether it does.</returns>
    private bool WideShadow(Point[] foot, Thing thing, float top)
    {
        // Max fails on an empty list, so a heavy thing that comes here needs foot points.
        double low = foot.Max(at => at.Y), high = low - top;
        // A foot that is nearly level, or a thing more than 1.6 times as high as its foot is wide,
        // is left to Shadow.
        if (low - Math.Min(foot[0].Y, foot[^1].Y) < Level || high > (foot[^1].X - foot[0].X) * 1.6) return false;
        var away = (thing.Foot - hour.Sun).Unit;
        // The downward part is at least .45 * .8 = .36, so the shadow falls towards the viewer
        // even if the sun stands level with the foot.
        var way = new Point(away.X, Math.Max(.45, away.Y) * .8) * Math.Min(high * .4, LongestShadow * .5);
        var soft = (float)(3 + (5 * thing.Size));
        using var layer = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(soft, soft * .6f), Color = SKColors.White.WithAlpha(105) };
        using var shade = new SKPaint { Color = Colour(hour.Shade) };
        // The strips are opaque inside the layer and the layer is made faint as a whole, so places
        // where they overlap get no darker.
        Canvas.SaveLayer(layer);
        foreach (var (a, b) in foot.Zip(foot[1..]))
        {
            // Each edge of the foot is swept along the shadow's way; the extra pixel on the right
            // hides seams between neighbours.
            using var strip = SKPath.ParseSvgPathData(Picture.Poly(a, b + new Point(1, 0), b + way + new Point(1, 0), a + way));
            Canvas.DrawPath(strip, shade);
        }

        Canvas.Restore();
        return true;
    }

    private void Shadow(Prop s, Thing thing, float left, float top)
    {
        var (foot, away) = (thing.Foot, (thing.Foot - hour.Sun).Unit);
        var length = Math.Min(.5, LongestShadow / (s.AnchorY * thing.Size));
        var (aside, down) = ((float)(away.X * length), (float)(Math.Max(.45, away.Y) * length * .8));
        var y = Math.Min((float)foot.Y - (17 * (float)thing.Size), top + ((s.Bottom - 12) * (float)thing.Size));
        var soft = (float)(2 + (5 * thing.Size));
        using var layer = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(soft, soft * .6f), Color = SKColors.White.WithAlpha(105) };
        using var shade = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Colour(hour.Shade), SKBlendMode.SrcIn) };
        Canvas.SaveLayer(layer);
        Canvas.Save();
        // Folds the prop over the line at y: what lies on it stays, and a point 100 above lands
        // 100 * down below it and 100 * aside to the side.
        Canvas.Concat(new SKMatrix(1, -aside, aside * y, 0, -down, y + (down * y), 0, 0, 1));
        s.Draw(Canvas, left, top, (float)thing.Size, thing.IsMirrored, shade);
        Canvas.Restore();
        Canvas.Restore();
        var wide = Math.Max(Math.Min(s.Width * thing.Size * .36, 150), s.Sole * thing.Size * .6);
        Lay(new(foot.X, y + (6 * thing.Size)), wide, wide * .26, hour.Shade + "@0.5", hour.Shade + "@0.3", hour.Shade + "@0");
    }

    /// <summary>Its picture in the water: shorter, darker than itself, and broken by the waves.</summary>
    private void Mirror(Prop s, Thing thing, float left, float top)
    {
        const float low = .6f;
        var (size, slope) = ((float)thing.Size, thing.IsMirrored ? .438f : -.438f); // of the line where a hull meets the water
        // The waterline is slope * x + y, laid through a point 124 * size above the foot; y is its
        // height at x = 0.
        var y = (float)(thing.Foot.Y - (124 * size) - (slope * thing.Foot.X));
        using var recorder = new SKPictureRecorder();
        var turned = recorder.BeginRecording(Box(0, 0, Width, Height));
        // Points on the waterline stay where they are, and one that is 10 above it lands 6 below,
        // at the same x.
        turned.Concat(new SKMatrix(1, 0, 0, slope * (1 + low), -low, y * (1 + low), 0, 0, 1));
        s.Draw(turned, left, top, size, thing.IsMirrored);
        using var picture = recorder.EndRecording();

        var area = Box(left - 40, 0, (s.Width * size) + 80, Height);
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(2.4f * size, 1.2f * size) };
        Canvas.SaveLayer(area, soft);
        // The recorded picture is played again for each strip of 7 * size, each with its own small
        // shift. The size sets the step, so it must be above 0.
        for (var row = (float)Edge; row < Height; row += 7 * size)
        {
            Canvas.Save();
            Canvas.ClipRect(Box(0, row, Width, (7 * size) + .5));
            Canvas.Translate((float)(R(-1, 1) * 9 * size), 0);
            Canvas.DrawPicture(picture);
            Canvas.Restore();
        }

        var deepWater = Palette.Mix(hour.Sea[4], hour.Shade, .3);
        using var water = new SKPaint { BlendMode = SKBlendMode.SrcATop, Color = Colour(deepWater + "@0.5") };
        Canvas.DrawRect(area, water);
        var line = new SKPoint((float)thing.Foot.X, (slope * (float)thing.Foot.X) + y);
        var deep = 330 * size;
        using var fading = new SKPaint
        {
            BlendMode = SKBlendMode.DstIn,
            Shader = SKShader.CreateLinearGradient(
                line, line + new SKPoint(-slope * deep, deep),
                [SKColors.White.WithAlpha(215), SKColors.White.WithAlpha(110), SKColors.White.WithAlpha(0)], [0, .35f, 1],
                SKShaderTileMode.Clamp),
        };
        Canvas.DrawRect(area, fading);
        Canvas.Restore();
    }

    /// <summary>A soft patch that lies on the ground.</summary>
    protected void Lay(Point at, double wide, double high, params string[] colours)
    {
        Canvas.Save();
        Canvas.Translate((float)at.X, (float)at.Y);
        // The glow has a radius of 1, so the scale alone sets its half width and half height.
        Canvas.Scale((float)wide, (float)high);
        Glow(default, 1, SKBlendMode.SrcOver, colours);
        Canvas.Restore();
    }
}
