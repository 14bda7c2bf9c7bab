/*
 * Shows one side quest as a row and keeps it up to date while it is open. Init binds the row to
 * its model; after that, progress signals move the bar, and Refresh renews count, card and icons
 * when the bar has arrived. Count and bar speak of one task at a time, the one that ActiveTask
 * picks, and a click hands that same task to TaskGuide.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Side;

/// <summary>A wish in the window: its picture, what to do, how far it is. A tap on it leads to where it can be granted.</summary>
public sealed class MapSideQuestItem : Component
{
    private const string ThumbnailBundle = DynamicSpriteBundleNames.MAP_SIDE_QUEST_THUMBNAILS_BUNDLENAME;

    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly IMapSideQuestManager _mapSideQuestManager = null!;
    [Inject] private readonly SideQuestTargets _targets = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TaskGuide _taskGuide = null!;

    private MapSideQuestModel _quest = null!; // set by Init

    public Image Card { get; set; } = null!; // this and the following: set by the template
    public Button Line { get; set; } = null!;
    public Image Thumbnail { get; set; } = null!;
    public Label Text { get; set; } = null!;
    public GoalBar Bar { get; set; } = null!;
    public Image CompleteIcon { get; set; } = null!;
    public Image SearchIcon { get; set; } = null!;

    /// <summary>
    /// Call it once for each item, after the template has set the properties: it adds a click
    /// handler and a listener each time.
    /// </summary>
    public void Init(MapSideQuestModel quest)
    {
        _quest = quest;
        Text.Text = _localizationManager.GetLocalizedString(quest.QuestInfo.TranslationKey);
        // The answer may come when the row is already gone, hence IsAlive. Without a picture of
        // its own the quest gets one from the handler of its task, if there is one.
        _thumbnailProvider.SetSprite(Thumbnail, ThumbnailBundle, quest.QuestInfo.ThumbnailName, isFound =>
        {
            if (!isFound && this.IsAlive())
                _mapSideQuestManager.GetTaskHandler(ActiveTask.TaskInfo.Type)?.SetThumbnailSprite(Thumbnail, ActiveTask);
        });
        Line.Clicked.Add(LeadThere);
        Refresh();
        Bar.Set(Share);
        if (!quest.IsCompleted) _targets.Ensure(quest);
        Listen<MapSideQuestTaskProgressSignal>(signal =>
        {
            // The signal reaches the rows of all quests, so each picks out its own model by
            // reference.
            if (signal.MapSideQuestModel != _quest) return;
            if (ActiveTask.IsProgressComplete()) Line.Enabled = false; // while the bar fills there is nowhere left to lead
            Bar.MoveTo(Share, 1, Refresh);
        });
    }

    /// <summary>
    /// A finished quest falls back on its last task, so a quest needs at least one.
    /// </summary>
    private QuestTaskModel ActiveTask => _quest.GetFirstUnfinishedTaskModel() ?? _quest.TaskModels[^1];
    /// <summary>
    /// A completed quest shows its full target whatever was counted: 3 of 5 reads 5/5.
    /// </summary>
    private int Done => _quest.IsCompleted ? ActiveTask.TaskInfo.Target : ActiveTask.Done;
    /// <summary>
    /// 3 of 4 gives 0.75. The 1 keeps a target of 0 from dividing by zero.
    /// </summary>
    private float Share => Done / (float)Math.Max(1, ActiveTask.TaskInfo.Target);

    private void LeadThere()
    {
        _popupManager.HideActivePopups();
        _taskGuide.LeadTo(ActiveTask);
    }

    private void Refresh()
    {
        // The manager sets IsCompleted after the progress signal, so a complete task has to count
        // as done by itself.
        var isDone = _quest.IsCompleted || ActiveTask.IsProgressComplete();
        Card.Sprite = Pictures.Ui(isDone ? "card-chosen" : "list-row");
        CompleteIcon.Object.SetActive(isDone);
        SearchIcon.Object.SetActive(!isDone);
        Line.Enabled = !isDone;
        Bar.Text.Text = string.Create(CultureInfo.InvariantCulture, $"{Done}/{ActiveTask.TaskInfo.Target}");
    }
}
