using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Objectives;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;
using TaskType = BrindleCove.Game.Common.Deeds.TaskType;

namespace BrindleCove.Game.Company.Clans.Board;

/// <summary>
/// Counts what the player does for the task on the clan's board. A few seconds of work travel together, and what is done without a
/// connection waits for one, also until the next start.
/// </summary>
public sealed class ClanDeeds : Component, ITaskNotifyMember, IClanCounterSubscriber
{
    private const float SecondsTogether = 3;
    private const string NoteKey = "ClanDeeds";

    [Inject] private readonly ClanBoard _clanBoard = null!;
    [Inject] private readonly ClanCounterManager _clanCounterManager = null!;
    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly TaskTraceService _taskTraceService = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly CompanySwitch _companySwitch = null!;

    private DeedNote? _note;
    private Routine? _sending;
    private bool _isUnderWay;
    private bool _hasFailed;

    /// <summary>Nobody who reports deeds waits for the clan.</summary>
    public ServiceState ServiceState => ServiceState.Ready;

    /// <summary>What is still wanted, as the quests know it; none if there is nothing.</summary>
    public QuestTaskModel? Task { get; private set; }

    /// <summary>Done, but not on the board yet.</summary>
    public int Unsent => _note?.Count ?? 0;

    /// <summary>There is a task, and the player wants company.</summary>
    private bool IsWanted => _note?.End > Timestamp.GetServerTimeInSeconds() && _companySwitch.IsOn;

    public bool IsReady() => true;

    public bool IsCounting(TaskType taskType) => _note?.Type == (int)taskType && IsWanted;

    public void NotifyProgress(
        string taskType, ITaskHandler? taskHandler, KeyValueParameters taskParameters, int amount, QuestNotifyStrategy notifyStrategy)
    {
        if (notifyStrategy != QuestNotifyStrategy.Adding || amount <= 0 || !IsWanted) return;
        if (!new DeedReport(taskType, taskHandler, taskParameters, amount, notifyStrategy).CountsFor(Task!)) return;
        _note!.Count += amount;
        Write(_note);
        SendSoon();
    }

    public void OnCountersUpdated(IReadOnlyList<ActiveClanCounter> counters)
    {
        var task = _clanBoard.Task;
        var wanted = task == null ? null : NoteOf(task);
        var isNoted = wanted != null && _note?.IsAbout(wanted) == true;
        if (isNoted && Unsent > 0) return; // the others may have finished it meanwhile, but these deeds still bring a share
        if (task is not { IsDone: false }) Write(null);
        else if (!isNoted) Write(wanted);
    }

    protected override void OnStart()
    {
        _clanCounterManager.AddDelegate(this);
        _clanCounterManager.OnProgressSent += OnProgressSent;
        Listen<ClanLeaveSignal>(() => Write(null));
        var note = JsonSupport.LoadFromString<DeedNote>(_playerPreferences.GetText(NoteKey));
        Use(note.End > Timestamp.GetServerTimeInSeconds() ? note : null);
        if (Unsent > 0) SendSoon();
    }

    protected override void OnDestroy()
    {
        _clanCounterManager.RemoveDelegate(this);
        _clanCounterManager.OnProgressSent -= OnProgressSent;
    }

    /// <summary>With nothing done yet. None if the task says nothing that this game understands.</summary>
    private DeedNote? NoteOf(ClanBoardTask task)
    {
        if (ActiveClanCounter.ReadObjective(task.Counter.FirstTask!) is not { } objective) return null;
        return new()
        {
            Player = _userManager.GetWispAppUID(),
            Counter = task.Counter.Id,
            End = task.EndDate,
            Goal = task.Goal,
            Type = objective.Type,
            Parameters = objective.TaskParameters.Where(parameter => parameter.Key != TaskBase.TASK_PARAMETER_TARGET)
                .ToDictionary(parameter => parameter.Key, parameter => parameter.Value),
        };
    }

    private void OnProgressSent(ActiveClanCounter counter, int amount, bool isTaken)
    {
        if (counter.Id != _note?.Counter) return;
        (_isUnderWay, _hasFailed) = (false, !isTaken);
        if (!isTaken) return;
        (_note.Count, _note.Told) = (Math.Max(0, _note.Count - amount), 0);
        Write(_clanBoard.Task is { IsDone: true } ? null : _note);
    }

    private void SendSoon() => _sending = _sending?.IsRunning == true ? _sending : StartRoutine(SendUntilDone());

    private IEnumerator SendUntilDone()
    {
        for (var pause = new GrowingPause(); Unsent > 0;)
        {
            yield return Wait.RealSeconds(_hasFailed ? pause.Next() : SecondsTogether);
            if (!_clanManager.IsOnline() || _note == null || _clanBoard.Task?.Counter.Id != _note.Counter)
            {
                _hasFailed = false; // nobody was asked
                pause.Reset();
                continue;
            }

            _isUnderWay = true;
            if (_note.Told == 0) BeginReport(_note);
            _taskTraceService.DataInputForActiveTask(
                (TaskTypes)_note.Type, TaskBase.TASK_PARAMETER_TARGET, _note.Told.ToString(CultureInfo.InvariantCulture),
                ClanCounterManager.ReportNumber, _note.Report.ToString(CultureInfo.InvariantCulture));
            yield return Wait.While(() => _isUnderWay);
        }
    }

    /// <summary>The same again until somebody answers, also after the next start: so the clan knows whether it has counted that.</summary>
    private void BeginReport(DeedNote note)
    {
        (note.Told, note.Report) = (Math.Min(note.Count, note.Goal), Math.Max(note.Report + 1, Timestamp.GetServerTimeInSeconds()));
        Write(note);
        Preferences.FlushLater();
    }

    private void Write(DeedNote? note)
    {
        _playerPreferences.Set(NoteKey, note == null ? "" : JsonSupport.Serialize(note));
        Use(note);
    }

    private void Use(DeedNote? note)
    {
        if (note?.Counter != _note?.Counter) _isUnderWay = false; // nobody waits for an answer about another task
        _note = note;
        if (note == null)
        {
            Task = null;
            return;
        }
        var parameters = KeyValueParameters.Of([.. note.Parameters.Select(entry => (entry.Key, (object)entry.Value))]);
        Task = new(new BaseQuestInfo(),
            new() { Type = ((TaskType)note.Type).ToString(), TaskParameters = parameters, Target = note.Goal });
    }

    /// <summary>What is wanted on the board, and how much the player has done that nobody there knows of.</summary>
    private sealed class DeedNote
    {
        public string Player { get; set; } = "";
        public string Counter { get; set; } = "";
        public long End { get; set; }
        public int Goal { get; set; }
        public int Type { get; set; }
        public Dictionary<string, string> Parameters { get; set; } = [];
        public int Count { get; set; }

        /// <summary>So much of it the last report tells; 0: it was answered.</summary>
        public int Told { get; set; }

        /// <summary>The number of the last report. It rises.</summary>
        public long Report { get; set; }

        /// <summary>The counter alone doesn't tell: new content may have brought another task in the middle of the week.</summary>
        public bool IsAbout(DeedNote other) => (Player, Counter, Type) == (other.Player, other.Counter, other.Type)
            && Parameters.ToHashSet().SetEquals(other.Parameters);
    }
}
