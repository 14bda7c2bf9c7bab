/*
 * Holds the quests of the content table and finds them by id, name, type or task.
 * OnAfterDeserialize builds the two dictionaries from the loaded list; searches by type or task go
 * through the list itself.
 */
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Framework.Objectives.Quests;

[ContentTable("Quests")]
public sealed class QuestCollection : ISerializationHooks
{
    public List<Quest> QuestList { get; set; } = [];
    public Dictionary<int, Quest> QuestDictById { get; } = [];
    public Dictionary<string, Quest> QuestDictByName { get; } = [];

    public void OnAfterDeserialize()
    {
        // Cleared so that a repeated call can't collide with itself; within one table a second
        // quest of the same id or name throws.
        QuestDictById.Clear();
        QuestDictByName.Clear();
        foreach (var quest in QuestList)
        {
            QuestDictById.Add(quest.Id, quest);
            QuestDictByName.Add(quest.Name ?? "", quest);
        }
    }

    public Quest? FindQuestById(int qId) => QuestDictById.GetValueOrDefault(qId);
    public Quest? FindQuestByName(string qName) => QuestDictByName.GetValueOrDefault(qName);
    public Quest? FindActiveQuestByType(int qType) => QuestList.Find(quest => quest.TypeId == qType && quest.IsActive);
    public Quest? FindQuestByTaskId(int taskId) => QuestList.Find(quest => quest.FindTask(taskId) != null);
    public Task? FindTask(int taskId) => FindQuestByTaskId(taskId)?.FindTask(taskId);
}
