using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>Which scenes of quests are played on each island, those of the calendar's islands, too.</summary>
public sealed class QuestScenes
{
    [Inject] private readonly StoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly EventInfoManager _eventInfoManager = null!;

    /// <summary>In the order of the story. Several quests may play the same one.</summary>
    public IEnumerable<(string Island, string Name)> All =>
        from quest in _storyQuestManager.GetCollection().StoryQuests
            .Concat(_eventInfoManager.GetAllEvents().SelectMany(live => live.AllQuests))
        from scene in ((string Island, string Name)[])
            [(quest.MapIndex, quest.PreCutsceneName), (CutscenePlayQueue.MapAfter(quest), quest.PostCutsceneName)]
        where !string.IsNullOrEmpty(scene.Name)
        select (scene.Island, scene.Name);

    public IEnumerable<string> Of(string island) =>
        All.Where(scene => scene.Island == island).Select(scene => scene.Name).Distinct(StringComparer.Ordinal);
}
