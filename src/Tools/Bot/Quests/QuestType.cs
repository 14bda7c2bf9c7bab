namespace BrindleCove.Tools.Bot.Quests;

/// <summary>Which list of the screen is played.</summary>
public enum QuestType
{
    StoryQuest = 0,
    EventQuest = 1,
}
