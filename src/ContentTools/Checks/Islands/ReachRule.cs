using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.ContentTools.Checks.Islands;

/// <summary>
/// Walks through the story in its order and clears whatever may go. What a quest speaks of has to be in reach as soon as it
/// begins, and bears its number, which locks it until then unless it is free; no zone comes out of the fog before its gate opens; in the
/// end nothing is left over.
/// </summary>
public sealed class ReachRule : IPlayedRule
{
    public IEnumerable<Mistake> Check(GameContent content) =>
        from island in content.Islands
        let story = content.On(island.Source.Name)
        from mistake in Locks(story, island).Concat(Walk(story, island))
        select mistake;

    /// <summary>A target that is gone before its quest begins would end the quest, and the lesson with it, at once.</summary>
    private static IEnumerable<Mistake> Locks(GameContent content, MapLayout island)
    {
        foreach (var item in island.Items)
        {
            if (content.Story.Find(quest => quest.Tasks.Exists(task => SpeaksOf(task, island, item))) is not { } first) continue;
            var quest = content.QuestOf(island.Pieces.GetValueOrDefault(item.Id!));
            if (quest != first.QuestId && !content.Passed.Contains(quest) && !IsOpenEarly(content, first, quest)) yield return island.Wrong(
                item, island.Pieces.ContainsKey(item.Id!)
                    ? $"write \"quest\": {first.QuestId}. That is the first one to need it, and it must be locked until then."
                    : $"the quest {first.QuestId} needs it, and nothing here can wait for one. "
                        + $"Move it to \"items\" in {MapSource.FileName}, with \"quest\": {first.QuestId}.");
        }
    }

    /// <summary>Explorers may take a gate before the story wants it, if its quest asks for more than that.</summary>
    private static bool IsOpenEarly(GameContent content, StoryQuestInfo quest, int opener) =>
        quest.Tasks.Exists(task => task.Type != nameof(TaskType.ClearPosition))
        && quest.Tasks.TrueForAll(task => task.Type is not (nameof(TaskType.ClearMapItem) or nameof(TaskType.RestoreMapItem)))
        && content.Story.TakeWhile(earlier => earlier != quest).Any(earlier => earlier.QuestId == opener);

    private static IEnumerable<Mistake> Walk(GameContent content, MapLayout island)
    {
        var walk = new IslandWalk(island);
        var begun = content.Passed.ToHashSet();
        var fog = FogGroups.Of(island);
        var early = new HashSet<MapZone>();
        foreach (var quest in content.Story)
        {
            begun.Add(quest.QuestId);
            walk.ClearFor(content, begun);
            foreach (var piece in island.Items
                .Where(item => content.QuestOf(island.Pieces.GetValueOrDefault(item.Id!)) == quest.QuestId && !walk.IsGone(item)
                    && !walk.IsInReach(item)))
                yield return island.Wrong(
                    piece,
                    $"nobody gets there when the quest {quest.QuestId} begins. Open a way, or let the gate before it wait for this quest, too.");
            foreach (var (zone, group) in island.Source.Zones.Zip(fog))
                if (!IsOpen(zone.Value) && group.BoundaryPositions.Any(walk.Reached.Contains) && early.Add(zone.Value))
                    yield return island.Wrong(
                        $"zone \"{zone.Key}\"",
                        $"it comes out of the fog with the quest {quest.QuestId}, before anybody can enter it. Let its \"cells\" begin behind its gate.");
        }

        foreach (var item in island.Items.Where(item => !walk.IsGone(item) && !walk.IsInReach(item)))
            yield return island.Wrong(item, "nobody ever gets there.");

        bool IsOpen(MapZone zone)
        {
            foreach (var cell in zone.Cells)
                if (walk.Reached.Contains(cell)) return true;
            return false;
        }
    }

    private static bool SpeaksOf(TaskInfo task, MapLayout island, MapItemDefinition item)
    {
        if (task.TaskParameters.HasParam(TaskParameterConstants.MAP_INDEX) && task.MapIndex() != island.Source.Name) return false;
        return task.Type switch
        {
            nameof(TaskType.ClearPosition) => item.Rect.Position == task.Cell(),
            nameof(TaskType.ClearMapItem) or nameof(TaskType.RestoreMapItem) or nameof(TaskType.UpgradeSail) or nameof(
                TaskType.CompleteEncounter) =>
                (task.ItemType() == item.ItemType && task.SubType() == item.ItemSubType)
                || island.Layers.GetValueOrDefault(item.Id!)?.Contains(new(task.ItemType(), task.SubType())) == true,
            _ => false,
        };
    }
}
