using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Track;
using BrindleCove.Game.Live.Islands.Popup;

namespace BrindleCove.Game.Live.Islands;

/// <summary>The tokens of an event: what they bring, and what is left of them and of its goods in the end.</summary>
public sealed class EventTokens
{
    public const string MilestoneTitle = "rewardpopup.eventProgress.titletext";
    private const string EndTitle = "rewardpopup.eventEnd.titletext";

    [Inject] private readonly EventProgress _progress = null!;
    [Inject] private readonly EventInfoManager _eventInfoManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly ExchangeManager _exchangeManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly RewardGiver _rewardGiver = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>Those that the bar in the event's window is to hand over.</summary>
    public ReachedGifts Gifts { get; } = new();

    public int Count => _inventoryManager.GetValue(ExchangeType.Score, ScoreType.EventToken);

    public static bool IsToken(ExchangeData reward) => reward is { Type: ExchangeType.Score, SubType: ScoreType.EventToken };

    /// <summary>Each event begins without any. Potions stay: players buy them.</summary>
    public void Reset() => Set(0);

    /// <summary>While the event is open, gifts that they reach are paid.</summary>
    public void Set(int count) => _inventoryManager.SetValue(ExchangeType.Score, ScoreType.EventToken, count);

    /// <summary>Pays the gifts that more tokens have reached.</summary>
    public void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal.Type != ExchangeType.Score || signal.SubType != ScoreType.EventToken || signal.Current <= signal.Old
            || _progress.Current is not { } island) return;
        GiveMilestoneRewards(island, GetProgressRewardTracks(island, signal.Old, signal.Current));
        _progress.Save();
        _signalBus.Fire(new EventRewardProgressSignal(signal.Current));
    }

    /// <summary>As many as they would have if they had taken all their pay.</summary>
    public int CountWithUnclaimed() => Count + (_progress.Model is { } model ? CountTokens(model, QuestState.Finished) : 0);

    /// <summary>The pay for jobs that are done, which the player hasn't taken yet.</summary>
    public int GetUnclaimedTokenCount(EventInfo island) => CountTokens(island, QuestState.Finished);

    /// <summary>They have done enough for another gift, and only have to take their pay.</summary>
    public bool CanEarnNextRewardWithUnclaimedTokens() =>
        _progress.Current is { } island && GetProgressRewardTracks(island, Count, CountWithUnclaimed()).Any();

    /// <summary>Nobody may hold less than they were paid. What is still on its way counts, too.</summary>
    public void VerifyRewardedTokensByQuestProgress()
    {
        var held = Count + _exchangeManager.GetPromised(ExchangeType.Score, ScoreType.EventToken);
        var sum = CountTokens(_progress.Current!, QuestState.Claimed);
        if (held == sum) return;
        LogManager.sendLogWarningEvent(
            $"Reward tokens of completed quests ({sum}) are {(held < sum ? "higher" : "lower")} than the current tokens ({held})!",
            LogPriority.NORMAL,
            "EventManager", nameof(VerifyRewardedTokensByQuestProgress));
        if (held < sum) Set(Count + sum - held);
    }

    /// <summary>The event is over: gifts that only waited for the player to take their pay are theirs all the same.</summary>
    public void AutoClaimFinishedQuests(EventInfo island) => _rewardGiver.Give(
        GetFinishedQuestRewards(island), LogConstants.EVENT_AUTO_CLAIM_REWARDS, EndTitle, island.Id, comesUnasked: true);

    /// <summary>What grows only there becomes coins, also what was on its way to the storage when the game ended.</summary>
    public void RemoveEventSpecificItems(EventInfo island)
    {
        var exchanges = new List<ExchangeData>();
        foreach (var goods in _resourceItemManager.GetAllResourceItemInfos()
            .Where(goods => goods is { Category: ResourceItemCategory.Event, IsExpeditionItem: true }))
        {
            foreach (var late in _exchangeManager.GetOwed(ExchangeType.ResourceItem, goods.Type))
                _exchangeManagerWrapper.Hold(late).Keep();
            var count = _inventoryManager.GetValue(ExchangeType.ResourceItem, goods.Type);
            if (count < 1) continue;
            exchanges.Add(new(ExchangeType.ResourceItem, goods.Type, -count));
            if (goods.CoinValue > 0) exchanges.Add(new(ExchangeType.Score, ScoreType.Coin, count * goods.CoinValue));
        }

        if (exchanges.Count > 0) _exchangeManagerWrapper.ProcessAtomic(exchanges, LogConstants.EVENT_EXCHANGE_REWARDS, island.Id);
    }

    private List<ExchangeData> GetFinishedQuestRewards(EventInfo island) =>
        [.. GetProgressRewardTracks(island, Count, CountWithUnclaimed()).SelectMany(gift => gift.Rewards)];

    private IEnumerable<RewardTrackTarget> GetProgressRewardTracks(EventInfo island, int from, int to) =>
        _eventInfoManager.GetFilteredRewardTrack(island).Where(gift => gift.Target > from && gift.Target <= to);

    /// <summary>In the event's window its bar shows them and hands them over; elsewhere they have a window of their own.</summary>
    private void GiveMilestoneRewards(EventInfo island, IEnumerable<RewardTrackTarget> gifts)
    {
        var extra = new Dictionary<string, object?> { ["eventId"] = island.Id };
        foreach (var gift in gifts)
        {
            LogManager.LogAction(LogConstants.EVENT_GET_MILESTONE_REWARDS, gift.Id, extra, priority: LogPriority.NORMAL);
            if (_popupManager.IsOpen<EventPopup>())
                Gifts.Add(gift, _exchangeManagerWrapper.HandleConditionalExchange(gift.Rewards, LogConstants.EVENT_GET_MILESTONE_REWARDS,
                    gift.Id, extra: extra));
            else _rewardGiver.Give(
                gift.Rewards, LogConstants.EVENT_GET_MILESTONE_REWARDS, MilestoneTitle, gift.Id, extra: extra, isFestive: true);
        }
    }

    private int CountTokens(EventInfo island, QuestState state) =>
        _progress.Group.GetEventModel(island.TemplateName) is { } model ? CountTokens(model, state) : 0;

    private static int CountTokens(EventModel model, QuestState state) =>
        model.EventQuestModelsById.Values.Where(quest => quest.State == state)
        .SelectMany(quest => quest.QuestInfo.Rewards).Where(IsToken).Sum(reward => reward.Value);
}
