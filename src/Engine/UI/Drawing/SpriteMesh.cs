using BrindleCove.Engine.Graphics;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>
/// A grid of quads over a sprite: columns and rows, each with its place in the drawing and in the texture.
/// </summary>
internal ref struct SpriteMesh(ReadOnlySpan<float> xs, ReadOnlySpan<float> ys, ReadOnlySpan<float> us, ReadOnlySpan<float> vs)
{
    private readonly ReadOnlySpan<float> _xs = xs;
    private readonly ReadOnlySpan<float> _ys = ys;
    private readonly ReadOnlySpan<float> _us = us;
    private readonly ReadOnlySpan<float> _vs = vs;

    public SKVertices Build(Color tint, bool withoutMiddle)
    {
        var points = new SKPoint[_xs.Length * _ys.Length];
        var texture = new SKPoint[points.Length];
        for (var y = 0; y < _ys.Length; y++)
        {
            for (var x = 0; x < _xs.Length; x++)
            {
                points[(y * _xs.Length) + x] = new SKPoint(_xs[x], _ys[y]);
                texture[(y * _xs.Length) + x] = new SKPoint(_us[x], _vs[y]);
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

    private readonly ushort[] Indices(bool withoutMiddle)
    {
        var (columns, rows) = (_xs.Length - 1, _ys.Length - 1);
        var indices = new ushort[((columns * rows) - (withoutMiddle ? 1 : 0)) * 6];
        var next = 0;
        for (var y = 0; y < rows; y++)
        {
            for (var x = 0; x < columns; x++)
            {
                if (withoutMiddle && x == 1 && y == 1) continue;
                var corner = (y * _xs.Length) + x;
                indices[next++] = (ushort)corner;
                indices[next++] = (ushort)(corner + 1);
                indices[next++] = (ushort)(corner + _xs.Length);
                indices[next++] = (ushort)(corner + 1);
                indices[next++] = (ushort)(corner + _xs.Length);
                indices[next++] = (ushort)(corner + _xs.Length + 1);
            }
        }

        return indices;
    }
}
