using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Upgrade;

/// <summary>The stages of all buildings that can grow.</summary>
public interface IBuildingUpgradeManager : IService
{
    /// <summary>None for buildings that can't grow. All other questions but <see cref="GetUpgradeStage"/> are for those that can.</summary>
    IUpgradeableBuildingManager? GetIUpgradeableBuildingManager(MapItemType mapItemType);

    /// <summary>0 for what can't grow.</summary>
    int GetUpgradeStage(MapItemDefinition mapItemDefinition);
    int GetActiveUpgradeStage(MapItemDefinition mapItemDefinition);
    bool IsMaxStageReached(MapItemDefinition mapItemDefinition);
    bool IsNextStageLevelReached(MapItemDefinition mapItemDefinition);

    /// <summary>The level that the player needs; the largest number at the last stage.</summary>
    int GetNextStageLevel(MapItemDefinition mapItemDefinition);

    /// <summary>The last stage, not a level of the player.</summary>
    int GetMaxStageLevel(MapItemDefinition mapItemDefinition);
    bool IsAnySpecialUpgradeRequirementMet(MapItemDefinition mapItemDefinition);
    string GetSpecialUpgradeRequirementNotMetTweenLocalKey(MapItemDefinition mapItemDefinition);

    /// <summary>Nothing but its price stands in the way.</summary>
    bool CanUpgradeBuilding(MapItemDefinition mapItemDefinition);

    /// <summary>The player has all that the next step asks for of this type of exchange.</summary>
    bool IsUpgradeRequirementsMet(MapItemDefinition mapItemDefinition, int requirementExchangeType);
    IReadOnlyList<ExchangeData> GetActiveUpgradeStageRequirements(MapItemDefinition mapItemDefinition);

    /// <summary>
    /// The player holds the whole amount of something that the next step still asks for, even if they have handed over a part of it.
    /// </summary>
    bool IsReadyToCompleteUpgradeRequirement(MapItemDefinition mapItemDefinition);

    /// <summary>Lets it grow, without a price and whatever its level. The caller has seen to both.</summary>
    void UpgradeTheBuilding(MapItemDefinition mapItemDefinition);
}
