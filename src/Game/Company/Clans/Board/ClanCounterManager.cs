using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Services.CounterService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Objectives;
using BrindleCove.Framework.Objectives.Quests;
using BrindleCove.Game.Common.Company;
using CounterTask = BrindleCove.Framework.Backend.Services.CounterService.Task;

namespace BrindleCove.Game.Company.Clans.Board;

/// <summary>
/// All that the player's clan counts together, as last heard: requests for energy, and the task on its board. What the player does is added
/// there, too.
/// </summary>
public sealed class ClanCounterManager : ClanService, ITaskTracerMember, IMessageSubscriber
{
    /// <summary>
    /// A report under the same number as the last one counts only once. It may come late, when others have finished the task.
    /// </summary>
    public const string ReportNumber = "ReportNumber";

    private const int MAX_COUNTER_GET_LIMIT = 200;
    private const int MostFinished = 15;

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly TaskTraceService _taskTraceService = null!;
    [Inject] private readonly TaskTypeService _taskTypeService = null!;

    private readonly Dictionary<string, ActiveClanCounter> _activeClanCountersDictionary = [];
    private ClanCounterCalls _calls = null!; // set by OnCreate
    private Routine? _nextTry;

    /// <summary>Goods have come for something that was counted.</summary>
    public event Action<ClanServiceMessageData>? OnRewardReceived;
    public event Action<WispCounterServiceMessage>? OnEventRewardReceived;

    /// <summary>All were read anew.</summary>
    public event Action<IReadOnlyList<ActiveClanCounter>>? OnAllCountersUpdated;

    /// <summary>One of its tasks is done.</summary>
    public event Action<ActiveClanCounter>? OnComplete;

    /// <summary>The player's deeds were added to a task, or they weren't: counter, amount, and whether it was taken.</summary>
    public event Action<ActiveClanCounter, int, bool>? OnProgressSent;

    public IReadOnlyList<ActiveClanCounter> ActiveClanCounters => [.. _activeClanCountersDictionary.Values];

    /// <summary>All were read since the player has this clan.</summary>
    public bool IsServerDataFetched { get; private set; }

    /// <summary>There are clans at all.</summary>
    public bool IsServiceOk => ServiceState != ServiceState.Disabled;

    public override IReadOnlyList<IService?> GetDependencies() => [_clanManager, _taskTypeService, _messageManager];

    /// <summary>An event begins in which clans take part. Until the backend knows any, nobody says so.</summary>
    public void OnEventStart() => UpdateAllCounters();

    /// <summary>From now on the subscriber hears when all are read anew, and when a task is done.</summary>
    public void AddDelegate(IClanCounterSubscriber subscriber)
    {
        OnAllCountersUpdated += subscriber.OnCountersUpdated;
        OnComplete += subscriber.OnComplete;
    }

    public void RemoveDelegate(IClanCounterSubscriber subscriber)
    {
        OnAllCountersUpdated -= subscriber.OnCountersUpdated;
        OnComplete -= subscriber.OnComplete;
    }

    /// <summary>Reads them all anew.</summary>
    /// <param name="callback">Told of none if the player has no clan; not called if any can't be read.</param>
    public void UpdateAllCounters(Action<IReadOnlyList<ActiveClanCounter>>? callback = null)
    {
        if (!_clanManager.HasClan)
        {
            callback?.Invoke([]);
            return;
        }

        var (clan, found, isComplete) = (_clanManager.ActiveClanID, new List<Counter>(), true);
        _userManager.client!.startBatch();
        foreach (var type in (ClanCounterType[])[ClanCounterType.Personal, ClanCounterType.Global, ClanCounterType.Event])
            _calls.Read(type, null, MAX_COUNTER_GET_LIMIT, found.AddRange, _ => isComplete = false);
        _userManager.client.sendBatchAsync(() =>
        {
            if (!isComplete || clan != _clanManager.ActiveClanID) return;
            Remember(found);
            IsServerDataFetched = true;
            callback?.Invoke(ActiveClanCounters);
            OnAllCountersUpdated?.Invoke(ActiveClanCounters);
        }, _ => { });
    }

    /// <summary>Somebody waits for them. A backend that was too busy may have been left alone for minutes.</summary>
    public void ReadSoon()
    {
        _nextTry?.Stop();
        _nextTry = StartRoutine(InnerInit());
    }

    /// <param name="cursor">The id of the last one seen.</param>
    public void GetCounters(ClanCounterType type, string? cursor, int limit, Action<List<Counter>> callback, Action<ApiException> error) =>
        _calls.Read(type, cursor, limit, callback, error);

    public void GetCounter(ClanCounterType type, string counterId, Action<Counter?> callback, Action<ApiException> error) =>
        _calls.Read(type, counterId, callback, error);

    public void GetCounterTask(ClanCounterType type, string counterId, int taskIndex, Action<CounterTask?> callback,
        Action<ApiException> error) =>
        _calls.ReadTask(type, counterId, taskIndex, callback, error);

    /// <param name="forceToAdd">Also beyond what one member may add.</param>
    public void AddToCounter(
        ClanCounterType type, string counterId, int taskIndex, int amount, bool forceToAdd,
        Action<ProgressResponse?> callback, Action<ApiException> error) =>
        _calls.Add(type, counterId, taskIndex, amount, forceToAdd, callback, error);

    /// <summary>Tells the backend how the counter is here now.</summary>
    public void UpdateCounter(ActiveClanCounter updateCounter, Action<Counter> callback, Action<ApiException> error) =>
        _calls.Update(updateCounter.Type, updateCounter.Id, new()
        {
            startDate = updateCounter.StartDate,
            endDate = updateCounter.EndDate,
            exp = updateCounter.ExpirationTime,
            phase = updateCounter.Phase.ToString(),
            data = updateCounter.Data,
        }, callback, error);

    public void DeleteCounter(ClanCounterType type, string counterId, Action<CountersDeleteResponse>? callback,
        Action<ApiException> error) =>
        _calls.Delete(type, counterId, answer =>
        {
            if (answer.deleted?.Contains(counterId) == true) _activeClanCountersDictionary.Remove(counterId);
            callback?.Invoke(answer);
        }, error);

    /// <summary>Counters that only the player has.</summary>
    public void DeletePersonelCounters(List<string> counterIds, Action<CountersDeleteResponse>? callback, Action<ApiException> error) =>
        _calls.DeleteOwn(counterIds, answer =>
        {
            foreach (var id in counterIds) _activeClanCountersDictionary.Remove(id);
            callback?.Invoke(answer);
        }, error);

    /// <summary>Makes a counter of a quest, so that the whole clan works on it.</summary>
    /// <param name="expiration">When the backend forgets it: seconds of the server, like the other times.</param>
    /// <param name="taskCustomData">By the ids of the quest's tasks. None may be missing.</param>
    /// <param name="extra">Travels with the counter.</param>
    /// <param name="rewardExtra">Travels with what it brings.</param>
    public void CreateQuest(
        Quest qData, QuestStateType initialState, long expiration, IReadOnlyDictionary<int, CounterTaskData> taskCustomData,
        Action<ActiveClanCounter> callback, Action<ApiException> error,
        long? startDate = null, long? endDate = null, object? extra = null, string? rewardExtra = null)
    {
        var request = GenerateQuest(qData, initialState, expiration, taskCustomData, startDate, endDate, extra, rewardExtra);
        _calls.Create(ClanQuestForm.questTypeToClanCounterType(qData.Type), request, answer =>
        {
            var counter = new ActiveClanCounter(answer);
            _activeClanCountersDictionary[counter.Id] = counter;
            callback(counter);
        }, e =>
        {
            LogManager.sendLogErrorEvent(
                "Cannot create clan counter. Check Details!", LogPriority.HIGH, nameof(ClanCounterManager), nameof(CreateQuest),
                e.GetExtra());
            error(e);
        });
    }

    public CounterRequest GenerateQuest(
        Quest qData, QuestStateType initialState, long expiration, IReadOnlyDictionary<int, CounterTaskData> taskCustomData,
        long? startDate, long? endDate, object? extra, string? rewardExtra)
    {
        var type = ClanQuestForm.questTypeToClanCounterType(qData.Type);
        var form = new ClanQuestForm(ClanHome.ToText(_clanManager.ActiveClanID), _userManager.GetWispAppUID(), rewardExtra);
        return new()
        {
            type = type.ToString(),
            phase = initialState.ToString(),
            exp = expiration,
            startDate = startDate ?? 0,
            endDate = endDate,
            data = extra,
            tasks = [.. qData.Tasks.Select(task => form.WriteTask(type, task, taskCustomData[task.Id]))],
        };
    }

    /// <summary>Adds what the player did to every open task that counts it.</summary>
    public void DataInputForActiveTask(TaskTypes taskType, Dictionary<string, string> taskParameters)
    {
        if (TaskTypeService.GetTaskType(taskType) is not { } type) return;
        var (now, amount) = (Timestamp.GetServerTimeInSeconds(), ReadAmount(taskParameters));
        long? number = taskParameters.TryGetValue(ReportNumber, out var text) ? long.Parse(text, CultureInfo.InvariantCulture) : null;
        foreach (var counter in ActiveClanCounters.Where(counter => counter.IsRunning(now)))
            foreach (var task in counter.Tasks.Where(task => Counts(task, type.Id, taskParameters)))
                Add(counter, task, amount, number);
    }

    public void MessageArrived(IReadOnlyList<WispMessageInfo> messageList)
    {
        foreach (var letter in messageList.Select(message => message.Message).OfType<WispCounterServiceMessage>())
        {
            if (letter.Data.counterType == ClanCounterType.Event && _calls.HasEvents) OnEventRewardReceived?.Invoke(letter);
            else OnRewardReceived?.Invoke(letter.Data);
        }
    }

    public override void Dispose()
    {
        _messageManager.RemoveDelegate(this);
        _taskTraceService.Unsubscribe(this);
    }

    protected override void OnCreate() => _calls = new(() => new(_userManager.client!), _clanManager);

    protected override IEnumerator InitializeManager()
    {
        _taskTraceService.SubscribeForTaskTraceEvents(this);
        _messageManager.AddDelegate(this);
        Listen<ClanJoinSignal>(OnJoined);
        Listen<ClanLeaveSignal>(OnLeaved);
        Listen<ClanMemberUpdateSignal>(OnMemberUpdated);
        SetManagerReady();
        ReadSoon();
        yield break;
    }

    private static bool Counts(CounterTask task, int taskType, Dictionary<string, string> report) =>
        (task.current < task.goal || report.ContainsKey(ReportNumber))
        && ActiveClanCounter.ReadObjective(task) is { } objective && objective.Type == taskType
        && report.All(entry => entry.Key is TaskBase.TASK_PARAMETER_TARGET or ReportNumber
            || objective.TaskParameters.Exists(parameter => parameter.Key == entry.Key && parameter.Value == entry.Value));

    private static int ReadAmount(Dictionary<string, string> report) =>
        report.TryGetValue(TaskBase.TASK_PARAMETER_TARGET, out var text) ? text.ParseOrDefault() : 1;

    /// <summary>Whoever has a clan wants to know what it counts, however long the backend takes.</summary>
    private IEnumerator InnerInit()
    {
        for (var pause = new GrowingPause(); _clanManager.HasClan && !IsServerDataFetched;)
        {
            if (_clanManager.IsOnline()) UpdateAllCounters();
            yield return Wait.RealSeconds(pause.Next());
        }
    }

    private void Remember(List<Counter> found)
    {
        var now = Timestamp.GetServerTimeInSeconds();
        foreach (var old in ActiveClanCounters.Where(counter => counter.ExpirationTime < now)) _activeClanCountersDictionary.Remove(old.Id);
        foreach (var counter in found.Select(counter => new ActiveClanCounter(counter)))
            _activeClanCountersDictionary[counter.Id] = counter;
    }

    private void OnJoined()
    {
        OnLeaved(); // what another clan has counted
        ReadSoon();
    }

    private void OnLeaved()
    {
        IsServerDataFetched = false;
        _activeClanCountersDictionary.Clear();
    }

    /// <summary>Agreed upon beside the signals for joining and leaving, which tell the same. No other service needs it.</summary>
    private void OnMemberUpdated(ClanMemberUpdateSignal signal)
    {
        switch ((ClanSystemMessageType)signal.Message.SubType)
        {
            case ClanSystemMessageType.RequestAccept:
                UpdateAllCounters();
                break;
            case ClanSystemMessageType.Kick when !_clanManager.HasClan: // they may have come back since
                OnLeaved();
                break;
        }
    }

    private void Add(ActiveClanCounter counter, CounterTask task, int amount, long? report) =>
        _calls.Add(counter.Type, counter.Id, task.index ?? 0, amount, isForced: true, answer =>
        {
            (counter, task) = FindLatest(counter, task);
            task.current = answer?.current ?? task.current;
            if (answer?.actors != null) task.actors = answer.actors;
            OnProgressSent?.Invoke(counter, amount, true);
            if (counter.Tasks.Any(other => other.current >= other.goal)) Complete(counter);
            if (!(task.current + amount >= task.goal)) return;

            // It is done, or so nearly that the others may have done it by now. What it brings comes as a letter.
            _messageManager.CheckMessages();
            _clanManager.GetActiveClanInfo(_ => { });
        }, _ => OnProgressSent?.Invoke(counter, amount, false), report);

    /// <summary>Both may have been read anew since a report was sent, without what it tells.</summary>
    private (ActiveClanCounter Counter, CounterTask Task) FindLatest(ActiveClanCounter counter, CounterTask task) =>
        _activeClanCountersDictionary.TryGetValue(counter.Id, out var latest)
        && latest.Tasks.FirstOrDefault(other => other.index == task.index) is { } same ? (latest, same) : (counter, task);

    private void Complete(ActiveClanCounter counter)
    {
        // Neighbours answer requests for energy all day long, which is no abuse.
        var finished = _activeClanCountersDictionary.Values.Count(other =>
            other.Type != ClanCounterType.Request && other.Phase is QuestStateType.Finished or QuestStateType.Accepted);
        if (finished > MostFinished)
        {
            LogManager.sendLogWarningEvent("Clan reward abuse", LogPriority.HIGH, nameof(ClanCounterManager),
                nameof(DataInputForActiveTask),
                new Dictionary<string, object?> { ["completedQuests"] = finished });
        }
        OnComplete?.Invoke(counter);
    }
}
