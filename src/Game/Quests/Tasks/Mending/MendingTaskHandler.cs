using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;

namespace BrindleCove.Game.Quests.Tasks.Mending;

/// <summary>Tasks that ask for a ruin to be mended. Their hint opens the building where it can be opened, or else leads there.</summary>
public abstract class MendingTaskHandler : BasicTaskHandler, IMapCellHintableTask
{
    [Inject] protected readonly MapLoadManager MapLoadManager = null!;
    [Inject] protected readonly IMapPlacementDataManager MapPlacementDataManager = null!;
    [Inject] protected readonly IRestorationManager RestorationManager = null!;
    [Inject] protected readonly IBuildingInfoManager BuildingInfoManager = null!;
    [Inject] protected readonly MapItemSearcher MapItemSearcher = null!;
    [Inject] protected readonly HintableCells HintableCells = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    protected override IEnumerable<IService> Needs =>
        [.. base.Needs, MapLoadManager, MapPlacementDataManager, RestorationManager, BuildingInfoManager];

    public override List<MapItemDefinition> GetMapItemDefinitions(QuestTaskModel task) => task.TaskInfo.TargetsOn(MapOf(task.TaskInfo));

    public override void ShowHint(QuestTaskModel task)
    {
        var mapIndex = task.TaskInfo.MapIndex();
        var building = MapLoadManager.GetActiveMapIndex() == mapIndex ? FindToOpen(task.TaskInfo) : null;
        var item = building is null ? null : MapLoadManager.GetActiveMap()!.MapItemsController.Find(building);
        if (item != null && BuildingMapItemBehaviour.CanBeOpened(item)) _signalBus.Fire(new MapItemTouchSuccessSignal(item));
        else TaskHintHelper.ShowMapItem(mapIndex, task.TaskInfo.ItemType(), task.TaskInfo.SubType());
    }

    public abstract MapCellHintData? GetHintableMapCell(QuestTaskModel task);

    /// <summary>The ruin that can be opened now; none if the player must go there first.</summary>
    protected abstract MapItemDefinition? FindToOpen(TaskInfo task);

    /// <summary>The building whose next step gives the title; none if there is none on its map.</summary>
    protected abstract MapItemDefinition? FindForTitle(TaskInfo task);

    protected UnifiedMapDataModel? MapOf(TaskInfo task) => MapPlacementDataManager.GetMapDataModel(task.MapIndex());

    /// <summary>"Bridge: Mend".</summary>
    protected override string Describe(QuestTaskModel task) =>
        BuildingInfoManager.GetRestorableBuildingInfo(task.TaskInfo.SubType()) is { } building && GetTitleKey(task) is { Length: > 0 } deed
            ? LocalizationManager.GetLocalizedString(
                "task.mapitem.restore", "building", LocalizationManager.GetLocalizedString(building.TranslationKey), "deed",
                LocalizationManager.GetLocalizedString(deed))
            : "";

    /// <summary>What the button of the present stage says, such as "Mend".</summary>
    protected override string GetTitleKey(QuestTaskModel task)
    {
        var stages = BuildingInfoManager.GetRestorableBuildingInfo(task.TaskInfo.SubType())?.RestorationRequirements;
        if (MapOf(task.TaskInfo) == null || stages is not { Count: > 0 }) return "";
        var stage = FindForTitle(task.TaskInfo) is { } building ? RestorationManager.GetRestorationStage(building) : stages.Count;
        return stages[Math.Min(stage, stages.Count - 1)].RestoreButtonTranslationKey;
    }
}
