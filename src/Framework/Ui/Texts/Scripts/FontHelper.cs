namespace BrindleCove.Framework.Ui.Texts.Scripts;

/// <summary>The font that a script needs beside the game's own.</summary>
/// <param name="BundleName">Holds the font.</param>
/// <param name="FontAssetName">Its name in there.</param>
/// <param name="LineHeight">Of the game's own fonts while the language is active, in percent of the size.</param>
public sealed record FontConfig(string LanguageCode, string BundleName, string FontAssetName, float LineHeight);

/// <summary>Which languages the game's own fonts can't write.</summary>
public static class FontHelper
{
    private static readonly FontConfig[] FontConfigs =
    [
        new("ja", "font_japanese", "MPLUS1p-Bold-ja", 100),
        new("zh", "font_simplified", "NotoSansSC-Bold-zh", 100),
        new("ko", "font_korean", "NotoSansKR-Black-ko", 105.85f),
        new("ru", "font_russian", "Blogger-Sans-Bold-ru", 120),
    ];

    /// <summary>None for a language that needs no other font.</summary>
    public static FontConfig? GetConfig(string languageCode) => Array.Find(FontConfigs, config => config.LanguageCode == languageCode);

    public static List<string> GetUsedLanguageCodes(string bundleName) =>
        [.. FontConfigs.Where(config => config.BundleName == bundleName).Select(config => config.LanguageCode)];
}
