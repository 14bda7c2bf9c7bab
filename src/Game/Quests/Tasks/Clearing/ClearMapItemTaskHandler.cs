/*
 * Works out progress, hints, titles and pictures for tasks that ask for things of one type and
 * sub-type to be cleared, and can clear them by itself. Progress is found backwards: what still
 * stands on the open maps is subtracted from the target, so it doesn't rest on reported deeds
 * alone. Both the count and the automatic clearing look at the task's targets on a map and also at
 * places where the thing shares its spot with others. The static title and picture helpers also
 * serve ClearMapItemTypeTaskHandler and ClearPositionTaskHandler.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Map.SubItems;

namespace BrindleCove.Game.Quests.Tasks.Clearing;

/// <summary>Clear things of one kind. It is also done when none is left on any open island where it counts.</summary>
public sealed class ClearMapItemTaskHandler : BasicTaskHandler, IMapCellHintableTask
{
    private const string Sword = "Sword";
    private const string Treasure = "Treasure";

    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly ISubItemCounter _subItemCounter = null!;
    [Inject] private readonly AutomaticClearing _automaticClearing = null!;
    [Inject] private readonly HintableCells _hintableCells = null!;

    public override TaskType TaskType => TaskType.ClearMapItem;

    protected override IEnumerable<IService> Needs => [.. base.Needs, _mapPlacementDataManager, .. _automaticClearing.Needs];

    /// <summary>
    /// With a target of 5 and 2 left, the result is 3. If 4 are already stored, it stays 4, as
    /// progress never falls. With 8 left the difference is -3, and the stored value wins again.
    /// With none left it is the full target.
    /// </summary>
    public override int GetTrueProgress(QuestTaskModel task)
    {
        var home = task.QuestInfo.MapIndex;
        var maps = _mapPlacementDataManager.GetAllMapDataModels();
        // A missing map adds nothing to the sum below, which would look as if all had been
        // cleared. So the stored progress stands while the home map isn't there, unless its
        // expedition is finished. An empty home skips this check.
        if (home == "" || (!maps.ContainsKey(home) && !IsClosedForGood(home))) return task.Progress; // nobody can look there now
        // Without an OnlyMapIndex the key is compared with itself, so all open maps count. With
        // one, only that map does.
        var left = maps.Where(map => IsInPlay(map.Key) && (task.OnlyMapIndex ?? map.Key) == map.Key)
            .Sum(map => CountLeft(map.Value, task.TaskInfo));
        return Math.Max(task.Progress, task.TaskInfo.Target - left); // some went before it began
    }

    public override void ShowHint(QuestTaskModel task)
    {
        var (type, subType) = (task.TaskInfo.ItemType(), task.TaskInfo.SubType());
        if (task.OnlyMapIndex is { } mapIndex) TaskHintHelper.ShowMapItem(mapIndex, type, subType);
        else TaskHintHelper.ShowMapItem(type, subType);
    }

    public string GetTranslation(MapItemType type) => LocalizationManager.GetLocalizedString(TitleKeyOf(type));

    /// <summary>The task's own picture, or else that of the kind.</summary>
    public void SetTaskThumbnail(Image image, MapItemType type, string thumbnailName) =>
        SetThumbnailSprite(image, thumbnailName, ThumbnailOf(type));

    public override void SetThumbnailSprite(Image image, QuestTaskModel task)
    {
        var (type, subType) = (task.TaskInfo.ItemType(), task.TaskInfo.SubType());
        // The order matters: a kind with its own picture wins over the sub-type, and only this
        // branch uses the ThumbnailName of the task. Sub-types that begin with Treasure borrow the
        // picture of the chest.
        if (HasPictureOfItsKind(type)) SetTaskThumbnail(image, type, task.TaskInfo.ThumbnailName);
        else if (subType == Sword) ThumbnailProvider.SetSprite(image, ThumbnailBundle, ThumbnailPrefix + Sword);
        else if (subType.StartsWith(Treasure, StringComparison.Ordinal))
            ThumbnailProvider.SetSprite(image, ThumbnailBundle, ThumbnailOf(MapItemType.Chest));
        else base.SetThumbnailSprite(image, task);
    }

    public override void AutoCompleteTask(string mapIndex, TaskInfo task)
    {
        if (_mapPlacementDataManager.GetMapDataModel(mapIndex) is not { } map) return;
        // Take limits both sources together, with plain targets first: for a target of 3, with 2
        // targets and 4 shared places, both targets and one place are cleared.
        foreach (var item in task.TargetsOn(map).Concat(PlacesOf(task, map.MapDefinitionsRawData)).Take(task.Target))
            _automaticClearing.Clear(mapIndex, item);
    }

    /// <summary>
    /// Looks only on the quest's home map, whereas progress may count several maps.
    /// </summary>
    public MapCellHintData? GetHintableMapCell(QuestTaskModel task) => _hintableCells.Find(task.QuestInfo.MapIndex, task.TaskInfo);

    protected override string GetTitleKey(QuestTaskModel task) => TitleKeyOf(task.TaskInfo.ItemType());

    /// <summary>
    /// Types without a verb of their own fall to "take", and so does None, which
    /// ClearPositionTaskHandler passes when it finds no item.
    /// </summary>
    internal static string TitleKeyOf(MapItemType type) => type switch
    {
        MapItemType.Tree or MapItemType.Bush or MapItemType.Flower => "task.mapitem.cut",
        MapItemType.Rock => "task.mapitem.break",
        MapItemType.Chest => "task.mapitem.open",
        _ => "task.mapitem.take",
    };

    /// <summary>
    /// The name of the enum member becomes part of the sprite name, so renaming a member changes
    /// which sprite is asked for.
    /// </summary>
    internal static string ThumbnailOf(MapItemType type) => ThumbnailPrefix + type;

    internal static bool HasPictureOfItsKind(MapItemType type) =>
        type is MapItemType.Tree or MapItemType.Bush or MapItemType.Flower or MapItemType.Rock or MapItemType.Chest;

    /// <summary>There it stands before or behind other things. They bar a way, so whoever has gone on has cleared them all.</summary>
    private static IEnumerable<MapItemDefinition> PlacesOf(TaskInfo task, MapDefinitions map) => map.MultipleItemDefinitions
        .Where(place => place.SubItemTypeTuples.Contains(new(task.ItemType(), task.SubType())))
        .Select(place => map.MapItemDefinitionsById[place.Id]);

    /// <summary>
    /// An event map is never closed for good here, so while its data is missing, the stored
    /// progress is kept.
    /// </summary>
    private bool IsClosedForGood(string mapIndex) =>
        !MapTypeHelper.IsEventMap(mapIndex) && _expeditionManager.GetExpeditionState(mapIndex) == ExpeditionState.Finished;

    private bool IsInPlay(string mapIndex) => _expeditionManager.GetExpeditionState(mapIndex).IsOpen();

    /// <summary>
    /// Adds two separate counts: targets whose position isn't recorded as cleared, and uncleared
    /// things of the same type and sub-type that the sub-item counter finds.
    /// </summary>
    private int CountLeft(UnifiedMapDataModel map, TaskInfo task) =>
        task.TargetsOn(map).Count(item => !_mapClearDataManager.IsPositionCleared(map.MapDefinitionsRawData.Index, item.Rect.Position))
        + _subItemCounter.GetUnclearedBasicItemsCount(map.MapDefinitionsRawData, new(task.ItemType(), task.SubType()));
}
