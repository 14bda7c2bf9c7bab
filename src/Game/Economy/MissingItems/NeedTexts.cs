/*
 * Writes amounts as rich text with a colour tag, in the invariant culture, so that the player's
 * language doesn't change them.
 */
using System.Globalization;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.MissingItems;

/// <summary>How held and needed amounts are written.</summary>
internal static class NeedTexts
{
    /// <summary>
    /// The mask drops alpha and X6 keeps leading zeros: FF00A040 becomes 00A040. Colored adds the
    /// hash sign.
    /// </summary>
    public static string ColorOf(Color color) => (color.ToArgb() & 0xffffff).ToString("X6", CultureInfo.InvariantCulture);

    /// <summary>Of money only the price is written.</summary>
    public static string Of(ExchangeData needed, int held, string color) =>
        needed.Type == ExchangeType.Score ? Colored(needed.Value, color) : HeldOf(needed, held, color);

    /// <summary>
    /// Only the held part is coloured, as the 3 in 3/10.
    /// </summary>
    public static string HeldOf(ExchangeData needed, int held, string color) =>
        string.Create(CultureInfo.InvariantCulture, $"{Colored(held, color)}/{needed.Value}");

    private static string Colored(int value, string color) => string.Create(CultureInfo.InvariantCulture, $"<color=#{color}>{value}</color>");
}
