using System.Globalization;
using SkiaSharp;

namespace BrindleCove.Painting.Ground;

/// <summary>The ground of one map as plain data: what lies where, in cells. ground/README.md explains the file.</summary>
public sealed class GroundPlan
{
    /// <summary>One line of the file: an area or a way, with a number and a word whose meaning depends on the kind.</summary>
    public sealed record Shape(string Kind, float Size, string Word, SKPoint[] Points)
    {
        /// <summary>The shape on the screen; ways are bent softly, areas get their softness later.</summary>
        public SKPath Path(bool closed)
        {
            using var b = new SKPathBuilder();
            SKPoint[] p = [.. Points.Select(q => At(q.X, q.Y))];
            b.MoveTo(p[0]);
            if (closed || p.Length < 3)
            {
                foreach (var q in p[1..])
                {
                    b.LineTo(q);
                }

                if (closed)
                {
                    b.Close();
                }

                return b.Detach();
            }
            for (int i = 1; i < p.Length - 1; i++)
            {
                var end = i == p.Length - 2 ? p[^1] : new SKPoint((p[i].X + p[i + 1].X) / 2, (p[i].Y + p[i + 1].Y) / 2);
                b.QuadTo(p[i], end);
            }
            return b.Detach();
        }
    }

    public SKRectI Map { get; private set; }
    public int Seed { get; private set; } = 1;

    /// <summary>Width of the sand between sea and grass, in cells.</summary>
    public float Beach { get; private set; } = 1.8f;
    public List<Shape> Shapes { get; } = [];

    public IEnumerable<Shape> Of(string kind) => Shapes.Where(s => s.Kind == kind);

    /// <summary>From cells to pixels at full zoom: x runs to the upper right, y to the upper left.</summary>
    public static SKPoint At(float x, float y) => new((x - y) * 64, -(x + y) * 32);

    public static SKPoint Cell(float px, float py) => new(px / 128 - py / 64, -px / 128 - py / 64);

    /// <summary>All pixels of the map, in whole pieces, with some sea around for the camera.</summary>
    public SKRectI Pixels(int piece, int margin)
    {
        int Down(float v) => (int)MathF.Floor(v / piece) * piece;
        int Up(float v) => (int)MathF.Ceiling(v / piece) * piece;
        var b = Bounds(margin);
        return new(
            Down(Math.Min(b.Left, At(Map.Left, Map.Bottom).X - margin)),
            Down(Math.Min(b.Top, At(Map.Right, Map.Bottom).Y - margin)),
            Up(Math.Max(b.Right, At(Map.Right, Map.Top).X + margin)),
            Up(Math.Max(b.Bottom, At(Map.Left, Map.Top).Y + margin))
        );
    }

    /// <summary>The pixels that hold all land, with some sea around.</summary>
    public SKRectI Bounds(int margin)
    {
        var p = Of("land").SelectMany(s => s.Points).Select(q => At(q.X, q.Y)).ToArray();
        return new(
            (int)p.Min(q => q.X) - margin,
            (int)p.Min(q => q.Y) - margin,
            (int)p.Max(q => q.X) + margin,
            (int)p.Max(q => q.Y) + margin
        );
    }

    public static GroundPlan Read(string file)
    {
        var plan = new GroundPlan();
        foreach (var raw in File.ReadLines(file))
        {
            var line = raw.Split('#')[0].Trim();
            if (line == "")
            {
                continue;
            }

            var halves = line.Split(':');
            if (halves.Length != 2)
            {
                throw new FormatException($"{file}: '{line}' needs one colon.");
            }

            var head = halves[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var tail = halves[1].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            switch (head[0])
            {
                case "map":
                    var m = tail.Select(int.Parse).ToArray();
                    plan.Map = SKRectI.Create(m[0], m[1], m[2], m[3]);
                    break;
                case "seed":
                    plan.Seed = int.Parse(tail[0]);
                    break;
                case "beach":
                    plan.Beach = Number(tail[0]);
                    break;
                default:
                    float size = 0;
                    string word = "";
                    foreach (var h in head[1..])
                    {
                        if (!float.TryParse(h, CultureInfo.InvariantCulture, out size))
                        {
                            word = h;
                        }
                    }

                    plan.Shapes.Add(new(head[0], size, word, Points(tail)));
                    break;
            }
        }
        return plan;
    }

    private static float Number(string s) => float.Parse(s, CultureInfo.InvariantCulture);

    /// <summary>Either corners "x,y x,y x,y" or a rectangle "x y width height".</summary>
    private static SKPoint[] Points(string[] t)
    {
        if (t[0].Contains(','))
        {
            return [.. t.Select(p => p.Split(',')).Select(p => new SKPoint(Number(p[0]), Number(p[1])))];
        }

        float x = Number(t[0]),
            y = Number(t[1]),
            w = Number(t[2]),
            h = Number(t[3]);
        return [new(x, y), new(x + w, y), new(x + w, y + h), new(x, y + h)];
    }
}
