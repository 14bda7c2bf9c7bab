using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Company.Friends.Gifts.Popup;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Company.Friends.Gifts;

/// <summary>Opens, once after the start, what friends have sent: one piece from each, all in one parcel.</summary>
public sealed class SocialGiftReceiveManager : Component, IGreeting
{
    [Inject] private readonly SocialInteractionManager _socialInteractionManager = null!;
    [Inject] private readonly IFriendManager _friendManager = null!;
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly PaymentRecords _paymentRecords = null!;
    [Inject] private readonly RewardGiver _rewardGiver = null!;

    public GreetingOrder Order => GreetingOrder.Gift;

    public void Greet() => StartRoutine(CheckMessagesAndGetReward());

    // Neither the letters nor the friends need be known yet when the player arrives.
    private IEnumerator CheckMessagesAndGetReward()
    {
        while (!_socialInteractionManager.IsReady() || !_messageManager.IsMessagesFetched || _friendManager.GetAllFriends().Count == 0) yield return null;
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
        _rewardGiver.Give(new GiftParcelPopupData { TranslationKey = "Social_Reward_Popup_Title", Rewards = rewards, Senders = senders, ComesUnasked = true });
    }
}
