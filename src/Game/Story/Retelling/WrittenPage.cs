namespace BrindleCove.Game.Story.Retelling;

/// <param name="Text">With the colours of its headings.</param>
/// <param name="Drawing">A piece of the interface; empty: none.</param>
public sealed record WrittenPage(string Text, string Drawing = "")
{
    /// <summary>Parts what was told into pages, but never a single line. Each page names its first speaker anew.</summary>
    /// <param name="lines">In their order.</param>
    /// <param name="hasRoom">Whether a text has its place on one page. A single line always has.</param>
    public static List<WrittenPage> Part(IEnumerable<ToldLine> lines, Func<string, bool> hasRoom)
    {
        var pages = new List<WrittenPage>();
        var (page, speaker) = (new WrittenPage(""), "");
        foreach (var line in lines)
        {
            var between = line.Speaker != speaker ? Heading(line.Speaker) + "\n" : line.Drawing != "" ? "\n" : ""; // letters stand apart
            var longer = page.Text + "\n" + between + line.Text;
            if (page.Text == "" || !hasRoom(longer))
            {
                if (page.Text != "") pages.Add(page);
                (page, longer) = (new(""), Heading(line.Speaker) + "\n" + line.Text);
            }

            (page, speaker) = (new(longer, line.Drawing == "" ? page.Drawing : line.Drawing), line.Speaker);
        }

        if (page.Text != "") pages.Add(page);
        return pages;
    }

    public static string Heading(string words) => $"<color=#a5512f>{words}</color>";
}
