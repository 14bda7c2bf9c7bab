using System.Collections;
using System.Globalization;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Cascades;

/// <summary>
/// Knows which tracks run at this moment, and wakes when that changes. That follows from the server's clock and the player's level, but for
/// turns that the player has early.
/// </summary>
public sealed class CascadeInfoManager : Manager, ITimerSubscriber
{
    public const string CASCADE_INFO_COLLECTION_PATH = "CascadeEvents";

    private const string CASCADE_TIMER_GROUP_KEY = "Cascade";
    private const string CASCADE_ACTIVE_KEYWORD = "Active";
    private const string CASCADE_SLEEP_KEYWORD = "Sleep";
    private const string CASCADE_EVENT_TIMER_POSTFIX = "EventTimer";

    private const int SecondsOfGrace = 60;

    /// <summary>Timers that run for years aren't more exact than this share of their time.</summary>
    private const float ShareOfGrace = 1e-6f;

    private const int MostSecondsEarly = 2 * LiveCalendar.Day;
    private const string EarlyPrefix = "EarlyCascadeTurn";

    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly CascadeInventoryResetter _cascadeInventoryResetter = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;

    private readonly Dictionary<CascadeEventTrackInfo, long> _begun = []; // those that run, each with the start of its turn
    private CascadeEventInfoCollection _cascadeEvents = new();

    /// <summary>Those that run, in the order of the content.</summary>
    public List<CascadeEventTrackInfo> ActiveTracks { get; } = [];

    public override IReadOnlyList<IService?> GetDependencies() => [_levelManager, _timerManager, _cascadeInventoryResetter, _unlockManager];

    public List<CascadeEventTrackInfo> GetActiveTrackInfos() => ActiveTracks;

    public CascadeEventTrackInfo? GetCascadeTrackInfo(string cascadeId, string trackId) =>
        Find(cascadeId)?.TrackInfos.Find(track => track.TrackId == trackId);

    public CascadeEventInfo? GetEventInfoByTrack(CascadeEventTrackInfo trackInfo) =>
        _cascadeEvents.CascadeEventInfos.Find(info => info.TrackInfos.Contains(trackInfo));

    /// <summary>From which level on a player takes part; 0 for a feature without an open cascade.</summary>
    public int GetLevelRequirement(string featureType) =>
        _cascadeEvents.CascadeEventInfos.Find(info => info.FeatureType == featureType && info.IsOpen(Timestamp.GetServerTimeInSeconds()))
            ?.LevelRequirement ?? 0;

    /// <summary>Seconds; 0 for a track that doesn't run. One that the player has left early counts on to its usual end.</summary>
    public int GetTrackRemainingTime(string cascadeId, string trackId) =>
        (int)_timerManager.GetSecondsToFinish(GenerateTimerIdentifier(cascadeId, trackId, CASCADE_ACTIVE_KEYWORD));

    /// <summary>
    /// When the running turn of a track began, in server seconds; 0 for a track that doesn't run. One that the player has early begins
    /// only later.
    /// </summary>
    public long GetTrackStart(string cascadeId, string trackId) => GetTrackStart(cascadeId, trackId, Timestamp.GetServerTimeInSeconds());

    /// <summary>
    /// If the next turn of a cascade begins within two days, this player has it from now until its own end, and what is left of the
    /// running one is over for them.
    /// </summary>
    public void BeginNextIfNear(string cascadeId)
    {
        var now = Timestamp.GetServerTimeInSeconds();
        if (Find(cascadeId) is not { } info || FindNext(info, now) is not var (_, ahead)) return;
        _unlockManager.SetUnlocked(EarlyPrefix, KeyOf(info, now - ahead));
        CalculateActiveTracks();
    }

    /// <summary>
    /// The player stays with the turn that runs for them. If a clock that was ahead has given them later ones early, those begin in their
    /// time again.
    /// </summary>
    public void ForgetLaterTurns(string cascadeId)
    {
        var now = Timestamp.GetServerTimeInSeconds();
        if (Find(cascadeId) is not { } info || FindTurn(info, now) is not var (_, passed)) return;
        var ofCascade = KeyOf(info, "");
        _unlockManager.SetLocked(EarlyPrefix, key => key.StartsWith(ofCascade, StringComparison.Ordinal)
            && long.Parse(key.AsSpan(ofCascade.Length), CultureInfo.InvariantCulture) > now - passed);
    }

    /// <summary>Looks at the clock again, and tells the status of each open cascade that the player's level allows.</summary>
    public void CalculateActiveTracks()
    {
        var (level, now) = (_levelManager.GetLevel(), Timestamp.GetServerTimeInSeconds());
        TellWhatIsOver(now);
        ActiveTracks.Clear();
        foreach (var info in _cascadeEvents.CascadeEventInfos.TakeWhile(info => info.LevelRequirement <= level))
        {
            if (info.IsOpen(now)) FollowCycle(info, now);
            else if (info.StartDate > now) TryStartTimer(info.CascadeId, info.CascadeId, CASCADE_SLEEP_KEYWORD, info.StartDate - now);
        }
    }

    /// <summary>
    /// Tells which periods have ended while the game was closed. The track may run again already, so whoever keeps what is reached on it
    /// calls this as soon as they know it.
    /// </summary>
    public void EndWhatRanOut() => _timerManager.BindAllUnboundedTimers(this, CASCADE_TIMER_GROUP_KEY);

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        if (identifier.GroupName != CASCADE_TIMER_GROUP_KEY) return;
        if (identifier.KeyName.Split('_') is [{ Length: > 0 } cascadeId, { Length: > 0 } trackId, ..])
            _signalBus.Fire(new CascadePeriodEndedSignal(cascadeId, trackId));
        CalculateActiveTracks();
    }

    protected override IEnumerator PreloadAssets() => ReadNeededTable<CascadeEventInfoCollection>(events => _cascadeEvents = events);

    protected override IEnumerator InitializeManager()
    {
        CalculateActiveTracks();
        Listen<LevelChangedSignal>(CalculateActiveTracks);
        StartRoutine(ClockSetBack.Follow(CalculateActiveTracks));
        SetManagerReady();
        yield break;
    }

    /// <summary>Before anybody can ask for what comes next: its timer may be a moment late, or know nothing of it.</summary>
    private void TellWhatIsOver(long now)
    {
        var before = _begun.ToList();
        _begun.Clear();
        foreach (var (track, begun) in before)
        {
            if (GetEventInfoByTrack(track)?.CascadeId is { } cascadeId && GetTrackStart(cascadeId, track.TrackId, now) != begun)
                _signalBus.Fire(new CascadePeriodEndedSignal(cascadeId, track.TrackId));
        }
    }

    private long GetTrackStart(string cascadeId, string trackId, long now) =>
        Find(cascadeId) is { } info && FindTurn(info, now) is var (track, passed)
            && track.TrackId == trackId && passed < track.ActiveDuration ? now - passed : 0;

    private CascadeEventInfo? Find(string cascadeId) => _cascadeEvents.CascadeEventInfos.Find(info => info.CascadeId == cascadeId);

    /// <summary>As the calendar has it, but for the turn that the player has early. Of that less than nothing has passed.</summary>
    private (CascadeEventTrackInfo Track, int Passed)? FindTurn(CascadeEventInfo info, long now) =>
        FindNext(info, now) is var (track, passed) && _unlockManager.IsUnlocked(EarlyPrefix, KeyOf(info, now - passed))
            ? (track, passed)
            : info.FindTurn(now);

    /// <summary>None: it doesn't begin soon.</summary>
    private static (CascadeEventTrackInfo Track, int Passed)? FindNext(CascadeEventInfo info, long now) =>
        info.FindTurn(now + MostSecondsEarly) is var (track, passed) && passed < MostSecondsEarly
            ? (track, passed - MostSecondsEarly)
            : null;

    private static string KeyOf(CascadeEventInfo info, long begin) => KeyOf(info, begin.ToString(CultureInfo.InvariantCulture));
    private static string KeyOf(CascadeEventInfo info, string begin) => $"{info.CascadeId}/{begin}";

    private void FollowCycle(CascadeEventInfo info, long now)
    {
        TryStartTimer(info.CascadeId, CASCADE_EVENT_TIMER_POSTFIX, CASCADE_ACTIVE_KEYWORD, info.EndDate - now);
        if (FindTurn(info, now) is not var (track, passed)) return;
        if (passed < track.ActiveDuration) HandleActiveStatus(info, track, passed, now);
        else HandleSleepStatus(info, track, passed);
    }

    private void HandleActiveStatus(CascadeEventInfo info, CascadeEventTrackInfo track, int passed, long now)
    {
        ActiveTracks.Add(track);
        _begun[track] = now - passed;
        Tell(info, track, isSleep: false, track.ActiveDuration - passed);
    }

    private void HandleSleepStatus(CascadeEventInfo info, CascadeEventTrackInfo track, int passed) =>
        Tell(info, track, isSleep: true, track.ActiveDuration + track.SleepDuration - passed);

    private void Tell(CascadeEventInfo info, CascadeEventTrackInfo track, bool isSleep, int seconds)
    {
        TryStartTimer(info.CascadeId, track.TrackId, isSleep ? CASCADE_SLEEP_KEYWORD : CASCADE_ACTIVE_KEYWORD, seconds);
        _signalBus.Fire(new CascadeStatusSignal(info.FeatureType, info.CascadeId, track.TrackId, isSleep, seconds, track.TokenType));
    }

    /// <summary>
    /// One that runs goes on, unless a clock that was wrong has given it another end. One that has run out is still to be told of.
    /// </summary>
    private void TryStartTimer(string first, string second, string status, long seconds)
    {
        var identifier = GenerateTimerIdentifier(first, second, status);
        var left = _timerManager.GetSecondsToFinish(identifier);
        var grace = Math.Max(SecondsOfGrace, seconds * ShareOfGrace);
        if (_timerManager.IsTimerExist(identifier) && (left == 0 || Math.Abs(left - seconds) < grace)) return;
        _timerManager.DeleteTimer(identifier);
        _timerManager.StartTimer(this, identifier, seconds, isRepeating: false);
    }

    private static TimerIdentifier GenerateTimerIdentifier(string first, string second, string status) =>
        new(CASCADE_TIMER_GROUP_KEY, $"{first}_{second}_{status}");
}
