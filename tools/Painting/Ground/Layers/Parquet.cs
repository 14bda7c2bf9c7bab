using System.Numerics;
using BrindleCove.Painting.Ground.Seasons;
using SkiaSharp;
using static BrindleCove.Painting.Ground.Blend;

namespace BrindleCove.Painting.Ground.Layers;

/// <summary>
/// An old floor in herringbone on lanes and tilled ground. Boards lie whole or not at all, so a room frays out into the moss.
/// </summary>
internal sealed class Parquet(GroundPatch p, SKRectI r, Terrain land, ParquetColours colours) : IGroundLayer
{
    /// <summary>A board in cells, and how many times it is longer than wide.</summary>
    private const float Wide = .235f;
    private const int Long = 4;

    /// <summary>In pixels: how thick the boards are, and how far from the edge of a room the last ones lie.</summary>
    private const int Thick = 4;
    private const float Rim = 5;

    private readonly record struct Board(float Along, float Across, float Own, bool Turned, bool Lies);

    public Vector3 Paint(Vector3 c, int x, int y, int i)
    {
        float inside = Math.Max(p.Lane[i], p.Soil[i]);
        if (inside < -34)
        {
            return c;
        }

        var board = At(x, y);
        if (!board.Lies)
        {
            // the cut edge of the board behind, then its shadow
            if (At(x, y - Thick).Lies)
            {
                return Mix(colours.Wood[0], colours.Wood[1], .5f);
            }

            return At(x - 3, y - Thick - 5).Lies ? Mix(c, colours.Joint, .45f) : c;
        }

        float fine = p.Fine[i],
            joint = Math.Min(Math.Min(board.Across, 1 - board.Across) * 1.1f, Math.Min(board.Along, Long - board.Along)),
            grain = MathF.Sin((board.Across * 15) + (MathF.Sin((board.Along * 1.7f) + (board.Own * 40)) * 1.4f) + (board.Own * 60));
        var wood = Tone(colours.Wood, .56f + (board.Own * .3f) + (board.Turned ? -.1f : .07f) + (grain * .035f) + (p.Tone[i] * -.08f));
        wood = Mix(wood, colours.Wood[5], .5f * Rise(.16f, .1f, board.Turned ? 1 - board.Across : board.Across) * Rise(.05f, .09f, joint));

        // moss comes through the joints, and here and there over them
        float moss = Rise(-.16f, .42f, fine + (p.Tone[i] * .5f) + (.45f * Rise(20, 0, inside)) - .02f),
            gap = .09f + (.24f * moss);
        var green = Mix(colours.Moss, colours.MossLight, Rise(-.2f, .5f, fine + (grain * .12f)));
        var between = Mix(colours.Joint, green, .35f + (.65f * moss));
        wood = Mix(wood, green, .8f * Rise(.72f, .98f, moss));
        return Mix(between, wood, Rise(gap - .04f, gap + .035f, joint));
    }

    private Board At(int x, int y)
    {
        float px = r.Left + x,
            py = r.Top + y,
            a = ((px / 64) - (py / 32)) / 2 / Wide,
            b = ((-py / 32) - (px / 64)) / 2 / Wide;
        int i = (int)MathF.Floor(a),
            j = (int)MathF.Floor(b),
            step = (((i - j) % (2 * Long)) + (2 * Long)) % (2 * Long);
        bool turned = step >= Long;
        float fromA = turned ? i : i - step,
            fromB = turned ? j - ((2 * Long) - 1 - step) : j,
            midA = (fromA + (turned ? .5f : Long / 2f)) * Wide,
            midB = (fromB + (turned ? Long / 2f : .5f)) * Wide,
            midX = (midA - midB) * 64,
            midY = -(midA + midB) * 32;
        float own = Chance((int)fromA, (int)fromB),
            inside = Math.Max(land.Lane.At(midX, midY) - (Math.Max(0, land.LastSteps.At(midX, midY)) * .3f), land.Soil.At(midX, midY));
        bool lies = inside > Rim + (own > .88f ? 18 : own < .14f ? 9 : 0) && land.Creek.At(midX, midY) < -16 && !land.OnFace(midX, midY);
        return turned
            ? new(b - fromB, a - fromA, own - .5f, true, lies)
            : new(a - fromA, b - fromB, own - .5f, false, lies);
    }

    private static float Chance(int i, int j)
    {
        uint h = (uint)((i * 73856093) ^ (j * 19349663));
        h ^= h >> 15;
        h *= 2246822519u;
        h ^= h >> 13;
        return (h & 0xffff) / 65536f;
    }
}
