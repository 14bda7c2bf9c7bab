using System.Globalization;
using SkiaSharp;

namespace BrindleCove.Painting.Ground;

/// <summary>The ground of one map as plain data: what lies where, in cells. docs/art.md explains the file.</summary>
public sealed class GroundPlan
{
    private static readonly string[] Kinds = ["land", "water", "sand", "clear", "glade", "wood", "cliff", "path", "creek", "soil", "scenery"];

    public SKRectI Map { get; private set; }
    public int Seed { get; private set; } = 1;

    /// <summary>Width of the sand between sea and grass, in cells.</summary>
    public float Beach { get; private set; } = 1.8f;
    public List<GroundShape> Shapes { get; } = [];

    public IEnumerable<GroundShape> Of(string kind) => Shapes.Where(s => s.Kind == kind);

    /// <summary>From cells to pixels at full zoom: x runs to the upper right, y to the upper left.</summary>
    public static SKPoint At(float x, float y) => new((x - y) * 64, -(x + y) * 32);

    /// <summary>All pixels of the map, in whole pieces, with some sea around for the camera.</summary>
    public SKRectI Pixels(int piece, int marginAcross, int marginDown)
    {
        int Down(float v) => (int)MathF.Floor(v / piece) * piece;
        int Up(float v) => (int)MathF.Ceiling(v / piece) * piece;
        var b = Bounds(0);
        return new(
            Down(Math.Min(b.Left, At(Map.Left, Map.Bottom).X - marginAcross)),
            Down(Math.Min(b.Top, At(Map.Right, Map.Bottom).Y - marginDown)),
            Up(Math.Max(b.Right, At(Map.Right, Map.Top).X + marginAcross)),
            Up(Math.Max(b.Bottom, At(Map.Left, Map.Top).Y + marginDown))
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

    /// <summary>A line that can't be read ends it with a FormatException that names the line.</summary>
    public static GroundPlan Read(string file)
    {
        var plan = new GroundPlan();
        var number = 0;
        foreach (var text in File.ReadLines(file))
        {
            number++;
            var line = text.Split('#')[0].Trim();
            if (line != "" && !plan.TryTake(line))
            {
                throw new FormatException($"{file}({number}): \"{line}\" is no ground. A line is \"kind [number] [word]: shape\".");
            }
        }

        return plan;
    }

    private bool TryTake(string line)
    {
        try
        {
            Take(line);
            return true;
        }
        catch (Exception error) when (error is FormatException or IndexOutOfRangeException)
        {
            return false;
        }
    }

    private void Take(string line)
    {
        var halves = line.Split(':');
        var head = halves[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var tail = halves[1].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        switch (head[0])
        {
            case "map":
                Map = SKRectI.Create((int)Number(tail[0]), (int)Number(tail[1]), (int)Number(tail[2]), (int)Number(tail[3]));
                break;
            case "seed":
                Seed = (int)Number(tail[0]);
                break;
            case "beach":
                Beach = Number(tail[0]);
                break;
            default:
                Shapes.Add(ShapeOf(head, tail));
                break;
        }
    }

    private static GroundShape ShapeOf(string[] head, string[] tail)
    {
        if (!Kinds.Contains(head[0]))
        {
            throw new FormatException();
        }

        var (size, word) = (0f, "");
        foreach (var part in head[1..])
        {
            if (float.TryParse(part, CultureInfo.InvariantCulture, out var number))
            {
                size = number;
            }
            else
            {
                word = part;
            }
        }

        return new GroundShape(head[0], size, word, Points(tail));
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
