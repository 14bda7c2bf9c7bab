using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Live.Frame;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Live.Islands.Popup;

/// <summary>A small job in the window of the event.</summary>
public sealed class EventTaskItem : Component
{
    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly EventTravel _travel = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public EventQuestModel QuestModel { get; private set; } = null!; // set by Init
    public JobRow Parts { get; set; } = null!; // these three are set by the template
    public Image RewardIcon { get; set; } = null!;
    public Label RewardAmount { get; set; } = null!;

    /// <summary>In the list: the smallest stands first.</summary>
    public int Place => QuestModel.State.GetUIOrder();

    /// <param name="quest">The job.</param>
    /// <param name="onTake">The player takes its pay.</param>
    /// <param name="leaveFor">Closes the window, and then does what it is given.</param>
    public void Init(EventQuestModel quest, Action onTake, Action<Action> leaveFor)
    {
        QuestModel = quest;
        Parts.QuestInfoText.Text = _localizationManager.GetLocalizedString(quest.QuestInfo.TranslationKey);
        _thumbnailProvider.SetSprite(Parts.QuestIcon, DynamicSpriteBundleNames.QUEST_THUMBNAILS_BUNDLENAME, quest.QuestInfo.ThumbnailName);
        Parts.NewBadge.SetActive(false);
        ShowPay(quest.QuestInfo.Rewards.Find(EventTokens.IsToken) ?? quest.QuestInfo.Rewards.FirstOrDefault());
        Parts.SendButton.Clicked.Add(onTake);
        Parts.HintButton.Clicked.Add(() => leaveFor(OnHintClicked));
        Listen<EventQuestTaskProgressSignal>(signal => RefreshIfMine(signal.EventQuestModel));
        Listen<EventQuestFinishedSignal>(signal => RefreshIfMine(signal.EventQuestModel)); // its last progress came before that
        RefreshState();
    }

    public void RefreshState()
    {
        var state = QuestModel.State switch
        {
            QuestState.Finished => JobState.Ready,
            QuestState.Claimed => JobState.Taken,
            _ => JobState.Open,
        };
        var task = QuestModel.GetFirstUnfinishedTaskModel() ?? QuestModel.TaskModels[^1];
        Parts.Show(state, task.Progress, task.TaskInfo.Target);
    }

    private void RefreshIfMine(EventQuestModel quest)
    {
        if (quest == QuestModel) RefreshState();
    }

    private void ShowPay(ExchangeData? reward)
    {
        RewardIcon.Object.SetActive(reward != null);
        if (reward != null) _inventoryInfoProvider.SetIcon(RewardIcon, reward);
        RewardAmount.Text = reward?.Value.ToString(CultureInfo.InvariantCulture) ?? "-";
    }

    /// <summary>Leads to what the task asks for, or first to the island, since it only counts there.</summary>
    private void OnHintClicked()
    {
        if (_mapEventManager.IsEventMapLoaded())
            _storyQuestManager.ShowHint(QuestModel.GetFirstUnfinishedTaskModel() ?? QuestModel.TaskModels[0]);
        else _travel.LoadCurrentMap();
    }
}

public static class QuestStateSortingExtensions
{
    /// <summary>What can be taken stands first, what was taken last.</summary>
    public static int GetUIOrder(this QuestState state) => state switch
    {
        QuestState.Finished => 0,
        QuestState.Activated or QuestState.Waiting => 1,
        QuestState.Claimed => 3,
        _ => 4,
    };
}
