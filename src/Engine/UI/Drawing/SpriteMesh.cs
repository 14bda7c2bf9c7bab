using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Graphics.Painting;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>
/// A grid of quads over a sprite: columns and rows, each with its place in the drawing and in the texture.
/// </summary>
internal readonly ref struct SpriteMesh(ReadOnlySpan<float> xs, ReadOnlySpan<float> ys, ReadOnlySpan<float> us, ReadOnlySpan<float> vs)
{
    private readonly ReadOnlySpan<float> _xs = xs;
    private readonly ReadOnlySpan<float> _ys = ys;
    private readonly ReadOnlySpan<float> _us = us;
    private readonly ReadOnlySpan<float> _vs = vs;

    /// <param name="canvas">Takes what is drawn.</param>
    /// <param name="paint">Gives the sprite's pixels.</param>
    /// <param name="tint">Of all of it.</param>
    /// <param name="withoutMiddle">Leaves out the quad in the second row and column.</param>
    public unsafe void Draw(SKCanvas canvas, SKPaint paint, Color tint, bool withoutMiddle)
    {
        var count = _xs.Length * _ys.Length;
        Span<float> corners = stackalloc float[count * 2];
        Span<float> picks = stackalloc float[count * 2];
        Span<uint> tints = stackalloc uint[count];
        for (var i = 0; i < count; i++)
        {
            var (column, row) = (i % _xs.Length, i / _xs.Length);
            (corners[i * 2], corners[(i * 2) + 1]) = (_xs[column], _ys[row]);
            (picks[i * 2], picks[(i * 2) + 1]) = (_us[column], _vs[row]);
        }

        tints.Fill(tint.ToArgb());
        Span<ushort> indices = stackalloc ushort[(_xs.Length - 1) * (_ys.Length - 1) * 6];
        var indexCount = FillIndices(indices, withoutMiddle);
        fixed (float* corner = corners, pick = picks)
        fixed (uint* color = tints)
        fixed (ushort* index = indices)
        {
            Vertices.Draw(canvas, paint, count, corner, pick, tint == Color.White ? null : color, indexCount, index);
        }
    }

    private int FillIndices(Span<ushort> indices, bool withoutMiddle)
    {
        var next = 0;
        for (var y = 0; y < _ys.Length - 1; y++)
        {
            for (var x = 0; x < _xs.Length - 1; x++)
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

        return next;
    }
}
