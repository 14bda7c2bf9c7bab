using BrindleCove.Engine.Graphics;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>
/// A grid of quads over a sprite: columns and rows, each with its place in the drawing and in the texture.
/// </summary>
internal readonly struct SpriteMesh(float[] xs, float[] ys, float[] us, float[] vs)
{
    public SKVertices Build(Color tint, bool withoutMiddle)
    {
        var points = new SKPoint[xs.Length * ys.Length];
        var texture = new SKPoint[points.Length];
        for (var y = 0; y < ys.Length; y++)
        {
            for (var x = 0; x < xs.Length; x++)
            {
                points[(y * xs.Length) + x] = new SKPoint(xs[x], ys[y]);
                texture[(y * xs.Length) + x] = new SKPoint(us[x], vs[y]);
            }
        }

        return SKVertices.CreateCopy(SKVertexMode.Triangles, points, texture, Colors(tint, points.Length), Indices(withoutMiddle));
    }

    private static SKColor[]? Colors(Color tint, int count)
    {
        if (tint == Color.White) return null;
        var colors = new SKColor[count];
        Array.Fill(colors, new SKColor(tint.ToArgb()));
        return colors;
    }

    private ushort[] Indices(bool withoutMiddle)
    {
        var (columns, rows) = (xs.Length - 1, ys.Length - 1);
        var indices = new ushort[((columns * rows) - (withoutMiddle ? 1 : 0)) * 6];
        var next = 0;
        for (var y = 0; y < rows; y++)
        {
            for (var x = 0; x < columns; x++)
            {
                if (withoutMiddle && x == 1 && y == 1) continue;
                var corner = (y * xs.Length) + x;
                indices[next++] = (ushort)corner;
                indices[next++] = (ushort)(corner + 1);
                indices[next++] = (ushort)(corner + xs.Length);
                indices[next++] = (ushort)(corner + 1);
                indices[next++] = (ushort)(corner + xs.Length);
                indices[next++] = (ushort)(corner + xs.Length + 1);
            }
        }

        return indices;
    }
}
