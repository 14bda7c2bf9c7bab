/*
 * Keeps two reminders in step with the contests, one for the next start and one for a coming end.
 * Once the four services are ready it schedules both, and then works them out anew from the
 * current state at each signal it listens to, so no result is kept between calls.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Reminders;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Points;

namespace BrindleCove.Game.Live.Boards;

/// <summary>
/// Reminds the player of the next contest that begins, and some hours before one is counted. There is one reminder of each kind: of
/// several contests the earliest has it.
/// </summary>
public sealed class TournamentNotificationSetter : Component
{
    [Inject] private readonly TournamentManager _tournamentManager = null!;
    [Inject] private readonly OnlineEventsManager _onlineEventsManager = null!;
    [Inject] private readonly NotificationManager _notificationManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    private int _intervalBeforeFinish;

    protected override void OnStart() =>
        StartRoutine(((IService[])[_tournamentManager, _onlineEventsManager, _notificationManager, _configurationManager])
            .WaitTerminalStates(state =>
        {
            // If the services end in any other state, nothing is scheduled and no signal is
            // listened to.
            if (state != ServiceState.Ready) return;
            // In seconds; the fallback of 28800 is eight hours. It must be read before the first
            // Schedule, which subtracts it.
            _intervalBeforeFinish = _configurationManager.GetIntConfiguration("Tournament.ReminderIntervalBeforeFinish", 28800);
            Schedule();
            Listen<TournamentStartedSignal>(Schedule);
            Listen<TournamentJoinedSignal>(Schedule);
            Listen<TournamentFinishedSignal>(Schedule);
            Listen<TournamentNextEventUpdatedSignal>(Schedule);
            Listen<CompanySwitchedSignal>(Schedule);
            Listen<LevelChangedSignal>(Schedule);
            Listen<NotificationQueueStartSignal>(Schedule);
        }));

    private void Schedule()
    {
        var types = _onlineEventsManager.GetOpenTypes();
        var starts = types.Select(_tournamentManager.GetNextStartRemainingTime).Where(seconds => seconds > 0).ToList();
        // With open types but no start ahead, neither branch runs and an existing reminder stays
        // as it is. It is ended only when no type is open.
        if (starts.Count > 0) _notificationManager.AddNotification(new NotificationDataNextTournament(starts.Min()));
        else if (types.Count == 0) _notificationManager.EndNotification(NotificationConstants.NOTIFICATION_ID_NEXT_TOURNAMENT);

        var running = types.Where(_tournamentManager.IsTournamentActive).ToList();
        // Seconds until the reminder is due. With 28800 before the end, a contest with 36000 left
        // gives 7200, while one with 20000 left gives -8800 and drops out, as its moment has
        // passed.
        var ends = running.Select(type => _tournamentManager.GetRemainingTime(type) - _intervalBeforeFinish).Where(seconds => seconds >= 0)
            .ToList();
        // While a contest runs whose moment has passed, the reminder is neither replaced nor
        // ended.
        if (ends.Count > 0) _notificationManager.AddNotification(new NotificationDataTournamentFinishing(ends.Min()));
        else if (running.Count == 0) _notificationManager.EndNotification(NotificationConstants.NOTIFICATION_ID_TOURNAMENT_FINISHING);
    }
}
