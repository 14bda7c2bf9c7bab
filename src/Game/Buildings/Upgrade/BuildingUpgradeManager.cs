/*
 * Answers questions about the stages of buildings and lets them grow, by passing each building to
 * the manager that owns its type. Stages and steps stay with those managers; this class keeps only
 * the map from type to manager, filled during initialization. Most answers come from NextStepOf,
 * which takes the building's stage as an index into its steps. An upgrade runs in a fixed order:
 * the stage goes up, its buffs are added, quests are told, and the signal is fired last.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Upgrade;

public sealed class BuildingUpgradeManager : Manager, IBuildingUpgradeManager
{
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly List<IUpgradeableBuildingManager> _upgradeableBuildingManagers = null!;

    /// <summary>
    /// Empty until InitializeManager has run; before that every type looks like one that can't
    /// grow.
    /// </summary>
    private Dictionary<MapItemType, IUpgradeableBuildingManager> _mapItemManagersMap = [];

    protected override bool IsUseAssetLoader => false;

    /// <summary>
    /// The building managers have to be listed, because initialization asks them for their types
    /// and for the buffs of their current stages.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() =>
        [_levelManager, _buffManager, _requiredAmountChecker, _taskNotifyService, .. _upgradeableBuildingManagers];

    public IUpgradeableBuildingManager? GetIUpgradeableBuildingManager(MapItemType mapItemType) =>
        _mapItemManagersMap.GetValueOrDefault(mapItemType);

    public int GetUpgradeStage(MapItemDefinition mapItemDefinition) =>
        GetIUpgradeableBuildingManager(mapItemDefinition.ItemType)?.GetStage(mapItemDefinition) ?? 0;

    /// <summary>
    /// Throws for a type that has no manager, where GetUpgradeStage gives 0.
    /// </summary>
    public int GetActiveUpgradeStage(MapItemDefinition mapItemDefinition) => ManagerOf(mapItemDefinition).GetStage(mapItemDefinition);
    /// <summary>
    /// With three steps, stage 2 still finds entry 2, while stage 3 finds no entry and is therefore
    /// the last.
    /// </summary>
    public bool IsMaxStageReached(MapItemDefinition mapItemDefinition) => NextStepOf(mapItemDefinition) == null;
    /// <summary>
    /// At the last stage the level compared is null, which makes the comparison false. For a step
    /// with level 12, a player at level 11 gets false and one at 12 gets true.
    /// </summary>
    public bool IsNextStageLevelReached(MapItemDefinition mapItemDefinition) =>
        NextStepOf(mapItemDefinition)?.UnlockLevel <= _levelManager.GetLevel();
    public int GetNextStageLevel(MapItemDefinition mapItemDefinition) => NextStepOf(mapItemDefinition)?.UnlockLevel ?? int.MaxValue;
    public int GetMaxStageLevel(MapItemDefinition mapItemDefinition) => ManagerOf(mapItemDefinition).GetMaxStage(mapItemDefinition);

    public bool IsAnySpecialUpgradeRequirementMet(MapItemDefinition mapItemDefinition) =>
        ManagerOf(mapItemDefinition).IsAnySpecialUpgradeRequirementMet(mapItemDefinition);

    public string GetSpecialUpgradeRequirementNotMetTweenLocalKey(MapItemDefinition mapItemDefinition) =>
        ManagerOf(mapItemDefinition).GetSpecialUpgradeRequirementNotMetTweenLocalKey(mapItemDefinition);

    public bool CanUpgradeBuilding(MapItemDefinition mapItemDefinition) =>
        IsNextStageLevelReached(mapItemDefinition) && IsAnySpecialUpgradeRequirementMet(mapItemDefinition);

    /// <summary>
    /// False at the last stage, although the list of requirements is empty there; an empty list
    /// alone doesn't mean that the building can be upgraded.
    /// </summary>
    public bool IsUpgradeRequirementsMet(MapItemDefinition mapItemDefinition, int requirementExchangeType) =>
        NextStepOf(mapItemDefinition) is { } next
            && _requiredAmountChecker.IsRequirementsMetByType(next.RequiredItems, requirementExchangeType);

    public IReadOnlyList<ExchangeData> GetActiveUpgradeStageRequirements(MapItemDefinition mapItemDefinition) =>
        NextStepOf(mapItemDefinition)?.RequiredItems ?? [];

    /// <summary>
    /// False if the building has no progress model. Otherwise one resource is enough, if some of it
    /// is still owed and the inventory holds its full cap: with a cap of 10 and 4 handed over,
    /// holding 8 gives false and holding 10 gives true.
    /// </summary>
    public bool IsReadyToCompleteUpgradeRequirement(MapItemDefinition mapItemDefinition)
    {
        if (ManagerOf(mapItemDefinition).GetPartialProgressModel(mapItemDefinition) is not { } model) return false;
        return model.Caps.Exists(cap => cap.Type == ExchangeType.ResourceItem && model.GetRemainingRequiredData(cap) > 0
            && _inventoryManager.GetValue(cap.Type, cap.SubType) >= cap.Value);
    }

    public void UpgradeTheBuilding(MapItemDefinition mapItemDefinition)
    {
        var manager = ManagerOf(mapItemDefinition);
        // Has to come first, as the buffs and the stage read below are those of the new stage. If
        // it is refused, no buff, quest progress or signal follows.
        if (!manager.Upgrade(mapItemDefinition)) return;
        foreach (var buff in manager.GetLatestBuffOfBuilding(mapItemDefinition)) _buffManager.AddBuff(buff);

        var parameters = KeyValueParameters.Of(
            (TaskParameterConstants.MAP_ITEM_TYPE, mapItemDefinition.ItemType),
            (TaskParameterConstants.MAP_ITEM_SUB_TYPE, mapItemDefinition.ItemSubType));
        // Counts one per call, whatever stage was reached.
        _taskNotifyService.NotifyProgress(TaskType.Upgrade, parameters, 1, QuestNotifyStrategy.Adding);

        // The stage after the step, so a building that went from 2 to 3 is logged and announced
        // with 3.
        var stage = manager.GetStage(mapItemDefinition);
        LogManager.LogAction(LogConstants.BUILDING_UPGRADED, stage, new Dictionary<string, object?> { ["Id"] = mapItemDefinition.Id });
        // Fired last, so that listeners find the new stage and its buffs already in place.
        _signalBus.Fire(new BuildingUpgradedSignal(mapItemDefinition, stage));
    }

    protected override IEnumerator InitializeManager()
    {
        // Two managers for the same type would make this throw, so each type can have only one
        // owner.
        _mapItemManagersMap = _upgradeableBuildingManagers.ToDictionary(manager => manager.GetManagerMapItemType());

        // Stages are saved, what they bring isn't.
        foreach (var buff in _upgradeableBuildingManagers.SelectMany(manager => manager.GetAllBuffsOfCurrentStageOfBuilding()))
            _buffManager.AddBuff(buff);
        // Comes after the buffs, so that whoever waits for this manager finds them added.
        SetManagerReady();
        yield break;
    }

    /// <summary>
    /// For callers that need a building that can grow; a wrong type ends in an exception naming the
    /// building, not in a silent default.
    /// </summary>
    private IUpgradeableBuildingManager ManagerOf(MapItemDefinition building) => GetIUpgradeableBuildingManager(building.ItemType)
        ?? throw new InvalidOperationException($"No {building.ItemType} can be upgraded, such as {building.Id}");

    /// <summary>None at the last stage.</summary>
    private BuildingUpgradeInfo? NextStepOf(MapItemDefinition building) =>
        ManagerOf(building).GetUpgradeInfoList(building).ElementAtOrDefault(ManagerOf(building).GetStage(building));
}
