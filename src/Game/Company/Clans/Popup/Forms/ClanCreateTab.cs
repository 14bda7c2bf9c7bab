/*
 * Runs the tab where a player founds a clan and pays for it in coins. A tap on the button goes
 * through Create, which checks the form and the coins, then NameEditPopup.AskFirst, which is
 * handed CreateNow to go on with. CreateNow notes the price as owed, sends the request and settles
 * only when the clan exists. The inputs themselves belong to ClanForm.
 */
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Company.Clans.Popup.Forms;

/// <summary>The player starts a clan of their own.</summary>
public sealed class ClanCreateTab : Component
{
    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly ClanMessageManager _clanMessageManager = null!;
    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ClanPrice _clanPrice = null!;
    [Inject] private readonly ClanWait _clanWait = null!;

    public ClanForm Form { get; set; } = null!; // all of these are set by the template
    public VelButton CreateButton { get; set; } = null!;
    public VelButton InfoButton { get; set; } = null!;

    protected override void OnStart()
    {
        // Null makes the form start as a new clan: no name, a random emblem, open to everybody.
        Form.Show(null);
        ShowPrice();
        Listen<InventoryUpdatedSignal>(signal =>
        {
            if (signal.Type == ExchangeType.Score) ShowPrice(); // coins may come while one types
        });
        CreateButton.Clicked.Add(Create);
        InfoButton.Clicked.Add(OnInfoClick);
    }

    private void OnInfoClick() => _popupManager.Show<ClanGeneralInfoPopup>();

    private void ShowPrice() => _clanPrice.Label(CreateButton, _clanHelpManager.CreateGold);

    private void Create()
    {
        // The form comes first, so a missing name is pointed out before the bank can come up for
        // missing coins.
        if (Form.IsInputsValid() && _clanPrice.CanPay(_clanHelpManager.CreateGold, BankPopupShowSource.ClanCreate))
            NameEditPopup.AskFirst(_profileManager, _popupManager, CreateNow);
    }

    private void CreateNow()
    {
        // The form is read here and not in Create, so the request holds what stands there once
        // AskFirst goes on. The button's place is taken now, because the answer comes later, when
        // the button may be gone.
        var (clan, place) = (Form.CreateClanRequest(), CreateButton.Transform.Position);
        var answer = _clanWait.Begin();
        // Owe has to come before the request, as Settle in the success callback takes no price and
        // relies on what was noted here.
        _clanPrice.Owe(VelLogConstants.CLAN_CREATE, clan.name!);
        _clanManager.CreateClan(
            clan.name!, clan.description!, clan.howToJoin!.ToClanJoinEnum(), clan.country ?? "", clan.language!, clan.emblem!,
            clan.requirements!, _ =>
            {
                OnCreateSuccess(place);
                answer.End();
            }, answer.Fail);
    }

    /// <param name="place">From where the coins are seen to go.</param>
    private void OnCreateSuccess(Vector3 place)
    {
        _clanPrice.Settle(place);
        // Without member info there is nobody to announce, but the price is settled all the same.
        if (_clanManager.GetActiveClanMemberInfo() is { } myself)
            _clanMessageManager.Announce(ClanChatMessageTypes.Join, myself.UserId, _profileManager.GetUsername());
    }
}
