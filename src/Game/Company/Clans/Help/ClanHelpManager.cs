using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Services.CounterService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Objectives;
using BrindleCove.Framework.Objectives.Quests;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Exchange;
using ObjectiveTask = BrindleCove.Framework.Objectives.Task;

namespace BrindleCove.Game.Company.Clans.Help;

/// <summary>What a request says about who asks.</summary>
public sealed class HelpExtra
{
    public string UserName { get; set; } = UsernameValidityChecker.DefaultName;
}

/// <summary>
/// Asks the clan for energy, and helps others of it. What the player gets for that they get once: also if the game ends before it has heard
/// the backend's answer, or if the answer comes twice.
/// </summary>
public sealed class ClanHelpManager : ClanService, ITimerSubscriber, IClanCounterSubscriber
{
    private const string TimerGroupName = "ClanHelpManager";
    private const string RequestType = "ClanRequest";
    private const int TaskId = 1;
    private const int ContributionLimit = 6;
    private const int HelpPointSeconds = 604_800;

    private static readonly TimerIdentifier TriggerTimer = new(TimerGroupName, "ClanHelp");

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ClanCounterManager _clanCounterManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly ClanPayments _clanPayments = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private ClanTuning? _tuning;
    private HelpRequests _requests = null!; // these four by OnCreate
    private HelpNotices _notices = null!;
    private HelpRewards _rewards = null!;
    private Polling _polling = null!;
    private bool _helpNotifIconShowable = true;

    /// <summary>The most energy that one help brings.</summary>
    public int ClanHelpAmount => Tuning.HelpAmount;

    /// <summary>The energy for which a member asks.</summary>
    public int ClanMaxRequestAmount => Tuning.MaxRequestAmount;

    /// <summary>The energy that a helper gets themselves.</summary>
    public int HelpReward => Tuning.HelpReward;

    /// <summary>The coins for whoever has their first clan.</summary>
    public int JoinReward => Tuning.JoinReward;

    /// <summary>The coins that a clan of one's own costs.</summary>
    public int CreateGold => Tuning.CreateGold;

    /// <summary>The coins that another name for it costs.</summary>
    public int EditGold => Tuning.EditGold;

    /// <summary>
    /// Clans of strangers who have neither talked nor helped each other for so many seconds are recommended only if others are lacking. The
    /// other is for any sign of life: without one they never are.
    /// </summary>
    public int AllowedLastSocialActivityTime => Tuning.AllowedLastSocialActivityTime;

    /// <inheritdoc cref="AllowedLastSocialActivityTime"/>
    public int AllowedLastActivityTime => Tuning.AllowedLastActivityTime;

    // Whoever has no clan yet needs some of these, too.
    private ClanTuning Tuning => _tuning ??= new(_configurationManager);
    private string MyId => _userManager.GetWispAppUID();

    // Quests, too, count help that is only made up for at the start.
    public override IReadOnlyList<IService?> GetDependencies() =>
        [_configurationManager, _clanManager, _profileManager, _exchangeManagerWrapper, _clanCounterManager, _userManager, _messageManager,
            _timerManager, _clanPayments, _taskNotifyService];

    public bool IsOnline() => _clanManager.IsOnline();
    public bool AreHelpsLoaded() => _requests.IsLoaded;
    public bool IsHelpReady() => AreHelpsLoaded() && _clanCounterManager.IsServerDataFetched;

    /// <summary>The player may ask now.</summary>
    public bool IsHelpAvailable() =>
        _clanManager.ServiceState == ServiceState.Ready && IsHelpReady() && _clanManager.HasClan && _clanManager.IsEnabledInWisp()
            && !IsHelpOnCooldown();

    public bool IsHelpOnCooldown() => _timerManager.IsTimerExist(TriggerTimer);

    /// <summary>Whole seconds until they may ask again.</summary>
    public int GetHelpCooldownTime() => (int)_timerManager.GetSecondsToFinish(TriggerTimer);

    /// <summary>The player should see that they may ask.</summary>
    public bool CanShowHelpNotifIcon() => IsHelpAvailable() && _helpNotifIconShowable;

    /// <param name="isShowable">False: they have seen it. It begins anew when they may ask again.</param>
    public void SetHelpNotifIconCondition(bool isShowable) => _helpNotifIconShowable = isShowable;

    /// <param name="period">Seconds between two looks; 0: none. Nobody looks without a clan.</param>
    public void SetCheckPeriod(float period, bool checkNow) => _polling.SetPeriod(period, checkNow, _clanManager.HasClan);

    /// <summary>The player asks for energy.</summary>
    public void CreateLifeRequest(Action callback, Action<ApiException> error)
    {
        if (_clanManager.FindObstacle() is { } obstacle)
        {
            error(obstacle);
            return;
        }

        var now = Timestamp.GetServerTimeInSeconds();
        var end = now + Tuning.MessageDuration;
        var terms = new CounterTaskData { ContributionLimit = ContributionLimit, CompleteRewards = { [CounterSubjectType.User] = [] } };
        _clanCounterManager.CreateQuest(
            WriteRequest(), QuestStateType.New, end, new Dictionary<int, CounterTaskData> { [TaskId] = terms }, request =>
            {
                _requests.AddOrUpdate(request);
                _timerManager.StartTimer(this, TriggerTimer, Tuning.TriggerCooldown, isRepeating: false);
                callback();
            }, error, now, end, new HelpExtra { UserName = _profileManager.GetUsername() });
    }

    /// <summary>The player helps somebody, who hears of it. They get energy themselves, and those who count their deeds know.</summary>
    /// <param name="callback">Told how full the request is now, and what the player has got.</param>
    public void Help(ActiveClanCounter request, Action<ProgressResponse, ExchangeData> callback, Action<ApiException> error)
    {
        var current = request.FirstTask?.current;
        var amount = Math.Min(AskedFor(request) - (current ?? 0), ClanHelpAmount);
        AddToRequest(request, amount, answer =>
        {
            TakeOver(request, answer);
            PayHelper(request);
            LogManager.LogAction(VelLogConstants.CLAN_ENERGY_HELPED, current ?? -1,
                new Dictionary<string, object?> { ["TargetId"] = request.CreatorId });
            SendHelpNotificationMessage(ClanHome.ToText(_clanManager.ActiveClanID), request.CreatorId, request.Id);
            if (IsFull(request)) _clanManager.UpdateSocialLastActivityTime();
            callback(answer, HelpRewards.Energy(HelpReward));
        }, error);
    }

    /// <summary>One that was written when more could be asked for still brings it.</summary>
    public int AskedFor(ActiveClanCounter request) => request.FirstTask?.goal ?? ClanMaxRequestAmount;

    /// <summary>Nothing is lacking any more.</summary>
    public bool IsFull(ActiveClanCounter request) => request.IsFirstTaskGoalCompleted(ClanMaxRequestAmount);

    /// <summary>The player has helped here, or taken their energy. An answer that was under way meanwhile doesn't know it yet.</summary>
    public bool IsSettled(ActiveClanCounter request) =>
        _clanPayments.IsPaid(request.Id) || (request.CreatorId != MyId && request.IsFirstTaskContainsActor(MyId));

    /// <summary>Energy lies there for the player: their own request is full, and they haven't taken it yet.</summary>
    public bool CanCollect(ActiveClanCounter request) =>
        request.CreatorId == MyId && request.Phase == QuestStateType.New && IsFull(request) && !IsSettled(request);

    /// <summary>Only adds to a request. <see cref="Help"/> does all that belongs to it.</summary>
    public void AddToRequest(ActiveClanCounter request, int amount, Action<ProgressResponse> callback, Action<ApiException> error)
    {
        if (_clanManager.FindObstacle() is { } obstacle) error(obstacle);
        else _clanCounterManager.AddToCounter(
            ClanCounterType.Request, request.Id, request.FirstTask?.index ?? 0, amount, forceToAdd: true, answer =>
                callback(answer!), error);
    }

    public void SendHelpNotificationMessage(string clanId, string memberId, string requestId) =>
        _notices.Send(clanId, memberId, requestId, _clanManager.GetClanMemberName(MyId, UsernameValidityChecker.DefaultName));

    /// <summary>The player takes the energy for which they have asked.</summary>
    /// <param name="callback">Told what they have got.</param>
    /// <param name="error">Also called if they can't take it now. Then they get it later, without a word.</param>
    public void AcceptEnergyRequest(ActiveClanCounter request, Action<ExchangeData> callback, Action error)
    {
        if (request.Tasks.Count == 0)
        {
            error();
            return;
        }

        var phase = request.Phase;
        request.Phase = QuestStateType.Accepted;
        _clanCounterManager.UpdateCounter(request, _ =>
        {
            var amount = AskedFor(request);
            var isPaid = _rewards.PayAsker(request, amount);
            _signalBus.Fire(new ClanHelpUpdateSignal(request));
            if (isPaid) callback(HelpRewards.Energy(amount));
            else error();
        }, e =>
        {
            request.Phase = phase;
            error();
            LogManager.sendLogErrorEvent(
                "Energy Request not accepted", LogPriority.HIGH, nameof(ClanHelpManager), nameof(AcceptEnergyRequest), e.GetExtra());
        });
    }

    /// <summary>For the staff: the player may ask again at once.</summary>
    public void CancelRequest(ActiveClanCounter request, Action? callback = null, Action<ApiException>? error = null)
    {
        _timerManager.DeleteTimer(TriggerTimer);
        if (_clanManager.FindObstacle() is { } obstacle) error?.Invoke(obstacle);
        else _clanCounterManager.DeleteCounter(ClanCounterType.Request, request.Id, _ =>
        {
            _requests.Remove(request.Id);
            callback?.Invoke();
        }, e => error?.Invoke(e));
    }

    /// <summary>All that members can still see.</summary>
    public IEnumerable<ActiveClanCounter> GetActiveClanCounters() => _requests.Live;

    /// <summary>Those that began later.</summary>
    public IEnumerable<ActiveClanCounter> GetActiveClanCountersAfter(double time, int limit) =>
        _requests.Live.Where(request => request.StartDate > time).OrderBy(request => request.StartDate).Take(limit);

    /// <summary>Those that began earlier, the newest first.</summary>
    public IEnumerable<ActiveClanCounter> GetActiveClanCountersBefore(double time, int limit) =>
        _requests.Live.Where(request => request.StartDate < time).OrderByDescending(request => request.StartDate).Take(limit);

    /// <summary>Letters of later times about help that the player has got in this clan.</summary>
    public IEnumerable<WispMessageInfo> GetHelpsAfter(double time, int limit) => _notices.GetAfter(time, limit);

    /// <summary>The same for earlier times, the newest first.</summary>
    public IEnumerable<WispMessageInfo> GetHelpsBefore(double time, int limit) => _notices.GetBefore(time, limit);

    public IReadOnlyList<WispMessageInfo> GetActiveHelpNotifications(ActiveClanCounter request) => _notices.GetFor(request.Id);

    /// <summary>It is about a request that still stands.</summary>
    public bool IsValidHelpNotification(WispClanHelpNotificationMessage? notice) =>
        _requests.Find(HelpNotices.RequestOf(notice))?.Phase == QuestStateType.New;

    /// <summary>
    /// How many requests each member has answered in the last week, by app user id. The backend lists only those that still stand, so
    /// they hardly reach back further than two days.
    /// </summary>
    public IReadOnlyDictionary<string, int> GetMemberHelpPoints()
    {
        if (!IsHelpReady())
        {
            LogManager.sendLogErrorEvent("Help not ready!");
            return new Dictionary<string, int>();
        }

        var begin = Timestamp.GetServerTimeInSeconds() - HelpPointSeconds;
        return _requests.All.SelectMany(request => request.GetActors()).Where(actor => actor.Deeds.time >= begin)
            .CountBy(actor => actor.UserId).ToDictionary();
    }

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        _helpNotifIconShowable = true;
        _signalBus.Fire(new ClanAreaRefreshNotificationTriggerSignal());
    }

    public void OnCountersUpdated(IReadOnlyList<ActiveClanCounter> counters)
    {
        if (!AreHelpsLoaded()) CheckCounters();
    }

    public override void Dispose()
    {
        _messageManager.MessageArrived -= LogHelps;
        _clanCounterManager.RemoveDelegate(this);
    }

    protected override void OnCreate()
    {
        _requests = new(_clanCounterManager, _clanManager, _signalBus);
        _notices = new(_messageManager, _clanManager);
        _rewards = new(_clanPayments, _exchangeManagerWrapper, _notices);
        _polling = new(this, CheckCounters);
    }

    protected override IEnumerator InitializeManager()
    {
        _messageManager.MessageArrived += LogHelps;
        _clanCounterManager.AddDelegate(this);
        Listen<ClanLeaveSignal>(OnLeave);
        Listen<ClanJoinSignal>(() => _requests.Forget());
        _timerManager.BindAllUnboundedTimers(this, TimerGroupName);
        CheckCounters();
        SetManagerReady();
        yield break;
    }

    private Quest WriteRequest() => new()
    {
        Type = new ObjectiveType { Type = RequestType },
        Tasks = [new ObjectiveTask {
            Id = TaskId, TaskParameters = [new(TaskBase.TASK_PARAMETER_TARGET, ClanHome.ToText(ClanMaxRequestAmount))] }],
    };

    private void CheckCounters()
    {
        if (!_clanManager.IsOnline() || !_clanManager.HasClan || !_clanCounterManager.IsServerDataFetched) return;
        if (!AreHelpsLoaded())
        {
            _requests.Load();
            _notices.RemoveUnless(IsValidHelpNotification);
            _signalBus.Fire(new ClanAreaRefreshNotificationTriggerSignal());
        }
        _requests.Refresh(Settle);
    }

    /// <summary>Makes up for answers that the game has never heard: it may have ended too early.</summary>
    private void Settle()
    {
        foreach (var request in _requests.All.ToList())
        {
            if (request.CreatorId != MyId)
            {
                if (request.IsFirstTaskContainsActor(MyId)) PayHelper(request);
                continue;
            }
            if (request.Phase == QuestStateType.Accepted) _rewards.PayAsker(request, AskedFor(request));
            var wait = request.StartDate + Tuning.TriggerCooldown - Timestamp.GetServerTimeInSeconds();
            if (wait > 0 && !IsHelpOnCooldown()) _timerManager.StartTimer(this, TriggerTimer, wait, isRepeating: false);
        }
    }

    /// <summary>Their deed counts as often as it is paid: once, whoever says first that it was done.</summary>
    private void PayHelper(ActiveClanCounter request)
    {
        if (_rewards.PayHelper(request, HelpReward)) _signalBus.Fire(new ClanHelpedToClanmateSignal());
    }

    private static void TakeOver(ActiveClanCounter request, ProgressResponse answer)
    {
        if (request.FirstTask is not { } task) return;
        task.current = answer.current ?? task.current;
        task.goal = answer.goal ?? task.goal;
        if (answer.actors != null) task.actors = answer.actors;
    }

    private void LogHelps(IReadOnlyList<WispMessageInfo> messages)
    {
        foreach (var letter in messages.Where(letter => letter.MessageType == WispMessageType.ClanHelpNotificationMessage))
            LogManager.LogAction(VelLogConstants.CLAN_ENERGY_HELP_RECEIVED, (int)letter.Timestamp,
                new Dictionary<string, object?> { ["SenderId"] = letter.senderId });
    }

    private void OnLeave()
    {
        _notices.RemoveAll();
        _requests.Forget();
        SetCheckPeriod(0, checkNow: false);
    }
}
