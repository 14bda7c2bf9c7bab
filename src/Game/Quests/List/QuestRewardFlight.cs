using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Quests.List;

/// <summary>Brings the rewards of a finished quest, which are committed by now, to their counters.</summary>
public sealed class QuestRewardFlight
{
    private const int MostIcons = 5;

    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly RewardSettler _settler = null!;

    /// <summary>Goods are the player's as soon as they take off, everything else when its first icon lands.</summary>
    /// <param name="rewards">Of the finished quest.</param>
    /// <param name="from">On the screen.</param>
    /// <param name="onArrived">Called once for each reward.</param>
    public void Start(IReadOnlyList<PromisedReward> rewards, Vector3 from, Action onArrived)
    {
        List<PromisedReward> goods = [.. rewards.OfGoods()];
        if (goods.Count > 0) _settler.Settle(goods);
        foreach (var reward in rewards)
            _tweenManager.CreateRewardTweenToTarget<QuestFinishRewardTween>(from, new(reward.ExchangeData), () =>
            {
                _settler.Settle([reward]);
                onArrived();
            }, null, MostIcons, false);
    }
}
