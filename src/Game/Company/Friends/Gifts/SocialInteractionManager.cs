using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Company.Friends.Gifts;

/// <summary>
/// Small things between friends. With each of them the player can send, ask and take once in each period, and a setting limits to how
/// many they send.
/// </summary>
public sealed class SocialInteractionManager : Manager, IMessageSubscriber
{
    private const string TMPDATA_SYNCER_GIFTING = "gifts";
    private const int UsualSeconds = 86400;
    private const int MostInBatch = 51;

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IFriendManager _friendManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly TmpCounterHelper _giftCounterHelper = null!;
    [Inject] private readonly ExchangeManager _exchangeManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private SocialInteractionData _socialInteractionData = new();
    private int _giftRewardPeriodInSeconds;
    private int _giftRewardLimitPerPeriod;

    public override bool MayWaitForConnection => true;
    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_friendManager, _messageManager, _configurationManager, _inventoryManager];

    public bool IsTradeLimitAvailable() => _socialInteractionData.giftSentDic.Count < _giftRewardLimitPerPeriod;

    /// <summary>It can be a gift, and the player may still send one in this period and has as much as it costs.</summary>
    public bool IsGiftSendable(ExchangeData gift) =>
        IsTradeLimitAvailable() && IsGiftable(gift.Type, gift.SubType) && gift.Value > 0
            && _inventoryManager.GetValue(gift.Type, gift.SubType) >= gift.Value;

    public bool HasGiftSend(string friendId) => _socialInteractionData.giftSentDic.ContainsKey(friendId);
    public bool HasGiftRequested(string friendId) => _socialInteractionData.giftReqestSentDic.ContainsKey(friendId);
    public int SendGiftCount() => _socialInteractionData.giftSentDic.Count;
    public int RequestedGiftCount() => _socialInteractionData.giftReqestSentDic.Count;
    public IReadOnlyList<FriendInfo> GetGiftSendableFriends() =>
        [.. _friendManager.GetAllFriends().Where(friend => !HasGiftSend(friend.Id))];
    public IReadOnlyList<FriendInfo> GetGiftAskableFriends() =>
        [.. _friendManager.GetAllFriends().Where(friend => !HasGiftRequested(friend.Id))];

    /// <summary>Gifts that can be taken now: one of each friend, the newest. Their older ones are thrown away.</summary>
    public IReadOnlyList<WispMessageInfo> GetGiftMessages() => Acceptable(
        WispMessageType.GiftMessage, letter =>
            letter.Message is WispGiftMessage gift && IsGiftable(gift.GiftType, gift.GiftSubType), _socialInteractionData.giftReceivedDic);

    /// <summary>The same for requests. Friends who have got something in this period aren't among them.</summary>
    public IReadOnlyList<WispMessageInfo> GetGiftRequestMessages() =>
        Acceptable(
            WispMessageType.GiftRequestMessage, letter => letter.Message is WispGiftRequestMessage, _socialInteractionData.giftSentDic);

    /// <summary>Gifts and requests that wait for an answer.</summary>
    public int GetTotalGiftMessageCount() => GetGiftMessages().Count + GetGiftRequestMessages().Count;

    /// <summary>The friend gets one piece; the player pays the whole value. False: it can't be sent.</summary>
    /// <param name="callback">Told whether it has gone out. If not, the player has it back.</param>
    public bool SendGift(string friendId, ExchangeData gift, Action<bool> callback)
    {
        if (!IsGiftSendable(gift))
        {
            App.Log(LogKind.Warning, "Gift is not sendable you should disable button and not see this");
            return false;
        }
        if (HasGiftSend(friendId) || !_friendManager.IsFriend(friendId)) return false;
        if (!_exchangeManager.ProcessAtomic(gift.Negative(), LogConstants.SOCIAL_GIFT_SEND, 0))
            return false;
        Note(_socialInteractionData.giftSentDic, friendId);
        var letter = new WispGiftMessage { FriendWispId = friendId, GiftType = gift.Type, GiftSubType = gift.SubType };
        _messageManager.Send(letter, friendId, WispMessageType.GiftMessage, _ =>
        {
            Save();
            callback(true);
        }, _ =>
        {
            _socialInteractionData.giftSentDic.Remove(friendId);
            _exchangeManager.ProcessAtomic(gift, LogConstants.SOCIAL_GIFT_SEND, 0);
            callback(false);
        });
        return true;
    }

    /// <summary>Costs nothing. False: the friend has been asked already, or is none.</summary>
    public bool SendGiftRequest(string friendId, ExchangeData gift) => SendGiftRequest(friendId, gift, Save);

    /// <summary>Batch by batch, from the last friend to the first. If one fails, the friends after it aren't asked.</summary>
    public void SendGiftRequestToAll(IReadOnlyList<FriendInfo> friends, ExchangeData gift)
    {
        var waiting = friends.Where(friend => !HasGiftRequested(friend.Id)).ToList();
        if (waiting.Count == 0 || _userManager.PelkoStatus != PelkoStatus.Online) return;
        _userManager.client!.startBatch();
        foreach (var friend in waiting.TakeLast(MostInBatch).Reverse()) SendGiftRequest(friend.Id, gift, sent: () => { });
        _userManager.client.sendBatchAsync(() =>
        {
            Save();
            SendGiftRequestToAll([.. waiting.SkipLast(MostInBatch)], gift);
        }, _ => { });
    }

    /// <summary>The letter has brought what it should.</summary>
    public void AcceptGift(WispMessageInfo letter)
    {
        Note(_socialInteractionData.giftReceivedDic, letter.senderId!);
        Save();
        _messageManager.RemoveMessage(letter, immediateCheck: true);
        _signalBus.Fire<GiftAcceptedSignal>();
    }

    /// <summary>Answers a request with this gift. The letter stays if that isn't possible.</summary>
    public bool AcceptGiftRequest(WispMessageInfo letter, ExchangeData gift) => SendGift(letter.senderId!, gift, isSent =>
    {
        if (!isSent) return;
        _messageManager.RemoveMessage(letter, immediateCheck: true);
        _signalBus.Fire<GiftRequestAcceptedSignal>();
    });

    /// <summary>As if the next period had begun.</summary>
    public void ResetGiftTempData()
    {
        _socialInteractionData.ResetData();
        Save();
    }

    public override void SaveData(bool isImmediate) => _giftCounterHelper.SetData(_socialInteractionData, _ =>
        LogManager.sendLogEvent("Gifting Synced", LogPriority.LOW, nameof(SocialInteractionManager), nameof(SaveData)));

    public void MessageArrived(IReadOnlyList<WispMessageInfo> letters)
    {
        if (letters.Any(letter => letter.MessageType == WispMessageType.GiftMessage)) _signalBus.Fire<GiftReceivedSignal>();
        if (letters.Any(letter => letter.MessageType == WispMessageType.GiftRequestMessage)) _signalBus.Fire<GiftRequestReceivedSignal>();
    }

    public override void Dispose()
    {
        base.Dispose();
        _userManager.OnWispConnect -= ServerSyncInteractionData;
        CancelSubscription();
        _giftCounterHelper.Dispose();
    }

    protected override IEnumerator InitializeManager()
    {
        if (!_configurationManager.GetBoolConfiguration("social.interaction.enabled", false))
        {
            SetState(ServiceState.Disabled);
            yield break;
        }

        _giftRewardPeriodInSeconds = _configurationManager.GetIntConfiguration("social.interaction.global.period", UsualSeconds);
        _giftRewardLimitPerPeriod = _configurationManager.GetIntConfiguration("social.interaction.global.limit", 1);
        _giftCounterHelper.Initialize(_giftRewardPeriodInSeconds, TMPDATA_SYNCER_GIFTING, () => _socialInteractionData.ResetData());
        var isLoaded = false;
        _giftCounterHelper.Load<SocialInteractionData>(known =>
        {
            _socialInteractionData = SocialInteractionData.FilteredMerge(known, null, IsWithinOnePeriod);
            isLoaded = true;
        }, _ => isLoaded = true);
        if (_userManager.PelkoStatus != PelkoStatus.Online) _userManager.OnWispConnect += ServerSyncInteractionData;
        while (!isLoaded) yield return null;
        Subscribe();
        SetManagerReady();
    }

    /// <summary>From now on it hears of gifts and requests.</summary>
    private void Subscribe() => _messageManager.AddDelegate(this);
    private void CancelSubscription() => _messageManager.RemoveDelegate(this);

    private bool SendGiftRequest(string friendId, ExchangeData gift, Action sent)
    {
        if (HasGiftRequested(friendId) || !_friendManager.IsFriend(friendId)) return false;
        Note(_socialInteractionData.giftReqestSentDic, friendId);
        var letter = new WispGiftRequestMessage { FriendWispId = friendId, GiftType = gift.Type, GiftSubType = gift.SubType };
        _messageManager.Send(letter, friendId, WispMessageType.GiftRequestMessage, _ => sent(),
            _ => _socialInteractionData.giftReqestSentDic.Remove(friendId));
        return true;
    }

    /// <summary>What was done in the last period is forgotten first, or this would go with it.</summary>
    private void Note(Dictionary<string, long> done, string friendId)
    {
        _giftCounterHelper.StartCountDown();
        done[friendId] = Timestamp.GetServerTimeInSeconds();
    }

    // A friend's letter may name anything: neither a level nor a season's pass is a gift.
    private static bool IsGiftable(int type, int subType) => type switch
    {
        ExchangeType.Score => subType is ScoreType.Coin or ScoreType.Gem or ScoreType.Energy,
        ExchangeType.ResourceItem or ExchangeType.PowerUp => subType > 0,
        _ => false,
    };

    // What a clock that was ahead has dated far into the future would else count until then.
    private bool IsWithinOnePeriod(long time) => Math.Abs(Timestamp.GetServerTimeInSeconds() - time) < _giftRewardPeriodInSeconds;

    private void ServerSyncInteractionData()
    {
        _userManager.OnWispConnect -= ServerSyncInteractionData;
        _giftCounterHelper.GetCurrent<SocialInteractionData>(known =>
        {
            _socialInteractionData = SocialInteractionData.FilteredMerge(_socialInteractionData, known, IsWithinOnePeriod);
            _giftCounterHelper.SetData(_socialInteractionData);
        });
    }

    private IReadOnlyList<WispMessageInfo> Acceptable(WispMessageType type, Predicate<WispMessageInfo> isReadable,
        Dictionary<string, long> done)
    {
        var (senders, letters) = (new HashSet<string>(), new List<WispMessageInfo>());
        foreach (var letter in _messageManager.GetMessages(type).Reverse())
        {
            if (!isReadable(letter) || !_friendManager.IsFriend(letter.senderId)) continue;
            if (!senders.Add(letter.senderId!)) _messageManager.RemoveMessage(letter, immediateCheck: false);
            else if (!done.ContainsKey(letter.senderId!)) letters.Add(letter);
        }
        return letters;
    }
}
