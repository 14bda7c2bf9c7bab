namespace BrindleCove.Game.Quests.Story;

public static class StoryQuestManagerExtensions
{
    /// <summary>The quest is open or done.</summary>
    public static bool IsReached(this IStoryQuestManager storyQuestManager, int questId) =>
        storyQuestManager.IsActive(questId) || storyQuestManager.IsFinished(questId);
}
