using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Services.BookService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Accounts.Book;

/// <summary>
/// A book with a page for each game on this computer. There is no password: whoever sits here may turn the pages, and the window says so.
/// </summary>
public sealed class HarbourBook : IGamesPlatform
{
    [Inject] private readonly WispConfig _config = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly NewGameWish _newGameWish = null!;

    private string? _token;
    private int _timesAsked;

    /// <summary>It lies beside the backend, and only this computer's can be opened.</summary>
    public bool IsSupported => Uri.TryCreate(_config.Endpoint, UriKind.Absolute, out var address) && address.IsLoopback;

    /// <summary>The number of the open page.</summary>
    public string? UserId { get; private set; }

    public bool IsClosedByPlayer { get; private set; }

    public void Authenticate(bool isSilent, Action<bool> callback)
    {
        _timesAsked++;
        IsClosedByPlayer = false;
        var beginsAnew = !isSilent && _newGameWish.IsMade && UserId != null;
        if (!isSilent) _newGameWish.IsMade = false;
        if (_userManager.client is not { } client) callback(false);
        else if (beginsAnew) Open(null, callback);
        else if (!isSilent) client.BookApi.GetPagesAsync(_config.AppId, pages => LetChoose(pages, callback), _ => callback(false));
        else if (_userManager.GetVendorId(VendorType.ggs) is { Length: > 0 } linked)
            Open(linked.Replace(VendorType.ggs.GetSuffix(), "", StringComparison.Ordinal), callback, new());
        else callback(false);
    }

    public void RequestAccessToken(Action<string?> callback) => callback(_token);
    public void SignOut() => (UserId, _token) = (null, null);

    private void LetChoose(BookPages pages, Action<bool> callback)
    {
        var wasLoading = LoadingPanel.IsLoadingActive;
        LoadingPanel.Hide();
        _popupManager.Show(new HarbourBookPopupData(pages, UserId, Choose, Close));

        void Close()
        {
            IsClosedByPlayer = true;
            callback(UserId != null);
        }

        void Choose(string? id)
        {
            if (wasLoading) LoadingPanel.Show();
            Open(id, callback);
        }
    }

    /// <param name="id">None: a new page.</param>
    /// <param name="pause">Between tries, until the backend manages it. None: there is one try, as the player waits for the answer.</param>
    private void Open(string? id, Action<bool> callback, GrowingPause? pause = null)
    {
        var asked = _timesAsked;
        _userManager.client!.BookApi.OpenPageAsync(_config.AppId, new() { id = id }, page =>
        {
            (UserId, _token) = (page.id, page.token);
            callback(true);
        }, e =>
        {
            LogManager.sendLogWarningEvent("Cannot open a page", LogPriority.HIGH, nameof(HarbourBook), nameof(Open), e.GetExtra());
            if (pause != null && e.MayPass()) _userManager.StartRoutine(OpenLater());
            else callback(false);
        });

        IEnumerator OpenLater()
        {
            yield return Wait.RealSeconds(pause.Next());

            // By now the player may have chosen another page.
            if (asked == _timesAsked) Open(id, callback, pause);
        }
    }
}
