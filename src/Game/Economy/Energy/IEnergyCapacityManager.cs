using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.PartialPayments;

namespace BrindleCove.Game.Economy.Energy;

/// <summary>How much energy the player can have, and how quickly it grows. At the last stage nothing more is asked for.</summary>
public interface IEnergyCapacityManager : IPartialProgressController, IService
{
    /// <summary>The number of stages bought.</summary>
    int Stage { get; }
    int NextStage { get; }
    int MaxStage { get; }
    bool IsNextStageLevelReached { get; }

    /// <summary>The largest number at the last stage.</summary>
    int GetNextStageUnlockLevel { get; }

    int GetEnergyCapacity();
    int GetNextStageEnergyCapacity();
    bool IsMaxStageReached();

    int GetNextStageEnergyCapacityIncrease();
    IReadOnlyList<ExchangeData>? GetNextStageUpgradeRequirements();

    /// <summary>Goes one stage up, and begins to count for the next one. Call it only after everything was paid.</summary>
    void UpgradeEnergyCapacity();
    bool CanUpgradeEnergyCapacity();

    /// <summary>The player holds everything that the next stage still lacks.</summary>
    bool IsUpgradeRequirementsMet();

    /// <summary>The player holds all of this type that the next stage costs, as if nothing of it were paid yet.</summary>
    bool IsUpgradeRequirementsMet(int exchangeType);

    /// <summary>Seconds for one energy.</summary>
    int GetEnergyAddPeriod();

    /// <summary>Another period than configured, for as long as a buff lasts; 0 ends it.</summary>
    void SetEnergyAddPeriod(int period);

    /// <summary>Sets the maximum to what levels, stages and buffs add up to. Once, when the game has been loaded.</summary>
    void FixMaxEnergy(IBuffManager? buffManager);
}

/// <summary>The player can have more energy now.</summary>
public sealed record EnergyCapacityUpgradedSignal(int NewStage, int CapacityIncrease);
