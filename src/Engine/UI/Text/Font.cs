using BrindleCove.Engine.Hosting;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Text;

/// <summary>A font of the running game, and what stands in for characters it lacks.</summary>
public sealed class Font
{
    private readonly FontBook _book;
    private IReadOnlyList<Font> _fallbacks = [];
    private float _lineHeight;

    internal Font(FontBook book, Typeface typeface)
    {
        _book = book;
        Typeface = typeface;
        _lineHeight = (typeface.Ascent + typeface.Descent) * 100;
    }

    /// <summary>Asked in order, before the fonts of the system. All labels follow a change.</summary>
    public IReadOnlyList<Font> Fallbacks
    {
        get => _fallbacks;
        set
        {
            _fallbacks = value;
            _book.NoteChange();
        }
    }

    /// <summary>From one line to the next, in percent of the size.</summary>
    public float LineHeight
    {
        get => _lineHeight;
        set
        {
            if (_lineHeight == value) return;
            _lineHeight = value;
            _book.NoteChange();
        }
    }

    internal Typeface Typeface { get; }

    /// <summary>One of <see cref="Fonts"/>.</summary>
    public static Font Get(string name) => GameLoop.Current.Get<FontBook>().Get(name);

    /// <summary>Reads a font file; null when the bytes are none.</summary>
    public static Font? Read(byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        return SKTypeface.FromData(data, 0) is { } typeface
            ? new Font(GameLoop.Current.Get<FontBook>(), new Typeface(typeface))
            : null;
    }
}
