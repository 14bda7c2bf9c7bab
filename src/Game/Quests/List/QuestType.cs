namespace BrindleCove.Game.Quests.List;

/// <summary>Whose quests a list shows.</summary>
public enum QuestType
{
    StoryQuest = 0,
    EventQuest = 1,
}
