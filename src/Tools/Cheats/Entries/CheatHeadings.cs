/*
 * Builds headings from rich-text tags, so they need a label that reads them.
 */
namespace BrindleCove.Tools.Cheats.Entries;

internal static class CheatHeadings
{
    /// <summary>Large, with a line below.</summary>
    public static string Of(string text) =>
        $"<align=center><size=200%><color=blue>{text}\n----------------------------</color></size></align>";
}
