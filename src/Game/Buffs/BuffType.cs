/*
 * Groups handlers by what they change, so that BuffManager can answer without buff names; several
 * handlers may share a type.
 */
namespace BrindleCove.Game.Buffs;

/// <summary>What a buff changes.</summary>
public enum BuffType
{
    TimeMultiplier = 0,
    TimeSetter = 1,
    TimeAccelerator = 2,
    EnergyRequirement = 3,
    RecipeMultiplier = 4,
    ProductionMultiplier = 5,
    ExtraSlot = 6,
    Reward = 7,
    None = 8,
    InventoryCapacity = 9,
    GemRequirement = 10,
    GiftBoxRewards = 11,
    AddSlot = 12,
    UnlockSuperProduct = 13,
}
