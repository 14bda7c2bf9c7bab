using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Framework.Ui.Texts;

public static class NumberTexts
{
    /// <summary>As the player's language writes it: "1,300" in English, "1.300" in German.</summary>
    public static string GetLocalizedNumber(this LocalizationManager texts, double number, string format = "N0") =>
        number.ToString(format, CultureInfoExtensions.TryGetCultureInfo(texts.ActiveLanguage));

    /// <summary>
    /// "25%" in English, "25 %" in German, where no line ends before the sign. Arabic writes a sign of its own, which the fonts lack.
    /// </summary>
    public static string GetLocalizedPercent(this LocalizationManager texts, float share) =>
        texts.GetLocalizedNumber(share, "P0").Replace('\u066A', '%').Replace(' ', '\u00a0');
}
