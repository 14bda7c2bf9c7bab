using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Story.Cutscenes.Queue;

/// <summary>
/// Remembers which scenes of the story wait or are played, and which of those that answer a deed. Whoever closes the game meanwhile sees
/// them when they come back.
/// </summary>
public sealed class UntoldScenes
{
    /// <summary>Stands between a scene and its island.</summary>
    internal const char Separator = '@';

    private const string Key = "Brc.UntoldScenes";

    /// <summary>Those of no quest, each with its island.</summary>
    private const string DeedsKey = "Brc.UntoldDeeds";

    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IEarlyGameAbTestManager _paths = null!; // nobody has come to the scenes of the other one
    [Inject] private readonly IMapSideQuestManager _wishes = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;

    /// <param name="scene">It has been queued.</param>
    /// <param name="quest">It belongs to that. Islands of events tell theirs by themselves.</param>
    public void Note(string scene, BaseQuestInfo quest)
    {
        if (quest is StoryQuestInfo and not EventQuestInfo && !Names.Contains(scene)) Save([.. Names, scene]);
    }

    /// <param name="scene">With it people answer what the player has done for an island. It belongs to no quest.</param>
    /// <param name="map">That island.</param>
    public void Note(string scene, string map)
    {
        if (!Deeds.Exists(untold => untold.Scene == scene)) SaveOfDeeds([.. Deeds, (scene, map)]);
    }

    /// <summary>Nothing of it is to be told any more, whether the player has seen it or not.</summary>
    public void Forget(string scene)
    {
        if (Names.Contains(scene)) Save([.. Names.Where(name => name != scene)]);
        if (Deeds.Exists(untold => untold.Scene == scene)) SaveOfDeeds(Deeds.Where(untold => untold.Scene != scene));
    }

    /// <summary>Those of quests that still belong to how the story stands: the save may be older than this list.</summary>
    public IReadOnlyList<(string Scene, bool IsPreCutscene, StoryQuestInfo Quest)> FindAll()
    {
        var names = Names;
        if (names.Length == 0) return [];
        var begun = _storyQuestManager.GetActiveQuests().Select(quest => (quest.QuestInfo.PreCutsceneName, true, quest.QuestInfo));
        var ended = _storyQuestManager.GetFinishedQuests().Where(quest => !_paths.IsOppositeQuestline(quest.QuestId))
            .Select(quest => (quest.PostCutsceneName, false, quest));
        return [.. ended.Concat(begun).Where(scene => names.Contains(scene.Item1)).OrderBy(scene => Array.IndexOf(names, scene.Item1))];
    }

    /// <summary>Something of that quest is still to be told.</summary>
    public bool HasAnyOf(int quest) => FindAll().Any(untold => untold.Quest.QuestId == quest);

    /// <summary>Those that belong to no quest, as long as the save knows of the deed.</summary>
    public List<(string Scene, string Map)> FindOfDeeds() => Deeds.FindAll(untold =>
        _restorationManager.IsSceneEarned(untold.Map, untold.Scene)
        || (_wishes.GetMapSideQuestsModel(untold.Map) is { IsCompleted: true } wishes
            && wishes.MapSideQuestsInfo.SceneWhenGranted == untold.Scene));

    /// <summary>The player is still at what follows that quest.</summary>
    public bool IsNews(StoryQuestInfo quest) => quest.DependentQuestIds.Exists(_storyQuestManager.IsActive);

    private List<(string Scene, string Map)> Deeds =>
        [.. _playerPreferences.GetWords(DeedsKey).Select(word => word.Split(Separator)).Select(parts => (parts[0], parts[^1]))];

    private string[] Names => _playerPreferences.GetWords(Key);

    private void Save(string[] names) => _playerPreferences.SetWords(Key, names);

    private void SaveOfDeeds(IEnumerable<(string Scene, string Map)> scenes) =>
        _playerPreferences.SetWords(DeedsKey, scenes.Select(untold => untold.Scene + Separator + untold.Map));
}
