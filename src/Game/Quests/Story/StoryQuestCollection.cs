using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Quests.Story;

/// <summary>The whole story. It can't be read if a quest has no task, or waits for one that doesn't exist.</summary>
[ContentTable("StoryQuests")]
public sealed class StoryQuestCollection : ISerializationHooks
{
    /// <summary>In the order of content.</summary>
    public List<StoryQuestInfo> StoryQuests { get; set; } = [];
    public Dictionary<int, StoryQuestInfo> InfosById { get; } = [];

    /// <summary>Where the story begins, by level.</summary>
    public List<StoryQuestInfo> NoQuestRequiredInfos { get; private set; } = [];

    public void OnAfterDeserialize()
    {
        foreach (var quest in StoryQuests) InfosById[quest.QuestId] = quest;
        NoQuestRequiredInfos = [.. StoryQuests.Where(quest => quest.RequiredQuestIds.Count == 0).OrderBy(quest => quest.RequiredLevel)];
        foreach (var quest in StoryQuests)
            foreach (var required in quest.RequiredQuestIds) Find(required, quest).DependentQuestIds.Add(quest.QuestId);
        if (StoryQuests.Find(quest => quest.Tasks.Count == 0) is { } empty)
            throw new InvalidOperationException($"Story Quest no task available for quest {empty.QuestId}");
    }

    private StoryQuestInfo Find(int questId, StoryQuestInfo dependent) =>
        InfosById.TryGetValue(questId, out var quest)
            ? quest
            : throw new InvalidOperationException($"Story quest {dependent.QuestId} waits for {questId}, which doesn't exist");
}
