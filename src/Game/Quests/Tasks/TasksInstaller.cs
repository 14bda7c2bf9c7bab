/*
 * Registers what quest tasks run on: the manager that finds handlers, the service that takes
 * reports, a few helpers, and the handlers for clearing, travel and mending. Each handler is bound
 * under its interfaces too, so TaskHandlersManager receives it in its injected list and files it
 * under the name of its TaskType. Content then reaches it through the Type string of a TaskInfo.
 */
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Quests.Tasks.Clearing;
using BrindleCove.Game.Quests.Tasks.Mending;
using BrindleCove.Game.Quests.Tasks.Travel;

namespace BrindleCove.Game.Quests.Tasks;

/// <summary>
/// The reports of what the player did, and the tasks of clearing, mending and finding. Features bind their own handlers as <see
/// cref="ITaskHandler"/>, and owners of quests themselves as <see cref="ITaskNotifyMember"/>.
/// </summary>
public sealed class TasksInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<TaskHandlersManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<TaskNotifyService>().AsComponent().Single().Eager();
        Container.BindSelf<TaskGuide>().AsObject().Single();
        Container.BindSelf<HintableCells>().AsObject().Single();
        Container.BindSelf<AutomaticClearing>().AsObject().Single();

        // A handler must return a TaskType that no other bound handler returns, in this installer
        // or another: TaskHandlersManager builds its dictionary with ToDictionary, which throws on
        // a duplicate key and would stop its initialization.
        Container.BindTaskHandler<ClearMapItemTaskHandler>();
        Container.BindTaskHandler<ClearAnyMapItemTaskHandler>();
        Container.BindTaskHandler<ClearMapItemTypeTaskHandler>();
        Container.BindTaskHandler<ClearPositionTaskHandler>();
        Container.BindTaskHandler<ClearMapItemMultipleTaskHandler>();

        Container.BindTaskHandler<GoToExpeditionTaskHandler>();
        Container.BindTaskHandler<RevealMapItemTaskHandler>();
        Container.BindTaskHandler<RevealPositionTaskHandler>();
        Container.BindTaskHandler<InteractMapItemTaskHandler>();

        Container.BindTaskHandler<RestoreMapItemTaskHandler>();
        Container.BindTaskHandler<PartialRestoreMapItemTaskHandler>();
        Container.BindTaskHandler<RestoreMapItemMultipleTaskHandler>();
        Container.BindTaskHandler<UpgradeTaskHandler>();
        Container.BindTaskHandler<UpgradeSailTaskHandler>();
        Container.BindTaskHandler<EnergyCapacityUpgradeTaskHandler>();
        Container.BindTaskHandler<InventoryUpgradeTaskHandler>();
    }
}
