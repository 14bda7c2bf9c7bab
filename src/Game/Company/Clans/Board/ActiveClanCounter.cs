using System.Text.Json;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Services.CounterService;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Objectives.Quests;
using BrindleCove.Game.Common.Company;
using CounterTask = BrindleCove.Framework.Backend.Services.CounterService.Task;
using ObjectiveTask = BrindleCove.Framework.Objectives.Task;

namespace BrindleCove.Game.Company.Clans.Board;

/// <summary>For whom goods are, and who has begun a counter. The names travel in small letters.</summary>
public enum CounterSubjectType
{
    Invalid = 0,
    Clan = 1,
    User = 2,

    /// <summary>Who has just added something.</summary>
    Actor = 3,

    /// <summary>All who have.</summary>
    Actors = 4,
    ClanUsers = 5,
    ClanScore = 6,
}

/// <summary>Something that a clan counts together. It reads and changes what the service has said about it.</summary>
public sealed class ActiveClanCounter(Counter counterResponseData)
{
    private const string ActorPrefix = "user:";

    private object? _dataCache;

    public enum OnTask
    {
        Progress = 0,
        Complete = 1,
    }

    public string Id => counterResponseData.id ?? "";
    public ClanCounterType Type => counterResponseData.type.ToEnum(ClanCounterType.Invalid);
    public IReadOnlyList<CounterTask> Tasks => counterResponseData.tasks ?? [];
    public CounterTask? FirstTask => counterResponseData.tasks is [var first, ..] ? first : null;

    public QuestStateType Phase
    {
        get => counterResponseData.phase.ToEnum(QuestStateType.WaitingActivation);
        set => counterResponseData.phase = value.ToString();
    }

    /// <summary>Seconds of the server, like all times here; 0 if there is none.</summary>
    public long StartDate { get => counterResponseData.startDate ?? 0; set => counterResponseData.startDate = value; }
    public long EndDate { get => counterResponseData.endDate ?? 0; set => counterResponseData.endDate = value; }
    public long CreateDate { get => counterResponseData.createDate ?? 0; set => counterResponseData.createDate = value; }

    /// <summary>When the backend forgets it.</summary>
    public long ExpirationTime { get => counterResponseData.exp ?? 0; set => counterResponseData.exp = value; }

    public CounterSubjectType CreatorType => (counterResponseData.from?.type).ToEnum(CounterSubjectType.Invalid);
    public string CreatorId => counterResponseData.from?.id ?? "";

    /// <summary>Whoever does something for it now is counted.</summary>
    public bool IsRunning(long now) => Phase == QuestStateType.Active && StartDate > 0 && StartDate <= now && EndDate >= now;

    /// <summary>What its creator has written to it.</summary>
    public object? Data => _dataCache ?? counterResponseData.data;

    /// <summary>Its data as an object of that class, or the fallback if they are something else.</summary>
    public T GetData<T>(T fallback) where T : class
    {
        try
        {
            _dataCache ??= JsonSupport.LoadFromString((counterResponseData.data as JsonObject)?.ToString(), fallback);
            return _dataCache as T ?? fallback;
        }
        catch (JsonException)
        {
            return fallback;
        }
    }

    /// <summary>Somebody has had a share in its first task.</summary>
    public bool IsFirstTaskContainsActor(string userId) => FirstTask?.actors?.ContainsKey(ActorPrefix + userId) == true;

    /// <summary>Nothing is lacking any more.</summary>
    /// <param name="usualGoal">Of a task that names none.</param>
    public bool IsFirstTaskGoalCompleted(int usualGoal = 0) =>
        FirstTask is { } task && (task.current ?? 0) >= (task.goal ?? usualGoal);

    /// <summary>Who has had a share in its first task, by app user id.</summary>
    public IEnumerable<(string UserId, Actor Deeds)> GetActors() => (FirstTask?.actors ?? [])
        .Where(actor => actor.Key.StartsWith(ActorPrefix, StringComparison.Ordinal))
        .Select(actor => (actor.Key[ActorPrefix.Length..], actor.Value));

    /// <param name="taskId">The id of the objective's task.</param>
    public Dictionary<CounterSubjectType, List<ExchangeData>> GetRewardForTask(int taskId, OnTask onType)
    {
        var rewards = new Dictionary<CounterSubjectType, List<ExchangeData>>();
        var on = Tasks.FirstOrDefault(task => ReadObjective(task)?.Id == taskId)?.on;
        foreach (var group in (onType == OnTask.Progress ? on?.progress : on?.complete) ?? [])
        {
            var subject = (group.subject?.type).ToEnum(CounterSubjectType.Invalid);
            rewards.GetOrCreate(subject).AddRange((group.assets ?? []).Select(ClanServiceMessageData.ToExchange));
        }
        return rewards;
    }

    /// <summary>What is to be done; none if the task says nothing that this game understands.</summary>
    public static ObjectiveTask? ReadObjective(CounterTask task)
    {
        try
        {
            return task.data is JsonObject data ? JsonSupport.LoadFromString<ObjectiveTask>(data.ToString()) : task.data as ObjectiveTask;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
