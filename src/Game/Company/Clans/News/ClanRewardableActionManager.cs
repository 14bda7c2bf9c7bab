using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Letters;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Company.Clans.News;

/// <summary>
/// Tells the clan what the player has achieved, and keeps what the others have: each of their news brings a small gift, once.
/// </summary>
public sealed class ClanRewardableActionManager : Manager
{
    private const int MostLetters = 15;
    private const float SecondsAfterConnecting = 30;

    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly ClanMessageManager _clanMessageManager = null!;
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly IMessageExpireHandler _expireHandler = null!;
    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly RewardPackManager _rewardPackManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ClanPayments _clanPayments = null!;

    private Dictionary<int, ClanRewardableAction> _actions = [];
    private OfflineClanRewardableActions _unsent = null!; // set by InitializeManager
    private Routine? _sending;

    public bool IsRewardsEnabled { get; private set; }

    /// <summary>For the staff: news wait as if there were no connection.</summary>
    public bool DebugForceOffline { get; set; }

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_remoteConfig, _rewardPackManager, _messageManager, _profileManager, _clanPayments];

    public bool IsOnline() => !DebugForceOffline && _clanManager.IsOnline() && _clanManager.ServiceState == ServiceState.Ready;

    /// <summary><see cref="ClanRewardableAction.Unknown"/> for a type that doesn't exist.</summary>
    public ClanRewardableAction GetClanRewardableAction(int actionType)
    {
        if (_actions.TryGetValue(actionType, out var action)) return action;
        App.Log(LogKind.Error, "Unknown ClanRewardableAction:" + actionType);
        return ClanRewardableAction.Unknown;
    }

    /// <summary>What each of the others gets for it; none if there is nothing to get.</summary>
    public ExchangeData? GetReward(int actionType) =>
        _rewardPackManager.GetRewards(GetClanRewardableAction(actionType).RewardPackName).Find(reward => reward.Value > 0);

    /// <summary>Each of the others gets something for such news. Of those that bring nothing nobody hears.</summary>
    public bool BringsGift(ClanRewardableActionType type) => IsRewardsEnabled && IsValidRewardPack(type);

    private bool IsValidRewardPack(ClanRewardableActionType type) => GetReward((int)type) != null;

    /// <summary>The entry is news that this game understands, and each of the others gets something for it.</summary>
    public bool BringsGift(ClanChatItemData entry) => entry.IsDefinedRewardMessage(BringsGift);

    /// <summary>News that the player can see: their own and those of members. The newest first.</summary>
    public IEnumerable<WispMessageInfo> GetRewardsBefore(double time, int limit) =>
        GetVisible().Where(letter => letter.Timestamp < time).Reverse().Take(limit);

    /// <summary>The same for later times, the oldest first.</summary>
    public IEnumerable<WispMessageInfo> GetRewardsAfter(double time, int limit) =>
        GetVisible().Where(letter => letter.Timestamp > time).Take(limit);

    /// <summary>
    /// The player takes the gift that comes with somebody's news. It is promised here, and theirs as soon as its icon arrives.
    /// </summary>
    /// <returns>None if there is nothing to get.</returns>
    public PromisedReward? Collect(WispMessageInfo letter)
    {
        var news = (WispClanRewardableActionMessage)letter.Message;
        if (_clanPayments.IsPaid(letter.MessageId) || GetReward(news.clanRewardableActionType) is not { } reward) return null;
        var promise = _exchangeManagerWrapper.Commit(reward, VelLogConstants.CLAN_REWARD_MESSAGE_CLAIMED);
        _clanPayments.NotePaid(letter.MessageId, _expireHandler.GetExpireTime(letter.MessageType));
        LogManager.LogAction(VelLogConstants.CLAN_REWARD_MESSAGE_CLAIMED, news.clanRewardableActionType,
            new Dictionary<string, object?> { ["SenderId"] = letter.senderId });
        _messageManager.RemoveMessage(letter, immediateCheck: false);
        return promise;
    }

    /// <summary>For the staff.</summary>
    public void DebugSendReward() => Send(new((int)ClanRewardableActionType.GoldPassActivated, Timestamp.GetServerTimeInSeconds()));

    public override void Dispose()
    {
        _userManager.OnWispConnect -= SendUnsentLater;
        _messageManager.MessageArrived -= TidyUp;
        base.Dispose();
    }

    protected override IEnumerator PreloadAssets() => ReadTable<ClanRewardableActionCollection>(
        actions => _actions = actions.ClanRewardableAction.ToDictionary(action => (int)action.ActionType));

    protected override IEnumerator InitializeManager()
    {
        _unsent = new(_playerPreferences);
        PutAwayOld();
        IsRewardsEnabled = _remoteConfig.GetBool("clan_reward_message_active", false);
        SetManagerReady();
        _userManager.OnWispConnect += SendUnsentLater;
        _messageManager.MessageArrived += TidyUp;
        Listen<ClanRewardableActionSignal>(signal => Send(new(signal.ActionType, Timestamp.GetServerTimeInSeconds())));
        Listen<ClanLeaveSignal>(Forget);
        Listen<ClanJoinSignal>(Forget);
        SendUnsentLater();
        yield break;
    }

    /// <summary>Who is no member has nothing to give.</summary>
    private IEnumerable<WispMessageInfo> GetVisible() => !IsRewardsEnabled ? []
        : GetLetters().TakeLast(MostLetters).Where(letter => _clanManager.CachedMyClanMemberCommonData.ContainsKey(letter.senderId ?? ""));

    private List<WispMessageInfo> GetLetters() =>
        [.. _messageManager.GetMessages(WispMessageType.ClanRewardableActionMessage)
            .Where(letter => !IsOver(letter))];

    /// <summary>The note that it is paid goes after a time, when the letter is too old.</summary>
    private bool IsOver(WispMessageInfo letter) => _clanPayments.IsPaid(letter.MessageId) || _expireHandler.IsTooOld(letter);

    /// <summary>The game may have ended before a letter was removed. The save that it began with knows what was paid.</summary>
    private void PutAwayOld()
    {
        foreach (var letter in _messageManager.GetMessages(WispMessageType.ClanRewardableActionMessage).Where(IsOver))
            letter.State = MessageState.Deleted;
    }

    /// <summary>The oldest news give way. They have brought nothing that a save would have to hold first.</summary>
    private void TidyUp(IReadOnlyList<WispMessageInfo> arrived)
    {
        if (!IsRewardsEnabled) return;
        foreach (var old in GetLetters().SkipLast(MostLetters)) old.State = MessageState.Deleted;
    }

    private void Send(WispClanRewardableActionData news)
    {
        if (!IsOnline() || !IsRewardsEnabled)
        {
            _unsent.Add(news);
            return;
        }

        var message = new WispClanRewardableActionMessage
        {
            clanRewardableActionType = news.ClanRewardableActionType,
            actionTime = news.ActionTime,
            name = _profileManager.GetUsername(),
        };
        _clanMessageManager.SendMessageToClanUsers(
            message, WispMessageType.ClanRewardableActionMessage,
            () => LogManager.LogAction(VelLogConstants.CLAN_REWARD_MESSAGE_SENT, news.ClanRewardableActionType), _ => _unsent.Add(news));
    }

    /// <summary>After a connection there is enough else to do.</summary>
    private void SendUnsentLater()
    {
        _sending?.Stop();
        _sending = StartRoutine(SendUnsent());
    }

    private IEnumerator SendUnsent()
    {
        yield return Wait.RealSeconds(SecondsAfterConnecting);
        yield return Wait.Until(IsOnline); // the clan may take longer

        // Who was let in while the game was closed finds the clan without a signal, and it isn't told of the time before either.
        var joinTime = _clanManager.GetActiveClanMemberInfo()?.JoinTime ?? 0;
        foreach (var news in _unsent.TakeAll(Timestamp.GetServerTimeInSeconds()))
            if (news.ActionTime >= joinTime) Send(news);
    }

    /// <summary>Another clan isn't told what happened in the last one.</summary>
    private void Forget()
    {
        foreach (var letter in GetLetters()) _messageManager.RemoveMessage(letter, immediateCheck: false);
        _unsent.Clear();
    }
}
