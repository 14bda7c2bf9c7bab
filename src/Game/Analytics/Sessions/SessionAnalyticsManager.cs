/*
 * Keeps one SessionInfo up to date during play and stores it in the preferences, so that the next
 * start can continue or close it. Time is counted in steps: UpdateDuration adds the whole seconds
 * since _referenceTime to the counters, and is called before the screen, connection, player or
 * pause state changes, so that those seconds go where they belong. At start and after a pause, the
 * time since the last activity decides whether the session goes on or is logged and followed by a
 * new one. A routine wakes for the periodic log in between.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Stability;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Analytics.Sessions;

/// <summary>
/// Counts how often and how long the game is played, and on which screens. A session ends after half an hour without play, or
/// with its player; what it was like is logged when the next one begins.
/// </summary>
public sealed class SessionAnalyticsManager : Manager, ISessionAnalyticsManager
{
    private const string PrefKeySessionInfo = "Vel.Session.Info";
    private const int SessionTimeoutDuration = 1800;
    private const int SessionLogInterval = 300;
    private const int OneDay = 86400;

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject(Id = "IsRestarted")] private readonly bool _isRestarted = false;

    private SessionInfo _currentSession = new();
    /// <summary>
    /// The moment, on the clock of Time.RealNow, up to which play has been counted.
    /// </summary>
    private double _referenceTime;
    private bool _isOnline;
    private string _activeScreen = "Default";
    /// <summary>
    /// While this is set, Uncounted is 0 and UpdateDuration does nothing, so breaks do not count as
    /// play.
    /// </summary>
    private bool _isPaused;
    private Routine? _periodicChecker;

    protected override bool IsUseAssetLoader => false;

    private WispAppInfoData? AppInfo => _dataManager.GetData<WispAppInfoData>(WispDataConstants.WISPDATA_KEYWORD_APPINFO);

    /// <summary>Seconds of play since <see cref="UpdateDuration"/>.</summary>
    private int Uncounted => _isPaused ? 0 : (int)(Time.RealNow - _referenceTime);

    public override IReadOnlyList<IService?> GetDependencies() => [_connectionManager, _dataManager];

    public void SetScreenName(string screenName)
    {
        // The seconds so far belong to the former screen, so they are counted before the name
        // changes.
        if (IsReady()) UpdateDuration();
        _activeScreen = screenName;
        StabilityService.SetKeyValue("Screen", screenName, save: true);
    }

    public override void SaveData(bool isImmediate)
    {
        // With what isn't counted yet, as its player may leave now. Counting it would be a sign of life, and hide that the computer slept.
        if (AppInfo is { } appInfo)
            (appInfo.SessionNo, appInfo.SessionTotalDuration) = (_currentSession.No, _currentSession.TotalDuration + Uncounted);
        Preferences.Set(PrefKeySessionInfo, JsonSupport.Serialize(_currentSession));
        Preferences.Flush();
    }

    public override void Dispose()
    {
        // Before the manager is ready the stored session may not have been read, and saving would
        // replace it with an empty one.
        if (!IsReady()) return;
        StopPeriodicChecker();
        UpdateDuration();
        Save();
    }

    protected override IEnumerator InitializeManager()
    {
        _referenceTime = Time.RealNow;
        _isOnline = _connectionManager.InternetStatus == InternetReachability.Internet;
        var now = Timestamp.GetServerTimeInSeconds();
        if (ReadStored() is { } stored) _currentSession = stored;
        else BeginFirst(now);
        Continue(now);

        // Counted after Continue, so that the start belongs to the session that is now current and
        // not to one just logged.
        if (_isRestarted) _currentSession.RestartCount++;
        else _currentSession.AppStartCount++;
        SetManagerReady();
        Listen<PlayerChangedSignal>(OnPlayerChanged);
        Listen<AppUserIdConflictSignal>(OnPlayerChanged);
        Listen<InternetStatusChangedSignal>(_ => OnInternetStatusChanged());
        Save();
        StartPeriodicChecker();
        yield break;
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused && IsReady())
        {
            StopPeriodicChecker();
            // Taken before UpdateDuration moves both values. Say the last activity was at 10,000,
            // RealNow has advanced 200 s and the server clock says 17,200: lastPlayed is 10,200,
            // the gap of 7,000 s exceeds the timeout, and the last activity is put back to 10,200.
            // Resume then finds the session expired.
            var lastPlayed = _currentSession.LastActivityTime + (long)(Time.RealNow - _referenceTime);
            UpdateDuration();

            // That the computer has slept is heard only when it is awake again.
            if (_currentSession.LastActivityTime - lastPlayed >= SessionTimeoutDuration) _currentSession.LastActivityTime = lastPlayed;
        }
        // Set after the update above, which would return at once if the flag were already on.
        _isPaused = paused;
        if (!IsReady()) return;
        if (!paused) Resume(Timestamp.GetServerTimeInSeconds());
        Save();
    }

    private static SessionInfo? ReadStored()
    {
        try
        {
            return Preferences.GetText(PrefKeySessionInfo) is { Length: > 0 } text ? JsonSupport.LoadFromString<SessionInfo>(text) : null;
        }
        catch (Exception)
        {
            return null; // a lost count is no reason to trouble anybody
        }
    }

    /// <summary>The save may know better: it has been played on another device. The last session here is never logged then.</summary>
    private void Continue(long now)
    {
        // A local number of 4 against 9 in the save takes over 9 and its total, and BeginNext
        // makes this session 10. A 0 in the save means that it has no count, so the local session
        // stands.
        if (AppInfo is { SessionNo: not 0 } appInfo && appInfo.SessionNo != _currentSession.No)
        {
            (_currentSession.No, _currentSession.TotalDuration) = (appInfo.SessionNo, appInfo.SessionTotalDuration);
            BeginNext(now);
            return;
        }

        _currentSession.No = Math.Max(1, _currentSession.No); // somebody has come who has never played
        if (IsSessionExpired(now)) EndAndBeginNext(now);
        else MarkActivity(now);
    }

    private void Resume(long now)
    {
        // Moves the reference past the break, so that the next update does not count it as play.
        _referenceTime = Time.RealNow;
        if (IsSessionExpired(now)) EndAndBeginNext(now);
        else
        {
            // A break that ends the session is not counted as a pause of either session.
            _currentSession.PauseCount++;
            MarkActivity(now);
        }
        StartPeriodicChecker();
    }

    /// <summary>
    /// Starts from the defaults of SessionInfo: number 1 and all counters at zero. A fraction of a
    /// second not yet counted is dropped.
    /// </summary>
    private void BeginFirst(long now)
    {
        _referenceTime = Time.RealNow;
        _currentSession = new() { StartTime = now, LastActivityTime = now };
    }

    /// <summary>
    /// Carries over the total and the progress towards the next periodic log, so that the 300
    /// seconds run on across sessions.
    /// </summary>
    private void BeginNext(long now)
    {
        var former = _currentSession;
        BeginFirst(now);
        (_currentSession.No, _currentSession.DurationSinceLastLog, _currentSession.TotalDuration) =
            (former.No + 1, former.DurationSinceLastLog, former.TotalDuration);
    }

    private void EndAndBeginNext(long now)
    {
        // Has to come first, since BeginNext replaces the session that is logged here.
        LogEnd();
        BeginNext(now);
    }

    private void CheckTimeJump(long now)
    {
        // Compares with the old activity time, so it must run before that is overwritten. A clock
        // that goes back by 100,000 s sets the flag, one that goes back by an hour does not.
        if (now - _currentSession.LastActivityTime < -OneDay) _currentSession.TimeJumpDetected = true;
    }

    private void MarkActivity(long now)
    {
        CheckTimeJump(now);
        _currentSession.LastActivityTime = now;
    }

    private bool IsSessionExpired(long now)
    {
        CheckTimeJump(now);
        // The absolute value lets a clock set back by half an hour or more end the session too. A
        // gap of 1,799 s continues it, 1,800 s ends it.
        return Math.Abs(now - _currentSession.LastActivityTime) >= SessionTimeoutDuration;
    }

    private void UpdateDuration()
    {
        if (_isPaused) return;
        MarkActivity(Timestamp.GetServerTimeInSeconds());
        // With a reference of 100.0 and RealNow at 107.8, 7 seconds are counted and the reference
        // moves to 107.0.
        var elapsed = Uncounted;
        _referenceTime += elapsed; // what is left of a second counts next time

        _currentSession.Duration += elapsed;
        _currentSession.DurationSinceLastLog += elapsed;
        _currentSession.TotalDuration += elapsed;
        if (_isOnline) _currentSession.OnlineDuration += elapsed;
        else _currentSession.OfflineDuration += elapsed;
        _currentSession.ScreenDurations[_activeScreen] = _currentSession.ScreenDurations.GetValueOrDefault(_activeScreen) + elapsed;

        if (_currentSession.DurationSinceLastLog < SessionLogInterval) return;
        // Subtracting keeps the surplus: 310 leaves 10, and the next log is due after 290 more
        // seconds. One call logs once; 650 leaves 350, and the routine then waits 0 seconds before
        // it logs again.
        _currentSession.DurationSinceLastLog -= SessionLogInterval;
        Save();
        LogManager.LogState(VelLogReason.SESSION_PERIOD);
    }

    private void StartPeriodicChecker()
    {
        // Stops a running routine first, so that there are not two of them at once.
        StopPeriodicChecker();
        _periodicChecker = StartRoutine(CheckAgainAndAgain());
    }

    private void StopPeriodicChecker()
    {
        _periodicChecker?.Stop();
        _periodicChecker = null;
    }

    private IEnumerator CheckAgainAndAgain()
    {
        while (true)
        {
            // Waits just for what is missing: after 120 counted seconds, 180 more. It is worked
            // out anew each round because other callers count time as well.
            yield return Wait.Seconds(Math.Max(0, SessionLogInterval - _currentSession.DurationSinceLastLog));
            UpdateDuration();
        }
    }

    /// <summary>
    /// Closes the session for the player who leaves, in this order: count, save, log, replace.
    /// BeginFirst is used rather than BeginNext because the totals must not pass to the next
    /// player.
    /// </summary>
    private void OnPlayerChanged()
    {
        UpdateDuration();
        Save(); // the log reads the total from the record
        LogEnd();
        BeginFirst(Timestamp.GetServerTimeInSeconds());
        _currentSession.No = 0; // nobody's: the next start reads theirs from their save
    }

    private void OnInternetStatusChanged()
    {
        // Books the time so far as online or offline by the old state, before that changes.
        UpdateDuration();
        _isOnline = _connectionManager.InternetStatus == InternetReachability.Internet;
    }

    /// <summary>
    /// Dated by the last activity, as the log may be written hours later, at the next start.
    /// </summary>
    private void LogEnd() => LogManager.LogState(
        VelLogReason.SESSION_END, GetSessionEndLogDictionary(), logTime: _currentSession.LastActivityTime);

    private Dictionary<string, object?> GetSessionEndLogDictionary() => new()
    {
        ["sessionStartTime"] = _currentSession.StartTime,
        ["sessionEndTime"] = _currentSession.LastActivityTime,
        ["sessionDuration"] = _currentSession.Duration,
        ["sessionOnlineDuration"] = _currentSession.OnlineDuration,
        ["sessionOfflineDuration"] = _currentSession.OfflineDuration,
        ["sessionPauseCount"] = _currentSession.PauseCount,
        ["sessionAppStartCount"] = _currentSession.AppStartCount,
        ["sessionRestartCount"] = _currentSession.RestartCount,
        ["sessionTimeJumpDetected"] = _currentSession.TimeJumpDetected,
        ["sessionScreenDurations"] = _currentSession.ScreenDurations,
    };
}
