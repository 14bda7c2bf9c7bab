using BrindleCove.Game.Quests.Story;

namespace BrindleCove.ContentTools.Checks.Story;

internal static class StoryOrder
{
    /// <summary>All quests that are over when this one begins. It is among them if the story turns in a circle.</summary>
    public static HashSet<int> QuestsBefore(this GameContent content, StoryQuestInfo quest)
    {
        var story = content.Story.ToDictionary(info => info.QuestId);
        var before = new HashSet<int>();
        var next = new Stack<int>(quest.RequiredQuestIds);
        while (next.TryPop(out var id))
            if (before.Add(id)) story[id].RequiredQuestIds.ForEach(next.Push);
        return before;
    }
}
