namespace BrindleCove.Engine.UI.Text;

/// <summary>A drawn letter. Lengths are shares of the font size, marks that enlarge it included.</summary>
/// <param name="Character">Where it stands in the text.</param>
/// <param name="X">Moves the drawing, not the pen.</param>
internal readonly record struct Glyph(ushort Id, int Character, float Advance, float X, float Y);

/// <summary>Glyphs of one font and one mark, in the order in which they are drawn from left to right.</summary>
internal readonly record struct GlyphRun(Typeface Face, TextMark Mark, int First, int Count);

/// <summary>A text as glyphs, not yet in lines and for no size in particular.</summary>
internal sealed record ShapedText(MarkedText Marked, Font Font, Glyph[] Glyphs, GlyphRun[] Runs, float[] Widths, Break[] Breaks)
{
    public string Text => Marked.Text;
    public float LineHeight => Font.LineHeight / 100;
}
