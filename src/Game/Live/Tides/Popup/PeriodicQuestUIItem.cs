/*
 * Shows one quest of the day as a row with text, icon, rewards and progress, and plays the row's
 * animations. The template sets the parts, then Init binds them to a quest and picks the task to
 * show; from then on progress signals redraw the row. The animations scale BaseContent and go
 * through Animate, which stops the one before. A reward icon is a small component of its own,
 * filled by its own Init.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Live.Frame;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Live.Tides.Popup;

/// <summary>A quest of the day in the window.</summary>
public sealed class PeriodicQuestUIItem : Component
{
    private const float Large = 1.25f;
    private const float ReadSeconds = 0.45f;

    [Inject] private readonly PeriodicQuestHandler _periodicQuestHandler = null!;
    [Inject] private readonly TaskHandlersManager _taskHandlersManager = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TaskGuide _taskGuide = null!;

    private PeriodicQuestModel _questModel = null!; // both are set by Init
    private QuestTaskModel _activeTask = null!;

    public JobRow Parts { get; set; } = null!; // these are set by the template
    public RectTransform BaseContent { get; set; } = null!;
    public RectTransform RewardItemsRoot { get; set; } = null!;
    public StaffButton CheatCompleteButton { get; set; } = null!;

    public Vector3 RewardPlace => Parts.Pay.Position;
    public QuestTaskModel GetActiveTask() => _activeTask;

    /// <summary>
    /// Call it once for a row: a second call would add the reward icons, the click and the listener
    /// again.
    /// </summary>
    public void Init(PeriodicQuestModel questModel)
    {
        _questModel = questModel;
        // Picked once, here. With tasks at 3 of 3 and 1 of 5 it is the second; if both are full,
        // it is the last. A quest without tasks would throw at this line.
        _activeTask = questModel.GetFirstUnfinishedTaskModel() ?? questModel.TaskModels[^1];
        Parts.QuestInfoText.Text = _localizationManager.GetLocalizedString(questModel.QuestData.TranslationKey);
        Parts.HintButton.Clicked.Add(OnHintButtonClick);
        CheatCompleteButton.Init(() => _periodicQuestHandler.CheatFinishQuest(_questModel, checkNew: true));
        _thumbnailProvider.SetSprite(Parts.QuestIcon, DynamicSpriteBundleNames.QUEST_THUMBNAILS_BUNDLENAME,
            questModel.QuestData.ThumbnailName, isFound =>
        {
            // Without a picture of its own the quest gets one from the handler of its task type.
            // If there is no such handler, the icon stays as it is.
            if (!isFound) _taskHandlersManager.GetTaskHandler(_activeTask.TaskInfo.Type)?.SetThumbnailSprite(Parts.QuestIcon, _activeTask);
        });
        foreach (var reward in questModel.QuestData.Rewards.Where(reward => reward.Value > 0))
            PeriodicQuestTemplates.Reward.Create(RewardItemsRoot).Init(reward);
        RefreshView();
        Listen<PeriodicQuestTaskProgressSignal>(RefreshProgress);
    }

    public void RefreshView()
    {
        var isComplete = _activeTask.IsProgressComplete() || _questModel.AreAllProgressesComplete();
        Parts.Show(isComplete ? JobState.Done : JobState.Open, _activeTask.Progress, _activeTask.TaskInfo.Target);
        Parts.NewBadge.SetActive(_questModel.IsNew);
    }

    public void SetQuestBadgeOld()
    {
        // The model is changed as well, or the next RefreshView would bring the badge back.
        // Nothing is saved here; the change enters the record with the next save.
        _questModel.SetNewBadge(false);
        Parts.NewBadge.SetActive(false);
    }

    public void AnimateOpening() =>
        Animate(Tween.Sequence().Append(BaseContent.ScaleTo(Large, 0.15f)).Append(BaseContent.ScaleTo(1, 0.15f)));

    public void AnimateActivation()
    {
        // Starts from nothing, so the row isn't seen at full size before it grows. The whole takes
        // 0.5 + 0.15 = 0.65 seconds.
        BaseContent.LocalScale = Vector3.Zero;
        Animate(Tween.Sequence().Append(BaseContent.ScaleTo(Large, 0.5f)).Append(BaseContent.ScaleTo(1, 0.15f)));
    }

    /// <summary>Its tick is seen for a moment, then it shrinks away.</summary>
    public void AnimateRemove(Action callback)
    {
        // Draws the finished state before the wait begins. The callback comes after 0.45 + 0.3 =
        // 0.75 seconds, when the row has shrunk to nothing.
        RefreshView();
        Animate(Tween.Sequence().Hold(ReadSeconds).Append(BaseContent.ScaleTo(0, 0.3f))).OnComplete(callback);
    }

    public void StopAnimations()
    {
        Tween.Kill(this);
        // A stopped animation leaves the scale where it was, which may be near 0, so it is set
        // back by hand.
        BaseContent.LocalScale = Vector3.One;
    }

    private Sequence Animate(Sequence sequence)
    {
        // Two animations at once would pull at the same scale. On ties the new one to this row, so
        // that the next Kill finds it.
        Tween.Kill(this);
        sequence.On(this);
        return sequence;
    }

    private void RefreshProgress(PeriodicQuestTaskProgressSignal signal)
    {
        // The signal also comes for tasks of other rows; these are passed over.
        if (signal.TaskModel == _activeTask) RefreshView();
    }

    private void OnHintButtonClick()
    {
        // The popups go first, so that this call can't close one that the guide opens.
        _popupManager.HideActivePopups();
        _taskGuide.LeadTo(_activeTask);
    }
}

/// <summary>What a quest brings.</summary>
public sealed class PeriodicQuestRewardItem : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public Image RewardIcon { get; set; } = null!; // both are set by the template
    public Label AmountText { get; set; } = null!;

    public void Init(ExchangeData reward)
    {
        _inventoryInfoProvider.SetNamedIcon(RewardIcon, reward);
        // The invariant culture writes plain digits whatever the language of the device: 1500
        // becomes "1500".
        AmountText.Text = reward.Value.ToString(CultureInfo.InvariantCulture);
    }
}
