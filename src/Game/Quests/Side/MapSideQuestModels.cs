/*
 * Holds the progress of side quests in memory, for one quest and for all quests of a map. The
 * constructors match saved data to the table by id, and ToWispData and ConvertToWisp turn the
 * state back into what is saved. IsCompleted doesn't follow from the tasks: MapSideQuestManager
 * sets it, and from then on the progress equals the target.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Side;

/// <summary>How far one wish of an island is.</summary>
public sealed class MapSideQuestModel : IQuestModel
{
    public MapSideQuestModel(MapSideQuestInfo questInfo, WispMapSideQuestProgressData? saved = null)
    {
        QuestInfo = questInfo;
        TaskModels = questInfo.Tasks.ConvertAll(task => new QuestTaskModel(questInfo, task));
        IsCompleted = saved?.IsCompleted == 1;
        // A task without saved progress starts fresh, and saved progress for a task that the table
        // lacks is passed over.
        foreach (var task in TaskModels)
            if (saved?.Tasks.Find(other => other.TaskId == task.TaskInfo.TaskId) is { } progress) task.ChangeProgress(progress.Progress);
    }

    public MapSideQuestInfo QuestInfo { get; }
    public IReadOnlyList<QuestTaskModel> TaskModels { get; }
    public bool IsCompleted { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Share => GetTarget() > 0 ? Math.Min(1, GetProgress() / (float)GetTarget()) : 1;

    public BaseQuestInfo GetQuestInfo() => QuestInfo;
    public IReadOnlyList<QuestTaskModel> GetTaskModels() => TaskModels;
    public int GetTarget() => TaskModels.Sum(task => task.TaskInfo.Target);
    /// <summary>
    /// Tasks with 2 of 2 and 3 of 8 give 5, which of a target of 10 is a share of 0.5.
    /// </summary>
    public int GetProgress() => IsCompleted ? GetTarget() : TaskModels.Sum(task => task.Done);
    public bool AreAllProgressesCompleted() => this.AreAllProgressesComplete();

    /// <summary>
    /// Flags are written as 1 or 0, as the constructor compares with 1. Progress is stored as
    /// counted, not the Done that the sums use.
    /// </summary>
    public WispMapSideQuestProgressData ToWispData() => new()
    {
        QuestId = QuestInfo.QuestId,
        IsCompleted = IsCompleted ? 1 : 0,
        Tasks = [
            .. TaskModels.Select(task => new WispMapSideQuestTaskProgressData { TaskId = task.TaskInfo.TaskId, Progress = task.Progress })],
    };
}

/// <summary>All wishes of an island.</summary>
public sealed class MapSideQuestsModel(MapSideQuestsInfo info, WispSideQuestsOfMapData? saved = null)
{
    public string MapIndex => info.MapIndex;
    public MapSideQuestsInfo MapSideQuestsInfo => info;

    /// <summary>
    /// Number and order follow the table, so a quest that is new there joins a saved map without
    /// progress.
    /// </summary>
    public IReadOnlyList<MapSideQuestModel> MapSideQuestModels { get; } =
        info.MapSideQuestInfos.ConvertAll(quest =>
            new MapSideQuestModel(quest, saved?.Quests.Find(other => other.QuestId == quest.QuestId)));

    /// <summary>The chest was paid.</summary>
    public bool IsCompleted { get; set; } = saved?.IsCompleted == 1;

    /// <summary>From 0 to 1; each wish counts the same.</summary>
    public float Share => MapSideQuestModels.Count == 0 ? 1 : MapSideQuestModels.Average(quest => quest.Share);

    /// <summary>
    /// The sums weigh single steps, unlike Share: quests with 1 of 1 and 0 of 9 give 1 of 10 here,
    /// but a share of 0.5.
    /// </summary>
    public int GetTarget() => MapSideQuestModels.Sum(quest => quest.GetTarget());
    public int GetProgress() => IsCompleted ? GetTarget() : MapSideQuestModels.Sum(quest => quest.GetProgress());
    /// <summary>
    /// Asks for the marks, so quests must be marked before this is called. It is true for a map
    /// without quests.
    /// </summary>
    public bool AreAllQuestsCompleted() => MapSideQuestModels.All(quest => quest.IsCompleted);

    public WispSideQuestsOfMapData ConvertToWisp() =>
        new()
        {
            MapIndex = MapIndex,
            IsCompleted = IsCompleted ? 1 : 0,
            Quests = [.. MapSideQuestModels.Select(quest => quest.ToWispData())]
        };
}
