using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Text;

/// <summary>
/// A text in lines inside a rectangle. Its points count from the rectangle's pivot, x to the right and y downwards, as
/// the drawing layer has it.
/// </summary>
internal sealed class TextLayout
{
    private const int FitSteps = 7;
    private const int BalanceSteps = 6;

    private readonly List<TextLine> _lines = new(1);

    private TextLayout(ShapedText shaped) => Shaped = shaped;

    public ShapedText Shaped { get; }
    public IReadOnlyList<TextLine> Lines => _lines;

    /// <summary>The font size that was chosen.</summary>
    public float FontSize { get; private set; }
    public float Width { get; private set; }
    public float Height { get; private set; }

    /// <summary>Where the first line's box begins.</summary>
    public float Top { get; private set; }
    public float LineStep => Shaped.LineHeight * FontSize;

    /// <summary>Where each glyph is drawn: at the pen, moved by its own X and Y.</summary>
    public SKPoint[] Places { get; private set; } = [];

    /// <summary>Finds the size and the lines; the glyphs get their places in <see cref="Place"/>.</summary>
    public static TextLayout Cut(ShapedText shaped, TextStyle style, float width, float height, (float Min, float Max)? fit)
    {
        var layout = new TextLayout(shaped);
        var limit = style.Wraps ? width : float.PositiveInfinity;
        if (fit is not { } sizes) layout.TryCut(style.Size, limit, true);
        else if (!layout.Fits(sizes.Max, limit, width, height)) layout.Shrink(sizes, limit, width, height);
        return layout;
    }

    /// <summary>The same number of lines, as narrow as that can be.</summary>
    public void Balance(float width)
    {
        var count = _lines.Count;
        if (count < 2) return;
        if (!TryCut(FontSize, width, false))
        {
            TryCut(FontSize, width, true);
            return;
        }

        var (narrow, wide) = (Width / count, width);
        for (var i = 0; i < BalanceSteps; i++)
        {
            var middle = (narrow + wide) / 2;
            if (TryCut(FontSize, middle, false) && _lines.Count == count) wide = middle;
            else narrow = middle;
        }

        TryCut(FontSize, wide, false);
    }

    public void Place(Rect rect, Align align)
    {
        Top = -rect.YMax + ((rect.Height - Height) * align.ShareOn(1));
        Places = new SKPoint[Shaped.Glyphs.Length];
        var pens = PlaceLines(rect, align);
        var line = 0;
        foreach (var run in Shaped.Runs)
        {
            for (var i = run.First; i < run.First + run.Count; i++)
            {
                var glyph = Shaped.Glyphs[i];
                line = FindLine(glyph.Character, line);
                Places[i] = new SKPoint(pens[line].X + (glyph.X * FontSize), pens[line].Y - (glyph.Y * FontSize));
                pens[line].X += glyph.Advance * FontSize;
            }
        }
    }

    /// <summary>The line that holds a character, looking first near the one given.</summary>
    public int FindLine(int character, int near)
    {
        while (near + 1 < _lines.Count && character >= _lines[near].End) near++;
        while (near > 0 && character < _lines[near].Start) near--;
        return near;
    }

    /// <summary>Where the pen begins each line. Known once the layout has its place.</summary>
    public SKPoint[] PlaceLines(Rect rect, Align align)
    {
        var face = Shaped.Font.Typeface;
        var pens = new SKPoint[_lines.Count];
        var top = Top;
        for (var i = 0; i < _lines.Count; i++)
        {
            var line = _lines[i];
            var step = LineStep * line.Scale;
            var own = Shaped.Marked.MarkAt(line.Start).Align ?? align;
            var letters = (face.Ascent + face.Descent) * FontSize * line.Scale;
            pens[i].X = rect.X + ((rect.Width - (line.Width * FontSize)) * own.ShareOn(0));
            pens[i].Y = top + ((step - letters) / 2) + (face.Ascent * FontSize * line.Scale);
            top += step;
        }

        return pens;
    }

    private void Shrink((float Min, float Max) sizes, float limit, float width, float height)
    {
        var (small, large) = sizes;
        for (var i = 0; i < FitSteps; i++)
        {
            var middle = (small + large) / 2;
            if (Fits(middle, limit, width, height)) small = middle;
            else large = middle;
        }

        TryCut(small, limit, true);
    }

    private bool Fits(float size, float limit, float width, float height) =>
        TryCut(size, limit, false) && Width <= width + 0.01f && Height <= height + 0.01f;

    private bool TryCut(float size, float limit, bool breaksWords)
    {
        FontSize = size;
        if (!TextLines.Cut(Shaped, (limit / size) + 0.0001f, breaksWords, _lines)) return false;
        (Width, Height) = (0, 0);
        foreach (var line in _lines)
        {
            Width = Math.Max(Width, line.Width * size);
            Height += LineStep * line.Scale;
        }

        return true;
    }
}
