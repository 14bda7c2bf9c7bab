/*
 * Presents a ship that stays at stage 0, with no progress and no map requirement fulfilled.
 * Building info is looked up by subtype, and models are made on the spot from a subtype, so both
 * can be shown without saved data. Upgrades, hints and payments change nothing, which is why the
 * stage can be a constant.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Tools.Designer.Idle.Buildings;

/// <summary>The ship needs nothing, and leads nowhere.</summary>
public sealed class MapDesignerSailManager : IdleManager, ISailManager
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;

    /// <summary>
    /// Made anew on each call and kept nowhere, so two callers do not share one model.
    /// </summary>
    public SailBuildingModel GetDefaultSailModel() => new(SailBuildingModel.DefaultSubtype);
    /// <summary>
    /// Goes through GetSailBuildingInfo with the default subtype, so a change to that lookup
    /// reaches the default ship too.
    /// </summary>
    public SailBuildingInfo GetDefaultSaiInfo() => GetSailBuildingInfo(SailBuildingModel.DefaultSubtype);
    /// <summary>
    /// Takes only the subtype from the definition: two ships of the same subtype get separate
    /// models made from the same value.
    /// </summary>
    public SailBuildingModel GetSailModel(MapItemDefinition mapItemDefinition) => new(mapItemDefinition.ItemSubType);
    public MapItemType GetManagerMapItemType() => MapItemType.SailBuilding;
    public int GetStage(MapItemDefinition mapItemDefinition) => 0;
    public bool IsSailUpgradeFinished(MapItemDefinition mapItemDefinition) => false;
    public bool IsDefaultSailUpgradeFinished() => false;
    public void HintDefaultSail() { }
    public bool IsMapRequirementMet(string mapIndex) => false;
    public bool IsMapCompleted(string? mapIndex) => false;
    public MapInfo? GetMapRequirement(string sailSubtype) => null;
    public string? GetMapRequirement(MapItemDefinition mapItemDefinition) => "";
    public SailBuildingInfo GetSailBuildingInfo(string subtype) => _buildingInfoManager.GetSailBuildingInfo(subtype);
    public bool IsReadyToUpgradeStage(MapItemDefinition mapItemDefinition) => false;
    public bool UpgradeSailStage(MapItemDefinition mapItemDefinition, bool spendImmediately) => false;
    /// <summary>
    /// The stage is dropped: after a call with 3, GetStage still returns 0.
    /// </summary>
    public void HardSetStage(MapItemDefinition mapItemDefinition, int stage) { }
    public void AddProgressDataIfNotExists(MapItemDefinition? mapItemDefinition) { }
    public void PartialGiveIngredients(MapItemDefinition? mapItemDefinition, ExchangeData givenIngredients) { }
    public PartialProgressModel? GetPartialProgressModel(MapItemDefinition? mapItemDefinition) => null;
}
