/*
 * Fills lines greedily: Cut asks FindEnd how far a line reaches, has Measure size it, and starts
 * the next one there. Lines therefore join without gaps, and spaces and line feeds at an end
 * belong to the line before.
 */
namespace BrindleCove.Engine.UI.Text;

/// <summary>Cuts a shaped text into lines.</summary>
internal static class TextLines
{
    /// <param name="limit">The longest line, in shares of the font size.</param>
    /// <param name="breaksWords">False: answers false as soon as a single word is longer than a line.</param>
    public static bool Cut(ShapedText shaped, float limit, bool breaksWords, List<TextLine> into)
    {
        into.Clear();
        var start = 0;
        while (start < shaped.Text.Length)
        {
            var (end, split) = FindEnd(shaped, start, limit);
            if (split && !breaksWords) return false;
            into.Add(Measure(shaped, start, end));
            start = end;
        }

        // An empty text still gets one line, and "a\n" gets 0 to 2 and an empty one at 2.
        if (into.Count == 0 || shaped.Text[^1] == '\n') into.Add(new TextLine(shaped.Text.Length, shaped.Text.Length, 0, 1));
        return true;
    }

    private static (int End, bool Split) FindEnd(ShapedText shaped, int start, float limit)
    {
        var (width, lastAllowed, lastInNeed) = (0f, -1, -1);
        for (var i = start; i < shaped.Text.Length; i++)
        {
            // A break at the line's own start would give an empty line and an endless loop in Cut.
            var kind = i > start ? shaped.Breaks[i] : Break.Never;
            if (kind == Break.Forced) return (i, false);
            if (kind == Break.Allowed) lastAllowed = i;
            if (kind == Break.InNeed) lastInNeed = i;

            width += shaped.Widths[i];
            // Spaces may hang over the limit. With widths of 0.5 and a limit of 1.2, "ab cd"
            // breaks at 3, and the first line measures 1.
            if (width <= limit || LineBreaker.IsSpace(shaped.Text[i])) continue;
            if (lastAllowed > 0) return (lastAllowed, false);
            if (lastInNeed > 0) return (lastInNeed, true);
        }

        // Also reached when a lone character is too wide and offers no break.
        return (shaped.Text.Length, width > limit && !LineBreaker.IsSpace(shaped.Text[^1]));
    }

    private static TextLine Measure(ShapedText shaped, int start, int end)
    {
        var last = end;
        while (last > start && LineBreaker.IsSpace(shaped.Text[last - 1])) last--;
        var width = 0f;
        for (var i = start; i < last; i++) width += shaped.Widths[i];
        return new TextLine(start, end, width, LargestScale(shaped.Marked, start, end));
    }

    private static float LargestScale(MarkedText marked, int start, int end)
    {
        if (marked.Marks.Count == 1) return marked.Marks[0].Mark.Scale;
        var scale = 0f;
        for (var i = 0; i < marked.Marks.Count; i++)
        {
            // A mark that begins at the line's end, or stops at its start, doesn't count.
            var next = i + 1 < marked.Marks.Count ? marked.Marks[i + 1].Start : int.MaxValue;
            if (marked.Marks[i].Start < end && next > start) scale = Math.Max(scale, marked.Marks[i].Mark.Scale);
        }

        return scale;
    }
}
