using System.Text.RegularExpressions;

namespace BrindleCove.Tools.Cheats.Overlay.Widgets;

/// <summary>A text of an entry as it is drawn: in colours that can be read here, and with a line where it has hyphens.</summary>
public readonly partial record struct CheatText(string Text, bool HasLine)
{
    public bool IsHeading => HasLine && Text != "";

    public static CheatText Read(string? text, string blue)
    {
        var colored = (text ?? "").Replace("<color=blue>", $"<color={blue}>", StringComparison.Ordinal);
        var bare = Hyphens().Replace(colored, "");
        return new(bare, bare.Length < colored.Length);
    }

    [GeneratedRegex(@"\n? *-{10,}")]
    private static partial Regex Hyphens();
}
