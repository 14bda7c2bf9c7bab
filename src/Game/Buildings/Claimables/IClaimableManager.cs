using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Claimables;

/// <summary>Buildings that give something from time to time.</summary>
public interface IClaimableManager : IService
{
    /// <summary>Begins with it, unless it is still a ruin. One that the player's level no longer opens doesn't rest any more.</summary>
    void CheckInitial(MapItemDefinition definition);
    bool IsModelPresent(MapItemDefinition definition);

    /// <summary>There is something that makes it give more.</summary>
    bool IsBoosterExists(MapItemDefinition definition);
    bool IsBoosterEnabled(MapItemDefinition definition);
    bool CanBoostMapItem(MapItemDefinition definition);
    bool IsBoostRequirementReady(MapItemDefinition definition, int boosterId);

    /// <summary>How often it still gives more; 0 if nothing boosts it.</summary>
    int GetRemainingBoostCount(MapItemDefinition definition);

    /// <summary>False, and nothing has changed, if the player can't pay.</summary>
    bool BoostMapItem(MapItemDefinition definition, int boosterId, Transform tweenStart);

    /// <summary>Pays what it asks for and takes what it gives. False, and nothing has changed, if that isn't possible now.</summary>
    bool ClaimFromMapItem(MapItemDefinition definition);

    /// <summary>It won't give anything any more.</summary>
    bool IsClaimLimitReached(MapItemDefinition definition);
    IReadOnlyList<ExchangeData> GetRewardsFromItem(MapItemDefinition definition);

    /// <summary>What it asks for today; of the type None if it asks for nothing.</summary>
    ExchangeData GetClaimRequirement(MapItemDefinition definition);
    bool HasClaimRequirement(MapItemDefinition definition);
    bool AreQuestRequirementsReady(MapItemDefinition definition);
    bool IsClaimRequirementReady(MapItemDefinition definition);

    /// <summary>The energy it asks for, if nothing lowered it.</summary>
    int GetItemEnergyRequirementNonBuffed(MapItemDefinition definition);

    bool CanSkipWithGem(MapItemDefinition definition);
    int GetSkipWithGemAmount(MapItemDefinition definition);

    /// <summary>Ends its rest, or shows the bank.</summary>
    /// <param name="definition">The building.</param>
    /// <param name="price">What the player was shown.</param>
    void SkipWithGem(MapItemDefinition definition, int price);

    /// <summary>Seconds of a whole rest.</summary>
    int GetCooldownTime(MapItemDefinition definition);

    /// <summary>Seconds that are left of it.</summary>
    float GetRemainingTime(MapItemDefinition definition);
    bool IsTimerExistForMapItem(MapItemDefinition definition);
}
