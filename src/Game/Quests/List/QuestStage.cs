using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Quests.List;

/// <summary>Whether the list has the player's attention, or a scene, a lesson or a window does.</summary>
public sealed class QuestStage
{
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly ClearingQueue _clearingQueue = null!;
    [Inject] private readonly LastDeed _lastDeed = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;
    [Inject] private readonly Awakening _awakening = null!;
    [Inject] private readonly LevelChangeListener _levelChangeListener = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    /// <summary>
    /// A scene is played, or the island comes into sight and shows its name. A scene that still waits doesn't count: it may wait for the
    /// rewards of a quest that is to be celebrated first.
    /// </summary>
    public bool IsTaken =>
        _expeditionManager.IsChangingExpedition() || _titleCard.IsPlaying || _cutscenePlayQueue.IsPlaying();

    /// <summary>A scene waits that shows what the player has just done. It belongs before the rewards, except during a lesson.</summary>
    public bool IsSceneFirst => !IsLessonActive && _cutscenePlayQueue.IsAnyBeforeRewards();

    /// <summary>Any scene is played, or such a one is about to begin, also during a lesson.</summary>
    public bool IsSceneComing =>
        _cutscenePlayQueue.IsPlaying() || (_cutscenePlayQueue.IsWaitingPlaying() && _cutscenePlayQueue.IsAnyBeforeRewards());

    /// <summary>Nothing that the player should see first is on its way. At the end of a journey that is the name of the island.</summary>
    public bool IsFreeForNews =>
        !IsTaken && !_levelChangeListener.IsDue && !_cutscenePlayQueue.IsWaitingPlaying() && !_popupManager.IsAnyPopupOpen()
        && (_cutscenePlayQueue.IsQueueEmpty() || _cutscenePlayQueue.IsPeekCutscenePreCutscene());

    /// <summary>What people are doing right now. It may have ended a quest before the last stroke.</summary>
    public IReadOnlyList<MapItem> GetDeeds() => _clearingQueue.GetItemsAtWork();

    /// <summary>One of these isn't at its end yet.</summary>
    public bool IsAnyUnderWay(IReadOnlyList<MapItem> deeds) => _clearingQueue.IsAnyAtWork(deeds);

    /// <summary>Somebody whom a deed woke is getting up.</summary>
    public bool IsAnybodyWaking => _awakening.IsPlaying;

    /// <summary>Somebody is on their way to put the last hand to a building.</summary>
    public bool IsBuildingRising => _lastDeed.RisingBuilding != null;

    /// <summary>Until the last stroke is done, whoever it woke is on their feet, and what was built has been looked at.</summary>
    public IEnumerator WaitUntilSeen() => _lastDeed.WaitUntilSeen();

    public bool IsLessonActive => _tutorialManager.IsAnyTutorialActive();
    public bool IsPartOfLesson(int questId) => _tutorialManager.IsAnyTutorialStepRelatedToQuestId(questId);
    public bool IsIntroducedByLesson(int questId) => _tutorialManager.IsIntroducedByLesson(questId);
}
