/*
 * Turns one completed stage into quest progress and a signal, and the last stage also into a log
 * entry, a sound and more quest progress. StageCompleted is the way in and calls Finished when the
 * model is restored; both reach the quests through Notify. The model must already count the new
 * stage, because its Stage and IsRestored are passed on unchanged.
 */
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>Tells quests, the log and everybody else how a restoration goes on.</summary>
internal sealed class RestorationReports
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    public void StageCompleted(MapItemDefinition building, RestorableBuildingInfo info, MapItemRestorationModel model)
    {
        Notify(TaskType.PartialRestoreMapItem, building, TaskParameterConstants.MAP_ITEM_SUB_TYPE);
        _signalBus.Fire(new RestorationStageCompletedSignal(building, model.Stage, model.IsRestored));
        // The last stage fires both signals in this order: with three stages, first the completed
        // signal with 3 and true, then the finished signal with 3.
        if (model.IsRestored) Finished(building, info, model.Stage);
    }

    private void Finished(MapItemDefinition building, RestorableBuildingInfo info, int stage)
    {
        LogManager.LogAction(LogConstants.RESTORATION_STAGE_FINISHED, 0, info.ExtraOf(building));
        _soundManager.PlaySoundIfExists("restoredSuccess");
        Notify(TaskType.RestoreMapItem, building, TaskParameterConstants.MAP_ITEM_SUB_TYPE);
        Notify(TaskType.RestoreMapItemMultiple, building, TaskParameterConstants.MAP_ITEM_SUB_TYPE_MULTIPLE);
        _signalBus.Fire(new RestorationFinishedSignal(building, stage));
    }

    /// <summary>
    /// Adds 1 to the progress; the caller picks the key under which the subtype is sent.
    /// </summary>
    private void Notify(TaskType type, MapItemDefinition building, string subTypeKey)
    {
        var parameters = KeyValueParameters.Of(
            (TaskParameterConstants.MAP_INDEX, building.MapIndex),
            (TaskParameterConstants.MAP_ITEM_TYPE, building.ItemType),
            (subTypeKey, building.ItemSubType));
        _taskNotifyService.NotifyProgress(type, parameters, 1, QuestNotifyStrategy.Adding);
    }
}
