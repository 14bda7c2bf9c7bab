namespace BrindleCove.Game.Quests.Story;

/// <summary>Finds the quests that lie behind a player, done or not: all that stand before one that they have reached.</summary>
public static class QuestsBehind
{
    /// <returns>Each of them once. What comes first in the story stands first.</returns>
    /// <param name="reached">Those that the player has finished or plays now.</param>
    /// <param name="find">Knows the whole story.</param>
    /// <param name="isOfOpening">
    /// Such a quest is never found, and tells nothing of the way to it: those of the opening that a player doesn't take count as finished
    /// from the first day.
    /// </param>
    public static List<StoryQuestInfo> Find(
        IEnumerable<StoryQuestInfo> reached, Func<int, StoryQuestInfo> find, Func<int, bool> isOfOpening)
    {
        var (found, visited) = (new List<StoryQuestInfo>(), new HashSet<int>());
        foreach (var quest in reached.Where(quest => !isOfOpening(quest.QuestId))) AddThoseBefore(quest);
        return found;

        void AddThoseBefore(StoryQuestInfo quest)
        {
            foreach (var id in quest.RequiredQuestIds)
            {
                if (isOfOpening(id) || !visited.Add(id)) continue;
                var required = find(id);
                AddThoseBefore(required);
                found.Add(required);
            }
        }
    }
}
