namespace BrindleCove.Engine.UI.Text;

/// <summary>A text without its tags, and what they said.</summary>
internal sealed class MarkedText
{
    /// <summary>Stands in the text for a sprite.</summary>
    public const char SpritePlace = '\uFFFC';

    private readonly List<(int Start, TextMark Mark)> _marks = new(1); // most have no tags

    private MarkedText(string text) => Text = text;

    public string Text { get; private set; }

    /// <summary>Each mark holds until the next one; the first begins at 0.</summary>
    public IReadOnlyList<(int Start, TextMark Mark)> Marks => _marks;

    public static MarkedText Plain(string text)
    {
        var marked = new MarkedText(text);
        marked._marks.Add((0, new TextMark()));
        return marked;
    }

    public static MarkedText Read(string text)
    {
        if (!text.Contains('<')) return Plain(text);
        var marked = new MarkedText("");
        marked.Text = new MarkupReader(marked.SetMark).Read(text);
        return marked;
    }

    public TextMark MarkAt(int character)
    {
        var i = _marks.Count - 1;
        while (i > 0 && _marks[i].Start > character) i--;
        return _marks[i].Mark;
    }

    private void SetMark(int start, TextMark mark)
    {
        if (_marks.Count > 0 && _marks[^1].Start == start) _marks.RemoveAt(_marks.Count - 1);
        _marks.Add((start, mark));
    }
}
