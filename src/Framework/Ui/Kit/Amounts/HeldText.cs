using System.Globalization;

namespace BrindleCove.Framework.Ui.Kit.Amounts;

/// <summary>How much there is of what is needed, for labels with markup.</summary>
public static class HeldText
{
    /// <summary>"3/12", with the first number in the colour that says whether it is enough.</summary>
    public static string Of(int held, int needed) => Of(held, needed, ColorOf(held >= needed));

    public static string Of(int held, int needed, Color color) =>
        string.Create(CultureInfo.InvariantCulture, $"{Colored(held, color)}/{needed}");
    public static string Colored(int number, Color color) =>
        string.Create(CultureInfo.InvariantCulture, $"<color=#{HexOf(color)}>{number}</color>");
    public static string HexOf(Color color) => (color.ToArgb() & 0xffffff).ToString("x6", CultureInfo.InvariantCulture);
    public static Color ColorOf(bool isEnough) => isEnough ? Ink.Enough : Ink.Lacking;
}
