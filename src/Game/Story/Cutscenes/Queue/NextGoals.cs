using System.Collections;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Story.Cutscenes.Queue;

/// <summary>
/// Lets a scene end on what it has brought to be done. Until the next scene the view is the player's, so what comes after that is in the
/// picture, too, as far as there is room. Whoever was doing something else gets their view back instead.
/// </summary>
public sealed class NextGoals
{
    private const float Seconds = 0.8f;
    private const float SecondsBack = 1.2f;

    [Inject] private readonly Stories _stories = null!;
    [Inject] private readonly TaskHandlersManager _taskHandlersManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly GoalView _goalView = null!;

    private (string? Map, Vector3 Place, float Zoom)? _view;

    /// <summary>The player sees what they have chosen, and a scene is about to take them away from it.</summary>
    public void KeepView() => _view = (_mapLoadManager.GetActiveMapIndex(), _cameraController.CameraPositionController.Destination,
        _cameraController.CameraZoomController.NormalizedDestination);

    /// <summary>Moves the view there, and waits for it.</summary>
    /// <param name="scene">It has just been played.</param>
    public IEnumerator Show(string scene)
    {
        if (_mapLoadManager.GetActiveMapIndex() is not { } map) yield break;
        var view = _view;
        _view = null;
        if (view is { } before && before.Map == map)
            _cameraController.MoveAndNormalizedZoom(before.Place, SecondsBack, before.Zoom, null);
        else if (!_goalView.ComeToRest([.. UntilNextScene(FindQuest(scene, map)).SelectMany(quest => GoalsOf(quest, map))], Seconds))
            yield break;
        while (_cameraController.CameraPositionController.IsMovedByOthers) yield return null;
    }

    private StoryQuestInfo? FindQuest(string scene, string map) =>
        _stories.OpenHere.Select(quest => quest.GetQuestInfo()).OfType<StoryQuestInfo>().FirstOrDefault(quest => quest.MapIndex == map
            && (quest.PreCutsceneName == scene
                || quest.RequiredQuestIds.Exists(id => _stories.FindBeside(quest, id)?.PostCutsceneName == scene)));

    private IEnumerable<StoryQuestInfo> UntilNextScene(StoryQuestInfo? quest)
    {
        while (quest != null)
        {
            yield return quest;
            if (!string.IsNullOrEmpty(quest.PostCutsceneName) || quest.DependentQuestIds is not [var next, ..]) yield break;
            quest = _stories.FindBeside(quest, next);
            if (!string.IsNullOrEmpty(quest?.PreCutsceneName)) yield break;
        }
    }

    private IEnumerable<Vector3> GoalsOf(StoryQuestInfo quest, string map) => quest.Tasks
        .Select(task => _taskHandlersManager.FindGoal(new(quest, task)))
        .OfType<MapCellHintData>().Where(goal => goal.MapIndex == map)
        .Select(goal => _mapPlacementDataManager.GetActiveMapDataModel()?.MapItemDefinitionsByRectPositions.GetValueOrDefault(goal.CellPos))
        .OfType<MapItemDefinition>().Select(item => item.GetRectCenterWorldPosition());
}
