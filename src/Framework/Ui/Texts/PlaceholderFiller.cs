/*
 * Copies a text piece by piece into a builder and puts a value in place of each bracketed name.
 * FillReplacements and SearchReplacementValue call each other, since a value may hold placeholders
 * itself. The nested calls share the idle builders and the list of names in progress, so calls on
 * one instance must not overlap on several threads.
 */
using System.Text;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Ui.Texts;

/// <summary>
/// Fills placeholders such as "[[level]]". Pairs are a flat list: a name, then its value. A value that is a key is
/// translated, and placeholders in it are filled too. A placeholder without a value disappears.
/// </summary>
internal sealed class PlaceholderFiller
{
    private const string Open = "[[";
    private const string Close = "]]";
    private const char MarkupStart = '<';

    /// <summary>
    /// Names stand at even positions, each followed by its value. Adding and removing handle both
    /// together, or Find would take values for names.
    /// </summary>
    private readonly List<string> _globalReplacements = [];
    /// <summary>
    /// A nested call needs its own builder while the outer one is half written.
    /// </summary>
    private readonly Stack<StringBuilder> _stringBuilders = new();
    private readonly List<string> _beingFilled = [];

    public void SetGlobal(string name, string value)
    {
        var index = IndexOfGlobal(name);
        if (index >= 0)
        {
            _globalReplacements[index + 1] = value;
            return;
        }

        _globalReplacements.Add(name);
        _globalReplacements.Add(value);
    }

    public void RemoveGlobal(string name)
    {
        var index = IndexOfGlobal(name);
        if (index >= 0) _globalReplacements.RemoveRange(index, 2);
    }

    public string FillReplacements(Translation translation, string text, IReadOnlyList<string> replacements)
    {
        var start = text.IndexOf(Open, StringComparison.Ordinal);
        if (start < 0) return text;

        var builder = _stringBuilders.TryPop(out var idle) ? idle : new StringBuilder();
        var copied = 0;
        // In "Lv [[level]]!" start is 3 and end is 10, so the name has 10 - 3 - 2 = 5 letters, and
        // copying goes on at 12 with "!".
        while (start >= 0)
        {
            var end = text.IndexOf(Close, start + Open.Length, StringComparison.Ordinal);
            // An opening without a closing stays in the text as written, with all that follows.
            if (end < 0) break;
            builder.Append(text, copied, start - copied);
            builder.Append(SearchReplacementValue(text.AsSpan(start + Open.Length, end - start - Open.Length), translation, replacements));
            copied = end + Close.Length;
            start = text.IndexOf(Open, copied, StringComparison.Ordinal);
        }

        var filled = builder.Append(text, copied, text.Length - copied).ToString();
        _stringBuilders.Push(builder.Clear());
        return filled;
    }

    private string SearchReplacementValue(ReadOnlySpan<char> name, Translation translation, IReadOnlyList<string> replacements)
    {
        if (name.IsEmpty) return "";
        // A caller's pair wins even if its value is empty; the global one isn't asked then.
        var (pairs, index) = (replacements, Find(replacements, name));
        if (index < 0) (pairs, index) = (_globalReplacements, Find(_globalReplacements, name));
        if (index < 0) return "";

        var value = pairs[index + 1];
        if (string.IsNullOrEmpty(value)) return "";
        var key = pairs[index];
        // Returns before translating and filling, so a typed "[[level]]" stays as it is and "<b>"
        // becomes "‹b>". NoName goes on and is looked up as a key.
        if (PlayerPlaceholders.All.Contains(key) && value != WispCommonData.NoName) return value.Replace(MarkupStart, '‹');

        var text = translation.GetLocalizedString(value);

        // A value that leads back to its own placeholder would never end; there it stays as written.
        if (_beingFilled.Contains(key)) return Open + key + Close;
        _beingFilled.Add(key);
        var filled = FillReplacements(translation, text, replacements);
        // Taken off again so that the same name can be filled once more further on in the text.
        _beingFilled.RemoveAt(_beingFilled.Count - 1);
        return filled;
    }

    private int IndexOfGlobal(string name) => Find(_globalReplacements, name);

    private static int Find(IReadOnlyList<string> pairs, ReadOnlySpan<char> name)
    {
        // Looks at names only, case-sensitively, and the first of two equal names wins. Each name
        // needs a value behind it, because the caller reads index + 1.
        for (var i = 0; i < pairs.Count; i += 2)
            if (name.SequenceEqual(pairs[i])) return i;
        return -1;
    }
}
