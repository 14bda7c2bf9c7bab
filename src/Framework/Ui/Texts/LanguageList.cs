using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Ui.Texts;

/// <summary>The languages of the running game, read when they are first asked for.</summary>
internal sealed class LanguageList : EngineSystem
{
    private readonly LanguageCollection _languageCollection =
        JsonSupport.LoadFromResources<LanguageCollection>("PartialTranslations/Languages");

    public static LanguageCollection Current => GameLoop.Current.Get<LanguageList>()._languageCollection;
}
