using System.Numerics;
using SkiaSharp;
using static BrindleCove.Painting.Ground.Blend;

namespace BrindleCove.Painting.Ground;

/// <summary>The colours of the water around the land, from the open sea to the foam on the sand.</summary>
internal static class Sea
{
    /// <summary>So far out neither foam nor shallows are left, and the colour changes too slowly to work out each pixel.</summary>
    private const int FarOut = 260;

    public static readonly Vector3 Near = C("#39c6d2");

    private static readonly Vector3 Deep = C("#1784b8"),
        Open = C("#27a9cc"),
        Calm = C("#4fd0d8"),
        Shallow = C("#62dcd6"),
        Rim = C("#98f0df"),
        Glow = C("#e9fffb"),
        Ring = C("#7fe6da"),
        SandLine = C("#d9a869");

    public static Vector3 Colour(float d, float tone, float fine, float foamy)
    {
        var c = Mix(Open, Deep, .5f * Rise(420, 1500, d) + .42f * Rise(.05f, .8f, tone) * Rise(100, 400, d));
        c = Mix(c, Calm, .34f * Rise(.1f, .8f, -tone));
        float w = d - fine * 16;
        c = Mix(c, Near, .8f * (1 - Rise(40, 210, w)));
        c = Mix(c, Shallow, (.25f + .6f * foamy) * (1 - Rise(24, 128, w)));
        c = Mix(c, Rim, .9f * foamy * (1 - Rise(16, 66, w)));
        float second = Math.Abs(d - 62 - tone * 26);
        c = Mix(c, White, foamy * .62f * Edge(2.6f * Rise(-.1f, .5f, fine) - second)); // a broken second wave
        float crest = 14 + fine * 8;
        c = Mix(c, Glow, foamy * .6f * Edge(crest + 15 - d));
        c = Mix(c, Ring, foamy * .9f * Edge(crest + 9 - d));
        c = Mix(c, White, foamy * .96f * Edge(crest - d));
        return Mix(c, SandLine, foamy * Edge(5.5f - d));
    }

    public static bool IsOpen(Terrain land, SKRectI tile) => !land.Land.Reaches(SKRectI.Inflate(tile, Field.Step, Field.Step), -FarOut);

    /// <summary>Works out the corners of small squares and lets the colour run from one to the other.</summary>
    public static void Paint(Terrain land, SKRectI tile, TilePixels pixels)
    {
        const int step = Field.Step;
        for (int y = 0; y < tile.Height; y += step)
        {
            for (int x = 0; x < tile.Width; x += step)
            {
                Vector3 left = At(x, y),
                    right = At(x + step, y),
                    leftDown = (At(x, y + step) - left) / step,
                    rightDown = (At(x + step, y + step) - right) / step;
                for (int j = 0; j < Math.Min(step, tile.Height - y); j++)
                {
                    Vector3 c = left + leftDown * j,
                        across = (right + rightDown * j - c) / step;
                    for (int i = 0; i < Math.Min(step, tile.Width - x); i++)
                    {
                        pixels.Set(x + i, y + j, c + across * i);
                    }
                }
            }
        }

        Vector3 At(int x, int y)
        {
            float px = tile.Left + x + .5f,
                py = tile.Top + y + .5f;
            return Colour(-land.Land.At(px, py), land.Tone.At(px, py), 0, 0);
        }
    }
}
