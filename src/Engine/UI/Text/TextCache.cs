/*
 * Works in three stages, each built from the one before: Shape makes glyphs, Lay makes placed
 * lines, Paint makes the painter. Each method first calls the stage below it, which throws away
 * later results if its own input has changed. So a caller asks for the stage it needs and never
 * has to refresh the others.
 */
using System.Numerics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Text;

/// <summary>Keeps the work on one label's text until something it depends on changes: shaping, lines, glyphs.</summary>
internal sealed class TextCache : IDisposable
{
    private ShapedText? _shaped;
    private int _fontVersion;
    private TextLayout? _layout;
    private Rect _rect;
    private TextPainter? _painter;
    private (int Visible, bool Singly) _painted;

    /// <summary>
    /// The label calls this when text, markup, style or fitting changes; Shape itself only notices
    /// new fonts.
    /// </summary>
    public void Forget()
    {
        _shaped = null;
        ForgetLayout();
    }

    public ShapedText Shape(Label label)
    {
        var book = GameLoop.Current.Get<FontBook>();
        if (_shaped != null && _fontVersion == book.Version) return _shaped;
        ForgetLayout();
        _fontVersion = book.Version;
        var marked = label.Markup ? MarkedText.Read(label.Text) : MarkedText.Plain(label.Text);
        return _shaped = book.Shaper.Shape(marked, book.Get(label.Style.Font), book);
    }

    /// <summary>Lines for a size that is only asked about.</summary>
    public TextLayout Cut(Label label, TextStyle style, Vector2 size) =>
        TextLayout.Cut(Shape(label), style, size.X, size.Y, fit: null);

    public TextLayout Lay(Label label)
    {
        // Must come before the test of _layout, because it may clear it.
        var shaped = Shape(label);
        var rect = label.RectTransform.Rect;
        if (_layout != null && _rect == rect) return _layout;
        ForgetLayout();
        _rect = rect;
        _layout = TextLayout.Cut(shaped, label.Style, rect.Width, rect.Height, label.FitFontSize);
        // Balancing comes before Place, since it changes the lines and the width and height that
        // Place reckons with.
        if (label.Style is { IsBalanced: true, Wraps: true, Align: Align.UpperCenter or Align.MiddleCenter or Align.LowerCenter })
            _layout.Balance(rect.Width);
        _layout.Place(rect, label.Style.Align);
        return _layout;
    }

    public TextPainter Paint(Label label)
    {
        var layout = Lay(label);
        // Only whether there is a Pose counts, so exchanging one function for another keeps the
        // painter.
        var wanted = (label.VisibleCharacters, label.Pose != null);
        if (_painter != null && _painted == wanted) return _painter;
        _painter?.Dispose();
        _painted = wanted;
        return _painter = new TextPainter(layout, label.VisibleCharacters, label.Pose != null);
    }

    public void Dispose() => ForgetLayout();

    /// <summary>
    /// The painter was made from the layout, so both go together, and it has to be disposed.
    /// </summary>
    private void ForgetLayout()
    {
        _layout = null;
        _painter?.Dispose();
        _painter = null;
    }
}
