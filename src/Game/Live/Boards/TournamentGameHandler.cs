/*
 * Decides when a contest's board or result enters the popup queue, and settles a prize without its
 * window where none is to be shown. The greeting, signals and direct calls lead to
 * OpenLeaderboardResult, which loads the contest's data and members and then either settles
 * quietly or hands them to QueueBoard. Two collections carry state between these steps: _untold
 * marks contests whose result gets no window, and _prizesToShow keeps what a queued result is to
 * bring, so that DropBoard can still settle it when the window is taken away.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Points;
using BrindleCove.Game.Live.Boards.Popup;

namespace BrindleCove.Game.Live.Boards;

/// <summary>
/// Brings the contests onto the screen: the board after joining for the first time, and how each ended. Whoever wants no company learns
/// the end when they want it again.
/// </summary>
public sealed class TournamentGameHandler : Service, IGreeting
{
    private const float SecondsAfterJoining = 3;
    private const string FirstBoard = "BoardAfterJoining";

    [Inject] private readonly TournamentManager _tournamentManager = null!;
    [Inject] private readonly OnlineEventsManager _onlineEventsManager = null!;
    [Inject] private readonly IComebackManager _comebackManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly Introductions _introductions = null!;
    [Inject] private readonly CompanySwitch _companySwitch = null!;
    [Inject] private readonly ContestPrizes _prizes = null!;
    [Inject] private readonly UnansweredQuestions _unanswered = null!;
    [Inject] private readonly RewardSettler _rewardSettler = null!;

    /// <summary>They ended while the player was away so long that nobody tells them how. What they won is only paid.</summary>
    private readonly HashSet<EventType> _untold = [];

    /// <summary>What the last result brings. Its window may still wait for a quiet moment.</summary>
    private readonly Dictionary<EventType, IReadOnlyList<PromisedReward>> _prizesToShow = [];

    public GreetingOrder Order => GreetingOrder.Result;

    public override IReadOnlyList<IService?> GetDependencies() => [_tournamentManager, _onlineEventsManager, _comebackManager];

    /// <summary>
    /// The name is only a prefix, and null counts as empty text, so a contest without a name gives
    /// plain "LeaderboardPopup". QueueBoard takes the name from the loaded app data, the other
    /// callers from NameOf; they reach the same popup only while both agree.
    /// </summary>
    public static string GetLeaderboardPopupName(string? name) => name + "LeaderboardPopup";
    public static string GetLeaderboardInfoPopupName(string? name) => name + "LeaderboardInfoPopup";
    public static string GetLeaderboardEntryInfoPopupName(string? name) => name + "LeaderboardEntryInfoPopup";

    public void Greet()
    {
        var isSilent = _comebackManager.IsIgnoreRewardPopups();
        // The marks are set before the check below starts, so that a result which opens because of
        // it already finds its type here.
        if (isSilent) _untold.UnionWith(Enum.GetValues<EventType>().Where(_tournamentManager.IsResultOwed));
        _tournamentManager.CheckInitialFinalization(isSilent);
    }

    public bool IsLeaderboardPopupOpen(EventType type) => _popupManager.IsOpen(GetLeaderboardPopupName(NameOf(type)));
    public bool IsLeaderboardInfoPopupOpen(EventType type) => _popupManager.IsOpen(GetLeaderboardInfoPopupName(NameOf(type)));
    public bool IsLeaderboardEntryInfoPopupOpen(EventType type) => _popupManager.IsOpen(GetLeaderboardEntryInfoPopupName(NameOf(type)));

    /// <summary>
    /// Loads in two steps, first the app data and then the members, and calls onResolved only when
    /// both have come. A failure in either step, like an unknown contest, ends in onReject.
    /// </summary>
    public void GetAppDataAndTournamentMembersThen(
        EventType type, bool enableCache, Action<TournamentMembers, string, EventAppData> onResolved, Action<Exception> onReject)
    {
        if (_tournamentManager.GetTournamentModel(type) is not { IsKnown: true } model)
        {
            onReject(new InvalidOperationException($"No contest: {type}"));
            return;
        }

        // Read once, before the requests, so that the members and the id passed on belong to the
        // same board even if the model changes while they load.
        var board = model.LeaderboardId;
        _tournamentManager.GetEventAppData(
            model.EventId, appData =>
                _tournamentManager.GetTournamentMembers(type, board, enableCache, members => onResolved(members, board, appData),
                onReject), onReject);
    }

    /// <param name="type">Of which contest.</param>
    /// <param name="enableCache">It still runs; else this is how it ended.</param>
    public void OpenLeaderboardResult(EventType type, bool enableCache) =>
        GetAppDataAndTournamentMembersThen(type, enableCache, (members, board, appData) =>
    {
        // This runs when the answers are there, so what may have changed during loading is checked
        // now: company may be switched off, or the result no longer owed. A running contest needs
        // only the switch.
        if (!_companySwitch.IsOn || !(enableCache || _tournamentManager.IsResultOwed(type))) return;
        // Remove tests the mark and clears it in one go, so a later result of this type gets its
        // window again. A running board never reaches it and leaves the mark alone. If the player
        // isn't among the members, an empty list is settled.
        if (!enableCache && _untold.Remove(type)) _rewardSettler.Settle(Pay(type, members, board) ?? []);
        else QueueBoard(type, enableCache, members, board, appData, comesUnasked: true);
    }, error =>
    {
        TournamentLog.NotShown(error, nameof(TournamentGameHandler), nameof(OpenLeaderboardResult));
        // Only a missing result is noted for later; a running board that fails to load is just
        // logged.
        if (!enableCache) _unanswered.Note(type, error);
    });

    public void QueueBoard(
        EventType type, bool isCurrent, TournamentMembers members, string leaderboardId, EventAppData appData, bool comesUnasked)
    {
        var name = GetLeaderboardPopupName(appData.LeaderboardName);
        if (_popupManager.IsOpen(name)) return; // if the contest is over, it pays there
        // For a running board one place in the queue is enough. If the player asked for it, CallIn
        // is tried first, and only when that returns false does the queue decide. A result skips
        // this line, because a waiting board of the same name must not hold it back.
        if (isCurrent && ((!comesUnasked && _popupManager.CallIn(name)) || _popupManager.IsInQueue(name))) return;
        if (!isCurrent)
        {
            // Without the player among the members there is no prize and no window, and whatever
            // already waits in the queue stays untouched.
            if (Pay(type, members, leaderboardId) is not { } prize) return;
            // This has to come before the new prize is stored: DropBoard settles and removes
            // whatever is kept for the type, so in the other order it would take the new prize,
            // and the lookup below would fail.
            DropBoard(type, name); // the first one, if it never had its moment
            _prizesToShow[type] = prize;
        }

        _popupManager.Queue(new LeaderboardPopupData(name)
        {
            LeaderboardName = appData.LeaderboardName,
            EventType = type,
            LeaderboardId = leaderboardId,
            IsCurrent = isCurrent,
            TournamentMembers = members,
            Prize = isCurrent ? [] : _prizesToShow[type],
            ComesUnasked = comesUnasked,
            IsTreat = isCurrent, // a result brings what was won
        });
    }

    public void OpenLeaderboardLoadPopup(EventType type, bool enableCache) =>
        _popupManager.Queue(new LeaderboardLoadPopupData(type, enableCache));

    protected override IEnumerator InitializeManager()
    {
        _tournamentManager.CheckUnSyncScores();
        Listen<MainSceneVisibleSignal>(_tournamentManager.OnMainSceneVisible);
        Listen<TournamentJoinedSignal>(signal => StartRoutine(ShowBoardAfterJoining(signal.EventType)));
        Listen<TournamentFinishedSignal>(signal =>
        {
            // The invitation goes in any case, even when the conditions below keep the result from
            // opening.
            RemoveInvitation(NameOf(signal.EventType));
            if (_companySwitch.IsOn && _tournamentManager.IsOnline() && _tournamentManager.IsResultOwed(signal.EventType))
                OpenLeaderboardResult(signal.EventType, enableCache: false);
        });
        Listen<CompanySwitchedSignal>(OnCompanySwitched);
        Listen<PopupShowStartedSignal>(signal =>
        {
            // However the board came to be shown, the introduction ends here, and
            // ShowBoardAfterJoining then stays quiet.
            if (signal.Popup is LeaderboardPopup) _introductions.End(FirstBoard);
        });
        SetManagerReady();
        yield break;
    }

    /// <summary>
    /// Switching on only refreshes the contests. Switching off clears invitations and boards from
    /// the queue for each board type, and DropBoard settles the prizes of results that were
    /// waiting.
    /// </summary>
    private void OnCompanySwitched()
    {
        if (_companySwitch.IsOn) _tournamentManager.RefreshTournaments();
        else foreach (var type in _onlineEventsManager.BoardTypes)
        {
            var name = NameOf(type);
            RemoveInvitation(name);
            DropBoard(type, GetLeaderboardPopupName(name));
        }
    }

    /// <summary>Nobody sees it any more. What it was to bring comes without it.</summary>
    private void DropBoard(EventType type, string name)
    {
        _popupManager.RemoveAllPopupTypeFromQueue(name);
        // Without a kept prize only the queue is cleared. The entry leaves the dictionary as it is
        // settled, so a second call finds nothing to settle.
        if (_prizesToShow.Remove(type, out var prize)) _rewardSettler.Settle(prize);
    }

    /// <summary>
    /// Null means that the player isn't in the list, which differs from a prize that is empty:
    /// QueueBoard shows no window for null.
    /// </summary>
    private IReadOnlyList<PromisedReward>? Pay(EventType type, TournamentMembers members, string board) =>
        members.Members.FirstOrDefault(member => _tournamentManager.IsSelf(member.UserId)) is { } self
            ? _prizes.Pay(type, board, self)
            : null;

    private string? NameOf(EventType type) => _onlineEventsManager.PointsOf(type)?.GetCurrentEventLeaderboardName();

    /// <summary>It may wait for a quiet moment until nobody can join any more.</summary>
    private void RemoveInvitation(string? name) => _popupManager.RemoveAllPopupTypeFromQueue(GetLeaderboardEntryInfoPopupName(name));

    private IEnumerator ShowBoardAfterJoining(EventType type)
    {
        if (IsLeaderboardPopupOpen(type) || _popupManager.IsOpen<LeaderboardLoadPopup>() || _introductions.IsOver(FirstBoard)) yield break;
        yield return Wait.RealSeconds(SecondsAfterJoining);
        // Asked again after the wait, since within those three seconds the board may have been
        // shown in another way or the contest may have ended.
        if (!_introductions.IsOver(FirstBoard) && _tournamentManager.IsTournamentActive(type))
            OpenLeaderboardResult(type, enableCache: true);
    }
}
