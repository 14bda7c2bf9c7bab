/*
 * Turns a laid out text into Skia blobs and squares for sprites, once in the constructor, and
 * paints them at each Draw. A run with a sprite number becomes a square, the others become blobs,
 * and characters from the number of visible ones on are left out. Draw puts down shadow, outline,
 * fills and sprites, through a layer if an outlined text is partly transparent. The label's
 * colour, outline and sprites are read anew each time, while the blobs last until Dispose.
 */
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.UI.Drawing;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Text;

/// <summary>
/// Draws a laid out text: shadow, outline, letters, and the sprites among them. The glyphs are handed over once: another place or number
/// of visible letters needs a new painter, and so does a pose that comes or goes.
/// </summary>
internal sealed class TextPainter : IDisposable
{
    private const float ItalicSkew = -0.22f;
    private const float SpriteRise = 0.85f;

    private readonly List<(SKTextBlob Blob, TextMark Mark, int Character)> _blobs = new(1);
    private readonly List<(SKRect Place, int Number)> _sprites = [];

    /// <summary>
    /// Characters count from 0, so with 3 visible ones 0, 1 and 2 are kept. Singly gives each glyph
    /// its own blob, which a pose can move alone.
    /// </summary>
    public TextPainter(TextLayout layout, int visible, bool singly)
    {
        Layout = layout;
        using var builder = new SKTextBlobBuilder();
        foreach (var run in layout.Shaped.Runs)
        {
            if (run.Mark.Sprite is { } number) AddSprite(run, number, visible);
            else AddRun(builder, run, visible, singly);
        }
    }

    public TextLayout Layout { get; }

    public void Draw(SKCanvas canvas, Label label, in GraphicInfo info)
    {
        var alpha = info.Alpha * label.Color.A;
        if (alpha <= 0) return;
        if (alpha >= 1 || label.Outline.Width <= 0)
        {
            DrawAll(canvas, label, info, alpha);
            return;
        }

        // Letters fade together with their outline, which would shine through them otherwise.
        using var layer = new SKPaint { Color = Color.White.ToSkia(alpha) };
        // A pose moves letters away from the bounds of their blobs, so with one the layer gets no
        // bounds that could cut them off.
        if (label.Pose == null) canvas.SaveLayer(BoundsWith(label.Outline), layer);
        else canvas.SaveLayer(layer);
        // Full strength, as the layer applies the fade on Restore; both together would turn 0.5
        // into 0.25.
        DrawAll(canvas, label, info, 1);
        canvas.Restore();
    }

    /// <summary>Without the pictures among them.</summary>
    public void DrawLetters(SKCanvas canvas, Label label, float alpha = 1)
    {
        using var paint = new SKPaint { IsAntialias = true };
        // All outlines come before the first fill, or the outline of one letter would lie over its
        // neighbour.
        DrawOutline(canvas, label, paint, alpha);

        paint.Style = SKPaintStyle.Fill;
        foreach (var (blob, mark, character) in _blobs)
        {
            // The label's own alpha is already in the one that Draw hands over, so the colour goes
            // without it; a tag's colour keeps its own.
            DrawBlob(canvas, label, blob, character, paint, mark.Color ?? label.Color.WithAlpha(1), alpha);
        }
    }

    public void Dispose()
    {
        foreach (var (blob, _, _) in _blobs) blob.Dispose();
        _blobs.Clear();
    }

    private void DrawAll(SKCanvas canvas, Label label, in GraphicInfo info, float alpha)
    {
        DrawLetters(canvas, label, alpha);
        DrawSprites(canvas, label, info, alpha);
    }

    private SKRect BoundsWith(Outline outline)
    {
        var bounds = SKRect.Empty;
        foreach (var (blob, _, _) in _blobs) bounds.Union(blob.Bounds);
        foreach (var (place, _) in _sprites) bounds.Union(place);
        // Half of a stroke lies outside the letter, so this leaves room to spare: at size 30 and
        // width 0.1 the stroke reaches out 1.5, and the bounds grow by 3.
        bounds.Inflate(outline.Width * Layout.FontSize, (outline.Width + outline.Drop) * Layout.FontSize);
        return bounds;
    }

    private void DrawOutline(SKCanvas canvas, Label label, SKPaint paint, float alpha)
    {
        var outline = label.Outline;
        if (outline.Width <= 0) return;
        paint.Style = SKPaintStyle.StrokeAndFill;
        paint.StrokeJoin = SKStrokeJoin.Round;
        paint.StrokeWidth = outline.Width * Layout.FontSize;
        if (outline.Drop != 0)
        {
            // The shadow comes first, so that the outline in place covers it. Nothing saves the
            // canvas here, so the move back must be the exact opposite.
            canvas.Translate(0, outline.Drop * Layout.FontSize);
            DrawLines(canvas, label, paint, alpha);
            canvas.Translate(0, -outline.Drop * Layout.FontSize);
        }

        DrawLines(canvas, label, paint, alpha);
    }

    private void DrawLines(SKCanvas canvas, Label label, SKPaint paint, float alpha)
    {
        foreach (var (blob, mark, character) in _blobs)
        {
            var color = label.Outline.Color;
            // A tag's see-through colour fades the outline too: 0.8 for the outline and 0.5 for
            // the tag give 0.4.
            DrawBlob(canvas, label, blob, character, paint, color.WithAlpha(color.A * (mark.Color?.A ?? 1)), alpha);
        }
    }

    private static void DrawBlob(SKCanvas canvas, Label label, SKTextBlob blob, int character, SKPaint paint, Color color, float alpha)
    {
        if (label.Pose is not { } pose)
        {
            paint.Color = color.ToSkia(alpha);
            canvas.DrawText(blob, 0, 0, paint);
            return;
        }

        var (transform, own) = pose(character);
        paint.Color = color.ToSkia(alpha * own);
        canvas.Save();
        canvas.Concat(transform.ToDrawing());
        canvas.DrawText(blob, 0, 0, paint);
        canvas.Restore();
    }

    private void DrawSprites(SKCanvas canvas, Label label, in GraphicInfo info, float alpha)
    {
        foreach (var (place, number) in _sprites)
        {
            if (label.SpriteFor(number) is not { } sprite) continue;
            var painter = new SpritePainter(canvas, sprite, Color.White.WithAlpha(alpha), info);
            painter.DrawSimple(SpritePainter.Fit(sprite, place));
        }
    }

    private void AddSprite(GlyphRun run, int number, int visible)
    {
        if (Layout.Shaped.Glyphs[run.First].Character >= visible) return;
        var place = Layout.Places[run.First];
        var size = Layout.FontSize * run.Mark.Scale;
        var width = Layout.Shaped.Glyphs[run.First].Advance * Layout.FontSize;
        // A square as wide as the advance, centred on a box of the text's size. At size 20 and
        // scale 1 it is 1.15 * 20 = 23 wide and starts 17 + 1.5 = 18.5 above the baseline.
        _sprites.Add((SKRect.Create(place.X, place.Y - (size * SpriteRise) - ((width - size) / 2), width, width), number));
    }

    private void AddRun(SKTextBlobBuilder builder, GlyphRun run, int visible, bool singly)
    {
        using var font = new SKFont(run.Face.Skia, Layout.FontSize * run.Mark.Scale)
        {
            Subpixel = true,
            Hinting = SKFontHinting.None,
            Edging = SKFontEdging.Antialias,
            SkewX = run.Mark.Italic ? ItalicSkew : 0,
        };

        var glyphs = Layout.Shaped.Glyphs.AsSpan(run.First, run.Count);
        var places = Layout.Places.AsSpan(run.First, run.Count);
        if (singly)
        {
            for (var i = 0; i < glyphs.Length; i++) Add(builder, font, run.Mark, glyphs.Slice(i, 1), places.Slice(i, 1), visible);
        }
        else
        {
            Add(builder, font, run.Mark, glyphs, places, visible);
        }
    }

    private void Add(SKTextBlobBuilder builder, SKFont font, TextMark mark, Span<Glyph> glyphs, Span<SKPoint> places, int visible)
    {
        Span<ushort> ids = glyphs.Length <= 256 ? stackalloc ushort[glyphs.Length] : new ushort[glyphs.Length];
        Span<SKPoint> points = glyphs.Length <= 256 ? stackalloc SKPoint[glyphs.Length] : new SKPoint[glyphs.Length];
        var count = 0;
        for (var i = 0; i < glyphs.Length; i++)
        {
            // Hidden glyphs are skipped one by one, not cut off at the first, because in text from
            // right to left the shaper gives later characters first.
            if (glyphs[i].Character >= visible) continue;
            ids[count] = glyphs[i].Id;
            points[count++] = places[i];
        }

        // Also the way out for a run without glyphs, such as a lone line break, before glyphs[0]
        // is read.
        if (count == 0) return;
        builder.AddPositionedRun(ids[..count], font, points[..count]);
        if (builder.Build() is { } blob) _blobs.Add((blob, mark, glyphs[0].Character));
    }
}
