/*
 * Measures a task by the upgrade stage of its building, which is looked for on all maps.
 * BuildingsFor yields the first target of each map, and leaves out maps without one. Progress goes
 * through these until one has been upgraded, while readiness asks about the first of them and the
 * payments made for it.
 */
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Quests.Tasks.Mending;

/// <summary>Let a building grow. Of equal ones on several maps the progress is that of the first that has grown.</summary>
public sealed class UpgradeTaskHandler : BasicTaskHandler
{
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IBuildingUpgradeManager _buildingUpgradeManager = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;

    public override TaskType TaskType => TaskType.Upgrade;

    protected override IEnumerable<IService> Needs => [.. base.Needs, _mapPlacementDataManager, _buildingUpgradeManager];

    /// <summary>
    /// Stages below 1 are passed over: stages 0, 2 and 3 give 2. If no building has reached stage
    /// 1, the stored progress is returned.
    /// </summary>
    public override int GetTrueProgress(QuestTaskModel task) =>
        BuildingsFor(task.TaskInfo).Select(_buildingUpgradeManager.GetUpgradeStage).FirstOrDefault(stage => stage >= 1, task.Progress);

    /// <summary>
    /// Each step guards the next: there must be a building, a manager for its type and a model of
    /// its partial payments before the last two checks can be made.
    /// </summary>
    public override bool IsTaskReadyToComplete(QuestTaskModel task) =>
        BuildingsFor(task.TaskInfo).FirstOrDefault() is { } building
            && _buildingUpgradeManager.GetIUpgradeableBuildingManager(building.ItemType)?.GetPartialProgressModel(building) is { } parts
            && _buildingUpgradeManager.CanUpgradeBuilding(building) && _partialProgressManager.IsModelCompletable(parts);

    public override void ShowHint(QuestTaskModel task)
    {
        // A task that names no type of item has nothing to show on a map, so its hint does
        // nothing.
        if (task.TaskInfo.ItemType() is not MapItemType.None and var type) TaskHintHelper.ShowMapItem(type, task.TaskInfo.SubType());
    }

    protected override string GetTitleKey(QuestTaskModel task) => "task.building.upgrade";

    /// <summary>The first one on each map.</summary>
    private IEnumerable<MapItemDefinition> BuildingsFor(TaskInfo task) => _mapPlacementDataManager.GetAllMapDataModels().Values
        .Select(map => task.TargetsOn(map).FirstOrDefault()).OfType<MapItemDefinition>();
}
