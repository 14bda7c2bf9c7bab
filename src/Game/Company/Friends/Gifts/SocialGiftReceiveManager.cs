using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Company.Friends.Gifts.Popup;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Company.Friends.Gifts;

/// <summary>
/// Opens, once after the start, what friends have sent: one piece from each, all in one parcel. It waits until the player wants company,
/// for the computer plays these friends.
/// </summary>
public sealed class SocialGiftReceiveManager : Component, IGreeting
{
    private const string Title = "Social_Reward_Popup_Title";

    /// <summary>Whoever has no friends yet, or wants no company, waits for as long as they play.</summary>
    private const float SecondsBetweenLooks = 0.5f;

    [Inject] private readonly SocialInteractionManager _socialInteractionManager = null!;
    [Inject] private readonly IFriendManager _friendManager = null!;
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly PaymentRecords _paymentRecords = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly CompanySwitch _companySwitch = null!;
    [Inject] private readonly RewardSettler _rewardSettler = null!;

    /// <summary>What the parcel brings. It may still wait for a quiet moment.</summary>
    private IReadOnlyList<PromisedReward> _gifts = [];

    public GreetingOrder Order => GreetingOrder.Gift;

    public void Greet()
    {
        Listen<CompanySwitchedSignal>(DropUnwanted);
        StartRoutine(CheckMessagesAndGetReward());
    }

    // Neither the letters nor the friends need be known yet when the player arrives.
    private IEnumerator CheckMessagesAndGetReward()
    {
        yield return _socialInteractionManager.WaitForTerminalState(null);
        if (!_socialInteractionManager.IsReady()) yield break;
        while (!_companySwitch.IsOn || !_messageManager.IsMessagesFetched || _friendManager.GetAllFriends().Count == 0)
            yield return Wait.RealSeconds(SecondsBetweenLooks);
        var letters = _socialInteractionManager.GetGiftMessages();
        Open([.. letters.Where(letter => !_paymentRecords.IsDelivered(letter.MessageId))]);

        // Only now, for it saves the game: no save may say that a gift has come, and not hold it.
        foreach (var letter in letters) _socialInteractionManager.AcceptGift(letter);
    }

    private void Open(IReadOnlyList<WispMessageInfo> letters)
    {
        if (letters.Count == 0) return;
        var gifts = letters.Select(letter => (WispGiftMessage)letter.Message);
        _gifts = _exchangeManagerWrapper.Commit(
            [.. gifts.Select(gift => new ExchangeData(gift.GiftType, gift.GiftSubType, 1))], reasonId: 0, title: Title);
        foreach (var letter in letters) _paymentRecords.NoteDelivery(letter.MessageId);
        _popupManager.Queue(new GiftParcelPopupData
        {
            TranslationKey = Title,
            Promises = _gifts,
            Senders = [.. letters.Select(letter => letter.senderId!)],
            ComesUnasked = true,
        });
    }

    /// <summary>Whoever wants no company any more gets what is in the parcel without a word of its senders.</summary>
    private void DropUnwanted()
    {
        if (!_companySwitch.IsOn) _rewardSettler.SettleUnseen(nameof(GiftParcelPopup), _gifts);
    }
}
