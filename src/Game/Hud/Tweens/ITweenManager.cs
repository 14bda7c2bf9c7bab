using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Hud.Tweens;

/// <summary>
/// The small pictures that show a gain or a cost: rewards fly to their counters, costs float up. The kind of the picture is a
/// component of its template.
/// </summary>
public interface ITweenManager : IService
{
    /// <summary>Icons of every reward fly from a place on the map. What has no counter arrives at once.</summary>
    /// <param name="listOfExchangeData">The rewards.</param>
    /// <param name="startPositionWorld">Where they come from.</param>
    /// <param name="sampleTweenData">What they have in common.</param>
    /// <param name="firstComplete">The first icon of a reward has arrived.</param>
    /// <param name="allComplete">Its last one has.</param>
    /// <param name="maxTweenCount">Never more icons for one reward.</param>
    void CreateRewardTweenFromWorldPosition<TTween>(
        IReadOnlyList<ExchangeData> listOfExchangeData, Vector3 startPositionWorld, RewardTweenData sampleTweenData,
        Action<ExchangeData>? firstComplete, Action? allComplete, int maxTweenCount) where TTween : BaseTween;

    /// <summary>Icons of one reward fly from a place on the screen. Without a counter it arrives at once.</summary>
    void CreateRewardTweenToTarget<TTween>(
        Vector3 startPositionScreen, RewardTweenData tweenData, Action? firstComplete, Action? allComplete, int maxTweenCount, bool isShowText)
        where TTween : BaseTween;

    /// <summary>A cost floats up from a place on the map.</summary>
    void CreateSpendTweenFromWorldPosition<TTween>(
        Vector3 startPositionWorld, BaseExchangeTweenData tweenData, bool playSound, Action? firstComplete, Action? allComplete, bool isShowText)
        where TTween : BaseTween;

    /// <summary>A cost floats up from a place on the screen.</summary>
    void CreateSpendTweenToTarget<TTween>(
        Vector3 startPositionScreen, BaseExchangeTweenData tweenData, bool playSound, Action? firstComplete, Action? allComplete, bool isShowText)
        where TTween : BaseTween;

    /// <summary>How an amount is written beside its picture.</summary>
    string GetTweenAmountText(ExchangeData exchange);
}
