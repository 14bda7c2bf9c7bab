/*
 * Answers the questions of the upgrade interface for workshops and carries out their steps.
 * Highest stage, id and the list of steps' buffs come from the building info; the current stage
 * and the parts already handed over come from WorkshopSteps. Upgrade raises the stage in the
 * workshop's model, and PartialGiveIngredients pays towards the next step. Both then save through
 * ProductionManager, whose readiness is also reported as that of this class.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>Workshops as buildings that improve. There is nothing special to ask of the player for them.</summary>
internal sealed class ProductionUpgrades : IUpgradeableBuildingManager
{
    [Inject] private readonly ProductionManager _productionManager = null!;
    [Inject] private readonly Workshops _workshops = null!;
    [Inject] private readonly WorkshopSteps _steps = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;

    public ServiceState ServiceState => _productionManager.ServiceState;
    public bool IsReady() => _productionManager.IsReady();

    public MapItemType GetManagerMapItemType() => MapItemType.ProductionBuilding;
    public List<BuildingUpgradeInfo> GetUpgradeInfoList(MapItemDefinition mapItemDefinition) => _steps.Of(mapItemDefinition);
    public int GetStage(MapItemDefinition mapItemDefinition) => _steps.GetStage(mapItemDefinition);
    public int GetMaxStage(MapItemDefinition mapItemDefinition) => InfoOf(mapItemDefinition.ItemSubType).MaxStage;
    public int GetBuildingId(MapItemDefinition mapItemDefinition) => InfoOf(mapItemDefinition.ItemSubType).Id;
    public bool IsAnySpecialUpgradeRequirementMet(MapItemDefinition mapItemDefinition) => true;
    public string GetSpecialUpgradeRequirementNotMetTweenLocalKey(MapItemDefinition mapItemDefinition) =>
        "tooltip.building.upgrade.missing.slot";

    /// <summary>
    /// Covers all known workshops, not one. Stage is the number of steps already taken, so at stage
    /// 2 the buffs of steps 0 and 1 are listed, and at stage 0 none. Models whose type isn't a
    /// production building are dropped before their info is looked up.
    /// </summary>
    public List<BuffInfo> GetAllBuffsOfCurrentStageOfBuilding() =>
    [
        .. _workshops.All.Where(model => _buildingInfoManager.IsProductionBuilding(model.ProductionBuildingType))
            .SelectMany(model => InfoOf(model.ProductionBuildingType).UpgradeInfoList.Take(model.Stage)).SelectMany(step => step.Buffs),
    ];

    public List<BuffInfo> GetLatestBuffOfBuilding(MapItemDefinition mapItemDefinition) => _steps.GetLatestBuffs(mapItemDefinition);

    /// <summary>
    /// Raises the stage by one without looking at price or highest stage. It returns false only
    /// when the workshop has no model, and then nothing is changed or saved.
    /// </summary>
    public bool Upgrade(MapItemDefinition mapItemDefinition)
    {
        if (_workshops.Find(mapItemDefinition) is not { } model)
        {
            App.Log(LogKind.Error,
                $"Production model of item(Id:{mapItemDefinition.Id}, Subtype{mapItemDefinition.ItemSubType}) can not be found! Upgrade failed!");
            return false;
        }
        model.Stage++;
        _steps.ResetParts(mapItemDefinition); // whoever hears of the step must not take its price for that of the next one
        // Comes after both changes, so that the new stage and the cleared parts are saved
        // together.
        _productionManager.Save();
        return true;
    }

    public void ResetPartialProgressModel(MapItemDefinition mapItemDefinition) => _steps.ResetParts(mapItemDefinition);

    public void PartialGiveIngredients(MapItemDefinition? mapItemDefinition, ExchangeData givenIngredients)
    {
        // Looking up the parts may already repair and save them; the save below is for what is
        // given here. Without a building, null is passed on as the model.
        _partialProgressManager.GivePartial(
            GetPartialProgressModel(mapItemDefinition), givenIngredients, LogConstants.RESTORATION_PARTIAL_COMPLETE, reasonItemId: 0);
        _productionManager.Save();
    }

    /// <summary>
    /// Reading can write: parts are put right first and saved if that reports a change, so the
    /// caller gets them as they are after the repair.
    /// </summary>
    public PartialProgressModel? GetPartialProgressModel(MapItemDefinition? mapItemDefinition)
    {
        if (mapItemDefinition is null) return null;
        if (_steps.FixParts(mapItemDefinition)) _productionManager.Save();
        return _steps.GetParts(mapItemDefinition);
    }

    private ProductionBuildingInfo InfoOf(string type) => _buildingInfoManager.GetProductionBuildingInfo(type);
}
