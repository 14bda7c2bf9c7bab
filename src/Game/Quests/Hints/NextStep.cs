using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>
/// Shows the player once for each quest where to begin: the first thing on the map that it asks for gets its bubble, as soon as
/// somebody can get there, and the camera comes along if it is out of sight. Lessons and hints will do that better.
/// </summary>
public sealed class NextStep : Component
{
    private const float SecondsBetweenLooks = 0.5f;
    private const float CameraSeconds = 1;

    /// <summary>Share of the screen, on each side, where counters and lists may hide the bubble.</summary>
    private const float Rim = 0.2f;

    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly StoryQuestsArea _storyQuestsArea = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _basicMapItemInteractionHandler = null!;

    private readonly HashSet<int> _shown = [];

    protected override void OnStart() => StartRoutine(Attempt.Run(Watch(), error => LogManager.sendLogErrorEvent(
        "Can't show the next step", LogPriority.NORMAL, nameof(NextStep), nameof(Watch), error.GetExtra())));

    private IEnumerator Watch()
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsBetweenLooks);
            if (!IsFree()) continue;
            foreach (var quest in _storyQuestManager.GetActiveQuests().Where(quest => !_shown.Contains(quest.QuestInfo.QuestId)))
            {
                if (FindItem(quest) is not { } item) continue;
                _shown.Add(quest.QuestInfo.QuestId);
                if (!IsInSight(item)) _cameraController.CameraPositionController.MoveToPosition(item.GetRectCenterWorldPosition(), CameraSeconds, null);
                _basicMapItemInteractionHandler.ShowFocusedBasicMapItemUI(item);
                break;
            }
        }
    }

    /// <summary>Nothing else wants the player's eyes.</summary>
    private bool IsFree() =>
        _tutorialManager.IsReady() && !_tutorialManager.IsAnyTutorialActive() && _mapLoadManager.GetActiveMap() != null && !_mapLoadManager.IsChangingMap
        && !_popupManager.IsAnyPopupOpen() && _popupManager.IsQueueEmpty()
        && _cutscenePlayQueue.IsQueueEmpty() && !_cutscenePlayQueue.IsWaitingPlaying() && !_cutscenePlayQueue.IsPlaying()
        && !_storyQuestsArea.IsCompleteAnimationPlaying() && _mapItemRemoveManager.IsQueueEmpty() && _inputWrapper.GetTouchCount() == 0
        && _basicMapItemInteractionHandler.GetFocusedInteractionUI() == null;

    private bool IsInSight(MapItem item)
    {
        var share = _cameraController.GetCamera().WorldToScreen(item.GetUIAnchorPosition()) / Screen.Size;
        return share is { X: > Rim and < 1 - Rim, Y: > Rim and < 1 - Rim };
    }

    private MapItem? FindItem(StoryQuestModel quest)
    {
        if (quest.GetFirstUnfinishedTaskModel() is not { } task) return null;
        if (_storyQuestManager.GetTaskHandler(task.TaskInfo.Type) is not IMapCellHintableTask handler) return null;
        var map = _mapLoadManager.GetActiveMap()!;
        if (handler.GetHintableMapCell(task) is not { } hint || hint.MapIndex != map.MapDefinitions.Index) return null;
        return map.MapItemsController.GetMapItemAtCell(hint.CellPos) is { } item
            && _navigationManager.IsCellReachable(hint.MapIndex, item.Definition.Rect, NavigationGroupType.Reachable, allowDirtiedMap: false)
                ? item
                : null;
    }
}
