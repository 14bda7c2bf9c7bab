using System.Globalization;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Respawn;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Side;

/// <summary>A wish in the window: its picture, what to do, how far it is.</summary>
public sealed class MapSideQuestItem : Component
{
    private const string ThumbnailBundle = "map-side-quest-thumbnails";

    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly IMapSideQuestManager _mapSideQuestManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ResourceItemSearcher _resourceItemSearcher = null!;
    [Inject] private readonly MapItemSearcher _mapItemSearcher = null!;
    [Inject] private readonly IHintRespawnHandler _respawnHandler = null!;

    private MapSideQuestModel _quest = null!; // set by Init

    public Image Card { get; set; } = null!; // this and the following: set by the template
    public Image Thumbnail { get; set; } = null!;
    public Label Text { get; set; } = null!;
    public GoalBar Bar { get; set; } = null!;
    public Image CompleteIcon { get; set; } = null!;

    public void Init(MapSideQuestModel quest)
    {
        _quest = quest;
        Text.Text = _localizationManager.GetLocalizedString(quest.QuestInfo.TranslationKey);
        _thumbnailProvider.SetSprite(Thumbnail, ThumbnailBundle, quest.QuestInfo.ThumbnailName, isFound =>
        {
            if (!isFound && this.IsAlive()) _mapSideQuestManager.GetTaskHandler(ActiveTask.TaskInfo.Type)?.SetThumbnailSprite(Thumbnail, ActiveTask);
        });
        Refresh();
        LetTargetsGrowBack();
        Bar.Set(Share);
        Listen<MapSideQuestTaskProgressSignal>(signal =>
        {
            if (signal.MapSideQuestModel == _quest) Bar.MoveTo(Share, 1, Refresh);
        });
    }

    private QuestTaskModel ActiveTask => _quest.GetFirstUnfinishedTaskModel() ?? _quest.TaskModels[^1];
    private int Done => _quest.IsCompleted ? ActiveTask.TaskInfo.Target : Math.Min(ActiveTask.Progress, ActiveTask.TaskInfo.Target);
    private float Share => Done / (float)Math.Max(1, ActiveTask.TaskInfo.Target);

    /// <summary>Whoever has cleared it all away before he was asked for it can still fulfil the wish.</summary>
    private void LetTargetsGrowBack()
    {
        if (_mapLoadManager.GetActiveMapIndex() is not { } map) return;
        foreach (var task in _quest.TaskModels.Where(task => !task.IsProgressComplete()).Select(task => task.TaskInfo))
        {
            if (task.TaskParameters.GetOptionalIntParam(TaskParameterConstants.RESOURCE_ITEM_TYPE, 0) is not 0 and var goods)
            {
                if (!_resourceItemSearcher.FindAllMapItemsInMap(map, goods).Found) _respawnHandler.RespawnMapItemOfResourceItem(map, goods);
                return;
            }

            if (!task.TaskParameters.HasParam(TaskParameterConstants.MAP_ITEM_SUB_TYPE) || task.ItemType() == MapItemType.None) continue;
            if (!_mapItemSearcher.FindAllMapItemsInMap(map, task.ItemType(), task.SubType()).Found)
                _respawnHandler.RespawnMapItem(map, task.ItemType(), task.SubType(), ignoreForbiddenItems: true);
            return;
        }
    }

    private void Refresh()
    {
        var isDone = _quest.IsCompleted || ActiveTask.IsProgressComplete();
        Card.Sprite = Pictures.Ui(isDone ? "card-chosen" : "list-row");
        CompleteIcon.Object.SetActive(isDone);
        Bar.Text.Text = string.Create(CultureInfo.InvariantCulture, $"{Done}/{ActiveTask.TaskInfo.Target}");
    }
}
