/*
 * Lets the owner change name, description, emblem and entry rules of the cached clan, with a free
 * and a paid save button of which one shows at a time. Both buttons lead to UpdateClan, which
 * works out the price itself from the name, so the button tapped does not decide it. After a
 * successful answer the coins are settled, waiting requests are dealt with if the clan is now
 * open, and the popup closes.
 */
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Company.Clans.Popup.Forms;

/// <summary>The owner changes their clan. Only another name costs something.</summary>
public sealed class ClanEditPopup : BrcBasePopup
{
    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly ClanMessageManager _clanMessageManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ClanPrice _clanPrice = null!;
    [Inject] private readonly ClanWait _clanWait = null!;

    /// <summary>
    /// The name as stored, not as the title shows it. Both the choice of button and the price
    /// compare with it exactly.
    /// </summary>
    private string _originalName = "";

    public ClanForm Form { get; set; } = null!; // all of these are set by the template
    public Label Title { get; set; } = null!;
    public VelButton UpdateButton { get; set; } = null!;
    public VelButton PaidUpdateButton { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        // The popup needs a cached clan and must not be opened without one.
        var clan = _clanManager.CachedClanData!;
        _originalName = clan.Name ?? "";
        Title.Text = PlayersWords.ToLine(_originalName);
        Form.Show(clan);
        Form.NameInputField.Changed.Add(NameChanged);
        Form.NameInputField.EndEdit.Add(NameEditEnd);
        ShowPrice();
        Listen<InventoryUpdatedSignal>(signal =>
        {
            if (signal.Type == ExchangeType.Score) ShowPrice(); // coins may come while one types
        });
        UpdateButton.Clicked.Add(UpdateClan);
        PaidUpdateButton.Clicked.Add(UpdateClan);
        // Sets the buttons for the first time, since the handler was added after the form was
        // filled and nothing has been typed yet.
        NameChanged(_originalName);
        Listen<ClanLeaveSignal>(CloseIfOpen);
    }

    private void ShowPrice() => _clanPrice.Label(PaidUpdateButton, _clanHelpManager.EditGold);

    private void NameChanged(string text)
    {
        UpdateButton.Object.SetActive(text == _originalName);
        PaidUpdateButton.Object.SetActive(text != _originalName);
    }

    /// <summary>
    /// An emptied field gets the old name back. Blanks alone are not empty here and are left to
    /// IsInputsValid.
    /// </summary>
    private void NameEditEnd(string text)
    {
        if (text == "") Form.NameInputField.Text = _originalName;
    }

    /// <summary>Blanks at the ends make no other name.</summary>
    private void UpdateClan()
    {
        if (!Form.IsInputsValid()) return;
        // This must follow IsInputsValid, which trims the field. With "Cove" as the old name,
        // "Cove " brings up the paid button while typing, but is "Cove" again here and costs 0.
        var price = Form.NameInputField.Text == _originalName ? 0 : _clanHelpManager.EditGold;
        if (!_clanPrice.CanPay(price, BankPopupShowSource.ClanEdit)) return;

        var (change, place) = (Form.CreateClanRequest(), PaidUpdateButton.Transform.Position);
        var answer = _clanWait.Begin();
        // The price is fixed before the request, so Owe and Settle are either both called on
        // success or both left out.
        if (price > 0) _clanPrice.Owe(VelLogConstants.CLAN_PROMOTE, change.name!);
        _clanManager.UpdateClan(_clanManager.ActiveClanID, change, clan =>
        {
            if (price > 0) _clanPrice.Settle(place);
            answer.End();
            OnUpdateSuccess(clan);
        }, answer.Fail);
    }

    private void OnUpdateSuccess(ClanData clan)
    {
        if (clan.JoinMethod == ClanJoinMethods.Open) AcceptAllClanJoinRequests(clan);
        CloseIfOpen();
    }

    /// <summary>Nobody has to wait in front of an open door: whoever suits the clan comes in, as long as there is a chair.</summary>
    private void AcceptAllClanJoinRequests(ClanData clan) => _clanManager.GetClanJoinRequests(requests =>
    {
        // Leaves before a batch is started, so none is opened without anything to send.
        if (requests.Count == 0) return;
        var chairs = ClanConstants.MaxUserCount - clan.MemberCount;
        // The calls in the loop are gathered and go out together with sendBatchAsync, which must
        // therefore come after the loop.
        _userManager.client!.startBatch();
        foreach (var request in requests)
        {
            // A chair is counted only for a request that suits. With 2 chairs and requests A, B, C
            // and D, of which B does not suit, A and C come in, B is rejected without using a
            // chair, and D is rejected because none is left.
            if (request.Suits(clan) && chairs-- > 0)
                _clanManager.AddMember(request.UserId, "",
                    _ => _clanMessageManager.Announce(ClanChatMessageTypes.Join, request.UserId, request.Data?.Name), _ => { });
            else _clanManager.UpdateClanJoinRequest(request, ClanJoinRequestResponseStatus.rejected, _ => { }, _ => { });
        }
        _userManager.client.sendBatchAsync(() => _signalBus.Fire(new ClanUpdateSignal(clan)), _ => { });
    }, useCachedData: true);
}
