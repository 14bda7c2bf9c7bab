using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Map.Characters.LastStates;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>
/// In scenes people come to cells where nothing stands. Whoever is near wouldn't get to another one, and nobody would walk away from it.
/// </summary>
public sealed class StageRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content) =>
        from quest in content.Story
        from scene in content.ScenesOf(quest)
        let map = CutscenePlayQueue.MapOf(scene.Name == quest.PreCutsceneName, quest)
        let island = content.Islands.Find(island => island.Source.Name == map)
        where island != null
        from command in scene.Data
        where CutsceneStates.HasName(command) && CutsceneStates.IsPlaced(command)
        let cell = CutsceneStates.Read(command).LastPosition
        let item = island.ItemAt(cell)
        where item != null && MayStandThen(content, quest, isOver: scene.Name != quest.PreCutsceneName, island, item)
        select Mistake.InTable<CutsceneInfoCollection>($"Name {scene.Name}, Id {command.Id}",
            $"{item.Id} may still stand on {cell}. Let {CutsceneStates.NameIn(command)} come to a free cell.");

    /// <summary>Buildings stay, and nobody has to clear what no quest has asked for yet.</summary>
    /// <param name="isOver">The scene follows the quest: whatever that asked for is cleared by then.</param>
    private static bool MayStandThen(GameContent content, StoryQuestInfo quest, bool isOver, MapLayout island, MapItemDefinition item)
    {
        var own = content.QuestOf(island.Pieces.GetValueOrDefault(item.Id!));
        return !item.IsNavigatable || (!(isOver && own == quest.QuestId) && !content.QuestsBefore(quest).Contains(own));
    }
}
