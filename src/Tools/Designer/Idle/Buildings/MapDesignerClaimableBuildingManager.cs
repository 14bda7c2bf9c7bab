/*
 * Stands in for the claimable buildings with fixed answers and no state. Nothing can be claimed,
 * boosted or skipped: those actions return false or do nothing. The requirements of a claim,
 * however, count as met, and its limit counts as reached, so a building is held back by the limit
 * and not by something missing.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Idle.Buildings;

/// <summary>There is nothing to fetch.</summary>
public sealed class MapDesignerClaimableBuildingManager : IdleManager, IClaimableManager
{
    public void CheckInitial(MapItemDefinition definition) { }
    public bool IsModelPresent(MapItemDefinition definition) => false;
    public bool IsBoosterExists(MapItemDefinition definition) => false;
    public bool IsBoosterEnabled(MapItemDefinition definition) => false;
    public bool CanBoostMapItem(MapItemDefinition definition) => false;
    public bool IsBoostRequirementReady(MapItemDefinition definition, int boosterId) => false;
    public int GetRemainingBoostCount(MapItemDefinition definition) => 0;
    public bool BoostMapItem(MapItemDefinition definition, int boosterId, Transform tweenStart) => false;
    public bool ClaimFromMapItem(MapItemDefinition definition) => false;
    public bool IsClaimLimitReached(MapItemDefinition definition) => true; // else its bubble would open, and has nothing to show
    public IReadOnlyList<ExchangeData> GetRewardsFromItem(MapItemDefinition definition) => [];
    /// <summary>
    /// Can't be null; HasClaimRequirement tells that this blank one asks for nothing.
    /// </summary>
    public ExchangeData GetClaimRequirement(MapItemDefinition definition) => new();
    public bool HasClaimRequirement(MapItemDefinition definition) => false;
    /// <summary>
    /// True because with no requirement nothing is left to fulfil.
    /// </summary>
    public bool AreQuestRequirementsReady(MapItemDefinition definition) => true;
    public bool IsClaimRequirementReady(MapItemDefinition definition) => true;
    public int GetItemEnergyRequirementNonBuffed(MapItemDefinition definition) => 0;
    public bool CanSkipWithGem(MapItemDefinition definition) => false;
    public int GetSkipWithGemAmount(MapItemDefinition definition) => 0;
    /// <summary>
    /// Takes no gems whatever the price; CanSkipWithGem already says no.
    /// </summary>
    public void SkipWithGem(MapItemDefinition definition, int price) { }
    public int GetCooldownTime(MapItemDefinition definition) => 0;
    /// <summary>
    /// 0 doesn't mean just finished, as IsTimerExistForMapItem denies that there is a timer.
    /// </summary>
    public float GetRemainingTime(MapItemDefinition definition) => 0;
    public bool IsTimerExistForMapItem(MapItemDefinition definition) => false;
}
