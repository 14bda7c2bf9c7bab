using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Common.Timers;

/// <summary>
/// Every timer of the game. They run on the server's clock and survive the end of the game: an owner binds its timers
/// again when it starts, and is told at once of what ran out meanwhile.
/// </summary>
public sealed class TimerManager : Manager
{
    private const string ClassName = "TimeManager";
    private const float SecondsBetweenLooks = 1;

    /// <summary>No frame takes so long: if more have passed between two looks, the clock was set ahead, or the machine has slept.</summary>
    private const double SecondsOfJump = 10;

    [Inject] private readonly DataManager _dataManager = null!;

    private readonly Dictionary<TimerIdentifier, Timer> _timers = [];

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager];

    public bool IsTimerExist(TimerIdentifier identifier) => _timers.ContainsKey(identifier);

    public Timer? GetTimer(TimerIdentifier identifier) => _timers.GetValueOrDefault(identifier);

    /// <summary>0 for a timer that doesn't exist.</summary>
    public float GetSecondsToFinish(TimerIdentifier identifier) => GetTimer(identifier)?.SecondsToFinish ?? 0;

    /// <summary>
    /// Starts a timer. One that runs already keeps its beginning and takes the new period; if that has passed, its owner is
    /// told before this returns. A repeating timer needs a period above 0 and isn't started without.
    /// </summary>
    /// <exception cref="InvalidOperationException">The timer has another owner.</exception>
    public void StartTimer(ITimerSubscriber subscriber, TimerIdentifier identifier, float durationSeconds, bool isRepeating)
    {
        if (isRepeating && durationSeconds <= 0) LogError($"A repeating timer needs a period -> {identifier.Id}");
        else StartTimer(subscriber, identifier, new TimerTerm(durationSeconds, isRepeating));
    }

    /// <summary>Starts a timer that ends once, at this time of the server, or moves the end of a running one there.</summary>
    /// <exception cref="InvalidOperationException">The timer has another owner.</exception>
    public void StartTimer(ITimerSubscriber subscriber, TimerIdentifier identifier, DateTime endDate) =>
        StartTimer(subscriber, identifier, TimerTerm.Until(endDate));

    /// <summary>Takes a saved timer over again. False if there is none.</summary>
    /// <exception cref="InvalidOperationException">The timer has another owner.</exception>
    public bool BindTimer(ITimerSubscriber subscriber, TimerIdentifier identifier)
    {
        ArgumentNullException.ThrowIfNull(subscriber);
        if (GetTimer(identifier) is not { } timer) return false;
        ThrowIfOwnedByAnother(timer, subscriber);
        timer.BoundedSubscriber = subscriber;
        SyncAndStartTimer(timer);
        return true;
    }

    /// <summary>The timer goes on without an owner. False if it has none.</summary>
    public bool UnbindTimer(TimerIdentifier identifier)
    {
        if (GetTimer(identifier) is not { BoundedSubscriber: not null } timer) return false;
        Unbind(timer);
        return true;
    }

    public bool DeleteTimer(TimerIdentifier identifier)
    {
        if (!_timers.Remove(identifier, out var timer)) return false;
        Unbind(timer);
        Save();
        return true;
    }

    /// <summary>Takes over all timers of a group that have no owner.</summary>
    public void BindAllUnboundedTimers(ITimerSubscriber subscriber, string groupName)
    {
        ArgumentNullException.ThrowIfNull(subscriber);
        foreach (var timer in OfGroup(groupName).Where(timer => timer.BoundedSubscriber == null)) BindTimer(subscriber, timer.Identifier);
    }

    /// <summary>
    /// For designers, who load the main scene anew: its services end, and the new ones bind the timers again. Those that outlive it hear no
    /// more of theirs until they start them again.
    /// </summary>
    public void UnbindAll()
    {
        foreach (var timer in _timers.Values.ToList()) UnbindTimer(timer.Identifier);
    }

    public void UnbindGroup(string groupName)
    {
        foreach (var timer in OfGroup(groupName)) Unbind(timer);
    }

    /// <summary>Deletes the timers of the group that have an owner.</summary>
    public void DeleteGroup(string groupName) => Delete(OfGroup(groupName).Where(timer => timer.BoundedSubscriber != null));

    /// <summary>Deletes all timers of the group, as what they belong to is gone.</summary>
    public void DeleteWholeGroup(string groupName) => Delete(OfGroup(groupName));

    public void Pause()
    {
        Save();
        foreach (var timer in _timers.Values) timer.StopWaiting();
    }

    public void Resume()
    {
        foreach (var timer in _timers.Values.Where(timer => timer.BoundedSubscriber != null).ToList())
        {
            try
            {
                // One of those before may have ended it.
                if (timer.BoundedSubscriber != null) SyncAndStartTimer(timer);
            }
            catch (Exception e)
            {
                LogManager.sendLogErrorEvent(
                    "OnResume Rebound Error. Check Details!", LogPriority.HIGH, ClassName, nameof(Resume), e.GetExtra());
            }
        }
    }

    public override void SaveData(bool isImmediate)
    {
        if (Record is not { } record) return;
        record.TimeEntryList = _timers.Values.ToDictionary(timer => timer.SubscribeKey, timer => timer.ToWispData());
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_TIMEENTRY, record, isImmediate);
    }

    public override void LoadData()
    {
        _timers.Clear();
        foreach (var (key, entry) in Record?.TimeEntryList ?? [])
        {
            try
            {
                var timer = new Timer(key, entry);
                _timers[timer.Identifier] = timer;
            }
            catch (FormatException e)
            {
                LogManager.sendLogErrorEvent("Cannot read timer", LogPriority.HIGH, ClassName, nameof(LoadData), e.GetExtra());
            }
        }
    }

    public override void Dispose()
    {
        Timestamp.OnTimeJump -= LogTimeJump;
        base.Dispose();
    }

    protected override IEnumerator InitializeManager()
    {
        Timestamp.OnTimeJump += LogTimeJump;
        LoadData();
        StartRoutine(FollowClock());
        SetManagerReady();
        yield break;
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (!IsReady()) return;
        if (paused) Pause();
        else Resume();
    }

    private WispTimeEntryData? Record => _dataManager.GetData<WispTimeEntryData>(WispDataConstants.WISPDATA_KEYWORD_TIMEENTRY);

    private void StartTimer(ITimerSubscriber subscriber, TimerIdentifier identifier, TimerTerm term)
    {
        ArgumentNullException.ThrowIfNull(subscriber);
        var timer = GetTimer(identifier);
        var isNew = timer == null;
        if (timer == null)
        {
            timer = new Timer(Guid.NewGuid().ToString("N"), identifier, term);
            _timers.Add(identifier, timer);
        }
        else
        {
            ThrowIfOwnedByAnother(timer, subscriber);
            timer.StopWaiting();
            timer.Term = term;
        }

        timer.BoundedSubscriber = subscriber;
        SyncAndStartTimer(timer);
        if (isNew) Save();
    }

    /// <summary>Tells the owner what ran out while nobody waited, then waits for the rest.</summary>
    private void SyncAndStartTimer(Timer timer)
    {
        BeginAgainAfterTimeTravel(timer);
        if (timer.IsDue)
        {
            if (timer.IsRepeating) CatchUp(timer);
            else Finish(timer);
            return;
        }
        RestartWait(timer);
    }

    /// <summary>
    /// The clock was set back: nobody waits longer for that than the whole time once more, unless it is for a moment.
    /// </summary>
    private void BeginAgainAfterTimeTravel(Timer timer)
    {
        if (timer.ElapsedSeconds >= 0) return;
        LogManager.sendLogEvent($"Time travel on {timer.Identifier.Id}", LogPriority.NORMAL, ClassName, nameof(SyncAndStartTimer));
        timer.BeginDate = Timestamp.GetServerDateTime();
        Save();
    }

    /// <summary>Nobody tells of a clock that is set while the game runs, and whoever waits would go on by the old time.</summary>
    private IEnumerator FollowClock()
    {
        var last = Timestamp.GetServerDateTime();
        while (true)
        {
            yield return Wait.RealSeconds(SecondsBetweenLooks);
            var now = Timestamp.GetServerDateTime();
            if (now < last || (now - last).TotalSeconds > SecondsOfJump) Resume();
            last = now;
        }
    }

    private void CatchUp(Timer timer)
    {
        var subscriber = timer.BoundedSubscriber!;
        var elapsed = timer.ElapsedSeconds;
        timer.StopWaiting();

        // The part of the next period that has already passed counts. It is saved before the owner gives out anything for
        // the whole ones, so that no save holds the gain without the time it took.
        timer.BeginDate = Timestamp.GetServerDateTime().AddSeconds(-(elapsed % timer.DurationSeconds));
        Save();
        subscriber.TimerFinished(timer.Identifier, (int)Math.Min(elapsed / timer.DurationSeconds, int.MaxValue));
        if (GetTimer(timer.Identifier) == timer && timer.BoundedSubscriber == subscriber) RestartWait(timer);
    }

    private void Finish(Timer timer)
    {
        var subscriber = timer.BoundedSubscriber!;
        DeleteTimer(timer.Identifier);
        subscriber.TimerFinished(timer.Identifier, 1);
    }

    private void RestartWait(Timer timer)
    {
        timer.StopWaiting();
        timer.WaitingRoutine = StartRoutine(WaitForEnd(timer));
    }

    private IEnumerator WaitForEnd(Timer timer)
    {
        // A long wait isn't exact. Whoever looks at the clock when their time has come mustn't see the moment before.
        do yield return Wait.RealSeconds(timer.SecondsToFinish);
        while (!timer.IsDue);
        // Whoever sets the clock ahead right before that lets several periods pass at once.
        if (!timer.IsRepeating || timer.ElapsedSeconds >= 2 * timer.DurationSeconds)
        {
            SyncAndStartTimer(timer);
            yield break;
        }
        timer.BeginDate = Timestamp.GetServerDateTime();
        RestartWait(timer);
        Save();
        timer.BoundedSubscriber!.TimerFinished(timer.Identifier, 1);
    }

    private void Delete(IEnumerable<Timer> timers)
    {
        foreach (var timer in timers)
        {
            _timers.Remove(timer.Identifier);
            Unbind(timer);
        }

        Save();
    }

    private static void Unbind(Timer timer)
    {
        timer.StopWaiting();
        timer.BoundedSubscriber = null;
    }

    private List<Timer> OfGroup(string groupName)
    {
        ArgumentException.ThrowIfNullOrEmpty(groupName);
        return [.. _timers.Values.Where(timer => timer.Identifier.GroupName == groupName)];
    }

    private static void ThrowIfOwnedByAnother(Timer timer, ITimerSubscriber subscriber)
    {
        if (timer.BoundedSubscriber != null && timer.BoundedSubscriber != subscriber)
            throw new InvalidOperationException($"Timer already bounded to another subscriber -> {timer.Identifier.Id}");
    }

    private static void LogTimeJump(long time, int count) => LogManager.sendLogErrorEvent(
        "TimeJump Happened", LogPriority.HIGH, ClassName, nameof(LogTimeJump),
        new Dictionary<string, object?> { ["timeJumpTime"] = time, ["timeJumpCount"] = count });

    private static void LogError(string message) => LogManager.sendLogErrorEvent(message, LogPriority.HIGH, ClassName, nameof(StartTimer));
}
