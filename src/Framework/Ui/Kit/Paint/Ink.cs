namespace BrindleCove.Framework.Ui.Kit.Paint;

/// <summary>The colours of letters and of the lines round them.</summary>
public static class Ink
{
    public static readonly Color Paper = Color.FromHex("#6b3a2a");
    public static readonly Color Hint = Color.FromHex("#a0623a");
    public static readonly Color Faint = Color.FromHex("#b98656"); // what is empty, or only said by the way
    public static readonly Color Enough = Color.FromHex("#3f8f2f");
    public static readonly Color Lacking = Color.FromHex("#d23f45");

    // Each line is the darkest colour of the ground it stands on.
    public static readonly Color OnWood = Color.FromHex("#5a2c2e");
    public static readonly Color OnPicture = Color.FromHex("#4b2a2c");
    public static readonly Color OnCoral = Color.FromHex("#7d2236");
    public static readonly Color OnTeal = Color.FromHex("#17405e");
    public static readonly Color OnGold = Color.FromHex("#8a4320");
    public static readonly Color OnPurple = Color.FromHex("#42206b");
    public static readonly Color OnCounter = Color.FromHex("#123a54");
    public static readonly Color OnStar = Color.FromHex("#1d4f91");
    public static readonly Color OnGreen = Color.FromHex("#1e5a2c");
    public static readonly Color OnBlue = Color.FromHex("#173f7d");
    public static readonly Color OnRed = Color.FromHex("#6d1d3c");
    public static readonly Color OnGrey = Color.FromHex("#524d66");

    /// <summary>The line that white letters on colour need, with its drop of shadow.</summary>
    public static Outline Line(Color color) => new(color, 0.17f, 0.07f);
}
