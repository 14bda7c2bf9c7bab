using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Buildings.Mines;

/// <summary>Mines, and what each tool finds there.</summary>
public sealed class MineBuildingInfoCollection : ISerializationHooks
{
    public List<MineBuildingInfo> MineBuildings { get; set; } = [];
    public Dictionary<string, MineBuildingInfo> MineBuildingInfosByType { get; private set; } = [];

    public void OnAfterDeserialize() => MineBuildingInfosByType = MineBuildings.ByType();
}

public sealed class MineBuildingInfo : RestorableBuildingInfo
{
    public List<MineEquipmentInfo> MineEquipmentInfos { get; set; } = [];
}

public sealed class MineEquipmentInfo
{
    /// <summary>The resource item.</summary>
    public int Type { get; set; }
    public int UnlockLevel { get; set; }
    public List<MineEquipmentSlot> MineEquipmentSlots { get; set; } = [];
}

/// <summary>One find; one of its rewards is drawn.</summary>
public sealed class MineEquipmentSlot
{
    public List<PercentageRandomRewards> RandomRewards { get; set; } = [];
}
