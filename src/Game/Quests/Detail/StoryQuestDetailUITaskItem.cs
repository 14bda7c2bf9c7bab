using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Detail;

/// <summary>A task in the panel: its picture, what to do, how far it is, and a button that leads there.</summary>
public sealed class StoryQuestDetailUITaskItem : Component
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;

    public Image TaskImage { get; set; } = null!; // all are set by the template
    public Label TitleText { get; set; } = null!;
    public Label ProgressText { get; set; } = null!;
    public Image CompleteIcon { get; set; } = null!;
    public VelButton GuideButton { get; set; } = null!;

    /// <summary>The whole line leads there, too.</summary>
    public Button GuideButtonBackground { get; set; } = null!;

    /// <param name="task">The task.</param>
    /// <param name="onGuide">Leads there.</param>
    public void Init(QuestTaskModel task, Action<QuestTaskModel> onGuide)
    {
        var (handler, isComplete) = (_storyQuestManager.GetTaskHandler(task.TaskInfo.Type), task.IsProgressComplete());
        var (done, all) = QuestTally.Count(task);
        handler?.SetThumbnailSprite(TaskImage, task);
        TitleText.Text = handler?.GetTranslation(task) ?? "";
        ProgressText.Text = HeldText.Of(done, all);
        CompleteIcon.Object.SetActive(isComplete);
        GuideButton.Object.SetActive(!isComplete);
        GuideButton.Clicked.Replace(() => onGuide(task));
        GuideButtonBackground.Enabled = !isComplete;
        GuideButtonBackground.Clicked.Replace(() => onGuide(task));
    }
}
