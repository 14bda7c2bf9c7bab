using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Mines;

public enum StartMineFailReason
{
    None = 0,
    NotEnoughMineEquipment = 1,
    MineEquipmentLock = 2,
}

public enum ClaimMineRewardFailReason
{
    None = 0,
    SlotNotExist = 1,
    CannotCommit = 2,
}

/// <summary>Mines turn a tool into finds, which wait there until the player fetches them.</summary>
public interface IMineManager : INeededForPlay, IDynamicMapData
{
    /// <summary>Sees to it that the mine has a model. One that the player's level no longer opens gives out its finds.</summary>
    void CheckInitial(MapItemDefinition mapItemDefinition);

    /// <summary>Gems for one tool; 0 if they don't buy it.</summary>
    int GetMissingEquipmentGemValue(MineEquipmentInfo equipment);
    MineBuildingInfo GetMineBuildingInfo(MapItemDefinition mapItemDefinition);
    MineModel? GetMineModel(MapItemDefinition mapItemDefinition);

    /// <summary>Buys one tool. False if the player can't pay.</summary>
    /// <param name="equipment">Such a one.</param>
    /// <param name="mapItemDefinition">The mine.</param>
    /// <param name="price">What they were shown; it may hold a discount.</param>
    bool BuyMissingEquipmentInfo(MineEquipmentInfo equipment, MapItemDefinition mapItemDefinition, int price);

    /// <summary>Takes the tool and draws what it finds.</summary>
    bool TryStartMining(MapItemDefinition mapItemDefinition, MineEquipmentInfo equipment, out StartMineFailReason failReason);
    bool CanClaimSlotReward(MineModel mineModel, MineSlotReward slotReward, out ClaimMineRewardFailReason failReason);
    bool TryClaimSlotRewards(MapItemDefinition mapItemDefinition, MineSlotReward slotReward, out ClaimMineRewardFailReason failReason);

    /// <summary>Fetches the finds, the last one first, until one doesn't fit into the storage.</summary>
    /// <param name="mapItem">The mine.</param>
    /// <param name="failReason">Why some are still there.</param>
    /// <param name="onClaimed">Called for each, one after the other.</param>
    bool TryClaimAllRewards(MapItem mapItem, out ClaimMineRewardFailReason failReason, Action<MineSlotReward> onClaimed);

    /// <summary>Draws what it finds, in the order of its slots.</summary>
    List<MineSlotReward> GenerateMineRewards(MineEquipmentInfo equipment);

    /// <summary>What is known of a map without mines. Nobody keeps it.</summary>
    MapMinesModel LoadMineData(string mapIndex) => new(mapIndex);

    /// <summary>Tools that shouldn't come as a reward now: no mine is near, or it waits to be mended. None: all of them may come.</summary>
    List<int>? GetMineEquipmentsSubTypes();
}
