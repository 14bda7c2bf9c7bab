using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>Gives rewards whose icons fly to their counters. What isn't given at once is counted when its first icon arrives.</summary>
public sealed class FlyingRewards
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly RewardSettler _settler = null!;

    /// <param name="rewards">Positive amounts.</param>
    /// <param name="screenPosition">Where they begin to fly.</param>
    /// <param name="reasonId">Why they are given.</param>
    /// <param name="reasonItemId">What caused it.</param>
    public void Give(IReadOnlyList<ExchangeData> rewards, Vector3 screenPosition, int reasonId, int reasonItemId = 0) =>
        Fly(_exchangeManagerWrapper.HandleConditionalExchange(rewards, reasonId, reasonItemId), screenPosition);

    /// <summary>As <see cref="Give"/>, from a place on the map.</summary>
    public void GiveFromMap(IReadOnlyList<ExchangeData> rewards, Vector3 worldPosition, int reasonId, int reasonItemId = 0) =>
        FlyFromMap(_exchangeManagerWrapper.HandleConditionalExchange(rewards, reasonId, reasonItemId), worldPosition);

    /// <summary>Brings what was promised before.</summary>
    public void Fly(IReadOnlyList<PromisedReward> promises, Vector3 screenPosition) =>
        Fly(promises, screenPosition, promise => promise.Keep());

    /// <summary>As <see cref="Fly(IReadOnlyList{PromisedReward}, Vector3)"/>, and each is saved at once.</summary>
    public void FlyAndSave(IReadOnlyList<PromisedReward> promises, Vector3 screenPosition) =>
        Fly(promises, screenPosition, promise => _settler.Settle([promise]));

    /// <summary>As <see cref="Fly(IReadOnlyList{PromisedReward}, Vector3)"/>, from a place on the map, where numbers only rise.</summary>
    public void FlyFromMap(IReadOnlyList<PromisedReward> promises, Vector3 worldPosition) =>
        _tweenManager.CreateRewardTweenFromWorldPosition<MapItemRewardTween>(
            promises.Rewards(), worldPosition, new RewardTweenData(new()) { IsInPassing = true },
            arrived => promises.Where(promise => promise.ExchangeData == arrived).KeepAll());

    /// <summary>For rewards that were given already.</summary>
    public void OnlyShow(IReadOnlyList<ExchangeData> rewards, Vector3 screenPosition) => Fly(PromisedReward.Kept(rewards), screenPosition);

    private void Fly(IReadOnlyList<PromisedReward> promises, Vector3 screenPosition, Action<PromisedReward> keep)
    {
        foreach (var promise in promises)
            _tweenManager.CreateRewardTweenToTarget<UIRewardTween>(screenPosition, new(promise.ExchangeData), () => keep(promise));
    }
}
