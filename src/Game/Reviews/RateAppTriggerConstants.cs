namespace BrindleCove.Game.Reviews;

/// <summary>What the player can do towards a question. The names are stored.</summary>
public static class RateAppTriggerConstants
{
    public const string TRIGGER_STORY_QUEST_FINISHED = "StoryQuestFinished";
    public const string TRIGGER_EVENT_QUEST_FINISHED = "EventQuestFinished";
}
