using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>
/// Gives rewards whose icons fly to their counters: goods are in the storage at once, everything else is promised and counted
/// when its first icon arrives. A promise outlives the end of the game.
/// </summary>
public sealed class FlyingRewards
{
    private const int MostIcons = 5;

    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    /// <param name="rewards">Positive amounts.</param>
    /// <param name="screenPosition">Where they begin to fly.</param>
    /// <param name="reasonId">Why they are given.</param>
    /// <param name="reasonItemId">What caused it.</param>
    public void Give(IReadOnlyList<ExchangeData> rewards, Vector3 screenPosition, int reasonId, int reasonItemId = 0)
    {
        Promise(rewards, reasonId, reasonItemId);
        foreach (var reward in rewards)
            _tweenManager.CreateRewardTweenToTarget<UIRewardTween>(
                screenPosition, new(reward), () => Arrive(reward, reasonId, reasonItemId), null, MostIcons, false);
    }

    /// <summary>As <see cref="Give"/>, from a place on the map.</summary>
    public void GiveFromMap(IReadOnlyList<ExchangeData> rewards, Vector3 worldPosition, int reasonId, int reasonItemId = 0)
    {
        Promise(rewards, reasonId, reasonItemId);
        FlyFromMap(rewards, worldPosition, reasonId, reasonItemId);
    }

    /// <summary>Brings what was promised before.</summary>
    public void FlyFromMap(IReadOnlyList<ExchangeData> rewards, Vector3 worldPosition, int reasonId, int reasonItemId = 0)
    {
        foreach (var reward in rewards)
            _tweenManager.CreateRewardTweenFromWorldPosition<MapItemRewardTween>(
                worldPosition, new(reward), () => Arrive(reward, reasonId, reasonItemId), null, MostIcons, false);
    }

    /// <summary>For rewards that were given already.</summary>
    public void OnlyShow(IReadOnlyList<ExchangeData> rewards, Vector3 screenPosition)
    {
        foreach (var reward in rewards)
            _tweenManager.CreateRewardTweenToTarget<UIRewardTween>(screenPosition, new(reward), null, null, MostIcons, false);
    }

    /// <summary>For rewards that fly later. Goods are in the storage at once.</summary>
    public void Promise(IReadOnlyList<ExchangeData> rewards, int reasonId, int reasonItemId)
    {
        foreach (var reward in rewards)
        {
            if (reward.Type == ExchangeType.ResourceItem) _exchangeManagerWrapper.ProcessAtomic(reward, reasonId, reasonItemId);
            else _exchangeManagerWrapper.Commit(reward, reasonId, reasonItemId);
        }
    }

    private void Arrive(ExchangeData reward, int reasonId, int reasonItemId)
    {
        if (reward.Type != ExchangeType.ResourceItem) _exchangeManagerWrapper.Submit(reward, reasonId, reasonItemId);
    }
}
