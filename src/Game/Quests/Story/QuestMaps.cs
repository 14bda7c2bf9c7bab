using System.Collections;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Quests.Story;

/// <summary>Reads the maps on which quests are played.</summary>
internal static class QuestMaps
{
    /// <summary>The story goes on without a map that can't be read: whoever goes there finds out.</summary>
    public static IEnumerator LoadMapsOf(this IMapPlacementDataManager maps, IEnumerable<StoryQuestInfo> quests)
    {
        foreach (var mapIndex in quests.Select(quest => quest.MapIndex).Where(map => map != "").Distinct().ToList())
        {
            yield return Attempt.Run(maps.LoadMap(mapIndex), error => LogManager.sendLogErrorEvent(
                "The map of a quest can't be read", LogPriority.HIGH, nameof(QuestMaps), nameof(LoadMapsOf),
                new Dictionary<string, object?> { ["MapIndex"] = mapIndex, ["Error"] = error.Message }));
        }
    }
}
