namespace BrindleCove.Engine.UI.Text;

/// <summary>The fonts that come with the program.</summary>
public static class Fonts
{
    /// <summary>Titles, numbers, buttons, names.</summary>
    public const string Black = "Roboto-Black";

    /// <summary>Sentences.</summary>
    public const string ExtraBold = "Roboto-ExtraBold";

    /// <summary>What somebody has written by hand.</summary>
    public const string Hand = "Caveat-Bold";
}
