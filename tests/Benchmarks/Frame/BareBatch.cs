/*
 * Draws textured, tinted rectangles with as little work as possible, as a measure for the game's
 * own drawing. DrawAlone begins a frame, and Draw goes through the items in their order and
 * collects four corners for each in arrays that are reused. Whenever an item needs another group
 * of three pages, and once at the end, Flush hands the collected corners to Skia with the paint of
 * that group and empties the arrays. The paint's shader sees its pages side by side and picks one
 * by the x coordinate.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace BrindleCove.Benchmarks.Frame;

/// <summary>
/// The baseline: sprites that stand ready in a plain array go into one vertex buffer and to Skia, which reads three textures in a call.
/// No scene, no order, nothing that is asked or decided.
/// </summary>
internal sealed unsafe class BareBatch
{
    public const int PagesInCall = 3;
    /// <summary>
    /// The most sprites in one call. Four corners each make 65536, the last of them number 65535,
    /// which is just what a ushort index can hold. One sprite more without a flush and AsSpan in
    /// Add throws.
    /// </summary>
    private const int Room = 16384;
    private const float PageSize = 8192;
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>
    /// Pages lie next to each other, each s wide: x below s reads a, below 2s reads b, and the rest
    /// c. A page must therefore be as wide as PageSize.
    /// </summary>
    private static readonly SKRuntimeEffect Effect = SKRuntimeEffect.CreateShader("""
        uniform float s; uniform shader a; uniform shader b; uniform shader c;
        half4 main(float2 p) {
            half4 x = a.eval(p), y = b.eval(p - float2(s, 0)), z = c.eval(p - float2(2 * s, 0));
            return p.x < s ? x : p.x < 2 * s ? y : z;
        }
        """, out _);

    private readonly SKPoint[] _positions = new SKPoint[Room * 4];
    private readonly SKPoint[] _picks = new SKPoint[Room * 4];
    private readonly uint[] _tints = new uint[Room * 4];
    /// <summary>
    /// Two triangles a sprite, corners 0, 1, 3 and 1, 2, 3. For i = 7, the second index of the
    /// second sprite, that is 1 * 4 + 1 = 5. The indices never change, so they are made once.
    /// </summary>
    private readonly ushort[] _indices = [.. Enumerable.Range(0, Room * 6).Select(i => (ushort)((i / 6 * 4) + "013123"[i % 6] - '0'))];
    private readonly SKPaint[] _paints;
    private int _count;

    /// <summary>
    /// Page n belongs to paint n / 3, so Item.Page counts in the order of these images.
    /// </summary>
    public BareBatch(params SKImage[] pages) => _paints = [.. pages.Chunk(PagesInCall).Select(PaintFrom)];

    public readonly record struct Item(SKRect To, SKRect From, int Page, uint Tint);

    /// <summary>A frame with nothing else in it.</summary>
    public void DrawAlone(DriverlessSurface surface, ReadOnlySpan<Item> items)
    {
        var canvas = surface.Begin();
        canvas.Clear(SKColors.Black);
        Draw(canvas, items);
        surface.Present();
    }

    private void Draw(SKCanvas canvas, ReadOnlySpan<Item> items)
    {
        var call = 0;
        foreach (ref readonly var item in items)
        {
            // Items aren't sorted, since later ones must cover earlier ones. Pages 0, 4, 1 thus
            // take three calls, although 0 and 1 share a paint.
            if (item.Page / PagesInCall != call) Flush(canvas, call);
            call = item.Page / PagesInCall;
            Add(item);
        }
        Flush(canvas, call);
    }

    private static SKPaint PaintFrom(SKImage[] pages)
    {
        var children = new SKRuntimeEffectChildren(Effect);
        for (var i = 0; i < pages.Length; i++)
            children["abc"[i].ToString()] = pages[i].ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Smooth);
        return new() { Shader = Effect.ToShader(new SKRuntimeEffectUniforms(Effect) { ["s"] = PageSize }, children) };
    }

    private void Add(in Item item)
    {
        // Page 4 is the second of its group, so 100 on it becomes 8292, and the shader takes the
        // 8192 off again.
        var column = item.Page % PagesInCall * PageSize;
        float left = item.From.Left + column, right = item.From.Right + column;
        var p = _positions.AsSpan(_count, 4);
        var t = _picks.AsSpan(_count, 4);
        p[0] = new(item.To.Left, item.To.Top);
        p[1] = new(item.To.Right, item.To.Top);
        p[2] = new(item.To.Right, item.To.Bottom);
        p[3] = new(item.To.Left, item.To.Bottom);
        t[0] = new(left, item.From.Top);
        t[1] = new(right, item.From.Top);
        t[2] = new(right, item.From.Bottom);
        t[3] = new(left, item.From.Bottom);
        _tints.AsSpan(_count, 4).Fill(item.Tint);
        _count += 4;
    }

    private void Flush(SKCanvas canvas, int call)
    {
        fixed (SKPoint* positions = _positions, picks = _picks)
        fixed (uint* tints = _tints)
        fixed (ushort* indices = _indices)
        {
            // Skia copies the arrays, so they can be filled anew after this. The vertices come
            // with a reference of our own, given back once they are drawn.
            var vertices = sk_vertices_make_copy(0, _count, positions, picks, tints, _count / 4 * 6, indices);
            // Modulate multiplies the texture by the tint, so a tint of 0xffffffff leaves it as it
            // is.
            sk_canvas_draw_vertices(canvas.Handle, vertices, (int)SKBlendMode.Modulate, _paints[call].Handle);
            sk_vertices_unref(vertices);
        }
        _count = 0;
    }

    [DllImport("libSkiaSharp")]
    private static extern nint sk_vertices_make_copy(
        int mode, int count, SKPoint* positions, SKPoint* picks, uint* tints, int indexCount, ushort* indices);

    [DllImport("libSkiaSharp")]
    private static extern void sk_canvas_draw_vertices(nint canvas, nint vertices, int blend, nint paint);

    [DllImport("libSkiaSharp")]
    private static extern void sk_vertices_unref(nint vertices);
}
