/*
 * Drives the dock button of one contest: what it shows, which picture it carries and which popup
 * it opens. Signals about contests, level, company and the main scene lead to RefreshView, while
 * GetLook works out the present state from the tournament manager, the settings and the server
 * clock. No state of the contest is kept here, so each refresh asks anew. EventType must be set
 * before the first refresh, because the questions about the contest are asked with it.
 */
using System.Globalization;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Points;
using BrindleCove.Game.Live.Boards.Popup;

namespace BrindleCove.Game.Live.Boards;

/// <summary>The button of one contest.</summary>
public sealed class LeaderboardArea : DockButton
{
    private const string LEADERBOARDAREA_MINLEVELTOSHOW = "LeaderboardArea.MinLevelToShow";
    /// <summary>
    /// Seconds added to the start of the next contest, so the countdown runs a little past it.
    /// </summary>
    private const int WAIT_DURATION_AFTER_NEXT_EVENT_TIMER_FINISHED = 3;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TournamentManager _tournamentManager = null!;
    [Inject] private readonly OnlineEventsManager _onlineEventsManager = null!;
    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly CompanySwitch _companySwitch = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public EventType EventType { get; set; } // set by the scene

    /// <summary>Ships that were loaded during a contest still bring points when it is over, and nobody counts those.</summary>
    public override bool Wants(ExchangeData exchange) => _tournamentManager.IsTournamentActive(EventType) && base.Wants(exchange);

    protected override bool IsReady =>
        _popupManager.IsReady() && _configurationManager.IsReady() && _tournamentManager.IsReady() && _keptDoors.IsReady();

    /// <summary>
    /// The handlers don't look at the event type in a signal, so news of one contest refreshes the
    /// buttons of the others too. That is harmless, as RefreshView only reads the state again.
    /// </summary>
    protected override void Begin()
    {
        Listen<LevelChangedSignal>(RefreshView);
        Listen<CompanySwitchedSignal>(RefreshView);
        Listen<TournamentStartedSignal>(RefreshView);
        Listen<TournamentTimerExpiredSignal>(RefreshView);
        Listen<TournamentRefreshedSignal>(RefreshView);
        Listen<TournamentFinishedSignal>(RefreshView);
        Listen<TournamentJoinedSignal>(RefreshView);
        Listen<TournamentNextEventUpdatedSignal>(RefreshView);
        Listen<TournamentResultsShownSignal>(RefreshView);
        Listen<MainSceneVisibleSignal>(RefreshView);
        StartRoutine(FollowTheHour());
    }

    public override void RefreshView()
    {
        base.RefreshView();
        // While a result is awaited the picture stays as it was, instead of changing to that of
        // the next contest.
        if (!IsOn || _tournamentManager.IsTournamentResultsAwaiting(EventType)) return;
        var isActive = _tournamentManager.IsTournamentActive(EventType);
        SetTokenIcon(isActive ? RunningName : _tournamentManager.GetNextEventAppdata(EventType)?.LeaderboardName);
    }

    /// <summary>
    /// The order of the checks matters. An awaited result comes before the level needed to join and
    /// before any next contest, so whoever took part sees it first. Null means there is nothing to
    /// show.
    /// </summary>
    protected override DockLook? GetLook()
    {
        if (!_companySwitch.IsOn || !IsOpenFrom(_configurationManager.GetIntConfiguration(LEADERBOARDAREA_MINLEVELTOSHOW, 5))) return null;
        if (_tournamentManager.IsTournamentResultsAwaiting(EventType))
            return DockLook.Waiting(Texts.GetLocalizedString("leaderboard.area.label.waiting"),
                Texts.GetLocalizedString("leaderboard.area.results.awaiting"));

        var isActive = _tournamentManager.IsTournamentActive(EventType);
        var next = _tournamentManager.GetNextEventCache(EventType);
        var now = Timestamp.GetServerTimeInSeconds();
        var daysAhead = _configurationManager.GetIntConfiguration("LeaderboardArea.Days.Offset.Show.Icon", 2);
        // A start that has already passed gives a negative difference and still counts as
        // upcoming. With 2 days ahead, a contest that starts in 47 hours is shown, and one that
        // starts in exactly 48 is not.
        var isUpcoming = next != null && next.startTime - now < daysAhead * LiveCalendar.Day;
        if (!isActive && !isUpcoming) return null;

        // The level to join is separate from the level to show. With the defaults of 8 and 5, a
        // player at level 6 sees the button with the level they still need.
        var joinLevel = BoardPoints.MinLevelToJoin(_configurationManager);
        if (!IsOpenFrom(joinLevel))
            return DockLook.Waiting(AtLevel("leaderboard.area.label.unlockLevel", joinLevel),
                AtLevel("leaderboard.area.level.locked", joinLevel));
        if (isActive) return DockLook.Now(now + _tournamentManager.GetRemainingTime(EventType));

        var notStarted = EventType == EventType.TradeRace ? "board.race.notStarted" : "leaderboard.area.notStarted";
        // Next can't be null here: without a running contest, only an upcoming one gets this far.
        // A start at 1000 counts down to 1003, and from then on the same remark stands without a
        // countdown.
        var (begin, remark) = (next!.startTime + WAIT_DURATION_AFTER_NEXT_EVENT_TIMER_FINISHED, Texts.GetLocalizedString(notStarted));
        return now < begin ? DockLook.Soon(begin, remark) : DockLook.Waiting("", remark); // without a connection nobody hears that it runs
    }

    /// <summary>
    /// Whoever has joined gets the board itself, everybody else the popup that introduces the
    /// contest.
    /// </summary>
    protected override void Open()
    {
        if (_tournamentManager.HasJoinedTournament(EventType)) _popupManager.Show(new LeaderboardLoadPopupData(EventType, isCurrent: true));
        else _popupManager.Show(
            new LeaderboardEntryInfoPopupData(TournamentGameHandler.GetLeaderboardEntryInfoPopupName(RunningName), EventType, RunningName));
    }

    private bool IsOpenFrom(int level) => _keptDoors.IsOpen(LiveDoor.Boards, level);

    /// <summary>Also known without a connection, when nobody can be asked.</summary>
    private string? RunningName => Points?.GetCurrentEventLeaderboardName();
    private BoardPoints? Points => _onlineEventsManager.PointsOf(EventType);

    private string AtLevel(string key, int level) => Texts.GetLocalizedString(key, "level", level.ToString(CultureInfo.InvariantCulture));

    /// <summary>The button of a race may have another picture than its points.</summary>
    private void SetTokenIcon(string? name)
    {
        // Without a name the last picture stays. "Energy" becomes "Leaderboard_Energy", and a
        // trade race adds "_Icon" to its own.
        if (string.IsNullOrEmpty(name)) return;
        _inventoryInfoProvider.SetIcon(Parts.Picture, Points?.GetEventTokenName(name) + (EventType == EventType.TradeRace ? "_Icon" : ""));
    }
}
