/*
 * Copies a text into _plain character by character and hands whatever stands between angle
 * brackets to Take, which either uses it up or leaves it as text. Tags that are open wait in
 * _open; whenever one opens or closes, the current mark is built anew from them and reported
 * through setMark. Positions count in the plain text, not in the source. Nothing is reset after
 * Read, so an instance serves for one text.
 */
using System.Globalization;
using System.Text;
using BrindleCove.Engine.Graphics;

namespace BrindleCove.Engine.UI.Text;

/// <summary>Takes the tags out of a text. What is no tag it knows stays in the text as written.</summary>
internal sealed class MarkupReader(Action<int, TextMark> setMark)
{
    private readonly StringBuilder _plain = new();
    /// <summary>
    /// Holds changes rather than finished marks, so that one can be taken out of the middle and the
    /// others still apply.
    /// </summary>
    private readonly List<(string Tag, Func<TextMark, TextMark> Change)> _open = [];
    private TextMark _mark = new();

    public string Read(string text)
    {
        // The list of marks must begin at 0, even when no tag stands there.
        setMark(0, _mark);
        for (var i = 0; i < text.Length; i++)
        {
            // If the tag is refused, only the '<' is copied and reading goes on right behind it.
            // In "a<b <b>x", "b <b" is refused first, yet the real tag after it is still found.
            var end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            if (end > 0 && Take(text[(i + 1)..end])) i = end;
            else _plain.Append(text[i]);
        }

        return _plain.ToString();
    }

    private bool Take(string tag)
    {
        if (tag.StartsWith('/')) return Close(tag[1..].ToLowerInvariant());

        var equals = tag.IndexOf('=');
        var name = (equals < 0 ? tag : tag[..equals]).Trim().ToLowerInvariant();
        var value = equals < 0 ? "" : tag[(equals + 1)..].Trim().Trim('"', '\'');
        if (name == "sprite") return PlaceSprite(value);
        // A known name with an unreadable value is refused too, so it stays visible as text.
        if (Understand(name, value) is not { } change) return false;

        _open.Add((name, change));
        FollowTags();
        return true;
    }

    private static Func<TextMark, TextMark>? Understand(string name, string value) => name switch
    {
        "b" when value == "" => mark => mark with { Bold = true },
        "i" when value == "" => mark => mark with { Italic = true },
        "link" => mark => mark with { Link = value },
        "color" when ReadColor(value) is { } color => mark => mark with { Color = color },
        "size" when ReadScale(value) is { } scale => mark => mark with { Scale = scale },
        "align" when ReadAlign(value) is { } align => mark => mark with { Align = align },
        _ => null,
    };

    /// <summary>Ends the innermost tag of that name; tags that were opened inside it go on.</summary>
    private bool Close(string name)
    {
        // With <b><i>x</b>y, the y is no longer bold but still italic.
        var place = _open.FindLastIndex(open => open.Tag == name);
        if (place < 0) return name is "b" or "i" or "link" or "color" or "size" or "align"; // it closes nothing, and is no text either

        _open.RemoveAt(place);
        FollowTags();
        return true;
    }

    private bool PlaceSprite(string value)
    {
        // NumberStyles.None takes digits only: a sign or an inner space makes the tag plain text.
        if (!int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var number)) return false;
        // The sprite's mark covers just its placeholder: in "ab<sprite=3>c" it begins at 2, and
        // the former mark returns at 3.
        setMark(_plain.Length, _mark with { Sprite = number });
        _plain.Append(MarkedText.SpritePlace);
        setMark(_plain.Length, _mark);
        return true;
    }

    private void FollowTags()
    {
        // Later tags overwrite earlier ones: size=50% inside size=200% gives 0.5, not 1. Closing
        // the inner one brings 2 back.
        _mark = new();
        foreach (var (_, change) in _open) _mark = change(_mark);
        setMark(_plain.Length, _mark);
    }

    private static Color? ReadColor(string value) => value.ToLowerInvariant() switch
    {
        "white" => Color.White,
        "black" => Color.Black,
        "red" => new Color(1, 0, 0),
        "green" => new Color(0, 1, 0),
        "blue" => new Color(0, 0, 1),
        "yellow" => new Color(1, 0.92f, 0.016f),
        "orange" => new Color(1, 0.5f, 0),
        "purple" => new Color(0.63f, 0.13f, 0.94f),
        ['#', ..] => Color.ReadHex(value),
        _ => null,
    };

    private static float? ReadScale(string value) =>
        value.EndsWith('%') && float.TryParse(value[..^1], NumberStyles.Float, CultureInfo.InvariantCulture, out var percent) && percent > 0
            ? percent / 100
            : null;

    /// <summary>
    /// Only the sideways share of these is used for a line; the height comes from the label's own
    /// alignment.
    /// </summary>
    private static Align? ReadAlign(string value) => value.ToLowerInvariant() switch
    {
        "left" => Align.MiddleLeft,
        "center" => Align.MiddleCenter,
        "right" => Align.MiddleRight,
        _ => null,
    };
}
