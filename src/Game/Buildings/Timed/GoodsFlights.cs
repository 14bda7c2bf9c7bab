using BrindleCove.Framework.Data;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Buildings.Timed;

/// <summary>Lets the player see what goes into a building and what comes out of it. It is booked before.</summary>
public sealed class GoodsFlights
{
    [Inject] private readonly ITweenManager _tweenManager = null!;

    /// <summary>What was paid floats up from the place where it was needed.</summary>
    public void Spend<TTween>(ExchangeData cost, Vector3 place) where TTween : BaseExchangeTween =>
        _tweenManager.CreateSpendTweenFromWorldPosition<TTween>(place, new(cost));

    /// <summary>Goods hop out and sail to their counters. Experience, coins and the like only rise.</summary>
    public void Gain(IReadOnlyList<ExchangeData> gains, Vector3 place)
    {
        if (gains.Count > 0)
            _tweenManager.CreateRewardTweenFromWorldPosition<UIRewardTween>(gains, place, new(gains[0]) { IsInPassing = true });
    }
}
