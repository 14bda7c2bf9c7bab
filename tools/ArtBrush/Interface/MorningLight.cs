/*
 * Holds the drawing tools shared by the key art scenes, for a canvas of 1920 by 1080 with y
 * growing downwards. Colours are written as text with an optional opacity, and the gradient
 * helpers turn them into shaders. Vector shapes go through Draw, which builds SVG with a Picture
 * and replays it on the canvas; ready-made props go through Stand, which adds shadow, rim and
 * tint. Later painting covers earlier painting, so the order of calls sets the depth of the scene.
 */
using SkiaSharp;
using Svg.Skia;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>What all parts of the key art have in common: its light, its coast and its brushes.</summary>
public abstract class MorningLight(SKCanvas canvas, Func<string, Prop> art)
{
    protected const double Horizon = 508;

    protected static readonly Point Sun = new(742, 492);

    /// <summary>
    /// The fixed seed gives the same picture on each run. Sky's rays and Cloud's balls take their
    /// numbers from this one sequence, so an extra call of R changes the shapes drawn after it.
    /// </summary>
    private readonly Random _rnd = new(7);

    protected double R(double a, double b) => a + (b - a) * _rnd.NextDouble();

    protected static SKPoint P(Point v) => new((float)v.X, (float)v.Y);

    protected static SKColor Colour(string s)
    {
        var t = s.Split('@');
        return SKColor.Parse(t[0]).WithAlpha((byte)(t.Length > 1 ? 255 * double.Parse(t[1]) : 255));
    }

    // ---- brushes of this picture
    protected static SKShader Down(double y0, double y1, params (double at, string colour)[] s) =>
        SKShader.CreateLinearGradient(
            new(0, (float)y0),
            new(0, (float)y1),
            [.. s.Select(k => Colour(k.colour))],
            [.. s.Select(k => (float)k.at)],
            SKShaderTileMode.Clamp
        );

    /// <summary>
    /// No stops are passed, so the colours spread evenly from the centre to r: three of them sit at
    /// 0, 0.5 and 1.
    /// </summary>
    protected static SKShader Round(Point at, double r, params string[] colours) =>
        SKShader.CreateRadialGradient(P(at), (float)r, [.. colours.Select(Colour)], SKShaderTileMode.Clamp);

    protected static SKRect Box(double x, double y, double w, double h) => SKRect.Create((float)x, (float)y, (float)w, (float)h);

    protected void Fill(SKShader shader, SKBlendMode mode = SKBlendMode.SrcOver)
    {
        using var p = new SKPaint { Shader = shader, BlendMode = mode };
        Canvas.DrawRect(0, 0, 1920, 1080, p);
    }

    /// <summary>
    /// The disc ends at the radius where its gradient ends, so the last colour has to be fully
    /// transparent or a hard rim shows.
    /// </summary>
    protected void Glow(Point at, double r, SKBlendMode mode, params string[] colours)
    {
        using var p = new SKPaint { BlendMode = mode, Shader = Round(at, r, colours) };
        Canvas.DrawCircle(P(at), (float)r, p);
    }

    /// <summary>
    /// A triangle with its tip at 'from'. Angles are in radians and 'half' counts to each side, so
    /// the beam opens by twice that. The paint stays with the caller, who may use it for several
    /// rays.
    /// </summary>
    protected void Ray(Point from, double angle, double half, double length, SKPaint p)
    {
        using var path = SKPath.ParseSvgPathData(
            Picture.Poly(from, from + Point.Polar(angle - half, length), from + Point.Polar(angle + half, length))
        );
        Canvas.DrawPath(path, p);
    }

    /// <summary>Leaves, waves and land are drawn with the common brushes.</summary>
    protected void Draw(Action<Picture> draw, int seed = 1, float blur = 0)
    {
        var pic = new Picture(1920, 1080, 1, 1, seed);
        draw(pic);
        // The SKSvg owns the picture it loads, so it must live until DrawPicture is done.
        using var svg = new SKSvg();
        var picture = svg.FromSvg(pic.Save())!;
        using var soft = blur > 0 ? new SKPaint { ImageFilter = SKImageFilter.CreateBlur(blur, blur) } : null;
        // The filter acts on the finished layer at Restore, so overlapping shapes blur as one
        // instead of one by one.
        if (soft != null)
        {
            Canvas.SaveLayer(soft);
        }

        Canvas.DrawPicture(picture);
        if (soft != null)
        {
            Canvas.Restore();
        }
    }

    /// <summary>A thing from the world in the light of this morning: gold on the side of the sun, violet on the other.</summary>
    protected void Stand(
        string name, double x, double y, double scale, bool mirror = false, double far = 0, bool shadow = true, double rim = 0)
    {
        var s = Art(name);
        // x and y name the spot where the prop's anchor lands. Mirroring moves the anchor to the
        // other side: with a width of 200 and an anchor at 60, it lies 140 from the left edge,
        // before scaling.
        float k = (float)scale,
            ax = mirror ? s.Width - s.AnchorX : s.AnchorX,
            px = (float)x - ax * k,
            py = (float)y - s.AnchorY * k;
        // Four pixels to spare on each side keep soft edges inside the layer.
        var box = SKRect.Create(px - 4, py - 4, s.Width * k + 8, s.Height * k + 8);
        if (shadow)
        {
            s.DrawShadow(Canvas, px, py, k, mirror);
        }

        using var gold = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Colour("#fff0a8"), SKBlendMode.SrcIn) };
        // The rim is a gold silhouette, shifted left and half as far up. The prop then covers it
        // except for a thin edge. The shift is the same for mirrored props.
        if (rim > 0)
        {
            s.Draw(Canvas, px - (float)rim, py - (float)rim * .5f, k, mirror, gold);
        }

        // The tints below use SrcATop, which colours just where something is already painted. In a
        // layer of its own that is the prop; straight on the canvas the whole box would be tinted.
        Canvas.SaveLayer(box, null);
        s.Draw(Canvas, px, py, k, mirror);
        using var light = new SKPaint
        {
            BlendMode = SKBlendMode.SrcATop,
            Shader = SKShader.CreateLinearGradient(
                new(box.Left, box.Top),
                new(box.Right, box.Bottom),
                [Colour("#ffdf8a@0.24"), Colour("#ffb070@0.08"), Colour("#4a3f9a@0.3")],
                [0, .5f, 1],
                SKShaderTileMode.Clamp
            ),
        };
        Canvas.DrawRect(box, light);
        if (far > 0)
        {
            using var air = new SKPaint { BlendMode = SKBlendMode.SrcATop, Color = Colour($"#ffd2a0@{far:0.00}") };
            Canvas.DrawRect(box, air);
        }
        Canvas.Restore();
    }

    /// <summary>Far off, with its wings spread.</summary>
    protected static void Gull(Picture p, double x, double y, double s) => p.Path(
        $"M{x - 30 * s} {y - 6 * s}Q{x - 14 * s} {y - 20 * s} {x} {y}Q{x + 14 * s} {y - 20 * s} {x + 30 * s} {y - 8 * s}"
            + $"Q{x + 14 * s} {y - 10 * s} {x + 3 * s} {y + 6 * s}Q{x} {y + 9 * s} {x - 4 * s} {y + 5 * s}"
            + $"Q{x - 14 * s} {y - 9 * s} {x - 30 * s} {y - 6 * s}Z",
        "#ffffff", $"stroke=\"#7f8fb8\" stroke-width=\"{1.6 * s:0.#}\" stroke-linejoin=\"round\"");

    /// <summary>Balls of vapour on a flat foot. They glow towards the sun.</summary>
    protected void Cloud(Point at, double wide, double high, Point sun, string lit, string mid, string dark)
    {
        var balls = new List<(Point at, double r)>();
        // Long flat clouds get more balls: 360 by 40 gives 45 + 5 = 50, while 560 by 130 gives 21
        // + 5 = 26.
        int n = (int)(wide / high * 5) + 5;
        for (int i = 0; i < n; i++)
        {
            // t runs from just above -1 to just below 1 along the cloud, and hill is a parabola
            // with 1 in the middle. Balls there have a radius of 0.4 to 0.6 of 'high', near the
            // ends about 0.16 to 0.24.
            double t = (i + .5) / n * 2 - 1,
                hill = 1 - t * t,
                r = high * (.2 + .3 * hill) * R(.8, 1.2);
            balls.Add((at + new Point(t * wide / 2, -hill * high * R(0, .62) - r * .2), r));
        }
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(1.6f, 1.6f) };
        // The layer keeps the SrcATop shading within the cloud and lets the fade at the end erase
        // the cloud without cutting into the sky.
        Canvas.SaveLayer(soft);
        using (var body = new SKPaint { IsAntialias = true, Color = Colour(lit) })
        {
            foreach (var (b, r) in balls)
            {
                Canvas.DrawCircle(P(b), (float)r, body);
            }
        }

        Shade(high, (0, mid + "@0"), (.45, mid + "@0.55"), (1, dark + "@0.9"));
        // Sorted by height, the lower balls come last and stand in front.
        foreach (var (b, r) in balls.OrderBy(b => b.at.Y))
        { // each ball darkens what is behind it and is itself light above
            void Ball(Point at, double size, params (float at, string colour)[] k)
            {
                using var p = new SKPaint
                {
                    IsAntialias = true,
                    BlendMode = SKBlendMode.SrcATop,
                    Shader = SKShader.CreateRadialGradient(
                        P(at),
                        (float)size,
                        [.. k.Select(q => Colour(q.colour))],
                        [.. k.Select(q => q.at)],
                        SKShaderTileMode.Clamp
                    ),
                };
                Canvas.DrawCircle(P(at), (float)size, p);
            }
            Point to = (sun - b).Unit;
            // The dark halo is larger than the ball and shifted away from the sun; the light one
            // after it is shifted towards the sun and upwards.
            Ball(b - to * r * .1, r * 1.28, (.6f, dark + "@0.42"), (1, dark + "@0"));
            Ball(b + (to * .1 + new Point(-.05, -.12)) * r, r * .98, (0, lit + "@0.95"), (.62f, lit + "@0.8"), (1, lit + "@0"));
        }
        Shade(high * .75, (0, mid + "@0"), (.5, mid + "@0.4"), (1, dark + "@0.7"));
        void Shade(double from, params (double at, string colour)[] s)
        {
            using var p = new SKPaint { BlendMode = SKBlendMode.SrcATop, Shader = Down(at.Y - from, at.Y + high * .1, s) };
            Canvas.DrawRect(Box(at.X - wide, at.Y - high * 2, wide * 2, high * 3), p);
        }
        // the foot dissolves in the morning air
        using var fade = new SKPaint
        {
            BlendMode = SKBlendMode.DstOut,
            Shader = Down(at.Y - high * .34, at.Y + high * .16, (0, "#000000@0"), (1, "#000000@1")),
        };
        // DstOut erases by the alpha of the gradient, so its black is never seen. For a cloud at y
        // 452 with 'high' 40 the fade starts at 438.4 and nothing is left below 458.4.
        Canvas.DrawRect(Box(at.X - wide, at.Y - high * .34, wide * 2, high * 2), fade);
        Canvas.Restore();
    }

    // ---- land
    private static readonly Point[] CoastLine =
    [
        new(2060, 566),
        new(1800, 580),
        new(1560, 590),
        new(1370, 612),
        new(1262, 652),
        new(1252, 700),
        new(1330, 742),
        new(1300, 796),
        new(1130, 828),
        new(900, 842),
        new(720, 880),
        new(600, 948),
        new(556, 1030),
        new(520, 1200),
        new(2060, 1200),
    ];

    /// <summary>The coast line, moved outwards by a distance that grows towards the viewer.</summary>
    protected static string Coast(double wide, double wobble = 0)
    {
        var dense = new List<Point>();
        // The points form a closed ring whose right and lower sides lie outside the picture. Their
        // order decides which side counts as outwards further down.
        int n = CoastLine.Length;
        for (int i = 0; i < n; i++)
        {
            for (int j = 0; j < 14; j++)
            {
                Point a = CoastLine[(i + n - 1) % n],
                    b = CoastLine[i],
                    d = CoastLine[(i + 1) % n],
                    e = CoastLine[(i + 2) % n];
                double t = j / 14d,
                    t2 = t * t,
                    t3 = t2 * t;
                // A Catmull-Rom curve from b to d, with a and e shaping the bends. At t = 0 it
                // gives b itself, so the curve passes through each point of CoastLine.
                dense.Add((b * 2 + (d - a) * t + (a * 2 - b * 5 + d * 4 - e) * t2 + (b * 3 - a - d * 3 + e) * t3) * .5);
            }
        }

        return Picture.Soft([
            .. dense.Select(
                (v, i) =>
                {
                    Point l = dense[(i + dense.Count - 1) % dense.Count],
                        r = dense[(i + 1) % dense.Count];
                    // The share of 'wide' used at this height: 0.06 near the horizon, 0.5 at y 760
                    // and 1 from y 1000 on. Coast(50) thus moves the line by 25 pixels at y 760.
                    double near = Math.Clamp((v.Y - 520) / 480, .06, 1);
                    // A negative 'wide' moves the line inwards. The wobble depends on the index
                    // alone, so equal arguments give the same line again.
                    return v + (r - l).Unit.Left * -1 * (wide * near * (1 + wobble * Math.Sin(i * .83) * Math.Cos(i * .31)));
                }
            ),
        ]);
    }

    protected SKCanvas Canvas => canvas;

    protected Prop Art(string name) => art(name);
}
