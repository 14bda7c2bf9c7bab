using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Story.Cutscenes.Queue;

/// <summary>
/// The island is deaf a little before anybody sees that a scene begins. What the player clicks there meanwhile is done after the scene, or
/// it would be lost. What costs something isn't done then: the player may look at something else by now. Whoever has just asked for the
/// way to something is shown it once more.
/// </summary>
public sealed class TapBeforeScene : Component
{
    /// <summary>From the beginning of a scene until its dark bars can be seen.</summary>
    private const float SecondsToNotice = 0.5f;

    /// <summary>Whoever has asked for the way is there by then.</summary>
    private const float SecondsToGetThere = 8;

    /// <summary>Whoever sees nothing happen clicks again by then, and means the same: it may have called for this very scene.</summary>
    private const float SecondsOfPatience = 1;

    [Inject] private readonly ICutscenePlayQueue _queue = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ItemTaps _itemTaps = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly TaskGuide _taskGuide = null!;
    [Inject] private readonly Stories _stories = null!;
    [Inject] private readonly GoalView _goalView = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly LateClick _lateClick = null!;

    private MapItem? _item;

    /// <summary>Where the finger came down that has touched it, while it is still there.</summary>
    private Vector2? _heldFrom;
    private MapItem? _touched;
    private double _touchedAt;
    private QuestTaskModel? _asked;
    private double _askedAt;
    private double _noticedAt;

    protected override void OnCreate()
    {
        Listen<MapItemTouchSuccessSignal>(signal => (_touched, _touchedAt) = (signal.MapItem, Time.SceneNow));
        Listen<LockedMapItemTouchedSignal>(signal =>
        {
            if (!IsUnnoticed || IsTouchedAgain(signal.MapItem) || _lateClick.IsForButton(_inputWrapper.GetTouchPosition())) return;
            (_item, _heldFrom) = (signal.MapItem, _inputWrapper.GetTouchPosition());
        });
        Listen<CameraDragStartedWithTouchSignal>(() => _item = null); // that was no click
        Listen<TaskHintStartedSignal>(signal =>
        {
            if (_goalView.IsAsked) (_asked, _askedAt) = (signal.TaskModel, Time.SceneNow);
        });
        Listen<ExpeditionChangeStartedSignal>(() => _asked = null); // they are on their way
        Listen<CutsceneQueuePlayStartedSignal>(() =>
        {
            _noticedAt = Time.SceneNow + SecondsToNotice;
            if (Time.SceneNow > _askedAt + SecondsToGetThere) _asked = null;
        });
        Listen<CutsceneQueuePlayFinishedSignal>(() => Tween.Delay(0, Repeat).On(this)); // when everybody else has heard of it
    }

    /// <summary>Whoever drags the island has clicked nothing, also if the scene holds the view already.</summary>
    protected override void OnUpdate()
    {
        if (_heldFrom is not { } start) return;
        if (_inputWrapper.GetTouchCount() == 0) _heldFrom = null;
        else if (!_inputWrapper.IsClickAt(start)) (_item, _heldFrom) = (null, null);
    }

    /// <summary>For whoever has heard a click, but had to wait with what it means.</summary>
    /// <returns>False: no scene has begun meanwhile, so it can be done now.</returns>
    public bool TryKeep(MapItem item)
    {
        if (!_queue.IsWaitingPlaying() && !_queue.IsPlaying()) return false;
        _item = item;
        return true;
    }

    /// <summary>Whoever clicks on the painting of a new island means nothing that it hides.</summary>
    private bool IsUnnoticed => !_titleCard.IsNamingNewIsland
        && (_queue.IsWaitingPlaying() || (_queue.IsPlaying() && Time.SceneNow < _noticedAt));

    private bool IsTouchedAgain(MapItem item) => item == _touched && Time.SceneNow < _touchedAt + SecondsOfPatience;

    private void Repeat()
    {
        if (_queue.IsWaitingPlaying() || _queue.IsPlaying()) return; // the story goes on
        var (item, asked) = (_item, _asked);
        (_item, _asked) = (null, null);
        if (_popupManager.IsAnyPopupOpen() || _tutorialManager.IsAnyTutorialActive()) return;
        if (item != null)
        {
            if (IsStillMeant(item)) _signalBus.Fire(new MapItemTouchSuccessSignal(item));
        }
        else if (asked != null && !asked.IsProgressComplete() && IsStillOpen(asked.QuestInfo)) _taskGuide.LeadTo(asked);
    }

    private bool IsStillOpen(BaseQuestInfo quest) => quest is not StoryQuestInfo || _stories.IsOpen(quest);

    private bool IsStillMeant(MapItem item) =>
        _mapLoadManager.GetActiveMap()?.MapItemsController.Find(item.Definition) == item
        && !_itemTaps.HasPrice(item) && !_mapInteractionManager.IsMapItemLocked(item)
        && _cameraController.GetCamera().Shows(item.Definition.GetRectCenterWorldPosition());
}
