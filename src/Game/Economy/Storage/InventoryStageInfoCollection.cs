using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Storage;

/// <summary>The sizes of the player's storage, one after the other.</summary>
[ContentTable("InventoryStageInfos")]
public sealed class InventoryStageInfoCollection : ISerializationHooks
{
    public List<InventoryStageInfo> InventoryStageInfos = [];

    public int MaxStage => InventoryStageInfosByStage.Count;
    public Dictionary<int, InventoryStageInfo> InventoryStageInfosByStage { get; private set; } = [];

    public void OnAfterDeserialize() => InventoryStageInfosByStage = StageTable.Index(InventoryStageInfos, info => info.Stage);
}

public sealed class InventoryStageInfo
{
    public int Id;
    public int Stage;

    /// <summary>The level that this stage takes.</summary>
    public int UnlockLevel;

    /// <summary>Before buffs.</summary>
    public int Capacity;

    /// <summary>What it costs to leave this stage for the next.</summary>
    public List<ExchangeData> UpgradeRequirements = [];
}
