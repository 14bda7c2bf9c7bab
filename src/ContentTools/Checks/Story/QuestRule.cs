using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Live.Islands;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>
/// No story ever turns in a circle. The rows of the great one stand in its order, as other rules take them, and each of its quests has a
/// number and a reward of its own.
/// </summary>
public sealed class QuestRule : IContentRule
{
    /// <summary>Old saves know these numbers with another meaning, or lessons wait for them that the story hasn't come to.</summary>
    private static readonly HashSet<int> Taken =
    [
        .. Enumerable.Range(1, 11), 16, 32, 40, .. Enumerable.Range(47, 18), 67, 82, 84, 89, 120, 154, 306, 309, 547, 551, 624, 899, 965,
        997, 999,
    ];

    private const string WaitsForItself = "it waits for itself. Look at \"RequiredQuestIds\" along the way.";

    public IEnumerable<Mistake> Check(GameContent content) => [.. GreatStory(content), .. content.Events.SelectMany(Circles)];

    private static IEnumerable<Mistake> Circles(EventInfo island) => island.AllQuests
        .Where(quest => Course.After(quest.RequiredQuestIds, id => island.AllQuestsInfoById.GetValueOrDefault(id)?.RequiredQuestIds ?? [])
            .Contains(quest.QuestId))
        .Select(quest => Mistake.InTable<EventInfoCollection>(quest.Row(), WaitsForItself));

    private static IEnumerable<Mistake> GreatStory(GameContent content)
    {
        var below = content.Story.Select(quest => quest.QuestId).ToHashSet();
        foreach (var quest in content.Story)
        {
            below.Remove(quest.QuestId);
            if (Taken.Contains(quest.QuestId)) yield return quest.Wrong(
                "this number has another meaning in old saves or lessons. Take a free one, such as from 2001 on.");
            if (quest.Rewards.Count == 0) yield return quest.Wrong("it needs a reward, or it vanishes from the list without a word.");
            if (content.QuestsBefore(quest).Contains(quest.QuestId)) yield return quest.Wrong(WaitsForItself);
            else if (quest.RequiredQuestIds.Find(below.Contains) is > 0 and var earlier) yield return quest.Wrong(
                $"it waits for {earlier}, so it must stand below that one. The files of a table are read in the order of their names.");
            foreach (var task in quest.Tasks.Where(task => task.Type == nameof(TaskType.RestoreMapItem)))
                if (task.TaskParameters.Values.GetValueOrDefault(TaskParameterConstants.MAP_INDEX) is { } map && map != quest.MapIndex)
                    yield return quest.Wrong($"\"MapIndex\" must be \"{map}\", where the building of its task stands.");
        }
    }
}
