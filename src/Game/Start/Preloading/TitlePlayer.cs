using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Start.Preloading;

/// <summary>
/// Says beside "Play" whose game it is: whoever has a page in the harbour book may share this computer. To others it offers such a page.
/// </summary>
public sealed class TitlePlayer : Component
{
    [Inject] private readonly WispConfig _config = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ISocialApiManager _socialApiManager = null!;
    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly PreloaderView _view = null!;

    private readonly GrowingPause _pause = new();
    private bool _isShown;
    private bool _hasBookPages;

    /// <summary>From now on.</summary>
    public void Show()
    {
        _isShown = true;
        Refresh();
    }

    protected override void OnStart()
    {
        _view.SaveProgressButton.Clicked.Add(OnSaveProgressClicked);
        _view.PlayerButton.Clicked.Add(OpenHarbourBook);
        Listen<LanguageChangedSignal>(Refresh); // who has chosen no name is called so in each language
        Listen<NewVendorConnectedSignal>(_ => _view.Remark.AnimateShow("harbourbook.linked"));
        _socialApiManager.OnVendorLoggedIn += OnVendorLoggedIn;
        StartRoutine(_socialApiManager.WaitForReady(OnBackendReady)); // that may be after the title is there
    }

    protected override void OnDestroy() => _socialApiManager.OnVendorLoggedIn -= OnVendorLoggedIn;

    private void OnBackendReady()
    {
        if (_userManager.BrandNewUser) LookForPages();
        Refresh();
    }

    /// <summary>
    /// For who seems to be new: others have played on this computer, or the game has lost its data and takes an old player for a new one.
    /// </summary>
    private void LookForPages() => _userManager.client!.BookApi.GetPagesAsync(_config.AppId, book =>
    {
        _hasBookPages = book.pages?.Count > 0;
        if (this.IsAlive()) Refresh();
    }, e =>
    {
        LogManager.sendLogWarningEvent(
            "Cannot read the pages", LogPriority.HIGH, nameof(TitlePlayer), nameof(LookForPages), e.GetExtra());
        if (e.MayPass() && this.IsAlive()) StartRoutine(LookAgain());
    });

    /// <summary>Without that button they would take their game for lost.</summary>
    private IEnumerator LookAgain()
    {
        yield return Wait.RealSeconds(_pause.Next());
        LookForPages();
    }

    private void OnVendorLoggedIn(VendorType vendor) => Refresh();

    private void OnSaveProgressClicked() => _popupManager.Show(new PopupData("SaveProgressPopup"));

    private void OpenHarbourBook() =>
        _socialApiManager.StartVendorConnection(VendorType.ggs, isSwitch: false, onComplete: null, showLoading: true);

    private void Refresh()
    {
        if (!_isShown) return;
        var isReady = _socialApiManager.IsReady();
        var hasPage = isReady && _socialApiManager.IsAnyVendorConnected();
        // Who is new has no progress yet, but may be looking for their page.
        _view.SaveProgressButton.Object.SetActive(isReady && !hasPage && (!_userManager.BrandNewUser || _hasBookPages));
        _view.PlayerButton.Object.SetActive(hasPage);
        if (!hasPage) return;
        // Without a name of their own they are told where the button leads.
        _view.PlayerButton.Face().Label.Text = _profileManager.ShouldChangeName()
            ? _localizationManager.GetLocalizedString(PreloaderScene.SavedGames)
            : _profileManager.GetShownName();
        _profileManager.SetImageSpriteToCurrentAvatar(_view.PlayerFace);
    }
}
