/*
 * Skips the flying icons but still runs the callbacks that the game hangs on them. Most Create
 * methods end in one of the two Arrive helpers, which call back at once, on the caller's stack. So
 * the callbacks have run before the Create method returns, and an exception in one reaches the
 * caller. Positions, tween data, sounds and counts are not used. The lookups for templates,
 * targets and texts have nothing to offer, as no tween needs them.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Tools.Designer.Idle.Economy;

/// <summary>Nothing flies, and everything has arrived at once: whoever waits for that goes on.</summary>
public sealed class MapDesignerTweenManager : IdleManager, ITweenManager
{
    /// <summary>
    /// onComplete runs before there is a return value, so the callback cannot rely on a variable
    /// that the caller fills from this call. The result is null despite its type and must not be
    /// dereferenced.
    /// </summary>
    public TTween CreateScreenTween<TTween>(
        int tweenOrder, Vector3 screenPosition, Vector3 targetPosition, TweenData tweenData, Transform tweenRoot, Action? onComplete,
        bool isShowText)
        where TTween : ScreenBaseTween
    {
        onComplete?.Invoke();
        return null!; // nobody looks at it
    }

    /// <summary>
    /// tweenCount plays no part: for 5 tweens firstComplete still runs once and then allComplete
    /// once.
    /// </summary>
    public void CreateScreenTweenFromWorldPosition<TTween>(
        Vector3 startPositionWorld, Vector3 endPositionScreen, int tweenCount, TweenData tweenData, Action? firstComplete,
        Action? allComplete)
        where TTween : ScreenBaseTween => Arrive(firstComplete, allComplete);

    public void CreateScreenTweenBetweenPositions<TTween>(
        Vector3 startPositionScreen, Vector3 endPositionScreen, int tweenCount, TweenData tweenData, Action? firstComplete,
        Action? allComplete)
        where TTween : ScreenBaseTween => Arrive(firstComplete, allComplete);

    /// <summary>
    /// Has a list of rewards, so it takes the Arrive overload that hands each reward to
    /// firstComplete.
    /// </summary>
    public void CreateRewardTweenFromWorldPosition<TTween>(
        IReadOnlyList<ExchangeData> listOfExchangeData, Vector3 startPositionWorld, RewardTweenData sampleTweenData,
        Action<ExchangeData>? firstComplete, Action? allComplete, int maxTweenCount) where TTween : ScreenBaseTween =>
        Arrive(listOfExchangeData, firstComplete, allComplete);

    public void CreateRewardTweenFromWorldPosition<TTween>(
        Vector3 startPositionWorld, RewardTweenData tweenData, Action? firstComplete, Action? allComplete, int maxTweenCount,
        bool isShowText)
        where TTween : ScreenBaseTween => Arrive(firstComplete, allComplete);

    public void CreateRewardTweenToTarget<TTween>(
        Vector3 startPositionScreen, RewardTweenData tweenData, Action? firstComplete, Action? allComplete, int maxTweenCount,
        bool isShowText)
        where TTween : ScreenBaseTween => Arrive(firstComplete, allComplete);

    public void CreateRewardTweenToTarget<TTween>(
        IReadOnlyList<ExchangeData> listOfExchangeData, Vector3 startPositionScreen, RewardTweenData sampleTweenData,
        Action<ExchangeData>? firstComplete, Action? allComplete, int maxTweenCount) where TTween : ScreenBaseTween =>
        Arrive(listOfExchangeData, firstComplete, allComplete);

    public void CreateRewardTweenBetweenPositions<TTween>(
        Vector3 startPositionScreen, Vector3 endPositionScreen, RewardTweenData tweenData, Action? firstComplete, Action? allComplete,
        IAnimatedTweenReach? target, int maxTweenCount, bool isShowText)
        where TTween : ScreenBaseTween => Arrive(firstComplete, allComplete);

    /// <summary>
    /// Hands a world position on as a screen position without converting it, which works because
    /// the method it calls does not read the position. TTween must be written out, since C# cannot
    /// infer it from these arguments.
    /// </summary>
    public TTween CreateSpendTweenFromWorldPosition<TTween>(
        Vector3 startPositionWorld, BaseExchangeTweenData tweenData, bool playSound, Action? firstComplete, Action? allComplete,
        bool isShowText)
        where TTween : ScreenBaseTween =>
            CreateSpendTweenToTarget<TTween>(startPositionWorld, tweenData, playSound, firstComplete, allComplete, isShowText);

    public TTween CreateSpendTweenToTarget<TTween>(
        Vector3 startPositionScreen, BaseExchangeTweenData tweenData, bool playSound, Action? firstComplete, Action? allComplete,
        bool isShowText)
        where TTween : ScreenBaseTween
    {
        Arrive(firstComplete, allComplete);
        return null!; // nobody looks at it
    }

    /// <summary>
    /// Calls allComplete directly instead of through Arrive, so firstComplete is left out on
    /// purpose.
    /// </summary>
    public void CreateNonOverlappingSpendTweenFromWorldPosition<TTween>(
        Vector3 startPositionWorld, BaseExchangeTweenData tweenData, bool playSound, Action? firstComplete, Action? allComplete)
        where TTween : ScreenBaseTween => allComplete?.Invoke(); // of these nobody awaits the first

    /// <summary>
    /// There is no template to fetch, so InitPoolFor has nothing to fill a pool with either.
    /// </summary>
    public Template<ScreenBaseTween>? GetTweenTemplate<TTween>() where TTween : ScreenBaseTween => null;
    public string GetTweenAmountText(ExchangeData exchange) => "";
    public string GetSupportTweenAmountText(ExchangeData exchange) => "";
    public Transform? GetTargetTransform(ExchangeData exchange) => null;
    public HudAreaBaseComponent? GetTargetBaseComponent(ExchangeData exchange) => null;
    public void PlaySpendTweenSound(ExchangeData exchange) { }
    public void PlayTweenSound(ExchangeData exchange, int completeCount) { }
    public void InitPoolFor(Template<ScreenBaseTween> template, int initialCount) { }

    /// <summary>
    /// The order matters: firstComplete runs to its end before allComplete starts, as it would with
    /// real tweens. Either may be null and is then skipped.
    /// </summary>
    private static void Arrive(Action? firstComplete, Action? allComplete)
    {
        firstComplete?.Invoke();
        allComplete?.Invoke();
    }

    /// <summary>
    /// Wraps each reward in a parameterless action, so that the other overload can call it; the two
    /// arguments choose that overload, and this one does not call itself. For rewards A and B,
    /// firstComplete gets A before B. The null check sits inside the lambda, because the lambda
    /// itself is not null.
    /// </summary>
    private static void Arrive(IReadOnlyList<ExchangeData> rewards, Action<ExchangeData>? firstComplete, Action? allComplete)
    {
        foreach (var reward in rewards) Arrive(() => firstComplete?.Invoke(reward), allComplete);
    }
}
