using BrindleCove.Game.Buildings;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>
/// Which scenes are played on each island, those of the calendar's islands, too: for its quests, for all its wishes, for buildings that
/// are whole, and when the last fog goes. What a decoration tells isn't among them: it is played wherever that stands.
/// </summary>
public sealed class QuestScenes
{
    [Inject] private readonly StoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly EventInfoManager _eventInfoManager = null!;
    [Inject] private readonly MapSideQuestManager _mapSideQuestManager = null!;
    [Inject] private readonly BuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;

    /// <summary>Those of quests come first, in the order of the story. Several may play the same one.</summary>
    public IEnumerable<(string Island, string Name)> All =>
        from scene in OfQuests.Concat(OfWishes).Concat(OfBuildings).Append((Island: MapTypeHelper.BaseMapIndex, Name: LastFog.Scene))
        where !string.IsNullOrEmpty(scene.Name)
        select (scene.Island, scene.Name);

    private IEnumerable<(string Island, string? Name)> OfQuests =>
        from quest in _storyQuestManager.GetCollection().StoryQuests
            .Concat(_eventInfoManager.GetAllEvents().SelectMany(live => live.AllQuests))
        from scene in ((string Island, string? Name)[])
            [(quest.MapIndex, quest.PreCutsceneName), (CutscenePlayQueue.MapAfter(quest), quest.PostCutsceneName)]
        select scene;

    private IEnumerable<(string Island, string? Name)> OfWishes =>
        _mapSideQuestManager.GetCollection().MapSideQuests.Select(wishes => (wishes.MapIndex, wishes.SceneWhenGranted));

    private IEnumerable<(string Island, string? Name)> OfBuildings =>
        from island in _mapPlacementDataManager.GetAllMapDataModels()
        from item in island.Value.MapItemDefinitionsByDefinitionId.Values
        select (island.Key, _buildingInfoManager.GetRestorableBuildingInfo(item.ItemSubType)?.SceneWhenWhole);

    public IEnumerable<string> Of(string island) =>
        All.Where(scene => scene.Island == island).Select(scene => scene.Name).Distinct(StringComparer.Ordinal);
}
