using System.Numerics;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>
/// Canvases that are on their way in or out as a whole, painted as they are at rest and stretched from then on. Drawn anew for each step,
/// all their letters would have to be made in a new size each time.
/// </summary>
internal sealed class StretchedPictures : IDisposable
{
    /// <summary>
    /// One window may go while the next one comes, and some consist of two parts. Each takes as much memory as the whole screen.
    /// </summary>
    private const int Most = 3;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly List<Entry> _entries = [];
    private readonly SKPaint _paint = new();
    private int _frame;

    public void Begin(int frame)
    {
        _frame = frame;
        foreach (var entry in _entries)
        {
            if (entry.LastFrame < frame - 1) entry.Canvas = null;
        }
    }

    /// <summary>The texture for a canvas, and whether it shows another state of it or nothing. None: there are too many.</summary>
    /// <param name="canvas">What is to be seen there.</param>
    /// <param name="version">Of everything on it.</param>
    /// <param name="rest">Where it is painted.</param>
    /// <param name="size">Of the window.</param>
    public (RenderTexture Texture, bool IsOld)? Find(Canvas canvas, int version, in Matrix3x2 rest, Vector2I size)
    {
        var entry = EntryOf(canvas) ?? EntryOf(null);
        if (entry == null && _entries.Count == Most) return null;
        if (entry == null) _entries.Add(entry = new());
        var isOld = entry.Canvas != canvas || entry.Version != version || entry.Rest != rest || entry.Texture.Size != size;
        entry.Texture.Resize(size.X, size.Y);
        (entry.Canvas, entry.Version, entry.Rest, entry.LastFrame) = (canvas, version, rest, _frame);
        return (entry.Texture, isOld);
    }

    /// <param name="onto">The window.</param>
    /// <param name="texture">As large as that, with the canvas at rest.</param>
    /// <param name="area">What the canvas covers there.</param>
    /// <param name="step">From there to where it is now.</param>
    /// <param name="alpha">Of the whole.</param>
    public void Draw(SKCanvas onto, Texture texture, SKRect area, SKMatrix step, float alpha)
    {
        _paint.Color = Color.White.ToSkia(alpha);
        onto.SetMatrix(step);
        onto.DrawImage(texture.Image, area, area, Smooth, _paint);
    }

    public void Dispose()
    {
        foreach (var entry in _entries) entry.Texture.Dispose();
        _entries.Clear();
        _paint.Dispose();
    }

    private Entry? EntryOf(Canvas? canvas)
    {
        foreach (var entry in _entries)
        {
            if (entry.Canvas == canvas) return entry;
        }

        return null;
    }

    private sealed class Entry
    {
        public RenderTexture Texture { get; } = new(1, 1);

        /// <summary>None: the texture is free.</summary>
        public Canvas? Canvas { get; set; }
        public int Version { get; set; }
        public Matrix3x2 Rest { get; set; }
        public int LastFrame { get; set; }
    }
}
