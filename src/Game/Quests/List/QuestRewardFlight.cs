using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// Brings the rewards of a finished quest, which are committed by now, to their counters. Numbers fly only for a great one: small ones are
/// done every other minute.
/// </summary>
public sealed class QuestRewardFlight
{
    private const int GreatExperience = 40;

    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly RewardSettler _settler = null!;

    /// <summary>Worth a celebration.</summary>
    public static bool IsGreat(IReadOnlyList<PromisedReward> rewards) => rewards.Any(reward => reward.ExchangeData is
    {
        Type: ExchangeType.Score, SubType: ScoreType.Experience, Value: >= GreatExperience
    });

    /// <summary>Goods are the player's as soon as they take off, all else when its first icon lands or its number has risen.</summary>
    /// <param name="rewards">Of the finished quest.</param>
    /// <param name="from">On the screen.</param>
    /// <param name="beside">Where small ones can be read.</param>
    /// <param name="onArrived">Called once for each reward.</param>
    public void Start(IReadOnlyList<PromisedReward> rewards, Vector3 from, Vector3 beside, Action onArrived)
    {
        List<PromisedReward> goods = [.. rewards.OfGoods()];
        if (goods.Count > 0) _settler.Settle(goods);
        var isGreat = IsGreat(rewards);
        foreach (var reward in rewards)
            _tweenManager.CreateRewardTweenToTarget<QuestFinishRewardTween>(
                isGreat ? from : beside, new(reward.ExchangeData) { IsInPassing = !isGreat }, () =>
                {
                    _settler.Settle([reward]);
                    onArrived();
                });
    }
}
