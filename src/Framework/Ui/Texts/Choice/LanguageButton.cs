/*
 * Switches the game to one language on a click, and first fetches its font and text bundles if the
 * font still requires a download. Show binds the button to its language once the template has set
 * the parts. Choose decides anew from the present state on each call: the wait for the internet
 * check and a successful fetch both end by calling it again. The icon follows
 * LanguageChangedSignal, so the button chosen before loses its mark too.
 */
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts.Scripts;

namespace BrindleCove.Framework.Ui.Texts.Choice;

/// <summary>One language to choose. What it needs is fetched first.</summary>
public sealed class LanguageButton : Component
{
    [Inject] private LocalizationManager _localizationManager = null!;
    [Inject] private ConnectionManager _connectionManager = null!;
    [Inject] private PopupManager _popupManager = null!;
    [Inject] private IAssetLoader _assetLoader = null!;

    private Language _language = new(); // the right one comes with Show
    private bool _isWaiting;

    public Label Text = null!; // all of these are set by the template
    public SceneObject SelectedIcon = null!;
    public VelButton Button = null!;

    public void Show(Language language)
    {
        _language = language;
        Text.Text = language.Name;
        Refresh();
    }

    protected override void OnCreate()
    {
        Button.Clicked.Add(Choose);
        Listen<LanguageChangedSignal>(Refresh);
    }

    // The wait ends with the object, and nobody else would take the panel away.
    protected override void OnDisable() => ShowWaiting(false);

    private void ShowWaiting(bool on)
    {
        // Keeps Show and Hide of the panel in pairs: without it, disabling a button that isn't
        // waiting would hide a panel shown for something else.
        if (_isWaiting == on) return;
        _isWaiting = on;
        if (on) LoadingPanel.Show();
        else LoadingPanel.Hide();
    }

    private void Refresh() => SelectedIcon.SetActive(_language.LanguageCode == _localizationManager.ActiveLanguage);

    private void Choose()
    {
        // A language without a font config has no font to wait for and changes at once.
        if (FontHelper.GetConfig(_language.LanguageCode) is not { } font || !_assetLoader.IsDownloadRequired(font.BundleName))
        {
            _localizationManager.ChangeLanguage(_language.LanguageCode);
            return;
        }

        switch (_connectionManager.InternetStatus)
        {
            case InternetReachability.Checking:
                ShowWaiting(true);
                StartRoutine(_connectionManager.WaitForInternetCheck(_ =>
                {
                    // Comes before Choose, which may need to show the panel again.
                    ShowWaiting(false);
                    Choose();
                }));
                break;
            case InternetReachability.Internet:
                Fetch(font.BundleName, BundleNameProvider.Texts + _language.LanguageCode);
                break;
        }
    }

    /// <summary>
    /// The texts are asked for only once the font request has answered. By then the button may be
    /// gone, hence IsAlive before anything is touched. If either bundle failed, the language stays
    /// as it is.
    /// </summary>
    private void Fetch(string fontBundle, string textBundle) =>
        _assetLoader.PrefetchAssetBundle(fontBundle, hasFont => _assetLoader.PrefetchAssetBundle(textBundle, hasTexts =>
        {
            if (!hasFont || !hasTexts || !this.IsAlive()) return;
            if (_popupManager.IsOpen<DownloadingPopup>()) _popupManager.Hide<DownloadingPopup>();
            Choose();
        }));
}
