namespace BrindleCove.Framework.Ui.Texts;

/// <summary>The language as it is remembered outside the save, so that the first screen can use it.</summary>
internal static class LanguagePreference
{
    private const string PrefKeyLanguage = "Language";
    private const string PrefKeyIsFallbackLanguage = "Vel.LocalizationManager.IsFallbackTranslation";

    public static string? Language => Preferences.Has(PrefKeyLanguage) ? Preferences.GetText(PrefKeyLanguage) : null;

    public static FallbackStatus Fallback
    {
        get => (FallbackStatus)Preferences.GetInt(PrefKeyIsFallbackLanguage);
        set => Preferences.Set(PrefKeyIsFallbackLanguage, (int)value);
    }

    public static void Store(string languageCode)
    {
        Preferences.Set(PrefKeyLanguage, languageCode);
        Preferences.Flush();
    }
}
