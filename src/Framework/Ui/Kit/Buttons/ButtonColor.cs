namespace BrindleCove.Framework.Ui.Kit.Buttons;

/// <summary>What a button is for shows in its colour, and one green button stands out.</summary>
public enum ButtonColor
{
    /// <summary>Do it, collect.</summary>
    Green,

    /// <summary>Pay gems, go faster, choose how many. On the title: look after one's game before one plays.</summary>
    Blue,

    /// <summary>Give up, delete, stop.</summary>
    Red,

    /// <summary>Not now: the player doesn't want to, or can't yet.</summary>
    Grey,

    /// <summary>Leads elsewhere, or does something by the way. Also for gems, as long as the player wants no offers.</summary>
    Wood,
}

internal static class ButtonColors
{
    public static string PieceOf(ButtonColor color) => color switch
    {
        ButtonColor.Green => "button-green",
        ButtonColor.Blue => "button-blue",
        ButtonColor.Red => "button-red",
        ButtonColor.Grey => "button-grey",
        _ => "button-wood",
    };

    public static Color LineOf(ButtonColor color) => color switch
    {
        ButtonColor.Green => Ink.OnGreen,
        ButtonColor.Blue => Ink.OnBlue,
        ButtonColor.Red => Ink.OnRed,
        ButtonColor.Grey => Ink.OnGrey,
        _ => Ink.OnWood,
    };
}
