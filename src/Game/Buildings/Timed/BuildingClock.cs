using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Timed;

/// <summary>
/// The time of one kind of building: how long work takes and what experience it gives, and the timers, which run for the
/// active map only. What runs out on another map ends as soon as the player is back there. Each manager makes its own with
/// <c>Container.New</c> and hears of the ends as <see cref="ITimerSubscriber"/>.
/// </summary>
public sealed class BuildingClock(TimedKind kind, ITimerSubscriber owner)
{
    private const char TIMER_KEY_SEPARATOR = ';';

    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ConfigurationWrapper _configurationWrapper = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfigWrapper = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private float _timeMultiplier = 1;
    private float _experienceLevelPow;
    private float _experienceProdTimePow;
    private float _experienceDivider = 1;

    /// <summary>The services that a manager waits for before it calls <see cref="Start"/>.</summary>
    public IReadOnlyList<IService?> Needs =>
    [
        _timerManager, _configurationManager, _configurationWrapper, _remoteConfigWrapper, _levelManager, _mapPlacementDataManager,
    ];

    /// <summary>Once, when the manager starts. From then on the timers follow the player from map to map.</summary>
    /// <param name="afterBinding">Told of the map whose timers run now; what had run out there has ended before.</param>
    public void Start(Action<string>? afterBinding = null)
    {
        if (kind.TimeMultiplierKey != "") _timeMultiplier = (float)_remoteConfigWrapper.GetDouble(kind.TimeMultiplierKey, 1);
        _experienceLevelPow = _configurationManager.GetFloatConfiguration(kind.ExperienceKey + ".level.pow", 0.25f);
        _experienceProdTimePow = _configurationManager.GetFloatConfiguration(kind.ExperienceKey + ".prodtime.pow", 0.5f);
        _experienceDivider = _configurationManager.GetFloatConfiguration(kind.ExperienceKey + ".divider", kind.ExperienceDivider);
        var timers = new MapTimers(_timerManager, _mapLoadManager, owner, GroupOf);
        _signalBus.Subscribe<MainSceneVisibleSignal>(Bind);
        _signalBus.Subscribe<ExpeditionChangedSignal>(Bind);
        _signalBus.Subscribe<ExpeditionChangeStartedSignal>(timers.Unbind);

        void Bind()
        {
            if (timers.Bind() is { } mapIndex) afterBinding?.Invoke(mapIndex);
        }
    }

    /// <summary>Full seconds, without what makes a certain building faster.</summary>
    public int UsualSecondsFor(int seconds) => (int)MathF.Ceiling(_timeMultiplier * seconds);

    /// <summary>Full seconds, with everything that makes this building faster.</summary>
    public int SecondsFor(MapItemDefinition building, int seconds)
    {
        // Single precision is part of the balance: its rounding may add a second.
        var (slowed, left) = (_timeMultiplier * seconds, 1 - _buffManager.GetBuff(building, BuffType.TimeMultiplier));
        return (int)MathF.Ceiling(kind.RoundsTwice ? left * MathF.Ceiling(slowed) : slowed * left);
    }

    /// <summary>For work of so many seconds, at the player's level.</summary>
    public int ExperienceFor(int seconds) => (int)MathF.Ceiling(
        MathF.Pow(_levelManager.GetLevel(), _experienceLevelPow) * MathF.Pow(seconds, _experienceProdTimePow) / _experienceDivider);

    /// <summary>Begins anew if that work runs already.</summary>
    /// <param name="building">Where.</param>
    /// <param name="seconds">How long.</param>
    /// <param name="part">Which of several works there.</param>
    public void Begin(MapItemDefinition building, float seconds, object? part = null)
    {
        _timerManager.DeleteTimer(IdOf(building, part)); // a timer that runs would keep its old beginning
        _timerManager.StartTimer(owner, IdOf(building, part), seconds, isRepeating: false);
        if (building.MapIndex != _mapLoadManager.GetActiveMapIndex()) _timerManager.UnbindTimer(IdOf(building, part));
    }

    /// <summary>Nobody hears of an end.</summary>
    public void Stop(MapItemDefinition building, object? part = null) => _timerManager.DeleteTimer(IdOf(building, part));
    public bool IsRunning(MapItemDefinition building, object? part = null) => _timerManager.IsTimerExist(IdOf(building, part));

    /// <summary>Seconds; 0 where nothing runs.</summary>
    public float Remaining(MapItemDefinition building, object? part = null) => _timerManager.GetSecondsToFinish(IdOf(building, part));

    /// <summary>Gems for what is left.</summary>
    /// <param name="building">Where.</param>
    /// <param name="part">Which of several works there.</param>
    /// <param name="factor">Makes the whole price larger or smaller.</param>
    public int GemPrice(MapItemDefinition building, object? part = null, float factor = 1) =>
        GemSkipPrice.Of(_configurationManager, _configurationWrapper, kind.PriceKey).For(Remaining(building, part), factor);

    /// <summary>Which building a timer belongs to. None if it no longer stands on its map.</summary>
    public MapItemDefinition? FindBuilding(TimerIdentifier timer)
    {
        var mapIndex = timer.GroupName[kind.TimerGroup.Length..];
        return _mapPlacementDataManager.FindMapItem(mapIndex, timer.KeyName.Split(TIMER_KEY_SEPARATOR)[0]);
    }

    /// <summary>Enough of a building to ask about its time, wherever its map is.</summary>
    public static MapItemDefinition Describe(string mapIndex, MapItemType type, string subType, string id) =>
        new(mapIndex, type, subType, default) { Id = id };

    /// <summary>The part that was named when it began; empty if none was.</summary>
    public static string PartOf(TimerIdentifier timer) => timer.KeyName.Split(TIMER_KEY_SEPARATOR).ElementAtOrDefault(3) ?? "";

    /// <summary>The map is gone.</summary>
    public void DeleteMap(string mapIndex) => _timerManager.DeleteWholeGroup(GroupOf(mapIndex));

    private string GroupOf(string mapIndex) => kind.TimerGroup + mapIndex;

    private TimerIdentifier IdOf(MapItemDefinition building, object? part)
    {
        var key = string.Join(TIMER_KEY_SEPARATOR, building.Id, building.ItemType, building.ItemSubType);
        return new(GroupOf(building.MapIndex),
            part == null ? key : string.Create(CultureInfo.InvariantCulture, $"{key}{TIMER_KEY_SEPARATOR}{part}"));
    }
}
