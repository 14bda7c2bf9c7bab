using BrindleCove.Game.Common.Encounters;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Encounters;

/// <summary>
/// Animals and others in the way who need the player's time. Every turn costs something, and an outcome that is drawn
/// moves their hit points towards the goal.
/// </summary>
public interface IEncounterManager : IEncounterProgress
{
    /// <exception cref="KeyNotFoundException">Content doesn't know it.</exception>
    EncounterInfo GetEncounterInfo(string encounterType);

    bool IEncounterProgress.Gives(string encounterType, int goods) => GetEncounterInfo(encounterType).Rewards.HasGoods(goods);

    /// <summary>How far the player is with it. Looking at it saves nothing.</summary>
    EncounterModel GetOrCreateEncounterModel(MapItemDefinition mapItemDefinition);

    EnergyBasedPlayerActionDetail RandomlyPickEnergyBasedPlayerActionDetail(EncounterInfo info);

    /// <summary>Books an outcome with all that follows from it. What is seen comes afterwards.</summary>
    EncounterGains ApplyPlayerAction(EnergyBasedPlayerActionDetail detail, EncounterModel model, EncounterInfo info, MapItem mapItem);

    /// <summary>Below 0 if the goal is 0.</summary>
    int GetSignedPlayerActionAmount(int amount, EncounterInfo info);

    bool IsEncounterCompleted(EncounterModel model, EncounterInfo info);

    /// <summary>Gives what is given at once, and promises the rest until its icon arrives.</summary>
    IReadOnlyList<PromisedReward> CommitEncounterRewards(EncounterInfo info);

    /// <param name="mapItemDefinition">The encounter.</param>
    /// <param name="state">One of <see cref="EncounterVisualStateConstants"/>.</param>
    /// <param name="notify">Whether it is seen at once.</param>
    void SetEncounterVisualState(MapItemDefinition mapItemDefinition, string state, bool notify);

    /// <summary>Shows a state without keeping it.</summary>
    void NotifyEncounterVisualState(MapItemDefinition mapItemDefinition, string state);

    /// <summary>Lets it leave the map, if it doesn't stay.</summary>
    void FinalizeEncounterCompletion(MapItem mapItem, bool isRemoved, bool isApplicationQuitting);

    /// <summary>Empty for an encounter that nobody knows.</summary>
    string GetStoryQuestTaskTranslationKey(string encounterType);

    /// <summary>What the player does there.</summary>
    PlayerActionType GetPlayerActionType(string encounterType);
}
