using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Energy;

/// <summary>The steps in which the player raises the maximum of the energy.</summary>
[ContentTable("EnergyCapacityStageInfos")]
public sealed class EnergyCapacityInfoCollection : ISerializationHooks
{
    public List<EnergyCapacityStageInfo> EnergyCapacityStageInfos = [];

    public int MaxStage => EnergyCapacityStageInfosByStage.Count;
    public Dictionary<int, EnergyCapacityStageInfo> EnergyCapacityStageInfosByStage { get; private set; } = [];

    public void OnAfterDeserialize() =>
        EnergyCapacityStageInfosByStage = StageTable.Index(EnergyCapacityStageInfos, info => info.Stage);
}

public sealed class EnergyCapacityStageInfo
{
    public int Id;

    /// <summary>1 for the first upgrade.</summary>
    public int Stage;

    /// <summary>The level that this stage takes.</summary>
    public int UnlockLevel;

    /// <summary>How much energy it adds to the maximum.</summary>
    public int CapacityIncrease;

    /// <summary>What the step into this stage costs.</summary>
    public List<ExchangeData> UpgradeRequirements = [];
}
