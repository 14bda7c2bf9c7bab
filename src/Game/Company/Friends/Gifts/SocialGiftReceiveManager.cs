using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Company.Friends.Gifts.Popup;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Company.Friends.Gifts;

/// <summary>Opens, once after the start, what friends have sent: one piece from each, all in one parcel.</summary>
public sealed class SocialGiftReceiveManager : Component, IGreeting
{
    private const string Title = "Social_Reward_Popup_Title";

    [Inject] private readonly SocialInteractionManager _socialInteractionManager = null!;
    [Inject] private readonly IFriendManager _friendManager = null!;
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly PaymentRecords _paymentRecords = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public GreetingOrder Order => GreetingOrder.Gift;

    public void Greet() => StartRoutine(CheckMessagesAndGetReward());

    // Neither the letters nor the friends need be known yet when the player arrives.
    private IEnumerator CheckMessagesAndGetReward()
    {
        while (!_socialInteractionManager.IsReady() || !_messageManager.IsMessagesFetched || _friendManager.GetAllFriends().Count == 0)
            yield return null;
        var (rewards, senders) = (new List<ExchangeData>(), new List<string>());
        foreach (var letter in _socialInteractionManager.GetGiftMessages())
        {
            if (!_paymentRecords.IsDelivered(letter.MessageId))
            {
                var gift = (WispGiftMessage)letter.Message;
                rewards.Add(new ExchangeData(gift.GiftType, gift.GiftSubType, 1));
                senders.Add(letter.senderId!);
                _paymentRecords.NoteDelivery(letter.MessageId);
            }
            _socialInteractionManager.AcceptGift(letter);
        }
        if (rewards.Count == 0) yield break;
        var promises = _exchangeManagerWrapper.Commit(rewards, reasonId: 0, title: Title);
        _popupManager.Queue(
            new GiftParcelPopupData { TranslationKey = Title, Promises = promises, Senders = senders, ComesUnasked = true });
    }
}
