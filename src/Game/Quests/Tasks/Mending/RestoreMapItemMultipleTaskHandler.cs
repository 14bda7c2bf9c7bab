using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Quests.Tasks.Mending;

/// <summary>Mend buildings of several kinds.</summary>
public sealed class RestoreMapItemMultipleTaskHandler : BasicTaskHandler
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IMapEventManager _mapEventManager = null!;

    public override TaskType TaskType => TaskType.RestoreMapItemMultiple;

    protected override IEnumerable<IService> Needs =>
        [.. base.Needs, _mapLoadManager, _mapPlacementDataManager, _restorationManager, _buildingInfoManager];

    public override bool MatchTaskParameters(QuestTaskModel task, KeyValueParameters parameters, bool ignoreMapIndex) =>
        MatchesWithArrayParameters(task, parameters, ignoreMapIndex);

    public override void ShowHint(QuestTaskModel task)
    {
        var mapIndex = task.TaskInfo.MapIndex();
        TaskHintHelper.ShowMapItem(task.TaskInfo.Kinds(),
            MapTypeHelper.IsEvent(mapIndex) ? _mapEventManager.GetCurrentEventMapName() : mapIndex);
    }

    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.restore.multiple";
}
