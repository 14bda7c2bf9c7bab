namespace BrindleCove.Engine.Graphics;

/// <summary>
/// What can be set on a <see cref="Material"/>. Masks count from the lower left corner of what is drawn, (0, 0), to the upper right one,
/// (1, 1).
/// </summary>
public static class MaterialKeys
{
    /// <summary>Multiplied into what is drawn, by every effect. For Outline it is the colour of the line.</summary>
    public const string Color = "_Color";

    /// <summary>
    /// In pixels of the picture: how wide an Outline is, and how far Blur and Backlight reach. CircleMask cuts out a disc whose radius is
    /// this share of the width, and FadeMask fades towards the sides: x and y are the shares of its borders.
    /// </summary>
    public const string Size = "_Size";

    /// <summary>Multiplied into the picture that Blur has made.</summary>
    public const string BlurTint = "_BlurTint";

    /// <summary>Of Backlight: x and y are the way to the sun behind it.</summary>
    public const string Sun = "_Sun";

    /// <summary>Of Backlight: the colour of the edge on the side of the sun.</summary>
    public const string Light = "_Light";

    /// <summary>Of Backlight: the colour of the other edge.</summary>
    public const string Shade = "_Shade";

    /// <summary>When the light of Shine begins to run over an image, in unscaled seconds.</summary>
    public const string InitialTime = "_InitialTime";

    /// <summary>Of CircleMask: the middle of the disc.</summary>
    public const string Position = "_Position";

    /// <summary>Of RectangleMask: x and y are the left and the right edge of what it cuts out.</summary>
    public const string HorizontalEdge = "_HorizontalEdge";

    /// <summary>Of RectangleMask: x and y are the lower and the upper edge of what it cuts out.</summary>
    public const string VerticalEdge = "_VerticalEdge";

    /// <summary>Of RectangleMask: how soft its rim is.</summary>
    public const string Margin = "_Margin";

    /// <summary>Of ProgressBar: the share, from 0 to 1, that remains from the left.</summary>
    public const string FillPercentage = "_Fillpercentage";
}
