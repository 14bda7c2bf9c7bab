using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Hud.Tweens;

/// <summary>
/// The small pictures that show a gain or a cost: rewards fly to their counters, costs float up. The kind of the picture is a
/// component of its template. Positions on the screen are pixels. What has no counter arrives at once; callbacks may be none.
/// </summary>
public interface ITweenManager : IService
{
    /// <summary>A reward flies as so many icons at the most, however large it is, unless the caller allows more.</summary>
    const int MostIcons = 5;

    /// <summary>One picture, started at once.</summary>
    TTween CreateScreenTween<TTween>(
        int tweenOrder, Vector3 screenPosition, Vector3 targetPosition, TweenData tweenData, Transform tweenRoot, Action? onComplete,
        bool isShowText)
        where TTween : ScreenBaseTween;

    /// <summary>Pictures from a place on the map to one on the screen. Nobody hears of their arrival but the caller.</summary>
    void CreateScreenTweenFromWorldPosition<TTween>(
        Vector3 startPositionWorld, Vector3 endPositionScreen, int tweenCount, TweenData tweenData, Action? firstComplete = null,
        Action? allComplete = null)
        where TTween : ScreenBaseTween;

    /// <summary>As <see cref="CreateScreenTweenFromWorldPosition"/>, from a place on the screen.</summary>
    void CreateScreenTweenBetweenPositions<TTween>(
        Vector3 startPositionScreen, Vector3 endPositionScreen, int tweenCount, TweenData tweenData, Action? firstComplete = null,
        Action? allComplete = null)
        where TTween : ScreenBaseTween;

    /// <summary>Icons of every reward fly from a place on the map.</summary>
    /// <param name="listOfExchangeData">The rewards.</param>
    /// <param name="startPositionWorld">Where they come from.</param>
    /// <param name="sampleTweenData">What they have in common.</param>
    /// <param name="firstComplete">The first icon of a reward has arrived.</param>
    /// <param name="allComplete">Its last one has.</param>
    /// <param name="maxTweenCount">Never more icons for one reward.</param>
    void CreateRewardTweenFromWorldPosition<TTween>(
        IReadOnlyList<ExchangeData> listOfExchangeData, Vector3 startPositionWorld, RewardTweenData sampleTweenData,
        Action<ExchangeData>? firstComplete = null, Action? allComplete = null, int maxTweenCount = MostIcons)
        where TTween : ScreenBaseTween;

    /// <summary>Icons of one reward fly from a place on the map.</summary>
    void CreateRewardTweenFromWorldPosition<TTween>(
        Vector3 startPositionWorld, RewardTweenData tweenData, Action? firstComplete = null, Action? allComplete = null,
        int maxTweenCount = MostIcons, bool isShowText = false)
        where TTween : ScreenBaseTween;

    /// <summary>Icons of one reward fly from a place on the screen.</summary>
    void CreateRewardTweenToTarget<TTween>(
        Vector3 startPositionScreen, RewardTweenData tweenData, Action? firstComplete = null, Action? allComplete = null,
        int maxTweenCount = MostIcons, bool isShowText = false)
        where TTween : ScreenBaseTween;

    /// <summary>Icons of every reward fly from a place on the screen.</summary>
    void CreateRewardTweenToTarget<TTween>(
        IReadOnlyList<ExchangeData> listOfExchangeData, Vector3 startPositionScreen, RewardTweenData sampleTweenData,
        Action<ExchangeData>? firstComplete = null, Action? allComplete = null, int maxTweenCount = MostIcons)
        where TTween : ScreenBaseTween;

    /// <summary>Icons of one reward fly to a place that the caller chooses.</summary>
    /// <param name="startPositionScreen">Where they come from.</param>
    /// <param name="endPositionScreen">Where they go.</param>
    /// <param name="tweenData">The reward.</param>
    /// <param name="firstComplete">The first one has arrived.</param>
    /// <param name="allComplete">The last one has.</param>
    /// <param name="target">Told of every arrival.</param>
    /// <param name="maxTweenCount">Never more icons.</param>
    /// <param name="isShowText">Whether they carry the amount.</param>
    void CreateRewardTweenBetweenPositions<TTween>(
        Vector3 startPositionScreen, Vector3 endPositionScreen, RewardTweenData tweenData, Action? firstComplete = null,
        Action? allComplete = null, IAnimatedTweenReach? target = null, int maxTweenCount = MostIcons, bool isShowText = false)
        where TTween : ScreenBaseTween;

    /// <summary>
    /// A cost floats up from a place on the map. Whether its number does, too, lies in the kind: <c>isShowText</c> changes nothing there.
    /// </summary>
    TTween CreateSpendTweenFromWorldPosition<TTween>(
        Vector3 startPositionWorld, BaseExchangeTweenData tweenData, bool playSound = true, Action? firstComplete = null,
        Action? allComplete = null, bool isShowText = true)
        where TTween : ScreenBaseTween;

    /// <summary>The same from a place on the screen.</summary>
    TTween CreateSpendTweenToTarget<TTween>(
        Vector3 startPositionScreen, BaseExchangeTweenData tweenData, bool playSound = true, Action? firstComplete = null,
        Action? allComplete = null, bool isShowText = true)
        where TTween : ScreenBaseTween;

    /// <summary>The gems that something has cost float up from a place on the screen; nothing does if it was free.</summary>
    void ShowSpentGems(Vector3 startPositionScreen, int price)
    {
        if (price < 1) return;
        var spent = new ExchangeData(ExchangeType.Score, ScoreType.Gem, -price);
        CreateSpendTweenToTarget<FloatingExchangeTween>(startPositionScreen, new(spent));
    }

    /// <summary>As <see cref="CreateSpendTweenFromWorldPosition"/>, a little aside if one that came this way is still there.</summary>
    void CreateNonOverlappingSpendTweenFromWorldPosition<TTween>(
        Vector3 startPositionWorld, BaseExchangeTweenData tweenData, bool playSound = true, Action? firstComplete = null,
        Action? allComplete = null)
        where TTween : ScreenBaseTween;

    /// <summary>What pictures of this kind are made from; none for a kind that nobody has named in <see cref="TweenSettings"/>.</summary>
    Template<ScreenBaseTween>? GetTweenTemplate<TTween>() where TTween : ScreenBaseTween;

    /// <summary>How an amount is written beside its picture.</summary>
    string GetTweenAmountText(ExchangeData exchange);

    /// <summary>The same for gifts of those who run the game.</summary>
    string GetSupportTweenAmountText(ExchangeData exchange);

    /// <summary>Where icons of this kind land; none for what has no counter.</summary>
    Transform? GetTargetTransform(ExchangeData exchange);

    /// <summary>Who is told when they land.</summary>
    HudAreaBaseComponent? GetTargetBaseComponent(ExchangeData exchange);

    void PlaySpendTweenSound(ExchangeData exchange);

    /// <param name="exchange">What arrives.</param>
    /// <param name="completeCount">How many icons of it have arrived so far.</param>
    void PlayTweenSound(ExchangeData exchange, int completeCount);

    /// <summary>Lets so many pictures lie ready, unless some do already.</summary>
    void InitPoolFor(Template<ScreenBaseTween> template, int initialCount);
}
