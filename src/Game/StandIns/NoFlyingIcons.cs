/*
 * Completes each tween request on the spot without showing anything. The callbacks run inside the
 * call, so what a caller does in them has happened before the Create method returns. Positions,
 * sound and tween data have no effect.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.StandIns;

/// <summary>Nothing flies: everything has arrived at once.</summary>
public sealed class NoFlyingIcons : StandIn, ITweenManager
{
    public void CreateRewardTweenFromWorldPosition<TTween>(
        IReadOnlyList<ExchangeData> listOfExchangeData, Vector3 startPositionWorld, RewardTweenData sampleTweenData,
        Action<ExchangeData>? firstComplete, Action? allComplete, int maxTweenCount) where TTween : BaseTween
    {
        // Exchanges are reported in list order, each one handed to firstComplete; an empty list
        // runs no callback.
        foreach (var exchange in listOfExchangeData)
        {
            firstComplete?.Invoke(exchange);
            allComplete?.Invoke();
        }
    }

    public void CreateSpendTweenFromWorldPosition<TTween>(
        Vector3 startPositionWorld, BaseExchangeTweenData tweenData, bool playSound, Action? firstComplete, Action? allComplete, bool isShowText)
        where TTween : BaseTween
    {
        // Both callbacks are optional, and firstComplete runs before allComplete.
        firstComplete?.Invoke();
        allComplete?.Invoke();
    }

    public void CreateSpendTweenToTarget<TTween>(
        Vector3 startPositionScreen, BaseExchangeTweenData tweenData, bool playSound, Action? firstComplete, Action? allComplete, bool isShowText)
        where TTween : BaseTween
    {
        firstComplete?.Invoke();
        allComplete?.Invoke();
    }

    public void CreateRewardTweenToTarget<TTween>(
        Vector3 startPositionScreen, RewardTweenData tweenData, Action? firstComplete, Action? allComplete, int maxTweenCount, bool isShowText)
        where TTween : BaseTween
    {
        firstComplete?.Invoke();
        allComplete?.Invoke();
    }

    /// <summary>
    /// The invariant culture keeps the digits the same in every language: 1500 gives "1500",
    /// without a group separator.
    /// </summary>
    public string GetTweenAmountText(ExchangeData exchange) => exchange.Value.ToString(CultureInfo.InvariantCulture);
}
