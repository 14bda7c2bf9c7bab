namespace BrindleCove.Engine.UI.Text;

/// <summary>A typeface of one weight, and the fonts that stand in for characters it lacks.</summary>
public sealed class Font
{
    private Font(string name) => Name = name;

    public static Font Regular { get; } = new("Roboto-Medium");
    public static Font Bold { get; } = new("Roboto-ExtraBold");
    public static Font Black { get; } = new("Roboto-Black");

    public string Name { get; }

    /// <summary>Asked in order, before the fonts of the system.</summary>
    public IReadOnlyList<Font> Fallbacks { get; set; } = [];

    /// <summary>From one line to the next, in percent of the size.</summary>
    public float LineHeight { get; set; } = 117;
}
