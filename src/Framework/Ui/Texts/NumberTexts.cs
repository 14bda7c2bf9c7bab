using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Framework.Ui.Texts;

public static class NumberTexts
{
    /// <summary>As the player's language writes it: "1,300" in English, "1.300" in German.</summary>
    public static string GetLocalizedNumber(this LocalizationManager texts, double number, string format = "N0") =>
        number.ToString(format, CultureInfoExtensions.TryGetCultureInfo(texts.ActiveLanguage));
}
