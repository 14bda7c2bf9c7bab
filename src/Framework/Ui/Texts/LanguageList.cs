using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Ui.Texts;

/// <summary>The languages of the running game, read when they are first asked for.</summary>
internal sealed class LanguageList : EngineSystem
{
    public static LanguageCollection Current => GameLoop.Current.Get<LanguageList>().Collection;

    private LanguageCollection Collection { get; } = JsonSupport.LoadFromResources<LanguageCollection>("PartialTranslations/Languages");
}
