using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Clans.Popup.Notices;

/// <summary>Clans can't be reached now.</summary>
public sealed class ClanNotAvailablePopup : BrcBasePopup
{
    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        base.OnClose();
        Data.Callback?.Invoke();
    }
}

/// <summary>How clans work, and who their people are.</summary>
public sealed class ClanGeneralInfoPopup : BrcBasePopup
{
    public override void OnOutsideClick() => PopupManager.Hide(this);
}

/// <summary>The player can't write for a while.</summary>
public sealed class ClanChatBlockedPopup : BrcBasePopup
{
    public override void OnOutsideClick() => PopupManager.Hide(this);
}

/// <param name="letter">Says that the player was sent away.</param>
public sealed class ClanKickedPopupData(WispMessageInfo letter) : PopupData(nameof(ClanKickedPopup), PopupQueueOrders.ClanKick)
{
    public WispMessageInfo Letter => letter;
}

/// <summary>Waits in the queue until the player can be told that they are no member any more. They see a notice in its place.</summary>
public sealed class ClanKickedPopup : GamePopup<ClanKickedPopupData>
{
    private const string Keys = "ui.popup.clan.confirmation.kicked.";

    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly ClanManager _clanManager = null!;

    public override bool PlayOpenCloseSound => false;

    protected override void OnStart()
    {
        if (Data.Letter.State != MessageState.Deleted) // or it was queued twice: as an old letter and as news
        {
            _messageManager.RemoveMessage(Data.Letter, immediateCheck: false);
            if (!_clanManager.HasClan) Tell(); // or they have found another one while this waited
        }
        PopupManager.Hide(this);
    }

    private void Tell() =>
        PopupManager.Show(new ConfirmationPopupData(Keys + "title", Keys + "message", null, Keys + "ok", null) { ComesUnasked = true });
}
