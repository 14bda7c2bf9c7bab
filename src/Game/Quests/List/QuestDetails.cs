using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>Opens and closes the one panel of a list.</summary>
public sealed class QuestDetails : Component
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly ScreenInteractionHandler _screenInteractionHandler = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private QuestAreaItem? _row;

    public StoryQuestDetailUI Panel { get; set; } = null!; // both are set by the scene
    public QuestRows Rows { get; set; } = null!;

    /// <summary>It is on its way, or shows a finished quest.</summary>
    public bool IsDetailShowAnimationPlaying { get; set; }

    /// <summary>Sends away what was said before a panel was wanted: it would lie over that.</summary>
    public void MakeRoom() => _tooltip.MakeRoom();

    public void Show(IQuestModel quest)
    {
        _soundManager.PlaySoundIfExists("questOpen");
        if (Rows.Find(quest.GetQuestInfo().QuestId) is not { } row) return;
        (_row, IsDetailShowAnimationPlaying) = (row, true);
        Panel.Show(quest, row, isCompletedQuest: false, () =>
        {
            IsDetailShowAnimationPlaying = false;
            _signalBus.Fire(new StoryQuestDetailShowEndedSignal(quest, row, Panel));
        });
        _signalBus.Fire(new StoryQuestDetailShowStartedSignal(quest, row, Panel));
    }

    public void Hide()
    {
        if (Panel.IsShown()) _soundManager.PlaySoundIfExists("questClose");
        HideTheDetail(null);
    }

    /// <summary>Without a sound.</summary>
    public void HideTheDetail(Action? onHidden)
    {
        IsDetailShowAnimationPlaying = false;
        Panel.Hide(onHidden);
        if (!Panel.IsShown()) IsDetailShowAnimationPlaying = false; // another quest was to follow one that was closing
    }

    /// <summary>A touch beside the panel and its row closes it, and does what it does without a panel: nobody clicks twice.</summary>
    public void OnScreenInteraction(AnyScreenInteractionSignal signal)
    {
        if (IsDetailShowAnimationPlaying || !Panel.IsShown() || _screenInteractionHandler.LockBin.IsLocked()) return;
        if (!IsOver(Panel, signal.TouchedPos) && !IsOver(_row, signal.TouchedPos)) Hide();
    }

    protected override void OnCreate()
    {
        Listen<CameraDragStartedWithTouchSignal>(OnViewMoved);
        Listen<CameraMovedWithKeysSignal>(OnViewMoved);
        Listen<CameraZoomStartedSignal>(OnViewMoved);
    }

    /// <summary>The player looks elsewhere.</summary>
    private void OnViewMoved()
    {
        if (!IsDetailShowAnimationPlaying && Panel.IsShown()) Hide();
    }

    private bool IsOver(Component? whole, Vector2 position) =>
        _inputWrapper.GetUIObjectForScreenPos(position.X, position.Y)?.Transform.IsWithin(whole?.Transform) == true;
}
