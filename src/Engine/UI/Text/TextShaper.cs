using System.Text;
using Buffer = HarfBuzzSharp.Buffer;

namespace BrindleCove.Engine.UI.Text;

/// <summary>Chooses a font for each character and lets HarfBuzz place the glyphs.</summary>
internal sealed class TextShaper
{
    private const float SpriteAdvance = 1.15f;
    private const char AsPicture = '\ufe0f'; // not seen itself; the sign before it is one of those that are also letters

    private readonly Buffer _buffer = new();
    private readonly List<Glyph> _glyphs = [];
    private readonly List<GlyphRun> _runs = [];

    public ShapedText Shape(MarkedText marked, Font font, FontBook book)
    {
        _glyphs.Clear();
        _runs.Clear();
        var text = marked.Text;
        var widths = new float[text.Length];
        for (var i = 0; i < marked.Marks.Count; i++)
        {
            var (start, mark) = marked.Marks[i];
            var end = i + 1 < marked.Marks.Count ? marked.Marks[i + 1].Start : text.Length;
            var face = mark.Bold ? book.Get(Fonts.Black) : font;
            while (start < end) start = ShapeRun(text, start, end, mark, face, book, widths);
        }

        return new ShapedText(marked, font, [.. _glyphs], [.. _runs], widths, LineBreaker.Find(text));
    }

    private int ShapeRun(string text, int start, int end, TextMark mark, Font font, FontBook book, float[] widths)
    {
        var face = FaceAt(text, start, font, book);
        var next = start + 1;
        while (next < end && (LineBreaker.IsPart(text[next]) || FaceAt(text, next, font, book) == face || Joins(text, next, face)
            || IsBetweenWords(text, next, end, face, font, book)))
        {
            next++;
        }

        var first = _glyphs.Count;
        if (mark.Sprite != null) AddSprite(start, mark.Scale, widths);
        else AddGlyphs(text, start, next, face, mark.Scale, widths);
        _runs.Add(new GlyphRun(face, mark, first, _glyphs.Count - first));
        return next;
    }

    /// <summary>
    /// A space that stays in the font of what stands before it, as another word of that script follows. Beside a picture it doesn't: fonts
    /// of emoji have a space as wide as one.
    /// </summary>
    private static bool IsBetweenWords(string text, int index, int end, Typeface face, Font font, FontBook book)
    {
        if (text[index] != ' ') return false;
        while (index < end && text[index] == ' ') index++;
        return index < end && Rune.TryGetRuneAt(text, index, out var rune) && Rune.IsLetterOrDigit(rune)
            && FaceAt(text, index, font, book) == face;
    }

    /// <summary>One picture with what stands before it, if the same font has both. Keycaps are joined by their frame.</summary>
    private static bool Joins(string text, int index, Typeface face) =>
        (text[index - 1] == '\u200d' || text[index] == '\u20e3') && Rune.TryGetRuneAt(text, index, out var rune) && face.Has(rune.Value);

    private static Typeface FaceAt(string text, int index, Font font, FontBook book)
    {
        if (text[index] < ' ' || !Rune.TryGetRuneAt(text, index, out var rune)) return font.Typeface;
        var next = index + rune.Utf16SequenceLength;
        return next < text.Length && text[next] == AsPicture ? book.PictureFaceFor(font, rune.Value) : book.FaceFor(font, rune.Value);
    }

    private void AddGlyphs(string text, int start, int end, Typeface face, float scale, float[] widths)
    {
        _buffer.ClearContents();
        _buffer.AddUtf16(text.AsSpan(), start, end - start);
        _buffer.GuessSegmentProperties();
        face.Shape(_buffer);

        var infos = _buffer.GetGlyphInfoSpan();
        var places = _buffer.GetGlyphPositionSpan();
        var unit = scale / face.UnitsPerEm;
        for (var i = 0; i < infos.Length; i++)
        {
            var character = (int)infos[i].Cluster;
            if (text[character] < ' ') continue;
            var place = places[i];
            var advance = place.XAdvance * unit;
            _glyphs.Add(new Glyph((ushort)infos[i].Codepoint, character, advance, place.XOffset * unit, place.YOffset * unit));
            widths[character] += advance;
        }
    }

    private void AddSprite(int character, float scale, float[] widths)
    {
        _glyphs.Add(new Glyph(0, character, SpriteAdvance * scale, 0, 0));
        widths[character] = SpriteAdvance * scale;
    }
}
