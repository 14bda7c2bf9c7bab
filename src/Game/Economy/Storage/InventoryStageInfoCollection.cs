using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Storage;

/// <summary>The sizes of the player's storage, one after the other.</summary>
[ContentTable("InventoryStageInfos")]
public sealed class InventoryStageInfoCollection : ISerializationHooks
{
    public List<InventoryStageInfo> InventoryStageInfos = [];

    public int MaxStage { get; private set; }
    public Dictionary<int, InventoryStageInfo> InventoryStageInfosByStage { get; private set; } = [];

    /// <exception cref="InvalidDataException">There is a gap between the stages.</exception>
    public void OnAfterDeserialize()
    {
        InventoryStageInfos.Sort((x, y) => x.Stage.CompareTo(y.Stage));
        InventoryStageInfosByStage = [];
        foreach (var info in InventoryStageInfos) InventoryStageInfosByStage[info.Stage] = info;
        MaxStage = InventoryStageInfosByStage.Count;
        for (var stage = 1; stage <= Math.Max(MaxStage, 1); stage++)
            if (!InventoryStageInfosByStage.ContainsKey(stage)) throw new InvalidDataException($"InventoryStageInfos has no stage {stage}");
    }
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
