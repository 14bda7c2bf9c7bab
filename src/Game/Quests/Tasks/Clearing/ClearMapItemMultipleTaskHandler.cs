/*
 * Handles tasks to clear items of one type and any of several subtypes. Reports are matched
 * against the task's parameters, while TargetsOn finds the items themselves in the map
 * definitions, for GetTrueProgress and AutoCompleteTask alike. StoryQuestManager asks for the true
 * progress by way of TaskHandlersManager, after it has had the maps of the active quests loaded.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Quests.Tasks.Clearing;

/// <summary>
/// Clear things of several kinds: each counts, whichever it is. Of what was cleared before the quest began, each kind counts once.
/// </summary>
public sealed class ClearMapItemMultipleTaskHandler : BasicTaskHandler
{
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly ClearMapItemTaskHandler _clearMapItemTaskHandler = null!;
    [Inject] private readonly AutomaticClearing _automaticClearing = null!;
    [Inject] private readonly IMapEventManager _mapEventManager = null!;

    public override TaskType TaskType => TaskType.ClearMapItemMultiple;

    /// <summary>
    /// MapClearDataManager, which GetTrueProgress asks, comes in with the needs of
    /// AutomaticClearing.
    /// </summary>
    protected override IEnumerable<IService> Needs =>
        [.. base.Needs, _mapPlacementDataManager, _mapEventManager, .. _automaticClearing.Needs];

    public override bool MatchTaskParameters(QuestTaskModel task, KeyValueParameters notificationParameters, bool ignoreMapIndex) =>
        MatchesWithArrayParameters(task, notificationParameters, ignoreMapIndex);

    /// <summary>At least the number of kinds of which one is cleared. On an event's islands only reports count.</summary>
    public override int GetTrueProgress(QuestTaskModel task)
    {
        var mapIndex = task.TaskInfo.MapIndex();
        if (MapTypeHelper.IsEvent(mapIndex)) return task.Progress;
        // Subtypes are counted, not items: three cleared items of one subtype and one of another
        // give 2.
        var cleared = TargetsOn(mapIndex, task.TaskInfo)
            .Where(item => _mapClearDataManager.IsPositionCleared(item.MapIndex, item.Rect.Position))
            .Select(item => item.ItemSubType).Distinct().Count();
        // Never takes back what reports have counted: with 2 kinds found cleared, a progress of 5
        // stays 5, and one of 1 rises to 2.
        return Math.Max(cleared, task.Progress);
    }

    public override void ShowHint(QuestTaskModel task)
    {
        var mapIndex = task.TaskInfo.MapIndex();
        // No single map is named for an event, as its targets may lie on any of its islands.
        TaskHintHelper.ShowMapItem(task.TaskInfo.Kinds(), MapTypeHelper.IsEvent(mapIndex) ? null : mapIndex);
    }

    public override void SetThumbnailSprite(Image image, QuestTaskModel task) =>
        _clearMapItemTaskHandler.SetTaskThumbnail(image, task.TaskInfo.ItemType(), task.TaskInfo.ThumbnailName);

    public override void AutoCompleteTask(string mapIndex, TaskInfo task)
    {
        // ToList ends the search before the first Clear, which may remove items from the maps. If
        // fewer items match than Target asks for, it takes those there are.
        foreach (var item in TargetsOn(mapIndex, task).Take(task.Target).ToList()) _automaticClearing.Clear(mapIndex, item);
    }

    protected override string GetTitleKey(QuestTaskModel task) => ClearMapItemTaskHandler.TitleKeyOf(task.TaskInfo.ItemType());

    private IEnumerable<MapItemDefinition> TargetsOn(string mapIndex, TaskInfo task)
    {
        var (type, subTypes) = (task.ItemType(), task.SubTypes());
        return MapsOf(mapIndex).SelectMany(map => map.MapDefinitionsRawData.MapItemDefinitions)
            .Where(item => item.ItemType == type && subTypes.Contains(item.ItemSubType));
    }

    /// <summary>An event is played on all of its islands.</summary>
    private IEnumerable<UnifiedMapDataModel> MapsOf(string mapIndex)
    {
        // A map that isn't among the models yields no targets: the true progress then stays as
        // counted, and automatic completion clears nothing.
        var maps = _mapPlacementDataManager.GetAllMapDataModels();
        if (MapTypeHelper.IsEvent(mapIndex)) return maps.Values.Where(map => MapTypeHelper.IsEventMap(map.MapDefinitionsRawData.Index));
        return maps.TryGetValue(mapIndex, out var only) ? [only] : [];
    }
}
