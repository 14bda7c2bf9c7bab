/*
 * Keeps the loaded translations by language code and resolves a requested code through the
 * language list. LoadPartial fills a gap with the table from the program's resources, and the
 * indexer's setter replaces whatever is stored under a code.
 */
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Framework.Ui.Texts;

/// <summary>The tables that are loaded. A whole table takes the place of a partial one.</summary>
internal sealed class TranslationTables
{
    public const string DefaultLanguageCode = LanguageCodeMapper.DefaultLanguageCode;

    private readonly Dictionary<string, Translation> _translationDict = new(StringComparer.Ordinal);

    public IEnumerable<KeyValuePair<string, Translation>> Loaded => _translationDict;

    public Translation? this[string languageCode]
    {
        get => _translationDict.GetValueOrDefault(languageCode);
        set => _translationDict[languageCode] = value!;
    }

    public Language? GetLanguage(string languageCode, bool fallbackDefault)
    {
        var languages = LanguageList.Current.LanguageDictByCode;
        // Still null if the default language isn't listed either.
        return languages.GetValueOrDefault(languageCode) ?? (fallbackDefault ? languages.GetValueOrDefault(DefaultLanguageCode) : null);
    }

    /// <summary>The table of the language, or of English for a language that isn't listed.</summary>
    public Translation? TryGetTranslation(string languageCode) =>
        GetLanguage(languageCode, true) is { } language ? this[language.LanguageCode] : null;

    public bool LoadPartial(string languageCode)
    {
        // A whole table counts too, so a partial one never overwrites it here.
        if (this[languageCode] != null) return true;
        // Without listed languages TryGetTranslation couldn't resolve any code, so nothing is
        // loaded yet.
        if (LanguageList.Current.LanguageList.Count == 0) return false;
        // A missing or empty resource leaves the dictionary untouched, and a later call tries
        // again.
        if (Assets.Resource<Translation>(BundleNameProvider.ResourceTextTable + languageCode)
            is not { KeyValueList.Count: > 0 } translation) return false;
        translation.IsPartialTranslation = true;
        this[languageCode] = translation;
        return true;
    }
}
