using SkiaSharp;

namespace BrindleCove.Painting.Ground;

/// <summary>The plan turned into soft shapes: for every place on the map the distance to each kind of edge.</summary>
public sealed class Terrain
{
    public GroundPlan Plan { get; }
    public SKRectI Area { get; }
    public Field Land { get; }
    public Field Lawn { get; }
    public Field Lane { get; }
    public Field Creek { get; }
    public Field Soil { get; }
    public Field Wood { get; }

    /// <summary>Cells where people walk or buildings stand: woods keep off, and nothing painted rises before them.</summary>
    public Field Clear { get; }

    /// <summary>Wide and narrow chance between -1 and 1.</summary>
    public Field Tone { get; }
    public Field Fine { get; }
    public List<(Field edge, float height)> Cliffs { get; } = [];

    /// <summary>So far around the land reach the shadows and edges of what lies on it, in pixels.</summary>
    private const int Coast = 512;

    private readonly Field _faces;

    public Terrain(GroundPlan plan, SKRectI pixels)
    {
        Plan = plan;
        var area = Area = SKRectI.Inflate(pixels, 256, 256);
        int seed = plan.Seed * 1000;
        float Waves(float x, float y, float wave, int n)
        { // each layer is turned, so that no grid shows through
            y *= 1.7f;
            float a = n * 1.1f + .5f,
                s = MathF.Sin(a),
                c = MathF.Cos(a);
            return (float)Noise.At((x * c - y * s) / wave + seed + n * 37, (x * s + y * c) / wave + n * 11);
        }
        Tone = Field.Of(area, (x, y) => Waves(x, y, 760, 1) * .7f + Waves(x, y, 330, 2) * .45f);
        Fine = Field.Of(area, (x, y) => Waves(x, y, 120, 3) * .75f + Waves(x, y, 52, 4) * .4f);
        var bendX = Field.Of(area, (x, y) => Waves(x, y, 420, 5) * 58 + Waves(x, y, 130, 6) * 20);
        var bendY = Field.Of(area, (x, y) => Waves(x, y, 420, 7) * 36 + Waves(x, y, 130, 8) * 13);
        Field Mask(Action<SKCanvas> draw, bool bend = true) => Field.Mask(area, bend ? (bendX, bendY) : null, draw);
        void Fill(SKCanvas c, string kind)
        {
            using var p = new SKPaint { IsAntialias = true, Color = SKColors.White };
            foreach (var s in plan.Of(kind))
            {
                using (var path = s.Path(true))
                {
                    c.DrawPath(path, p);
                }
            }
        }
        void Way(SKCanvas c, string kind)
        { // a way one cell wide covers 90 pixels across
            foreach (var s in plan.Of(kind))
            {
                using (var path = s.Path(false))
                {
                    using var p = new SKPaint
                    {
                        IsAntialias = true,
                        Color = SKColors.White,
                        Style = SKPaintStyle.Stroke,
                        StrokeWidth = s.Size * 90,
                        StrokeCap = SKStrokeCap.Round,
                        StrokeJoin = SKStrokeJoin.Round,
                    };
                    c.DrawPath(path, p);
                }
            }
        }
        Land = Mask(c =>
            { // in the order of the file, so that a lake can hold an island
                foreach (var s in plan.Shapes.Where(s => s.Kind is "land" or "water"))
                {
                    using var path = s.Path(true);
                    using var p = new SKPaint { IsAntialias = true, Color = s.Kind == "land" ? SKColors.White : SKColors.Black };
                    c.DrawPath(path, p);
                }
            })
            .Distance(40);

        // All else lies on land, and most of a map is sea.
        area = SKRectI.Intersect(area, Field.OnSteps(plan.Bounds(Coast)));
        (bendX, bendY) = (bendX.Part(area), bendY.Part(area));
        var bare = Mask(c => Fill(c, "sand")).Distance(30);
        float beach = plan.Beach * 64;
        Lawn = Field
            .Of(area, (x, y) =>
                Land.At(x, y) > beach * (1 + Tone.At(x, y) * .75f + Fine.At(x, y) * .12f) && bare.At(x, y) < Fine.At(x, y) * 20 ? 1 : 0
            )
            .Distance(17);
        Clear = Mask(c => Fill(c, "clear"), false).Distance(10);
        Lane = Mask(c => Way(c, "path")).Distance(13);
        Creek = Mask(c => Way(c, "creek")).Distance(13);
        Soil = Mask(c => Fill(c, "soil"), false).Distance(15);
        foreach (var s in plan.Of("cliff"))
        { // high ground ends where the lawn ends
            var high = Mask(c =>
            {
                using var p = s.Path(true);
                using var q = new SKPaint { Color = SKColors.White, IsAntialias = true };
                c.DrawPath(p, q);
            });
            Cliffs.Add((Field.Of(area, (x, y) => Lawn.At(x, y) > 8 ? high.At(x, y) : 0).Distance(22), s.Size));
        }
        _faces = Field.Of(area, (x, y) => Cliffs.Any(c => c.edge.At(x, y) > -14 && c.edge.At(x, y + c.height + 14) < 0) ? 1 : 0);
        var glade = Mask(c => Fill(c, "glade")).Distance(30);
        var wood = Mask(c => Fill(c, "wood")).Distance(24);
        Wood = Field.Of(area, (x, y) =>
        {
            float free = Math.Min(
                Math.Min(-Clear.At(x, y) - 26 - 60 * Math.Max(0, Tone.At(x * 2, y * 2)), -glade.At(x, y)),
                Math.Min(-Lane.At(x, y) - 24, -Creek.At(x, y) - 26)
            );
            return Math.Min(Math.Min(wood.At(x, y), Lawn.At(x, y) - 14), free) + Fine.At(x, y) * 10;
        });
    }

    /// <summary>How a cliff looks at its foot: it sinks into the ground where a path climbs it.</summary>
    public float Rise(float height, float x, float y)
    {
        float t = Math.Clamp((-Lane.At(x, y) - 14) / 90, 0, 1);
        return height * t * t * (3 - 2 * t) * (1 + .1f * Fine.At(x, y));
    }

    /// <summary>On the upright side of a cliff or close to it.</summary>
    public bool OnFace(float x, float y) => _faces.At(x, y) > .3f;
}
