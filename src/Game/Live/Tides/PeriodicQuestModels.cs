/*
 * Holds the player's progress in a week and turns it into the stored record and back. A quest
 * stands in one of three lists: unfinished, finished in the current day, or old; a new day moves
 * the first two to the old ones and fetches back its own by group id. ConvertToWisp writes the
 * first two as one list, and loading parts them again by their progress. The record holds ids,
 * progress and the badge; texts, targets and rewards come from the content.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Live.Tides;

/// <summary>What the player has of the running week.</summary>
public sealed class PeriodicQuestEventModel
{
    private const int Active = 1;
    private const int Ended = 0;

    public PeriodicQuestEventModel() { }

    /// <summary>A quest that the content no longer has is left out.</summary>
    public PeriodicQuestEventModel(WispPeriodicQuestEventData saved, PeriodicQuestDataManager provider)
    {
        (CurrentEventId, CurrentEventStatus, CurrentQuestGroupId) = (saved.CurrentEventId, saved.EventStatus, saved.CurrentGroupId);
        // CurrentEventId must be set before this, since the quests are looked up in the week with
        // that id.
        foreach (var quest in saved.ActiveQuests.Select(quest => ConvertQuestWispToModel(quest, provider)).OfType<PeriodicQuestModel>())
            AddActive(quest);
        OldQuestModels.AddRange(saved.OldQuests.Select(quest => ConvertQuestWispToModel(quest, provider)).OfType<PeriodicQuestModel>());
    }

    public int CurrentEventId { get; set; } = -1;
    /// <summary>
    /// It is -1 until a week is taken up, then 1, and 0 once the week has ended, so HasActiveEvent
    /// is false for a fresh model.
    /// </summary>
    public int CurrentEventStatus { get; private set; } = -1;
    public int CurrentQuestGroupId { get; set; } = -1;

    /// <summary>In the order in which they were handed out.</summary>
    public List<PeriodicQuestModel> ActiveUnfinishedQuestModels { get; } = [];
    public List<PeriodicQuestModel> ActiveFinishedQuestModels { get; } = [];

    /// <summary>Of earlier days of the week.</summary>
    public List<PeriodicQuestModel> OldQuestModels { get; } = [];

    public bool HasActiveEvent => CurrentEventStatus == Active && CurrentEventId > 0;
    public bool HasActiveQuestGroup => CurrentQuestGroupId > 0;

    public void SetStatus(bool isActive) => CurrentEventStatus = isActive ? Active : Ended;

    public void MakeActiveGroupOld()
    {
        // AddRange copies the quests out before the two lists are cleared; GetActiveQuests is just
        // a lazy view of them.
        OldQuestModels.AddRange(GetActiveQuests());
        ActiveUnfinishedQuestModels.Clear();
        ActiveFinishedQuestModels.Clear();
    }

    /// <summary>A day that has been there before, as after a clock that was wrong, goes on with its quests.</summary>
    public void TakeUpGroup(int groupId)
    {
        // The copy is needed because the loop takes quests out of OldQuestModels. With old quests
        // of the groups 1, 1 and 2, TakeUpGroup(1) leaves the one of group 2 behind.
        foreach (var quest in OldQuestModels.Where(quest => quest.GroupId == groupId).ToList())
        {
            OldQuestModels.Remove(quest);
            AddActive(quest);
        }
    }

    public void SetQuestModelFinished(PeriodicQuestModel questModel)
    {
        // The quest has to be among the unfinished ones. Add doesn't look, so a second call would
        // list it twice, and CheckNewQuests would take one set too many as used.
        ActiveUnfinishedQuestModels.Remove(questModel);
        ActiveFinishedQuestModels.Add(questModel);
    }

    public IEnumerable<PeriodicQuestModel> GetActiveQuests() => ActiveUnfinishedQuestModels.Concat(ActiveFinishedQuestModels);

    public WispPeriodicQuestEventData ConvertToWisp() => new()
    {
        CurrentEventId = CurrentEventId,
        EventStatus = CurrentEventStatus,
        CurrentGroupId = CurrentQuestGroupId,
        ActiveQuests = [.. GetActiveQuests().Select(quest => quest.ConvertToWisp())],
        OldQuests = OldQuestModels.ConvertAll(quest => quest.ConvertToWisp()),
    };

    /// <summary>
    /// Decides by progress alone and pays nothing; paying belongs to
    /// PeriodicQuestHandler.FinishQuest.
    /// </summary>
    private void AddActive(PeriodicQuestModel quest) =>
        (quest.AreAllProgressesComplete() ? ActiveFinishedQuestModels : ActiveUnfinishedQuestModels).Add(quest);

    /// <summary>
    /// Null when the lookup by week, group, set and quest id finds nothing; OfType in the
    /// constructor then drops it.
    /// </summary>
    private PeriodicQuestModel? ConvertQuestWispToModel(WispPeriodicQuestData saved, PeriodicQuestDataManager provider) =>
        provider.GetQuestData(CurrentEventId, saved.GroupId, saved.SetId, saved.StoryQuestProgress.QuestId) is { } quest
            ? new(quest, saved)
            : null;
}

/// <summary>How far a small quest is.</summary>
public sealed class PeriodicQuestModel : IQuestModel
{
    public PeriodicQuestModel(int groupId, int setId, PeriodicQuestData questData)
    {
        (GroupId, SetId, QuestData, IsNew) = (groupId, setId, questData, true);
        TaskModels = questData.Tasks.ConvertAll(task => new QuestTaskModel(questData, task));
    }

    /// <summary>
    /// Tasks are matched by TaskId. If task 1 was saved with 3 and task 2 with 5, and the content
    /// now has tasks 1 and 3, these start at 3 and 0, and the 5 is dropped.
    /// </summary>
    public PeriodicQuestModel(PeriodicQuestData questData, WispPeriodicQuestData saved) : this(saved.GroupId, saved.SetId, questData)
    {
        IsNew = saved.IsNew != 0;
        foreach (var task in TaskModels)
            task.ChangeProgress(saved.StoryQuestProgress.Tasks.Find(other => other.TaskId == task.TaskInfo.TaskId)?.Progress ?? 0);
    }

    public int GroupId { get; }
    public int SetId { get; }
    public PeriodicQuestData QuestData { get; }
    public IReadOnlyList<QuestTaskModel> TaskModels { get; }
    /// <summary>
    /// Not part of the record: after loading it is empty, even for a finished quest.
    /// </summary>
    public IReadOnlyList<PromisedReward> Promises { get; set; } = [];

    /// <summary>The player hasn't seen it in the list yet.</summary>
    public bool IsNew { get; private set; }

    public BaseQuestInfo GetQuestInfo() => QuestData;
    public IReadOnlyList<QuestTaskModel> GetTaskModels() => TaskModels;
    public void SetNewBadge(bool isNew) => IsNew = isNew;

    public WispPeriodicQuestData ConvertToWisp() => new()
    {
        GroupId = GroupId,
        SetId = SetId,
        IsNew = IsNew ? 1 : 0,
        StoryQuestProgress = ExtractQuestProgressWispData(),
    };

    private WispStoryQuestProgressData ExtractQuestProgressWispData() => new()
    {
        QuestId = QuestData.QuestId,
        Tasks = [.. TaskModels.Select(task =>
            new WispStoryQuestTaskProgressData { TaskId = task.TaskInfo.TaskId, Progress = task.Progress })],
    };
}
