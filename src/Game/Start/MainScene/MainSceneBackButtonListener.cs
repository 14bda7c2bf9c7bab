using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Rewards.Balloon;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.TitleCards;
using BrindleCove.Game.Tutorial.Lessons;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>
/// Escape on the map. It belongs to the window on top, goes on by one line in a scene of the story, as a click does there, and closes the
/// panel of a quest, the dock, the bubble that tells a price, or whatever else a click elsewhere closes. An open balloon takes it for
/// itself. Journeys don't let themselves be left, and neither does the way to the merge table or back; a lesson says itself whether its
/// window does.
/// </summary>
public sealed class MainSceneBackButtonListener : Component
{
    /// <summary>Whoever wanted to close what has just ended by itself doesn't want to quit.</summary>
    private const float SecondsToNotice = 0.8f;

    /// <summary>The same for a window that wasn't closed with Escape: one reads on there, and then looks for the way out.</summary>
    private const float SecondsToMissWindow = 2;

    [Inject] private readonly MainSceneLoader _mainSceneLoader = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly ICutscenePlayer _cutscenePlayer = null!;
    [Inject] private readonly ICutscenePlayQueue _cutsceneQueue = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;
    [Inject] private readonly BackButtonHelper _backButtonHelper = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly InfoBalloonManager _infoBalloonManager = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _priceBubbles = null!;
    [Inject] private readonly FleetingThings _fleetingThings = null!;
    [Inject] private readonly QuestLists _questLists = null!;
    [Inject] private readonly ScreenDock _dock = null!;
    [Inject] private readonly IMergeLaunchManager _mergeLaunchManager = null!;

    private double _lastBusy = double.NegativeInfinity;
    private float _secondsToNotice;
    private bool _wasWindowOpen;

    private bool IsWindowOpen => _popupManager.IsAnyPopupOpen();
    private bool IsCardOpen => _popupManager.Aside != null;

    /// <summary>It is closed here, even at the merge table, which closes itself.</summary>
    private bool IsAnythingOpen => IsWindowOpen || _dock.IsUnfolded || _questLists.Open != null;

    /// <summary>A scene is played or about to begin, or the name of the island is shown.</summary>
    private bool IsStoryOn =>
        _cutscenePlayer.IsPlaying() || _cutsceneQueue.IsPlaying() || _cutsceneQueue.IsWaitingPlaying() || _titleCard.IsPlaying;

    private bool MayGoBack => _mainSceneLoader.IsLoadingComplete() && !_expeditionManager.IsChangingExpedition()
        && !_infoBalloonManager.IsOpen && (IsAnythingOpen || !_mergeLaunchManager.IsAway)
        && (IsWindowOpen || !_cutscenePlayer.IsPlaying());

    protected override void OnUpdate()
    {
        NoteWhatIsOpen();
        if (Input.KeyDown(Key.Escape) && MayGoBack && TryLeaveLesson()) GoBack();
    }

    private void NoteWhatIsOpen()
    {
        var isWindowOpen = IsWindowOpen;
        if (isWindowOpen && !_wasWindowOpen) _secondsToNotice = SecondsToMissWindow;
        _wasWindowOpen = isWindowOpen;
        if (!IsAnythingOpen && !IsCardOpen && !_infoBalloonManager.IsOpen && !_priceBubbles.IsAnyOpen && !_fleetingThings.IsAnyOpen
            && !IsStoryOn && !_mergeLaunchManager.IsAway) return;
        _lastBusy = Time.UnscaledNow;
        if (!isWindowOpen || Input.KeyDown(Key.Escape)) _secondsToNotice = SecondsToNotice;
    }

    /// <summary>The lesson hears of it. True also if there is none, and over the settings, which belong to none.</summary>
    private bool TryLeaveLesson()
    {
        if (!_tutorialManager.IsAnyTutorialActive() || _popupManager.IsOpen<SettingsPopup>()) return true;
        if (!_tutorialManager.IsTutorialActive<GuidedLesson>() || _tutorialManager.GetActiveTutorial<GuidedLesson>() is not { } lesson
            || (!IsWindowOpen && lesson.KeepsRestShut)) return false;
        lesson.NoteLeaving();
        return true;
    }

    private void GoBack()
    {
        if (_questLists.Open is { } quests) quests.HideDetails();
        else if (_dock.IsUnfolded) _dock.Fold();
        else if (!IsWindowOpen && _priceBubbles.IsAnyOpen) _priceBubbles.ClearAll();
        else if (!IsWindowOpen && _fleetingThings.IsAnyOpen) _fleetingThings.Close();
        else if (IsWindowOpen || IsCardOpen || Time.UnscaledNow > _lastBusy + _secondsToNotice) _backButtonHelper.OnBackButtonClick();
    }
}
