/*
 * Leads each contest from the backend's announcement to the paid prize, with one model per event
 * type in the book. A refresh asks the calendar for the current and the next event; the answers
 * fill or replace the model and start timers, and when a contest's time is up, its result is read
 * or its model cleared. Joining and scoring change that same model, save it and then fire signals.
 * Refreshes do nothing until CheckInitialFinalization has run, and an owed result holds back the
 * question for a new contest of its type.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Services.EventService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>
/// The contests that the backend holds: which one is on, whether the player takes part, what they have earned, and how it ended. Points
/// are kept until the board has them or the contest is over, and a result until it is paid.
/// </summary>
public sealed class TournamentManager : Manager, ITimerSubscriber, IDataResettable
{
    private const string TIMER_GROUP = "TournamentManager";
    private const string TIMER_KEY = "Tournament";
    private const string NEXT_TIMER_KEY = "NextTournament";
    /// <summary>
    /// 12 hours; a shorter pause doesn't lead to a refresh.
    /// </summary>
    private const int LongPauseSeconds = 43200;

    private static readonly EventType[] AllTypes = Enum.GetValues<EventType>();

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly TournamentBook _book = null!;
    [Inject] private readonly ContestCalendar _calendar = null!;
    [Inject] private readonly BoardReader _boards = null!;
    [Inject] private readonly Standings _standings = null!;
    [Inject] private readonly ContestResults _results = null!;
    [Inject] private readonly UnsentPoints _unsentPoints = null!;
    [Inject] private readonly UnansweredQuestions _unanswered = null!;
    [Inject] private readonly TournamentLog _log = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// Kept in memory only. ContestPrizes.Pay refuses to pay while a type is in here, so the type
    /// has to leave the set when a new contest begins.
    /// </summary>
    private readonly HashSet<EventType> _resultsShown = [];
    /// <summary>
    /// Allows one join request per type at a time. Both answers, success and failure, must take the
    /// type out again, or nobody could join that type until the game restarts.
    /// </summary>
    private readonly HashSet<EventType> _joiningToTournament = [];
    private bool _isTournamentEnabled;
    /// <summary>
    /// Holds back refreshes until it is settled what becomes of the saved contests; otherwise a new
    /// contest could take the place of one that CheckInitialFinalization has yet to look at.
    /// </summary>
    private bool _waitingInitialFinishCheck = true;
    private long _applicationPauseTime;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_userManager, _dataManager, _timerManager, _configurationManager, _levelManager, _profileManager];

    public bool IsOnline() => _calendar.IsOnline;
    public bool IsSelf(string userId) => _boards.IsSelf(userId);
    public static int GetVisibleMemberCount() => BoardReader.VisibleMembers;

    /// <summary>
    /// With contests switched off this is null even if the book holds a model, and the queries
    /// built on it then answer false, 0 or null.
    /// </summary>
    public TournamentModel? GetTournamentModel(EventType type) => _isTournamentEnabled ? _book.Find(type) : null;
    public bool IsTournamentActive(EventType type) => GetTournamentModel(type)?.IsRunning(Now) == true;
    public bool IsAnyTournamentActive() => Array.Exists(AllTypes, IsTournamentActive);

    /// <summary>Also true for one that was cleared. False before the backend was first asked for one.</summary>
    public bool HasFinishedTournament(EventType type) => GetTournamentModel(type) is { } model && Now >= model.EndTime;

    /// <summary>It is over, and the player hasn't had yet what their place brings.</summary>
    public bool IsResultOwed(EventType type) => GetTournamentModel(type)?.IsResultOwed(Now) == true;
    public bool HasJoinedTournament(EventType type) => GetTournamentModel(type) is { Joined: true };
    public int GetScore(EventType type) => GetModelWithScore(type)?.Score ?? 0;
    public int GetUnSyncScore(EventType type) => GetModelWithScore(type)?.UnSyncScore ?? 0;
    /// <summary>
    /// With an end time of 1000 this gives 60 at 940, and 0 once the contest is no longer running.
    /// </summary>
    public int GetRemainingTime(EventType type) => IsTournamentActive(type) ? (int)(_book.Find(type)!.EndTime - Now) : 0;
    public string? GetTournamentLeaderboardId(EventType type) => GetTournamentModel(type)?.LeaderboardId;
    public int GetTournamentEventId(EventType type) => GetTournamentModel(type)?.EventId ?? 0;

    /// <summary>Seconds; 0 without a next one.</summary>
    public int GetNextStartRemainingTime(EventType type) => SecondsTo(_calendar.Next(type)?.startTime);

    /// <inheritdoc cref="GetNextStartRemainingTime"/>
    public int GetNextEndRemainingTime(EventType type) => SecondsTo(_calendar.Next(type)?.endTime);
    public Event? GetNextEventCache(EventType type) => _calendar.Next(type);
    public EventAppData? GetNextEventAppdata(EventType type) => _calendar.AppDataOf(_calendar.Next(type));
    public EventAppData? GetCurrentEventAppData(EventType type) =>
        IsTournamentActive(type) ? _calendar.AppDataOf(_book.Find(type)!.EventId) : null;

    /// <summary>0: unknown.</summary>
    public int GetSelfRank(EventType type) => _standings.GetSelfRank(type);
    public bool AreResultsShown(EventType type) => _resultsShown.Contains(type);

    /// <summary>It is over, and its result isn't there yet.</summary>
    public bool IsTournamentResultsAwaiting(EventType type) => _book.IsResultAwaited(type);
    public bool IsJoiningToTournament(EventType type) => _joiningToTournament.Contains(type);

    /// <summary>The island is on the screen: contests may begin and end from now on.</summary>
    public void OnMainSceneVisible()
    {
        if (!_isTournamentEnabled) return;
        _timerManager.BindAllUnboundedTimers(this, TIMER_GROUP);
        RefreshTournaments();
    }

    /// <param name="skipReward">The player was away for long: nothing is kept but what they have won.</param>
    public void CheckInitialFinalization(bool skipReward)
    {
        // Asks the book directly, so this clearing also happens while contests are switched off.
        // It has to come before the results are checked below, which then finds only what is still
        // owed.
        if (skipReward)
            foreach (var type in AllTypes.Where(type => _book.Find(type)?.IsResultOwed(Now) != true))
                ClearTournamentUserData(ClearingReason.LongAgo, type);
        _waitingInitialFinishCheck = false;
        if (!_isTournamentEnabled) return;
        foreach (var type in AllTypes) _results.CheckForFinishedTournament(type);
    }

    public void RefreshTournaments()
    {
        foreach (var type in AllTypes) RefreshTournament(type);
    }

    /// <summary>Asks which contest is on and which is next. A result that is owed comes first.</summary>
    public void RefreshTournament(EventType type)
    {
        if (!_isTournamentEnabled || _waitingInitialFinishCheck || !IsOnline()) return;
        // FindOrMake also leaves a model behind for a type never seen before, and JoinTournament
        // refuses a type without one. While a result is owed, no new event is asked for;
        // SetResultsShown refreshes again after the payment.
        if (_book.FindOrMake(type).IsResultOwed(Now))
        {
            _results.CheckForFinishedTournament(type);
            return;
        }

        // Whatever is over and still here owes nothing, so its points can go before the backend
        // names another contest.
        if (HasFinishedTournament(type) && _book.Find(type)!.IsKnown) ClearTournamentUserData(ClearingReason.NeverJoined, type);
        _calendar.AskForCurrent(type, current => OnCurrentEvent(type, current), () => OnNoEvent(type), NoteFailure);
        _calendar.AskForNext(type, next => OnNextEvent(type, next), NoteFailure);

        // Noted types are asked about again by the routine that InitializeManager starts.
        void NoteFailure(Exception error)
        {
            TournamentLog.Note(error);
            _unanswered.Note(type, error);
        }
    }

    /// <summary>Takes part from now on; what was earned before counts.</summary>
    public void JoinTournament(EventType type, Action? joined = null, Action<Exception>? failed = null)
    {
        // Each refusal reaches failed before this method returns, and no request is sent. The
        // checks go from the general to the particular, so the message names the first thing in
        // the way.
        if (!_isTournamentEnabled) Fail(failed, "Tournament is deactivated from Management!");
        else if (_joiningToTournament.Contains(type)) Fail(failed, "Joining Request in progress!");
        else if (_book.Find(type) == null) Fail(failed, $"Model is null for tournament type: {type}");
        else if (!IsTournamentActive(type) || !IsOnline()) Fail(failed, $"No tournament to join: {type}");
        else
        {
            _joiningToTournament.Add(type);
            // Remembered because the answer comes later. If event 7 was asked for and the book
            // holds event 8 by then, the lookup finds nothing and the board of 7 isn't written
            // into the model of 8.
            var eventId = _book.Find(type)!.EventId;
            _calendar.Join(eventId, _boards.OwnCard.Write(), member =>
            {
                _joiningToTournament.Remove(type);
                if (_book.Find(type, eventId) is not { } model)
                {
                    Fail(failed, $"Meanwhile over: {type}");
                    return;
                }

                (model.LeaderboardId, model.GroupType, model.GroupId, model.Joined) =
                    (member.leaderboardId ?? "", member.groupType ?? "", member.groupId ?? 0, true);
                // The board's id is saved before anything is sent. Points earned before joining
                // can go out only now, since there was no board to send them to.
                _book.Save();
                _unsentPoints.Send(type);
                _signalBus.Fire(new TournamentJoinedSignal(type));
                _log.Action(LogConstants.TOURNAMENT_JOINED, type, model);
                joined?.Invoke();
            }, error =>
            {
                _joiningToTournament.Remove(type);
                TournamentLog.Note(error);
                failed?.Invoke(error);
                // Someone who has joined gets here through JoinAgainIfForgotten, which a refresh
                // has started. Refreshing for them, too, would run in a circle of refresh, failed
                // join and refresh.
                if (!HasJoinedTournament(type)) RefreshTournament(type); // perhaps it isn't on
            });
        }
    }

    /// <summary>Counts at once; the board hears of it as soon as that is possible.</summary>
    public void AddScore(EventType type, int amount)
    {
        // Joining isn't needed to earn points, only a running contest. Zero and negative amounts
        // change nothing.
        if (!IsTournamentActive(type) || amount <= 0) return;
        // Score is the whole sum and UnSyncScore the part the board has yet to confirm: with 50
        // and 10, an amount of 5 makes 55 and 15.
        var model = _book.Find(type)!;
        (model.Score, model.UnSyncScore) = (model.Score + amount, model.UnSyncScore + amount);
        _log.Points(type, model, amount, GetSelfRank(type));
        // Saved before sending, so that the points outlast a game that closes while the backend is
        // still to answer.
        _book.Save();
        _unsentPoints.Send(type);
        _signalBus.Fire(new TournamentScoreRisenSignal(type));
    }

    public void CheckUnSyncScores()
    {
        if (!_isTournamentEnabled) return;
        // Loops over a copy, because a model added to the book meanwhile would make the loop
        // throw.
        foreach (var (type, model) in _book.Models.ToList())
        {
            if (model is { IsKnown: true, UnSyncScore: > 0 }) _log.Unsent(type, model, GetSelfRank(type));
            _unsentPoints.Send(type);
        }
    }

    public void GetEventAppData(int eventId, Action<EventAppData> callback, Action<Exception> failed) =>
        _calendar.AskForAppData(eventId, callback, failed);

    /// <param name="enableCache">What was read a few seconds ago will do.</param>
    public void GetTournamentMembers(EventType type, string leaderboardId, bool enableCache, Action<TournamentMembers> callback,
        Action<Exception> failed) =>
        _standings.Read(type, leaderboardId, enableCache, callback, failed);

    /// <inheritdoc cref="TournamentBook.Clear"/>
    public void ClearTournamentUserData(int source, EventType type) => _standings.Clear(type, source);

    /// <summary>The result is paid, and the board shows it from now on.</summary>
    public void SetResultsShown(EventType type)
    {
        // Marked before the signal, so that listeners already see the results as shown. Pay has
        // cleared the model by then, so the refresh finds nothing owed and can ask for the next
        // contest.
        _resultsShown.Add(type);
        _signalBus.Fire(new TournamentResultsShownSignal(type));
        RefreshTournaments();
    }

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        // Undoes TimerOf: "NextTournament_TradeRace" gives the key and the type. A key or an event
        // type with an underscore of its own would make three parts, and its timer would be
        // ignored.
        var parts = identifier.KeyName.Split('_');
        if (parts.Length != 2 || !Enum.TryParse<EventType>(parts[1], out var type)) return;
        if (parts[0] == NEXT_TIMER_KEY)
        {
            RefreshTournament(type);
            _signalBus.Fire<TournamentNextEventTimerExpired>();
        }
        else OnTimeIsUp(type);
    }

    public IEnumerator ResetData()
    {
        _book.Forget();
        yield break;
    }

    public override void LoadData() => _book.Load();
    public override void SaveData(bool isImmediate) => _book.Save();

    public override void Dispose()
    {
        base.Dispose();
        // Removing a handler that was never added does nothing, so this also holds when contests
        // are switched off.
        _userManager.OnWispConnect -= OnUserConnect;
        _userManager.OnWispDisconnect -= OnUserDisconnect;
    }

    protected override IEnumerator InitializeManager()
    {
        // Read once, here: a setting that changes later has no effect until the manager is
        // initialized again.
        _isTournamentEnabled = _userManager.IsSettingOn("TournamentEnabled");
        // Loaded even when contests are switched off, because Save writes the book's models over
        // the saved ones: an empty book would wipe the player's contests.
        LoadData();
        if (_isTournamentEnabled)
        {
            // The calendar forgets the next events when the game closes, so these timers would
            // count towards something unknown. OnNextEvent starts them anew; the timers of running
            // contests are left alone.
            foreach (var type in AllTypes) _timerManager.DeleteTimer(TimerOf(NEXT_TIMER_KEY, type));
            _userManager.OnWispConnect += OnUserConnect;
            _userManager.OnWispDisconnect += OnUserDisconnect;
            Listen<TournamentFinishedSignal>(signal =>
            {
                // No result is owed, so the next one may begin
                if (!HasJoinedTournament(signal.EventType)) RefreshTournament(signal.EventType);
            });
            StartRoutine(ClockSetBack.Follow(RefreshTournaments));
            StartRoutine(_unanswered.AskAgain(type =>
            {
                _unsentPoints.Send(type);
                RefreshTournament(type);
            }));
        }

        SetManagerReady();
        yield break;
    }

    protected override void OnApplicationPause(bool paused)
    {
        base.OnApplicationPause(paused);
        // The manager may not be ready yet when the game comes back; its own start then sees to
        // the contests.
        if (paused) _applicationPauseTime = Now;
        else if (IsReady() && Now - _applicationPauseTime > LongPauseSeconds) RefreshTournaments();
    }

    private static long Now => Timestamp.GetServerTimeInSeconds();
    /// <summary>
    /// A missing time counts as 0, which lies before now and so gives 0. A start at 1100 gives 100
    /// at 1000.
    /// </summary>
    private static int SecondsTo(long? time) => (int)Math.Max(0, (time ?? 0) - Now);

    private static TimerIdentifier TimerOf(string key, EventType type) => new(TIMER_GROUP, $"{key}_{type}");

    private static void Fail(Action<Exception>? failed, string message) => failed?.Invoke(new InvalidOperationException(message));

    private void OnUserConnect()
    {
        // Points go out first, because the refresh below may clear a contest that is over.
        CheckUnSyncScores();
        foreach (var type in AllTypes) _signalBus.Fire(new TournamentOnlineSignal(type));
        RefreshTournaments();
    }

    private void OnUserDisconnect() => _signalBus.Fire<TournamentOfflineSignal>();

    private void OnCurrentEvent(EventType type, Event current)
    {
        // This relies on later contests having higher ids: if the book holds 9 and the backend now
        // says 8, then 9 was announced too early. Putting it off also unsets Joined, so the check
        // below doesn't take it for a finished contest with an owed result.
        if (_book.Find(type)?.EventId > current.id) _book.PutOff(type);
        if (_book.IsPaid(current.id!.Value))
        {
            OnNoEvent(type); // the clock was ahead
            return;
        }

        var model = _book.FindOrMake(type);
        var isNew = model.EventId != current.id;
        if (isNew && model is { IsKnown: true, Joined: true })
        {
            // The backend's clock was ahead, or the answer late: the last one is over, and its result is still owed.
            model.EndTime = Math.Min(model.EndTime, Now);
            // The new event is dropped for now. Once the prize is paid, SetResultsShown refreshes
            // and the backend names it again.
            _results.CheckForFinishedTournament(type);
            return;
        }

        if (isNew)
        {
            // Begin puts another model in the book, so the variable has to follow; changes to the
            // old one would be lost. With the shown mark gone, this contest can be paid in its
            // turn.
            model = _book.Begin(type, current.id.Value);
            _resultsShown.Remove(type);
        }

        (model.EventId, model.EndTime) = (current.id.Value, current.endTime);
        _book.StopAwaitingResult(type); // the clock may have said that it was over
        _book.Save();
        // With an end at 1000 and the time at 940, the timer runs 61 seconds. It is also restarted
        // for a contest already known, so a changed end time takes effect.
        Restart(TimerOf(TIMER_KEY, type), model.EndTime - Now + 1); // by then it is over for the backend, too
        if (isNew)
        {
            _log.Action(LogConstants.TOURNAMENT_STARTED_ONLINE, type, model);
            _signalBus.Fire(new TournamentStartedSignal(type));
        }

        _signalBus.Fire(new TournamentOnlineSignal(type));
        _signalBus.Fire(new TournamentRefreshedSignal(type, current));
        if (model.Joined) JoinAgainIfForgotten(type, model);
    }

    /// <summary>A backend that has lost its store, or another one, knows neither that the player takes part nor their points.</summary>
    private void JoinAgainIfForgotten(EventType type, TournamentModel model) =>
        _standings.Read(type, model.LeaderboardId, enableCache: true, _ => { }, error =>
        {
            // The board's answer comes late, and the contest may have been cleared since. Errors
            // other than a missing board or member say nothing about the player's part and are
            // left alone.
            if (!model.Joined || !Standings.IsNotOnBoard(error)) return;
            // A board that doesn't know the player has none of their points, so all must go again:
            // with a score of 120 and 5 unsent, 120 become unsent.
            model.UnSyncScore = model.Score;
            JoinTournament(type); // if that fails, the next refresh tries again
        });

    private void OnNoEvent(EventType type)
    {
        if (_book.Find(type) is not { } model) return;
        var isRunning = IsTournamentActive(type);
        // The player's part outweighs the answer: a joined contest that still runs is kept, and
        // its own timer ends it.
        if (isRunning && model.Joined) return;
        if (isRunning)
        {
            // It was announced while the clock was ahead, and nobody can join it yet
            _timerManager.DeleteTimer(TimerOf(TIMER_KEY, type));
            // The timer is deleted before this, so OnTimeIsUp can't end the same contest a second
            // time.
            ClearTournamentUserData(ClearingReason.NeverJoined, type);
            _signalBus.Fire(new TournamentFinishedSignal(null, type));
            return;
        }

        (model.Score, model.UnSyncScore) = (0, 0);
        _resultsShown.Remove(type);
        _book.Save();
    }

    private void OnNextEvent(EventType type, Event? next)
    {
        // The book can't rightly hold a contest that has yet to start: if event 8 is still to come
        // and the book holds 8 or higher, it was begun too early. PutOff must come first, since
        // OnNoEvent would otherwise keep a running contest that the player has joined.
        if (next?.startTime > Now && _book.Find(type)?.EventId >= next.id)
        {
            _book.PutOff(type); // the clock was ahead, and is right now between two contests
            OnNoEvent(type);
        }

        // A start at 1000 seen at 940 gives 61 seconds, and one already past gives 1.
        if (next == null) _timerManager.DeleteTimer(TimerOf(NEXT_TIMER_KEY, type));
        else Restart(TimerOf(NEXT_TIMER_KEY, type), Math.Max(0, next.startTime - Now) + 1);
        _signalBus.Fire<TournamentNextEventUpdatedSignal>();
    }

    private void Restart(TimerIdentifier identifier, long seconds)
    {
        // Deleting first leaves one timer for each key, so an old end or start time can't fire
        // beside the new one.
        _timerManager.DeleteTimer(identifier);
        _timerManager.StartTimer(this, identifier, seconds, isRepeating: false);
    }

    private void OnTimeIsUp(EventType type)
    {
        // Settled before the signal, so its listeners already see the result as awaited. Offline,
        // nothing is marked as awaited, because no reading would follow to take the mark away.
        var isCounted = HasJoinedTournament(type) && IsOnline();
        var isFirst = isCounted && _book.AwaitResult(type);
        _signalBus.Fire(new TournamentTimerExpiredSignal(type));
        // Of those who joined, only the first call online starts a reading; a repeated one does
        // nothing, as the first will tell the end. Offline, the end is told without members, and
        // the refresh on reconnecting looks for the result.
        if (!HasJoinedTournament(type))
        {
            ClearTournamentUserData(ClearingReason.TimeIsUp, type);
            _signalBus.Fire(new TournamentFinishedSignal(null, type));
        }
        else if (isFirst) StartRoutine(_results.CheckSoon(type));
        else if (!isCounted) _signalBus.Fire(new TournamentFinishedSignal(null, type));
    }

    private TournamentModel? GetModelWithScore(EventType type)
    {
        var model = GetTournamentModel(type);
        // No model is expected while contests are switched off, so only the other case is logged.
        if (model == null && _isTournamentEnabled) TournamentLog.Error($"Model of {type} is null! Score returned as 0", nameof(GetScore));
        return model;
    }
}
