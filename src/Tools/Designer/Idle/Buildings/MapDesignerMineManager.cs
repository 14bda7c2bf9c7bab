/*
 * Lets mines stand on the map without anyone working in them. Only the description of a mine
 * building is real, looked up by the subtype of its definition; there is no model, no reward and
 * no price. Each attempt to start or claim follows one pattern: it fills in the out reason and
 * returns false.
 */
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Mines;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Idle.Buildings;

/// <summary>Nobody digs.</summary>
public sealed class MapDesignerMineManager : IdleManager, IMineManager
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;

    public void CheckInitial(MapItemDefinition mapItemDefinition) { }
    public int GetMissingEquipmentGemValue(MineEquipmentInfo equipment) => 0;
    public MineBuildingInfo GetMineBuildingInfo(MapItemDefinition mapItemDefinition) =>
        _buildingInfoManager.GetMineBuildingInfo(mapItemDefinition.ItemSubType);
    public MineModel? GetMineModel(MapItemDefinition mapItemDefinition) => null;
    public bool BuyMissingEquipmentInfo(MineEquipmentInfo equipment, MapItemDefinition mapItemDefinition, int price) => false;

    /// <summary>
    /// C# wants failReason set before the method returns. It gets the default of its type, which
    /// was not worked out from the mine or the equipment, so callers should go by the false alone.
    /// </summary>
    public bool TryStartMining(MapItemDefinition mapItemDefinition, MineEquipmentInfo equipment, out StartMineFailReason failReason)
    {
        failReason = default;
        return false;
    }

    public bool CanClaimSlotReward(MineModel mineModel, MineSlotReward slotReward, out ClaimMineRewardFailReason failReason)
    {
        failReason = default;
        return false;
    }

    public bool TryClaimSlotRewards(MapItemDefinition mapItemDefinition, MineSlotReward slotReward,
        out ClaimMineRewardFailReason failReason)
    {
        failReason = default;
        return false;
    }

    /// <summary>
    /// Returns without calling onClaimed, because no reward is claimed.
    /// </summary>
    public bool TryClaimAllRewards(MapItem mapItem, out ClaimMineRewardFailReason failReason, Action<MineSlotReward> onClaimed)
    {
        failReason = default;
        return false;
    }

    public List<MineSlotReward> GenerateMineRewards(MineEquipmentInfo equipment) => [];
    /// <summary>
    /// Null and not an empty list, unlike GenerateMineRewards, so callers need a check before they
    /// loop.
    /// </summary>
    public List<int>? GetMineEquipmentsSubTypes() => null;
    public void InitMapData(string mapIndex) { }
    public bool RemoveMapData(string mapIndex) => false;
}
