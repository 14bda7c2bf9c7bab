namespace BrindleCove.Framework.Ui.Texts.Colors;

/// <summary>What the colour of a text says.</summary>
public enum TextColorType
{
    /// <summary>Lacking.</summary>
    Red = 0,

    /// <summary>Enough.</summary>
    Green = 1,
    White = 2,

    /// <summary>Plain text on paper.</summary>
    DefaultBrown = 3,
}
