using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>
/// The steps in which a workshop improves: which one comes next, what was handed over for it, and what the last one has brought. The caller
/// saves.
/// </summary>
internal sealed class WorkshopSteps
{
    [Inject] private readonly Workshops _workshops = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;

    public List<BuildingUpgradeInfo> Of(MapItemDefinition building) =>
        _buildingInfoManager.GetProductionBuildingInfo(building.ItemSubType).UpgradeInfoList;
    public int GetStage(MapItemDefinition building) => _workshops.Find(building)?.Stage ?? 0;

    public List<BuffInfo> GetLatestBuffs(MapItemDefinition building) =>
        Of(building).ElementAtOrDefault(GetStage(building) - 1)?.Buffs ?? [];

    /// <summary>How many more recipes are made at the same time since the latest step.</summary>
    public int GetLatestExtraSlots(MapItemDefinition building) =>
        (int)GetLatestBuffs(building).Where(buff => _buffManager.GetBuffType(buff.BuffName) == BuffType.ExtraSlot).Sum(buff => buff.Value);

    public int GetSuperProductUnlockLevel(MapItemDefinition building, int resourceItemType)
    {
        var step = Of(building).FindIndex(step => step.Buffs.Exists(buff =>
            _buffManager.GetBuffType(buff.BuffName) == BuffType.UnlockSuperProduct
                && buff.BuffParameters.ResourceItem() == resourceItemType));
        return step < 0 ? -1 : StageStar.NumberOf(step + 1);
    }

    /// <summary>What was handed over for the next step.</summary>
    public PartialProgressModel? GetParts(MapItemDefinition building) => _workshops.Find(building)?.PartialProgressModel;

    /// <summary>False if content still asks for what the parts were counted for.</summary>
    public bool FixParts(MapItemDefinition building) =>
        NextOf(building) is { } next && _partialProgressManager.CheckAndFixChangedRequirements(GetParts(building), next.RequiredItems);

    /// <summary>After the last step, too: should content bring another one, nobody gets back what the last one has cost.</summary>
    public void ResetParts(MapItemDefinition building) =>
        _workshops.Find(building)?.SetPartialProgressData(new(NextOf(building)?.RequiredItems));

    /// <summary>A step that comes for nothing gives back what the player handed over for it.</summary>
    public void RefundParts(MapItemDefinition building)
    {
        if (GetParts(building) is { } parts) _partialProgressManager.GiveBack(parts, NextOf(building)?.RequiredItems);
    }

    private BuildingUpgradeInfo? NextOf(MapItemDefinition building) => Of(building).ElementAtOrDefault(GetStage(building));
}
