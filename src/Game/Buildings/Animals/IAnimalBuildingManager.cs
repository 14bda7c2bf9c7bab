using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>Animals, what they eat and what they give. The definition is always that of the building.</summary>
public interface IAnimalBuildingManager : IService, ILimitableManager
{
    /// <summary>
    /// Makes the building known. One that the player's level no longer opens is emptied and paid for. Animals that content no longer knows
    /// make room, without pay.
    /// </summary>
    void CheckInitial(MapItemDefinition mapItemDefinition);

    /// <summary>None if it isn't known yet.</summary>
    AnimalBuildingModel? GetAnimalBuildingModel(MapItemDefinition mapItemDefinition);

    /// <summary>How the house lies on the map; none if nobody can live there.</summary>
    AnimalBuildingItemBehaviour? GetAnimalBuildingItemBehaviour(MapItem mapItem);

    /// <summary>Live, not a copy; empty if the building isn't known yet.</summary>
    IReadOnlyList<AnimalSlotModel> GetSlotModels(MapItemDefinition mapItemDefinition);

    /// <summary>The player has something for it to eat.</summary>
    bool IsRecipeReady(AnimalRecipe recipe);

    /// <summary>None for an empty place.</summary>
    AnimalRecipe? GetRecipeOfSlotModel(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel);

    /// <summary>For an empty place that of the animal that the house is for.</summary>
    AnimalRecipe GetRecipeOfSlotModelOrAny(AnimalBuildingInfo info, AnimalSlotModel slotModel);

    /// <summary>Its places as they are seen on the map; none if nobody can live there.</summary>
    IReadOnlyList<AnimalBuildingSlot>? GetAnimalBuildingSlots(MapItem mapItem);

    /// <summary>Those who live there and eat it, hungry or not.</summary>
    IEnumerable<AnimalSlotModel> GetEaters(MapItemDefinition mapItemDefinition, int feed);

    /// <summary>The player's level allows no more animals there.</summary>
    bool IsFull(MapItemDefinition mapItemDefinition);
    int GetCurrentAnimalCount(MapItemDefinition mapItemDefinition);
    int GetAnimalCountAtState(MapItemDefinition mapItemDefinition, AnimalState state);

    /// <summary>Gives the animal a place, for nothing. False if there is none.</summary>
    bool AddToSlot(MapItemDefinition mapItemDefinition, AnimalRecipe recipe);

    /// <summary>Feeds it. False if it isn't hungry or the player has nothing for it.</summary>
    bool StartProduction(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel);

    /// <summary>Takes what it has to give. False if there is nothing, or no room for it.</summary>
    bool ClaimProduction(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel);

    /// <summary>Says goodbye to an animal that has given all it had.</summary>
    void ClaimDepleted(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel);
    bool IsAnySlotWaitingInBuilding(MapItemDefinition mapItemDefinition);

    /// <summary>It waits there to be collected.</summary>
    bool IsProductCompletedInAnyBuilding(int resourceItemType);

    /// <summary>Of the player's own, on the islands in use. Those that have given all they had don't count.</summary>
    int CountAnimalsThatGive(int resourceItemType);

    /// <summary>All that take up a place on the islands in use, also those that have given all they had.</summary>
    int CountAnimals(string animalType);

    /// <summary>Seconds; 0 where nothing runs.</summary>
    float GetRemainingTime(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel);

    /// <summary>Gems for having it now.</summary>
    int GetCompleteWithGemAmount(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel);

    /// <param name="mapItemDefinition">The building.</param>
    /// <param name="slotModel">The animal.</param>
    /// <param name="agreedPrice">What the player was shown; none: the present price.</param>
    bool CompleteWithGem(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel, int? agreedPrice = null);

    /// <summary>The special feed.</summary>
    bool UseFertilizer(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel);
    (int Item, int Count, int Seconds) GetFertilizer();

    /// <summary>Full seconds, with everything that makes this building faster.</summary>
    int GetRecipeTime(MapItemDefinition mapItemDefinition, AnimalRecipe recipe);

    /// <summary>One animal at most is lit; none puts the light out.</summary>
    void SetAnimalSlotSelected(MapItem? mapItem, AnimalBuildingSlot? slot, bool isSelected);

    /// <summary>Buys an animal. Who can't pay is led to where there are gems or coins; a full building sells none.</summary>
    /// <returns>What was paid; none if nothing was bought.</returns>
    ExchangeData? TryPurchaseAnimal(MapItem mapItem, AnimalRecipe recipe);
    bool CanPurchaseAnimal(MapItem mapItem, AnimalRecipe recipe);

    /// <summary>Whoever is fed from now on waits for the special feed, for as long as one lock holds.</summary>
    void LockProductionTimer(string lockKey);

    /// <summary>After the last one the time begins to run for those who were fed meanwhile.</summary>
    void UnlockProductionTimer(string lockKey);
}
