using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>Ruins and what it takes to make them whole.</summary>
public interface IRestorationManager : IService, IPartialProgressController
{
    /// <summary>None for kinds that are never ruins. A building that was always whole may have one without stages.</summary>
    RestorableBuildingInfo? GetRestorableBuildingInfo(MapItemDefinition mapItemDefinition);
    RestorableBuildingInfo? GetRestorableBuildingInfo(string mapItemSubType);

    /// <summary>The number of finished stages.</summary>
    int GetRestorationStage(MapItemDefinition mapItemDefinition);
    int GetRestorationStage(string mapIndex, string mapItemDefinitionID);

    /// <summary>The stage that is being worked on; none once all are done.</summary>
    RestorationRequirement? GetPresentStage(MapItemDefinition building);
    int GetRemainingStageAmount(MapItemDefinition mapItemDefinition);

    /// <summary>None as long as the player could never work on it.</summary>
    MapItemRestorationModel? GetMapItemRestorationModel(MapItemDefinition? mapItemDefinition);
    bool IsRestorableMapItem(MapItemDefinition mapItemDefinition);

    /// <summary>It never was a ruin, or is one no more.</summary>
    bool IsWhole(MapItemDefinition building) => !IsRestorableMapItem(building) || IsRestorationFinished(building);

    /// <summary>A new version of the game may have more or fewer stages than the save.</summary>
    void CheckStageChanges(MapItemDefinition mapItemDefinition);

    /// <summary>
    /// Hands over all that is missing of one ingredient, or nothing. For a window that takes no parts; that of the ruins does, with <see
    /// cref="IPartialProgressController.PartialGiveIngredients"/>.
    /// </summary>
    /// <param name="mapItemDefinition">The building.</param>
    /// <param name="exchangeData">The ingredient.</param>
    /// <param name="enableRestoreButtonCallback">Called if all goods are handed over now. Coins may still be due.</param>
    void UsePartial(MapItemDefinition mapItemDefinition, ExchangeData exchangeData, Action? enableRestoreButtonCallback = null);
    bool IsRestorationFinished(MapItemDefinition mapItemDefinition);

    /// <summary>Also for a building on another map.</summary>
    /// <param name="mapIndex">Where it stands.</param>
    /// <param name="mapItemDefinitionId">Tells it from all others there.</param>
    /// <param name="mapItemSubType">For whoever has it at hand. The id is enough.</param>
    bool IsRestorationFinished(string mapIndex, string? mapItemDefinitionId, string? mapItemSubType);
    bool IsAnyRestorationFinished(string mapIndex, string mapItemType, string mapItemSubtype);

    /// <summary>A building of that map is whole, and this scene tells of it.</summary>
    bool IsSceneEarned(string mapIndex, string scene);
    void AddMapItemRestorationModelIfNotExists(MapItemDefinition mapItemDefinition);

    /// <summary>Ends this stage and pays its rewards. False, and nothing has changed, if none is left or it can't be paid.</summary>
    /// <param name="mapItemDefinition">The building.</param>
    /// <param name="payRequirementsImmediately">False: it is paid, or costs nothing. What was handed over for it is used up.</param>
    bool FinishRestorationStage(MapItemDefinition mapItemDefinition, bool payRequirementsImmediately);

    /// <summary>It becomes a ruin again.</summary>
    void ResetRestoration(MapItemDefinition mapItemDefinition);

    /// <summary>The player holds everything that the stage still lacks.</summary>
    /// <param name="mapItemDefinition">The building.</param>
    /// <param name="isBlueprintRequirement">The stage asks only for the coins of its plan, which are paid at once.</param>
    bool IsReadyToCompleteRestorationRequirement(MapItemDefinition mapItemDefinition, bool isBlueprintRequirement);

    /// <summary>All goods are handed over; coins may still be due. Of a plan: the player holds its coins.</summary>
    bool IsReadyToRestoreStage(MapItemDefinition mapItemDefinition, bool isBlueprintRequirement);

    /// <summary>The player's level is high enough for it.</summary>
    bool IsUnlocked(string mapItemSubType);

    /// <summary>
    /// Makes a ruin whole at once, without a price: what was handed over for it comes back. It pays its rewards only at home and on the
    /// island that was opened last.
    /// </summary>
    void AutoCompleteRestoration(string restorableBuildingMapIndex, MapItemDefinition restorableBuildingMapItemDef);

    /// <summary>The same only until so many stages are finished. These pay their rewards everywhere.</summary>
    void AutoCompleteStages(MapItemDefinition building, int stages);

    /// <summary>The present stage or a later one asks for it.</summary>
    bool IsSpecificExchangeNeededForRestoration(MapItemDefinition mapItemDefinition, int exchangeType, int exchangeSubType);

    /// <summary>What the stage asks for, energy at today's price; none after the last one.</summary>
    List<ExchangeData>? GetRestorationRequirement(MapItemDefinition mapItemDefinition);

    /// <summary>The same as content has it.</summary>
    IReadOnlyList<ExchangeData>? GetRestorationRequirementNonBuffed(MapItemDefinition mapItemDefinition);

    /// <summary>Gives the player what the stage still lacks.</summary>
    void AddNeededResourceToRestore(MapItemDefinition? mapItemDefinition, PartialProgressModel? partialModel, int reasonId);

    /// <summary>How much of it the player still has to find.</summary>
    int GetPartialRequiredAmount(PartialProgressModel partialModel, ExchangeData data);
    void RemoveRestorationData(MapItemDefinition mapItemDefinition);

    /// <summary>The building with the largest share of ingredients that are handed over in full; of equals the first.</summary>
    MapItemDefinition? GetMostPartiallyFilled(IEnumerable<MapItemDefinition> restorableItems, Func<MapItemDefinition, bool>? filter = null);
}
