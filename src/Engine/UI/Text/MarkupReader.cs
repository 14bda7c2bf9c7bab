using System.Globalization;
using System.Text;
using BrindleCove.Engine.Graphics;

namespace BrindleCove.Engine.UI.Text;

/// <summary>Takes the tags out of a text. What is no tag it knows stays in the text as written.</summary>
internal sealed class MarkupReader(Action<int, TextMark> setMark)
{
    private readonly StringBuilder _plain = new();
    private readonly Stack<(string Tag, TextMark Before)> _open = [];
    private TextMark _mark = new();

    public string Read(string text)
    {
        setMark(0, _mark);
        for (var i = 0; i < text.Length; i++)
        {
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
        if (Open(name, value) is not { } mark) return false;

        _open.Push((name, _mark));
        Set(mark);
        return true;
    }

    private TextMark? Open(string name, string value) => name switch
    {
        "b" when value == "" => _mark with { Bold = true },
        "i" when value == "" => _mark with { Italic = true },
        "link" => _mark with { Link = value },
        "color" when ReadColor(value) is { } color => _mark with { Color = color },
        "size" when ReadScale(value) is { } scale => _mark with { Scale = scale },
        "align" when ReadAlign(value) is { } align => _mark with { Align = align },
        _ => null,
    };

    /// <summary>Ends the innermost tag of that name; tags that were opened inside it go on.</summary>
    private bool Close(string name)
    {
        if (name is not ("b" or "i" or "link" or "color" or "size" or "align")) return false;
        if (!IsOpen(name)) return true;

        var inner = new Stack<(string Tag, TextMark Mark)>();
        var current = _mark;
        while (_open.Peek().Tag != name)
        {
            var (tag, before) = _open.Pop();
            inner.Push((tag, current));
            current = before;
        }

        var mark = _open.Pop().Before;
        foreach (var (tag, opened) in inner)
        {
            _open.Push((tag, mark));
            mark = CopyPart(tag, opened, mark);
        }

        Set(mark);
        return true;
    }

    private bool IsOpen(string name)
    {
        foreach (var open in _open)
        {
            if (open.Tag == name) return true;
        }

        return false;
    }

    private static TextMark CopyPart(string tag, TextMark from, TextMark to) => tag switch
    {
        "b" => to with { Bold = true },
        "i" => to with { Italic = true },
        "link" => to with { Link = from.Link },
        "color" => to with { Color = from.Color },
        "size" => to with { Scale = from.Scale },
        _ => to with { Align = from.Align },
    };

    private bool PlaceSprite(string value)
    {
        if (!int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var number)) return false;
        setMark(_plain.Length, _mark with { Sprite = number });
        _plain.Append(MarkedText.SpritePlace);
        setMark(_plain.Length, _mark);
        return true;
    }

    private void Set(TextMark mark)
    {
        _mark = mark;
        setMark(_plain.Length, mark);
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

    private static Align? ReadAlign(string value) => value.ToLowerInvariant() switch
    {
        "left" => Align.MiddleLeft,
        "center" => Align.MiddleCenter,
        "right" => Align.MiddleRight,
        _ => null,
    };
}
