using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Ui.Texts;

/// <summary>The languages in the order in which the player chooses among them. Ships with the program.</summary>
public sealed class LanguageCollection : ISerializationHooks
{
    public List<Language> LanguageList = [];

    [JsonIgnore] public Dictionary<string, Language> LanguageDictByCode = [];

    public void OnAfterDeserialize()
    {
        LanguageDictByCode.Clear();
        foreach (var language in LanguageList)
            if (!LanguageDictByCode.TryAdd(language.LanguageCode, language))
                App.Log(LogKind.Error, "LanguageCollection --> Same Key -->" + language.LanguageCode);
    }

    public bool HasLanguageSupport(string languageCode) => LanguageDictByCode.ContainsKey(languageCode);
}
