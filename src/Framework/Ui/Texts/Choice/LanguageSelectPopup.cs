using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Texts.Choice;

/// <summary>Lets the player choose a language.</summary>
public sealed class LanguageSelectPopup : BrcBasePopup
{
    /// <summary>
    /// Whoever adds a language that players can choose names it here, too. The second list looks needless, but is meant so: no other
    /// language gets a button, even if the content has it.
    /// </summary>
    private static readonly string[] Offered = ["en", "tr", "es", "de", "fr", "it", "pt", "nl", "ru", "ja", "ko", "zh"];

    [Inject] private LocalizationManager _localizationManager = null!;

    public RectTransform LanguagesList = null!; // both are set by the template
    public Template<LanguageButton> ButtonTemplate = null!;

    public static bool Offers(string languageCode) => Offered.Contains(languageCode);

    public void Close() => PopupManager.Hide(this);
    public override void OnOutsideClick() => Close();

    protected override void OnStart()
    {
        foreach (var language in _localizationManager.GetLanguages())
            if (Offers(language.LanguageCode)) ButtonTemplate.Create(LanguagesList).Show(language);
    }
}
