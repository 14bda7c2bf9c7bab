using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// Brings the rewards of a finished quest, which are committed by now, to their counters. Numbers fly only for a great one: small ones are
/// done every other minute.
/// </summary>
public sealed class QuestRewardFlight
{
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly RewardSettler _settler = null!;

    /// <summary>Worth a celebration: something stands again. What it pays doesn't tell, as that grows with the player's level.</summary>
    public static bool IsGreat(IQuestModel quest) => quest.GetTaskModels().Any(task => task.TaskInfo.IsOf(TaskType.RestoreMapItem));

    /// <summary>Goods are the player's as soon as they take off, all else when its first icon lands or its number has risen.</summary>
    /// <param name="quest">It is finished.</param>
    /// <param name="from">On the screen.</param>
    /// <param name="beside">Where small ones can be read.</param>
    /// <param name="onArrived">Called once for each reward; once if none flies from here.</param>
    public void Start(IQuestModel quest, Vector3 from, Vector3 beside, Action onArrived)
    {
        var rewards = IsPaidInWindow(quest) ? [] : quest.Promises;
        if (rewards.Count == 0) onArrived();
        List<PromisedReward> goods = [.. rewards.OfGoods()];
        if (goods.Count > 0) _settler.Settle(goods);
        var isGreat = IsGreat(quest);
        foreach (var reward in rewards)
            _tweenManager.CreateRewardTweenToTarget<QuestFinishRewardTween>(
                isGreat ? from : beside, new(reward.ExchangeData) { IsInPassing = !isGreat }, () =>
                {
                    _settler.Settle([reward]);
                    onArrived();
                });
    }

    /// <summary>The player takes them in the window of the event.</summary>
    private static bool IsPaidInWindow(IQuestModel quest) => quest is EventQuestModel { QuestInfo.IsEventPopupQuest: true };
}
