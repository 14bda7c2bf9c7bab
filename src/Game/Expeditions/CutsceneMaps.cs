using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.Game.Expeditions;

/// <summary>The maps that scenes of the story open and lead to.</summary>
public sealed class CutsceneMaps
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly ICutsceneManager _cutsceneManager = null!;
    [Inject] private readonly IEarlyGameAbTestManager _earlyGameAbTestManager = null!;
    [Inject] private readonly UntoldScenes _untoldScenes = null!;

    public static IEnumerable<string> ActivatedBy(CutsceneInfo cutscene) => MapsOf(cutscene, CutsceneCommands.ActivateMap);
    public static IEnumerable<string> VisitedBy(CutsceneInfo cutscene) => MapsOf(cutscene, CutsceneCommands.ChangeMap);

    /// <summary>
    /// All scenes that the player has come to, whether they saw them to the end or not. The quests of the opening that they don't play
    /// count as finished from the first start on, but they have come to none of them.
    /// </summary>
    public IEnumerable<CutsceneInfo> OfReachedQuests()
    {
        var finished = _storyQuestManager.GetFinishedQuests().Where(quest => !_earlyGameAbTestManager.IsOppositeQuestline(quest.QuestId))
            .SelectMany(quest => quest.GetCutsceneNames());
        var active = _storyQuestManager.GetActiveQuests().Select(quest => quest.QuestInfo.PreCutsceneName);
        return [.. finished.Concat(active).Where(name => !string.IsNullOrEmpty(name))
            .Select(_cutsceneManager.FindCutsceneInfo).OfType<CutsceneInfo>()];
    }

    /// <summary>A scene that the end of the game has cut short begins again on this map, and then leads the player on by itself.</summary>
    public bool IsSceneToLeadOnFrom(string? mapIndex) => _untoldScenes.FindAll().Any(untold =>
        CutscenePlayQueue.MapOf(untold.IsPreCutscene, untold.Quest) == mapIndex
            && _cutsceneManager.FindCutsceneInfo(untold.Scene) is { } scene && VisitedBy(scene).Any());

    /// <summary>The scene that opens this map waits or plays, be it on another island.</summary>
    public bool IsSceneToOpen(string mapIndex) => _untoldScenes.FindAll().Any(untold =>
        _cutsceneManager.FindCutsceneInfo(untold.Scene) is { } scene && ActivatedBy(scene).Contains(mapIndex));

    /// <summary>Few scenes lead anywhere, and each start asks all that have been: only those are walked through.</summary>
    private static IEnumerable<string> MapsOf(CutsceneInfo cutscene, string command) =>
        cutscene.Data.Exists(info => info.CommandName == command)
        ? new CutsceneCommandIterator(cutscene).Where(info => info.CommandName == command)
            .Select(info => info.Parameters.GetParam(StepKey.MapIndex))
        : [];
}
