namespace BrindleCove.Framework.Ui.Kit.Paint;

/// <summary>The ribbon that a window bears its title on.</summary>
public enum RibbonColor
{
    /// <summary>Most windows.</summary>
    Coral,

    /// <summary>Questions and explanations.</summary>
    Teal,

    /// <summary>Gifts, success and news.</summary>
    Gold,

    /// <summary>Friends and clans, the pass of the season, the cards of the cave.</summary>
    Purple,
}

internal static class Ribbons
{
    public static string PieceOf(RibbonColor color) => color switch
    {
        RibbonColor.Coral => "ribbon",
        RibbonColor.Teal => "ribbon-teal",
        RibbonColor.Gold => "ribbon-gold",
        _ => "ribbon-purple",
    };

    public static Color LineOf(RibbonColor color) => color switch
    {
        RibbonColor.Coral => Ink.OnCoral,
        RibbonColor.Teal => Ink.OnTeal,
        RibbonColor.Gold => Ink.OnGold,
        _ => Ink.OnPurple,
    };
}
