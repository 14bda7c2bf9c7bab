using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>Beds in which trees grow.</summary>
public sealed class TreeFarmBedInfoCollection : ISerializationHooks
{
    public List<TreeFarmBedInfo> TreeFarmBeds { get; set; } = [];
    public Dictionary<string, TreeFarmBedInfo> TreeFarmBedInfosByType { get; private set; } = [];

    public void OnAfterDeserialize() => TreeFarmBedInfosByType = TreeFarmBeds.ByType();
}

public sealed class TreeFarmBedInfo : LevelUnlockableBuildingInfo
{
    /// <summary>The trees that can be planted, by their level.</summary>
    public List<int> RanchItemSubTypes { get; set; } = [];

    /// <summary>For one more bed.</summary>
    public ExchangeData Cost { get; set; } = new();
}
