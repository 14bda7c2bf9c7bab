using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.Loading;

/// <summary>Shows one hint after the other while the game loads. Every text whose key begins with "preloader.tip" is one.</summary>
public sealed class PreloaderTip : Component
{
    [Inject] private LocalizationManager _localizationManager = null!;
    [Inject] private ConfigurationManager _configurationManager = null!;

    public LocalizationLabelBase LabelUI = null!; // set by the template

    protected override void OnStart() => StartRoutine(ShowTips());

    private IEnumerator ShowTips()
    {
        var keys = _localizationManager.GetLocalizationKeysWithPrefix("preloader.tip") ?? [];
        if (keys.Count == 0) yield break;
        keys.Shuffle();

        yield return _configurationManager.WaitForReady(null);
        var period = _configurationManager.GetIntConfiguration("Preloader.Hint.Change.Duration", 4);
        for (var index = 0; ; index++)
        {
            LabelUI.SetLocalizationTextKey(keys[index % keys.Count]);
            yield return Wait.Seconds(period);
        }
    }
}
