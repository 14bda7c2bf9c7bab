/*
 * Handles tasks bound to a single cell of a map named in the task itself. Progress comes from
 * whether an item still covers the cell, while title, picture and automatic clearing look up the
 * item's definition through TargetOf. Most members have to cope with a map whose data isn't there.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Quests.Tasks.Clearing;

/// <summary>Clear what stands on one cell.</summary>
public sealed class ClearPositionTaskHandler : BasicTaskHandler, IMapCellHintableTask
{
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly AutomaticClearing _automaticClearing = null!;

    public override TaskType TaskType => TaskType.ClearPosition;

    protected override IEnumerable<IService> Needs => [.. base.Needs, _mapPlacementDataManager, .. _automaticClearing.Needs];

    /// <summary>
    /// It is all or nothing: once the map is there and holds no item at the cell, the full target
    /// is returned. A missing map proves nothing, so the stored progress stays.
    /// </summary>
    public override int GetTrueProgress(QuestTaskModel task) =>
        MapOf(task.TaskInfo) is { } map && !map.MapItemDefinitionsByRectPositions.ContainsKey(task.TaskInfo.Cell())
            ? task.TaskInfo.Target
            : task.Progress;

    public override void ShowHint(QuestTaskModel task) => TaskHintHelper.ShowPosition(task.TaskInfo.MapIndex(), task.TaskInfo.Cell());

    public override void SetThumbnailSprite(Image image, QuestTaskModel task)
    {
        // Without the map the type is unknown, so the image is left untouched.
        if (MapOf(task.TaskInfo) == null) return;
        var type = TypeOf(task.TaskInfo);
        if (ClearMapItemTaskHandler.HasPictureOfItsKind(type))
            SetThumbnailSprite(image, task.TaskInfo.ThumbnailName, ClearMapItemTaskHandler.ThumbnailOf(type));
        else base.SetThumbnailSprite(image, task);
    }

    public override void AutoCompleteTask(string mapIndex, TaskInfo task)
    {
        // The item is looked up on the task's own map but cleared on mapIndex, so both must name
        // the same map.
        if (TargetOf(task) is { } item) _automaticClearing.Clear(mapIndex, item);
    }

    public MapCellHintData? GetHintableMapCell(QuestTaskModel task) => new(task.TaskInfo.MapIndex(), task.TaskInfo.Cell());

    /// <summary>
    /// Without this check a missing map would give the type None and thus the title for "take".
    /// </summary>
    protected override string Describe(QuestTaskModel task) => MapOf(task.TaskInfo) == null ? "" : base.Describe(task);
    protected override string GetTitleKey(QuestTaskModel task) => ClearMapItemTaskHandler.TitleKeyOf(TypeOf(task.TaskInfo));
    protected override string ThingOf(QuestTaskModel task) => TargetOf(task.TaskInfo)?.ItemSubType ?? "";

    private UnifiedMapDataModel? MapOf(TaskInfo task) => _mapPlacementDataManager.GetMapDataModel(task.MapIndex());
    private MapItemType TypeOf(TaskInfo task) => TargetOf(task)?.ItemType ?? MapItemType.None;

    /// <summary>
    /// Tests the whole rectangle, so any cell of a larger item finds it. Null means that the map is
    /// missing or nothing covers the cell.
    /// </summary>
    private MapItemDefinition? TargetOf(TaskInfo task) =>
        MapOf(task)?.MapDefinitionsRawData.MapItemDefinitions.Find(item => item.Rect.Contains(task.Cell()));
}
