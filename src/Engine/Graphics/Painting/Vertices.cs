using System.Runtime.InteropServices;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>
/// Draws triangles from memory that nobody has to let go of. These are the entry points of SkiaSharp's own library: its managed methods
/// take whole arrays only, and make an object of each drawing.
/// </summary>
internal static unsafe class Vertices
{
    /// <param name="canvas">Takes what is drawn.</param>
    /// <param name="paint">Gives the colours at the picks.</param>
    /// <param name="count">Of the corners.</param>
    /// <param name="corners">Two numbers for each.</param>
    /// <param name="picks">As many: where the paint is asked.</param>
    /// <param name="tints">One for each corner, or none.</param>
    /// <param name="indexCount">Three for each triangle.</param>
    /// <param name="indices">Its corners.</param>
    public static void Draw(
        SKCanvas canvas, SKPaint paint, int count, float* corners, float* picks, uint* tints, int indexCount, ushort* indices)
    {
        var vertices = sk_vertices_make_copy(0, count, corners, picks, tints, indexCount, indices);
        sk_canvas_draw_vertices(canvas.Handle, vertices, (int)SKBlendMode.Modulate, paint.Handle);
        sk_vertices_unref(vertices);
    }

    [DllImport("libSkiaSharp")]
    private static extern nint sk_vertices_make_copy(
        int mode, int vertexCount, float* positions, float* texturePoints, uint* colors, int indexCount, ushort* indices);

    [DllImport("libSkiaSharp")]
    private static extern void sk_canvas_draw_vertices(nint canvas, nint vertices, int blendMode, nint paint);

    [DllImport("libSkiaSharp")]
    private static extern void sk_vertices_unref(nint vertices);
}
