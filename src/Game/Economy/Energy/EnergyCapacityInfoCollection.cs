using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Energy;

/// <summary>The steps in which the player raises the maximum of the energy.</summary>
[ContentTable("EnergyCapacityStageInfos")]
public sealed class EnergyCapacityInfoCollection : ISerializationHooks
{
    public List<EnergyCapacityStageInfo> EnergyCapacityStageInfos = [];

    public int MaxStage { get; private set; }
    public Dictionary<int, EnergyCapacityStageInfo> EnergyCapacityStageInfosByStage { get; private set; } = [];

    /// <exception cref="InvalidDataException">There is a gap between the stages.</exception>
    public void OnAfterDeserialize()
    {
        EnergyCapacityStageInfos.Sort();
        EnergyCapacityStageInfosByStage = [];
        foreach (var info in EnergyCapacityStageInfos) EnergyCapacityStageInfosByStage[info.Stage] = info;
        MaxStage = EnergyCapacityStageInfosByStage.Count;
        for (var stage = 1; stage <= Math.Max(MaxStage, 1); stage++)
            if (!EnergyCapacityStageInfosByStage.ContainsKey(stage))
                throw new InvalidDataException($"EnergyCapacityStageInfos has no stage {stage}");
    }
}

public sealed class EnergyCapacityStageInfo : IComparable<EnergyCapacityStageInfo>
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

    public int CompareTo(EnergyCapacityStageInfo? other) => other == null ? 1 : Stage.CompareTo(other.Stage);
}
