/*
 * Gathers the state of tutorials, map, popups, cutscenes, quest lists and player into two answers,
 * worked out anew at each call. IsCalm looks at what happens on the screen, and IsNow also demands
 * a resting player and an empty queue of items to remove. NextStep asks here before it marks a
 * goal.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>Knows when the player rests and nothing on the screen wants their eyes.</summary>
public sealed class QuietMoment
{
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly QuestStage _stage = null!;
    [Inject] private readonly QuestLists _questLists = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly IMergeLaunchManager _mergeLaunchManager = null!;

    /// <summary>
    /// While items still wait to be removed this is false, though IsCalm may be true. NextStep
    /// relies on that difference: it tells of finished goods on IsCalm and a resting player,
    /// without asking for the queue.
    /// </summary>
    public bool IsNow => IsCalm && _mapItemRemoveManager.IsQueueEmpty() && _restingPlayer.IsResting;

    /// <summary>Nothing on the screen wants their eyes, though they may be busy themselves.</summary>
    public bool IsCalm =>
        _tutorialManager.IsReady() && !_tutorialManager.IsAnyTutorialActive()
        && _mapLoadManager.GetActiveMap() != null && !_mapLoadManager.IsChangingMap
        && !_popupManager.IsAnyPopupOpen() && _popupManager.IsQueueEmpty()
        && _cutscenePlayQueue.IsIdle && !_stage.IsBuildingRising && !_mergeLaunchManager.IsAway
        && _questLists is { Open: null, IsCelebrating: false };
}
