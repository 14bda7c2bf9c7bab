/*
 * Converts between the collections of the player's quests and the save's record. Quests not yet
 * ended are stored whole, with tasks, counters and rewards; ended ones only as id and state in
 * CompletedQuests. Write refills the dictionaries of the record, and Read builds the quests from
 * them again.
 */
using System.Globalization;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Objectives.Quests;

/// <summary>The quests of a player as the save holds them.</summary>
internal static class QuestRecord
{
    public static void Read(WispQuestsData record, QuestManager owner, ActiveQuestCollection quests, ActiveSerialQuestCollection series)
    {
        // Read before the ended ones: if an id stands in both, the full quest stays and AddEnded
        // logs the other.
        foreach (var saved in record.Quests.Values) quests.AddActiveQuest(new(owner, saved));
        foreach (var (key, state) in record.CompletedQuests) AddEnded(owner, quests, key, state);
        foreach (var saved in record.SerialQuests.Values) series.AddWispSerialQuest(saved);
    }

    public static void Write(WispQuestsData record, ActiveQuestCollection quests, ActiveSerialQuestCollection series, bool removeDeleted)
    {
        record.Quests.Clear();
        record.CompletedQuests.Clear();
        foreach (var quest in quests.GetActiveQuests())
        {
            // A quest 12 that was accepted leaves only the key "12" with the number of its state;
            // type, tasks and rewards aren't kept.
            if (!quest.IsEndedCompletely()) record.Quests.Add(KeyOf(quest.Id), ToSaved(quest));
            else if (!removeDeleted || !quest.IsDeleted()) record.CompletedQuests.Add(KeyOf(quest.Id), (int)quest.QuestState);
        }
        record.SerialQuests = series.GetWispSerialQuests().ToDictionary(saved => KeyOf(saved.Id));
    }

    private static string KeyOf(int id) => id.ToString(CultureInfo.InvariantCulture);

    private static void AddEnded(QuestManager owner, ActiveQuestCollection quests, string key, int state)
    {
        try
        {
            // A key that isn't a number, is too large or is known already is logged and skipped,
            // so the rest of the save still loads.
            quests.AddActiveQuest(
                new(owner, new WispQuestItemData { Id = int.Parse(key, CultureInfo.InvariantCulture), QuestState = state }));
        }
        catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
        {
            // The parse may be what failed; -1 stands for no readable id.
            var id = int.TryParse(key, CultureInfo.InvariantCulture, out var number) ? number : -1;
            LogManager.sendLogErrorEvent(
                "Quest is included in both completed and active list", LogPriority.HIGH, nameof(QuestManager),
                nameof(QuestManager.LoadData),
                new Dictionary<string, object?> { ["questId"] = id }.AppendExceptionExtra(e));
        }
    }

    private static WispQuestItemData ToSaved(ActiveQuest quest) => new()
    {
        Id = quest.Id,
        QuestType = quest.TypeId,
        QuestState = (int)quest.QuestState,
        Rewards = quest.primaryRewards,
        Tasks = quest.ActiveTaskList.ConvertAll(task => new WispTaskItemData
        {
            TaskId = task.TaskId,
            TaskState = (int)task.State,
            TaskCounters =
                task.TaskCounters.ConvertAll(counter => new WispTaskCounterData { Key = counter.Key, Value = KeyOf(counter.Value) }),
        }),
    };
}
