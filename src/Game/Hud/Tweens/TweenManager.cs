/*
 * Sends pictures of rewards and costs over the screen and tells the caller when they land. Rewards
 * with a counter to find pass through Send, which lets a number rise where it was earned or hands
 * over to Fly; Fly caps the icons and Schedule sets them out one after another, each made by
 * CreateScreenTween. Arrivals counts the landings of a batch and runs the caller's actions, then
 * the counter's animation, the sound and the haptic tap. Costs make a single tween at once.
 * InitializeManager has to run first, as templates and delays come from the map it fills.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Haptics;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens.Targets;
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Hud.Tweens;

/// <inheritdoc cref="ITweenManager"/>
public sealed class TweenManager : Service, ITweenManager
{
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly TweenRootComponent _tweenRootComponent = null!;
    [Inject] private readonly HapticFeedbackManager _hapticFeedbackManager = null!;
    [Inject] private readonly HudTweenTargets _targets = null!;
    [Inject] private readonly HudVeil _hudVeil = null!;
    [Inject] private readonly RisingNumbers _risingNumbers = null!;
    [Inject] private readonly TweenSounds _sounds = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly List<TweenSettings> TweenSettingsList = [];

    /// <summary>
    /// Keyed by the tween's class, so TTween alone picks template, size and delay. The indexer
    /// throws for a class without settings, while GetTweenTemplate returns null.
    /// </summary>
    private readonly Dictionary<Type, TweenSettings> _settingsByKind = [];
    private readonly SpendTweenPlaces _spendTweenPlaces = new();

    public override IReadOnlyList<IService?> GetDependencies() => [];

    public TTween CreateScreenTween<TTween>(
        int tweenOrder, Vector3 screenPosition, Vector3 targetPosition, TweenData tweenData, Transform tweenRoot, Action? onComplete,
        bool isShowText)
        where TTween : ScreenBaseTween
    {
        var template = GetTweenTemplate<TTween>() ?? throw new ArgumentException($"No template for {typeof(TTween).Name}");
        // With an Origin the tween hangs under a carrier that moves to the origin's place on the
        // screen in every late update, so the flight follows the map when the camera moves.
        // Without one it hangs under tweenRoot directly.
        var carrier = (tweenData as ExchangeTweenData)?.Origin is { } origin ? TweenCarrier.Follow(origin, tweenRoot) : null;
        var tween = template.Spawn(carrier?.Transform ?? tweenRoot, screenPosition);
        // A pooled tween may come back shrunk, as UseTween leaves it at half size.
        tween.Transform.LocalScale = Vector3.One;
        tween.SetData(tweenData);
        tween.Init(tweenOrder, targetPosition, () =>
        {
            // The tween goes back to its template before the carrier above it does, and the
            // caller's action runs when both are released.
            template.Despawn(tween);
            carrier?.End();
            onComplete?.Invoke();
        }, isShowText);
        return (TTween)tween;
    }

    /// <summary>
    /// The place is projected once, here. Unless tweenData brings its own Origin, the icons start
    /// from that point even if the camera moves meanwhile.
    /// </summary>
    public void CreateScreenTweenFromWorldPosition<TTween>(
        Vector3 startPositionWorld, Vector3 endPositionScreen, int tweenCount, TweenData tweenData, Action? firstComplete,
        Action? allComplete)
        where TTween : ScreenBaseTween => CreateScreenTweenBetweenPositions<TTween>(
            See(startPositionWorld).OnScreen, endPositionScreen, tweenCount, tweenData, firstComplete, allComplete);

    /// <summary>
    /// This batch has no counter and no greeting: landings only run the two actions. With a
    /// tweenCount of 0 or less both run at once.
    /// </summary>
    public void CreateScreenTweenBetweenPositions<TTween>(
        Vector3 startPositionScreen, Vector3 endPositionScreen, int tweenCount, TweenData tweenData, Action? firstComplete,
        Action? allComplete)
        where TTween : ScreenBaseTween => Schedule<TTween>(
            new(startPositionScreen, endPositionScreen, tweenData, _tweenRootComponent.DefaultRoot, false), 0, tweenCount,
            new(tweenCount, firstComplete, allComplete));

    /// <summary>
    /// Writes IsOnMap and Origin into the caller's sample, and the clones made from it share that
    /// one Origin. Reading OnScreen here also lets the SeenPlace remember a position, from which
    /// later icons start if the camera is gone by then.
    /// </summary>
    public void CreateRewardTweenFromWorldPosition<TTween>(
        IReadOnlyList<ExchangeData> listOfExchangeData, Vector3 startPositionWorld, RewardTweenData sampleTweenData,
        Action<ExchangeData>? firstComplete, Action? allComplete, int maxTweenCount) where TTween : ScreenBaseTween
    {
        (sampleTweenData.IsOnMap, sampleTweenData.Origin) = (ComesOffIsland<TTween>(), See(startPositionWorld));
        CreateRewardTweenToTarget<TTween>(
            listOfExchangeData, sampleTweenData.Origin.OnScreen, sampleTweenData, firstComplete, allComplete, maxTweenCount);
    }

    public void CreateRewardTweenFromWorldPosition<TTween>(
        Vector3 startPositionWorld, RewardTweenData tweenData, Action? firstComplete, Action? allComplete, int maxTweenCount,
        bool isShowText)
        where TTween : ScreenBaseTween
    {
        (tweenData.IsOnMap, tweenData.Origin) = (ComesOffIsland<TTween>(), See(startPositionWorld));
        CreateRewardTweenToTarget<TTween>(
            tweenData.Origin.OnScreen, tweenData, firstComplete, allComplete, maxTweenCount, isShowText);
    }

    public void CreateRewardTweenToTarget<TTween>(
        Vector3 startPositionScreen, RewardTweenData tweenData, Action? firstComplete, Action? allComplete, int maxTweenCount,
        bool isShowText)
        where TTween : ScreenBaseTween =>
        Send<TTween>(startPositionScreen, tweenData, firstComplete, allComplete, maxTweenCount, isShowText);

    public void CreateRewardTweenToTarget<TTween>(
        IReadOnlyList<ExchangeData> listOfExchangeData, Vector3 startPositionScreen, RewardTweenData sampleTweenData,
        Action<ExchangeData>? firstComplete, Action? allComplete, int maxTweenCount) where TTween : ScreenBaseTween
    {
        var order = 0;
        sampleTweenData.Numbers = listOfExchangeData.Count(IsNumber);
        foreach (var exchange in listOfExchangeData)
        {
            // Clone copies the sample's own ExchangeData too, so that must not be null, although
            // it is replaced right after.
            var tweenData = (RewardTweenData)sampleTweenData.Clone();
            tweenData.ExchangeData = exchange;
            // The orders run on through the list, so 3 icons and then 2 get orders 0 to 2 and 3 to
            // 4. A reward that only rises or has no counter returns 0 and leaves no gap.
            order += Send<TTween>(
                startPositionScreen, tweenData, () => firstComplete?.Invoke(exchange), allComplete, maxTweenCount, isShowText: false,
                order);
        }
    }

    public void CreateRewardTweenBetweenPositions<TTween>(
        Vector3 startPositionScreen, Vector3 endPositionScreen, RewardTweenData tweenData, Action? firstComplete, Action? allComplete,
        IAnimatedTweenReach? target, int maxTweenCount, bool isShowText) where TTween : ScreenBaseTween =>
        Fly<TTween>(
            startPositionScreen, () => endPositionScreen, tweenData, firstComplete, allComplete, target, maxTweenCount, isShowText);

    public TTween CreateSpendTweenFromWorldPosition<TTween>(
        Vector3 startPositionWorld, BaseExchangeTweenData tweenData, bool playSound, Action? firstComplete, Action? allComplete,
        bool isShowText)
        where TTween : ScreenBaseTween
    {
        (tweenData.IsOnMap, tweenData.Origin) = (true, See(startPositionWorld));
        return CreateSpendTweenToTarget<TTween>(
            tweenData.Origin.OnScreen, tweenData, playSound, firstComplete, allComplete, isShowText);
    }

    public TTween CreateSpendTweenToTarget<TTween>(
        Vector3 startPositionScreen, BaseExchangeTweenData tweenData, bool playSound, Action? firstComplete, Action? allComplete,
        bool isShowText)
        where TTween : ScreenBaseTween
    {
        tweenData.LoadSprite ??= _inventoryInfoProvider.SetIcon;
        if (playSound) PlaySpendTweenSound(tweenData.ExchangeData);

        // No cost of today flies there: each floats up, or sinks in, where it was paid.
        var end = GetTargetTransform(tweenData.ExchangeData)?.Position ?? startPositionScreen;
        var root = RootOf(tweenData);
        // There is one tween only, so both actions are joined and run in turn when it lands.
        // Either may be null.
        return CreateScreenTween<TTween>(0, startPositionScreen, end, tweenData, root, firstComplete + allComplete, isShowText);
    }

    public void CreateNonOverlappingSpendTweenFromWorldPosition<TTween>(
        Vector3 startPositionWorld, BaseExchangeTweenData tweenData, bool playSound, Action? firstComplete, Action? allComplete)
        where TTween : ScreenBaseTween
    {
        (tweenData.IsOnMap, tweenData.Origin) = (true, See(startPositionWorld));
        var start = tweenData.Origin.OnScreen;
        // The place is in pixels and the size in the canvas's own units, so the root's scale along
        // x, M11, goes along to bring them together.
        var place = _spendTweenPlaces.FindFree(
            new(start.X, start.Y), _settingsByKind[typeof(TTween)].Size, _tweenRootComponent.Transform.WorldMatrix.M11);
        // Declared ahead of the call because Free captures it and the tween exists only
        // afterwards. Free reads it on landing, so the tween must not land before the call
        // returns.
        RectTransform? rect = null;
        // Free is joined after allComplete, so the place stays taken until the caller's actions
        // have run.
        rect = CreateSpendTweenToTarget<TTween>(new(place, 0), tweenData, playSound, firstComplete, allComplete + Free,
            false).RectTransform;
        _spendTweenPlaces.Take(rect);

        void Free() => _spendTweenPlaces.Free(rect!);
    }

    public Template<ScreenBaseTween>? GetTweenTemplate<TTween>() where TTween : ScreenBaseTween =>
        _settingsByKind.GetValueOrDefault(typeof(TTween))?.Tween;

    /// <summary>
    /// The first matching arm wins, so MaxEnergy has to stand before the other scores. A value of 5
    /// gives "+5 Max" for it, "5" for another score and "x5" for goods that need a count.
    /// </summary>
    public string GetTweenAmountText(ExchangeData exchange) => exchange switch
    {
        { Type: ExchangeType.Score, SubType: ScoreType.MaxEnergy } => Text($"+{exchange.Value} Max"),
        { Type: ExchangeType.Score } => Text($"{exchange.Value}"),
        // There is only one, and a face alone doesn't say what it is for
        { Type: ExchangeType.Avatar } => _localizationManager.GetLocalizedString("reward.portrait"),
        _ when exchange.NeedsNoCount() => "",
        _ => Text($"x{exchange.Value}"),
    };

    /// <summary>
    /// Scores other than MaxEnergy have no arm of their own: 5 coins read "+5" where
    /// GetTweenAmountText gives "5", and NeedsNoCount can empty the text for them too.
    /// </summary>
    public string GetSupportTweenAmountText(ExchangeData exchange) => exchange switch
    {
        { Type: ExchangeType.Score, SubType: ScoreType.MaxEnergy } or { Type: ExchangeType.Avatar } => GetTweenAmountText(exchange),
        _ when exchange.NeedsNoCount() => "",
        _ => Text($"+{exchange.Value}"),
    };

    public Transform? GetTargetTransform(ExchangeData exchange) => _targets.FindPlace(exchange);
    public HudAreaBaseComponent? GetTargetBaseComponent(ExchangeData exchange) => _targets.FindArea(exchange);
    public void PlaySpendTweenSound(ExchangeData exchange) => _sounds.PlaySpend(exchange);
    public void PlayTweenSound(ExchangeData exchange, int completeCount) => _sounds.PlayArrival(exchange, completeCount);

    public void InitPoolFor(Template<ScreenBaseTween> template, int initialCount)
    {
        if (!template.HasPool) template.PreparePool(initialCount);
    }

    protected override IEnumerator InitializeManager()
    {
        foreach (var settings in TweenSettingsList)
        {
            // Add throws on a second entry for the same class, so each kind may be listed once.
            _settingsByKind.Add(settings.Kind, settings);
            InitPoolFor(settings.Tween, settings.PoolInitialCount);
        }

        SetManagerReady();
        yield break;
    }

    /// <summary>Returns how many icons set off for the counter.</summary>
    private int Send<TTween>(
        Vector3 start, RewardTweenData tweenData, Action? firstComplete, Action? allComplete, int maxTweenCount, bool isShowText,
        int firstOrder = 0)
        where TTween : ScreenBaseTween
    {
        // A reward without a counter still ends: its actions run at once, so a caller waiting for
        // them goes on.
        if (FindTarget(tweenData.ExchangeData) is not var (place, area))
        {
            firstComplete?.Invoke();
            allComplete?.Invoke();
            return 0;
        }

        if (OnlyRises(tweenData))
        {
            Rise(start, tweenData, firstComplete + allComplete);
            return 0;
        }

        return Fly<TTween>(
            start, () => place.Position, tweenData, firstComplete, allComplete, area, maxTweenCount, isShowText, firstOrder);
    }

    private static bool OnlyRises(RewardTweenData tweenData) => tweenData.IsInPassing && IsNumber(tweenData.ExchangeData);

    /// <summary>
    /// A value of 0 is no number here: such a reward goes on to Fly, where a count of 0 ends it at
    /// once.
    /// </summary>
    private static bool IsNumber(ExchangeData exchange) => exchange is
    {
        Type: ExchangeType.Score, SubType: ScoreType.Experience or ScoreType.Energy or ScoreType.Coin or ScoreType.Gem, Value: > 0
    };

    /// <summary>Nothing sets off for the counter, which need not come for it.</summary>
    private void Rise(Vector3 start, RewardTweenData tweenData, Action? onComplete)
    {
        tweenData.LoadSprite ??= _inventoryInfoProvider.SetIcon;
        var number = _risingNumbers.Add(start, tweenData.Origin, EarnedTween.Room * _tweenRootComponent.Transform.WorldMatrix.M11);
        PlayTweenSound(tweenData.ExchangeData, 1);
        // Start and end are the same point, and the column serves as the order. The entry in
        // _risingNumbers is given up when the tween ends.
        number.Tween = CreateScreenTween<EarnedTween>(
            number.Column, start, start, tweenData, RootOf(tweenData), () => _risingNumbers.Remove(number), true);
        // The caller's actions wait for a delay of their own, not for the end of the tween.
        Tween.Delay(EarnedTween.RiseDuration, () => onComplete?.Invoke()).On(_tweenRootComponent);
    }

    /// <summary>A window that is open already may be where it was earned, though it flies from the building behind it.</summary>
    private bool ComesOffIsland<TTween>() => !_tweenRootComponent.IsWindowOpen || typeof(TTween) == typeof(MapItemRewardTween);

    private Transform RootOf(ExchangeTweenData tweenData) =>
        tweenData.IsOnMap ? _tweenRootComponent.OffIsland : _tweenRootComponent.GetExchangeRootTransform(tweenData.ExchangeData);

    private (Transform Place, HudAreaBaseComponent Area)? FindTarget(ExchangeData exchange) =>
        GetTargetTransform(exchange).Alive() is { } place && GetTargetBaseComponent(exchange) is { } area ? (place, area) : null;

    /// <summary>
    /// The camera of this moment is kept: if another takes over later, the place is still projected
    /// through this one.
    /// </summary>
    private SeenPlace See(Vector3 world) => new(_cameraController.GetCamera(), world);

    private int Fly<TTween>(
        Vector3 start, Func<Vector3> findEnd, RewardTweenData tweenData, Action? firstComplete, Action? allComplete,
        IAnimatedTweenReach? target, int maxTweenCount, bool isShowText, int firstOrder = 0)
        where TTween : ScreenBaseTween
    {
        tweenData.LoadSprite ??= _inventoryInfoProvider.SetIcon;
        // One icon for each unit up to the cap: with a cap of 10, a value of 3 gives 3 icons and
        // 250 gives 10. Zero or less gives none, and Schedule then ends the batch.
        var count = Math.Min(tweenData.ExchangeData.Value, maxTweenCount);
        var arrivals = ArrivalsOf(tweenData, count, firstComplete, allComplete, target);
        var root = RootOf(tweenData);
        // The end is read once for the whole batch, while StartNow is read again as each icon sets
        // out.
        Schedule<TTween>(new(start, findEnd(), tweenData, root, isShowText), firstOrder, count, arrivals);
        // A negative amount must not pull back the order of the rewards that follow in a list.
        return Math.Max(0, count);
    }

    /// <summary>
    /// Call it before you ask where the counter is: where a window hides that, it comes forward now, perhaps in another place.
    /// </summary>
    private Arrivals ArrivalsOf(
        RewardTweenData tweenData, int count, Action? firstComplete, Action? allComplete, IAnimatedTweenReach? target)
    {
        if (count > 0)
        {
            Await(target, tweenData.IsOnMap);
            target?.TellFlying(tweenData.ExchangeData);
            Await(_targets.FindOtherLanding(tweenData.ExchangeData), tweenData.IsOnMap);
        }

        return new(count, firstComplete, allComplete)
        {
            Target = target,
            Greet = arrived =>
            {
                target?.TellFlying(tweenData.ExchangeData);
                PlayTweenSound(tweenData.ExchangeData, arrived);
                _hapticFeedbackManager.PlayFeedback(HapticPreset.LightImpact);
            },
        };
    }

    private void Await(IAnimatedTweenReach? target, bool isOnMap)
    {
        target?.AwaitTweens();
        // The veil hears of HUD areas only, and not for rewards that come off the map.
        if (target is HudAreaBaseComponent area && !isOnMap) _hudVeil.Expect(area);
    }

    private void Schedule<TTween>(Flight flight, int firstOrder, int count, Arrivals arrivals) where TTween : ScreenBaseTween
    {
        if (count <= 0) arrivals.EndAtOnce();
        // Only a missing delay falls back to the settings: a 0 in the data holds and gives the
        // icons no gap between them.
        var delay = flight.Data.TimeBetweenTweens ?? _settingsByKind[typeof(TTween)].TimeBetweenTweens;
        for (var i = 0; i < count; i++)
        {
            var order = firstOrder + i;
            // Order 4 at 0.12 seconds sets out after 0.48, whatever the game's time scale. The
            // icons of a batch share flight.Data, so a change to it reaches those still to come.
            Tween.Delay(order * delay, () => CreateScreenTween<TTween>(
                    order, flight.StartNow, flight.End, flight.Data, flight.Root, arrivals.CountOne, flight.IsShowText))
                .Unscaled().On(_tweenRootComponent); // what the end of the game keeps from setting out is paid at the next start
        }
    }

    private static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    private sealed record Flight(Vector3 Start, Vector3 End, TweenData Data, Transform Root, bool IsShowText)
    {
        /// <summary>The later icons set out when the view may have moved on.</summary>
        public Vector3 StartNow => (Data as ExchangeTweenData)?.Origin?.OnScreen ?? Start;
    }

    /// <summary>Counts the icons of one batch as they land.</summary>
    private sealed class Arrivals(int expected, Action? first, Action? last)
    {
        private int _count;

        public IAnimatedTweenReach? Target { get; init; }
        public Action<int>? Greet { get; init; }

        /// <summary>Nothing flies: a capped reward may have come to nothing, and somebody still waits for its end.</summary>
        public void EndAtOnce()
        {
            first?.Invoke();
            last?.Invoke();
        }

        public void CountOne()
        {
            _count++;
            // With one icon expected both actions run on the same landing, first before last. The
            // count only grows, so it equals expected once and last runs once.
            if (_count == 1) first?.Invoke();
            if (_count == expected) last?.Invoke();
            Target?.AnimateTweenReach();
            Greet?.Invoke(_count);
        }
    }
}
