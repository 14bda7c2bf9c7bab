using BrindleCove.Game.Quests.Story;

namespace BrindleCove.ContentTools.Checks.Story;

internal static class StoryOrder
{
    /// <summary>All quests that are over when this one begins. It is among them if the story turns in a circle.</summary>
    public static HashSet<int> QuestsBefore(this GameContent content, StoryQuestInfo quest)
    {
        var story = content.Story.ToDictionary(info => info.QuestId);
        return Course.After(quest.RequiredQuestIds, id => story[id].RequiredQuestIds);
    }
}
