/*
 * Holds the energy capacity at one fixed number and the lamp at its last stage. Stage, next stage
 * and highest stage are all 0, so the upgrade path ends where it begins. Setting a period, paying
 * ingredients or upgrading changes nothing.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Idle.Economy;

/// <summary>The lamp stays as it is.</summary>
public sealed class MapDesignerEnergyCapacityManager : IdleManager, IEnergyCapacityManager
{
    /// <summary>
    /// Used for the present and the next stage alike, so the increase is 50 - 50 = 0, as
    /// GetNextStageEnergyCapacityIncrease says.
    /// </summary>
    private const int Capacity = 50;

    public int Stage => 0;
    public int NextStage => 0;
    public int MaxStage => 0;
    public bool IsNextStageLevelReached => true;
    public int GetNextStageUnlockLevel => 0;
    public int GetEnergyCapacity() => Capacity;
    public int GetNextStageEnergyCapacity() => Capacity;
    public bool IsMaxStageReached() => true;
    public int GetNextStageEnergyCapacityIncrease() => 0;
    public IReadOnlyList<ExchangeData>? GetNextStageUpgradeRequirements() => [];
    public void UpgradeEnergyCapacity() { }
    /// <summary>
    /// This is what holds an upgrade back: the level and the requirements both count as met.
    /// </summary>
    public bool CanUpgradeEnergyCapacity() => false;
    public bool IsUpgradeRequirementsMet() => true;
    public bool IsUpgradeRequirementsMet(int exchangeType) => true;
    public int GetEnergyAddPeriod() => 0;
    public void SetEnergyAddPeriod(int period) { }
    public void FixMaxEnergy(IBuffManager? buffManager) { }
    public void PartialGiveIngredients(MapItemDefinition? mapItemDefinition, ExchangeData givenIngredients) { }
    public PartialProgressModel? GetPartialProgressModel(MapItemDefinition? mapItemDefinition) => null;
}
