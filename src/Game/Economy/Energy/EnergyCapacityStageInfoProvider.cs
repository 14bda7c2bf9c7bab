using System.Collections;

namespace BrindleCove.Game.Economy.Energy;

public sealed class EnergyCapacityStageInfoProvider : Manager
{
    private EnergyCapacityInfoCollection _stages = null!; // set by PreloadAssets

    /// <exception cref="KeyNotFoundException">There is no such stage.</exception>
    public EnergyCapacityStageInfo GetStageInfo(int stage) => _stages.EnergyCapacityStageInfosByStage[stage];

    public int GetMaxStage() => _stages.MaxStage;

    /// <summary>What all stages up to this one add together.</summary>
    public int GetTotalEnergyIncrease(int currentStage) =>
        _stages.EnergyCapacityStageInfos.Where(info => info.Stage <= currentStage).Sum(info => info.CapacityIncrease);

    protected override IEnumerator PreloadAssets() => ReadNeededTable<EnergyCapacityInfoCollection>(collection => _stages = collection);
}
