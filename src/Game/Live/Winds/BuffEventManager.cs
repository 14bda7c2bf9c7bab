/*
 * Runs the wind weekends: LiveSchedule reports each turn to OnTurned, which clears the last
 * weekend and starts the new one. Winds are granted as exchanges of type Buff, at once or when a
 * delay timer ends, and cooldown timers bring them again. The timer of the weekend marks it as
 * begun; at the start of the game InitializeCurrentBuffEvent looks for that mark and goes on
 * instead of granting everything anew. All these timers share one group, so deleting the group
 * also forgets the weekend.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Winds;

/// <summary>
/// Gives the winds of a long weekend to everybody who has the level. It keeps nothing of its own: its timers say which weekend has begun
/// here, and the winds end by themselves.
/// </summary>
public sealed class BuffEventManager : Manager, ITimerSubscriber, IGreeting
{
    /// <summary>
    /// These three texts are part of the timers' identifiers. If they change, a weekend that has
    /// begun is no longer recognised and its waiting timers match nothing.
    /// </summary>
    private const string TIMER_GROUP_NAME = "BuffEventManager";
    private const string DELAY_PREFIX = "StartDelay";
    private const string COOLDOWN_PREFIX = "Cooldown";
    internal const string MIN_LEVEL_KEY = "BuffEvent.MinLevel";

    [Inject] private readonly ConfigurationManager _configManager = null!;
    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManager = null!;
    [Inject] private readonly IBuffExchangeManager _buffExchangeManager = null!;

    private BuffEventCollection _buffEventCollection = new();
    private LiveSchedule<BuffEventData> _schedule = null!; // set by InitializeManager
    private int _minLevel;
    private bool _hasGreeted;
    /// <summary>
    /// Set when a weekend starts, cleared by Tell. Before Greet the news waits here; after it,
    /// InitializeBuffEvent tells at once. GoOn leaves it alone, so a weekend that merely continues
    /// isn't told again.
    /// </summary>
    private bool _isUntold;

    public GreetingOrder Order => GreetingOrder.Gift;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_configManager, _keptDoors, _timerManager, _buffManager, _exchangeManager, _buffExchangeManager];

    /// <summary>A weekend that began while the game was closed or loaded is told now.</summary>
    public void Greet()
    {
        _hasGreeted = true;
        if (_isUntold) Tell();
    }

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        // The timer of the weekend itself comes here too, but it has neither prefix and so grants
        // nothing.
        if (_schedule.Running is { } wind) HandleFinishedBuffTimers(wind, identifier);
    }

    protected override IEnumerator PreloadAssets() => ReadTable<BuffEventCollection>(events => _buffEventCollection = events);

    protected override IEnumerator InitializeManager()
    {
        _minLevel = _configManager.GetIntConfiguration(MIN_LEVEL_KEY, 10);
        // Comes before GoOn, which then misses a wind removed here and grants it again with a
        // clock.
        ClearExpiredEventBuffs();
        _schedule = new(GetBuffEvents, OnTurned);
        InitializeCurrentBuffEvent();
        // A new level may open the door that GetBuffEvents asks about, so the schedule looks
        // again.
        Listen<LevelChangedSignal>(_schedule.Look);
        StartRoutine(_schedule.Follow());
        SetManagerReady();
        yield break;
    }

    private void InitializeCurrentBuffEvent()
    {
        var begun = GetBuffEvents().FirstOrDefault(IsBuffEventAlreadyExists);
        if (begun == null) ClearOldBuffEventData();
        _schedule.Begin(begun?.StartDate ?? 0);
        // GoOn is only for the weekend that bears the mark and is also the one running now.
        if (begun != null && _schedule.Running?.EventID == begun.EventID) GoOn(begun);
    }

    private void HandleFinishedBuffTimers(BuffEventData wind, TimerIdentifier identifier)
    {
        foreach (var buff in wind.Buffs)
            if (identifier.Equals(BuffTimer(DELAY_PREFIX, wind, buff)) || identifier.Equals(BuffTimer(COOLDOWN_PREFIX, wind, buff)))
                AddBuff(wind, buff);
    }

    /// <summary>It has begun here, maybe before the game was closed.</summary>
    private bool IsBuffEventAlreadyExists(BuffEventData wind) => _timerManager.IsTimerExist(EventTimer(wind));

    /// <summary>
    /// Below the level the list is empty, so the schedule has no weekend to run.
    /// </summary>
    private IReadOnlyList<BuffEventData> GetBuffEvents() =>
        _keptDoors.IsOpen(LiveDoor.Winds, _minLevel)
            ? WindTurns.Make(_buffEventCollection, Timestamp.GetServerTimeInSeconds())
            : [];

    private void OnTurned(BuffEventData? wind)
    {
        // Clearing comes first, or it would delete the timers and winds that InitializeBuffEvent
        // sets up. With no new weekend it is all that happens.
        ClearOldBuffEventData();
        // Set before InitializeBuffEvent, whose Tell clears it; set afterwards, it would make a
        // told weekend count as untold.
        _isUntold = wind != null;
        if (wind != null) InitializeBuffEvent(wind);
    }

    private void InitializeBuffEvent(BuffEventData wind)
    {
        // The mark is set before any grant. If the game is closed in between, the next start finds
        // the weekend begun and GoOn makes up for the winds that last through it.
        _timerManager.StartTimer(this, EventTimer(wind), EndOf(wind));
        InitializeBuffs(wind);
        if (_hasGreeted) Tell();
    }

    private void InitializeBuffs(BuffEventData wind)
    {
        foreach (var buff in wind.Buffs)
        {
            if (buff.StartDelay == 0) AddBuff(wind, buff);
            else AddBuffAfterDelay(wind, buff);
        }
    }

    /// <summary>
    /// The weekend had begun before the game was closed. Winds that blow through all of it come back if a kill has swallowed their grant.
    /// </summary>
    private void GoOn(BuffEventData wind)
    {
        // Timers left from the last run have no subscriber yet; bound to this manager, they reach
        // TimerFinished again.
        _timerManager.BindAllUnboundedTimers(this, TIMER_GROUP_NAME);
        _timerManager.StartTimer(this, EventTimer(wind), EndOf(wind));
        foreach (var buff in wind.Buffs.Where(buff => LastsThrough(wind, buff)))
        {
            if (FindBlowing(buff) is { } blowing) _buffManager.EndAt(blowing, EndOf(wind));
            else AddBuff(wind, buff);
        }
    }

    /// <summary>
    /// For a weekend of 172800 seconds a Lifetime of 2880 minutes is enough, 2879 is not. Winds
    /// with a delay or a cooldown never count, as their absence may just be a pause.
    /// </summary>
    private static bool LastsThrough(BuffEventData wind, BuffData buff) =>
        buff is { StartDelay: 0, Cooldown: 0 } && buff.LifetimeInSeconds >= wind.EndDate - wind.StartDate;

    private BuffModel? FindBlowing(BuffData buff) => _buffExchangeManager.GetBuffInfo(buff.Id) is { } info
        ? _buffManager.GetActiveEventBuffs().FindLast(blowing => blowing.Equals(new(info)))
        : null;

    /// <summary>No wind outlives its weekend, and its clock says so from the start.</summary>
    private void AddBuff(BuffEventData wind, BuffData buffData)
    {
        // With a lifetime of 3600 seconds and 1500 left, 1500 are granted. Once the weekend is
        // over nothing is granted and no cooldown starts, which ends the chain of repeats.
        var seconds = (int)Math.Min(buffData.LifetimeInSeconds, GetRemainingEventDuration(wind));
        if (seconds <= 0) return;
        _exchangeManager.ProcessAtomic(new ExchangeData(ExchangeType.Buff, buffData.Id, seconds), LogConstants.EXCHANGE_BUFF_EARNED);
        // The grant counts seconds from now; EndAt ties the wind to the date on which the weekend
        // ends. It needs the grant to be among the active buffs already, otherwise FindBlowing
        // gives none.
        if (LastsThrough(wind, buffData) && FindBlowing(buffData) is { } blowing) _buffManager.EndAt(blowing, EndOf(wind));
        // Each grant starts the timer for the next. With a delay of 15 minutes, a lifetime of 30
        // and a cooldown of 60, the wind comes after 900 seconds and again 5400 later, at 6300.
        if (buffData.Cooldown > 0) StartBuffCooldown(wind, buffData);
    }

    private void AddBuffAfterDelay(BuffEventData wind, BuffData buffData) =>
        _timerManager.StartTimer(this, BuffTimer(DELAY_PREFIX, wind, buffData), buffData.StartDelayInSeconds, isRepeating: false);

    /// <summary>The rest begins when the wind has fallen.</summary>
    private void StartBuffCooldown(BuffEventData wind, BuffData buffData) => _timerManager.StartTimer(
        this, BuffTimer(COOLDOWN_PREFIX, wind, buffData), buffData.CooldownInSeconds + buffData.LifetimeInSeconds, isRepeating: false);

    /// <summary>Whatever has taken their clocks: nothing else would end them before the weekend does.</summary>
    private void ClearExpiredEventBuffs()
    {
        foreach (var buff in _buffManager.GetActiveEventBuffs())
            if (_buffManager.IsExchangeBuff(buff.BuffName) && !_buffManager.IsBuffTimerExists(buff)) _buffManager.RemoveBuff(buff);
    }

    private void ClearOldBuffEventData()
    {
        _timerManager.DeleteWholeGroup(TIMER_GROUP_NAME);
        RemoveAllEventBuffs();
    }

    /// <summary>
    /// Takes all active event buffs, without asking whether this manager granted them.
    /// </summary>
    private void RemoveAllEventBuffs()
    {
        foreach (var buff in _buffManager.GetActiveEventBuffs())
        {
            _timerManager.DeleteTimer(_buffManager.GenerateTimerIdentifier(buff)); // or it would end an equal one later
            _buffManager.RemoveBuff(buff);
        }
    }

    private void Tell()
    {
        _isUntold = false;
        _soundManager.PlaySoundIfExists("buffStart");
        _signalBus.Fire<BuffEventStartedSignal>();
    }

    private long GetRemainingEventDuration(BuffEventData wind) => wind.EndDate - _schedule.Now;

    private static DateTime EndOf(BuffEventData wind) => TimeUtils.SecondsToDateTime(wind.EndDate);

    private static TimerIdentifier EventTimer(BuffEventData wind) => new(TIMER_GROUP_NAME, TagOf(wind));

    private static TimerIdentifier BuffTimer(string prefix, BuffEventData wind, BuffData buffData) =>
        new(TIMER_GROUP_NAME, prefix + GetBuffTimerTag(wind, buffData));

    /// <summary>
    /// Has to come out the same in every run and language, hence the invariant culture. Two winds
    /// of one weekend with equal id, delay and value to two decimals would share a timer; lifetime
    /// and cooldown don't tell them apart.
    /// </summary>
    private static string GetBuffTimerTag(BuffEventData wind, BuffData buffData) => TagOf(wind) + string.Create(
        CultureInfo.InvariantCulture, $"--BuffID={buffData.Id}--BuffValue={buffData.Value:0.00}--Delay={buffData.StartDelay}");

    private static string TagOf(BuffEventData wind) => string.Create(CultureInfo.InvariantCulture, $"--BuffEventID={wind.EventID}");
}

/// <summary>The winds of a long weekend have come up.</summary>
public sealed record BuffEventStartedSignal;
