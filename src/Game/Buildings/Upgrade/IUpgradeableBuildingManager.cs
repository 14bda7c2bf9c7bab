using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Upgrade;

/// <summary>Owns all buildings of one type that can grow. Entry n of their steps leads from stage n to the next one.</summary>
public interface IUpgradeableBuildingManager : IService, IPartialProgressController
{
    MapItemType GetManagerMapItemType();
    List<BuildingUpgradeInfo> GetUpgradeInfoList(MapItemDefinition mapItemDefinition);

    /// <summary>0 for a building that nobody has used yet.</summary>
    int GetStage(MapItemDefinition mapItemDefinition);
    int GetMaxStage(MapItemDefinition mapItemDefinition);

    /// <summary>All that the steps behind them have brought, for every building on every map.</summary>
    List<BuffInfo> GetAllBuffsOfCurrentStageOfBuilding();

    /// <summary>What the last step has brought.</summary>
    List<BuffInfo> GetLatestBuffOfBuilding(MapItemDefinition mapItemDefinition);

    /// <summary>Whatever else these buildings ask for is there.</summary>
    bool IsAnySpecialUpgradeRequirementMet(MapItemDefinition mapItemDefinition);

    /// <summary>The text that says what of that is missing.</summary>
    string GetSpecialUpgradeRequirementNotMetTweenLocalKey(MapItemDefinition mapItemDefinition);

    /// <summary>Goes one stage up and begins to count for the next one. False for a building that nobody has used yet.</summary>
    bool Upgrade(MapItemDefinition mapItemDefinition);

    /// <summary>Its number in content.</summary>
    int GetBuildingId(MapItemDefinition mapItemDefinition);

    /// <summary>Begins anew to count what was handed over for the next stage.</summary>
    void ResetPartialProgressModel(MapItemDefinition mapItemDefinition);
}
