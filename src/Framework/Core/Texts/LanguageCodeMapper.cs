namespace BrindleCove.Framework.Core.Texts;

/// <summary>Names the language of the device as the server and the translations do.</summary>
public static class LanguageCodeMapper
{
    public const string DefaultLanguageCode = "en";

    private static readonly HashSet<string> Codes =
    [
        "af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl", "en", "et", "fo", "fi", "fr", "de", "el", "he", "hu", "is",
        "id", "it", "ja", "ko", "lv", "lt", "nb", "pl", "pt", "ro", "ru", "sr", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi",
    ];

    /// <summary>English for a language that has no code here.</summary>
    public static string GetApplicationLanguageCode() => GetCode(App.Device.Language);

    /// <param name="culture">As systems write it: "de", "de-AT", "zh-Hant-TW", "pt_BR.UTF-8".</param>
    private static string GetCode(string culture)
    {
        var parts = culture.Split('-', '_', '.');
        return parts[0].ToLowerInvariant() switch
        {
            "zh" when !parts.Contains("Hans") && parts.Any(part => part is "Hant" or "TW" or "HK" or "MO") => "hk",
            "no" or "nn" => "nb",
            "hr" or "bs" or "sh" => "sr",
            var code when Codes.Contains(code) => code,
            _ => DefaultLanguageCode,
        };
    }
}
