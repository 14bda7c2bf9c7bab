/*
 * Stands in for the game's animal buildings with fixed answers and no state, so calls may come in
 * any order. Most reads yield an empty list, null, 0 or false, and actions do nothing and report
 * failure where they return anything, so no animal is bought, fed or claimed. Two reads hand out a
 * blank object instead, which gives the caller something to work with.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Idle.Buildings;

/// <summary>Stables stand empty.</summary>
public sealed class MapDesignerAnimalBuildingManager : IdleManager, IAnimalBuildingManager
{
    public void CheckInitial(MapItemDefinition mapItemDefinition) { }
    /// <summary>
    /// A model with 0 slots, in keeping with GetSlotModels, so whoever asks gets an object although
    /// null is allowed.
    /// </summary>
    public AnimalBuildingModel? GetAnimalBuildingModel(MapItemDefinition mapItemDefinition) => new(mapItemDefinition, slotCount: 0);
    public AnimalBuildingItemBehaviour? GetAnimalBuildingItemBehaviour(MapItem mapItem) => null;
    public IReadOnlyList<AnimalSlotModel> GetSlotModels(MapItemDefinition mapItemDefinition) => [];
    public bool IsRecipeReady(AnimalRecipe recipe) => false;
    public AnimalRecipe? GetRecipeOfSlotModel(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel) => null;
    /// <summary>
    /// Must not be null, unlike the result of GetRecipeOfSlotModel, so a blank recipe is made with
    /// each call.
    /// </summary>
    public AnimalRecipe GetRecipeOfSlotModelOrAny(AnimalBuildingInfo info, AnimalSlotModel slotModel) => new();
    public IReadOnlyList<AnimalBuildingSlot>? GetAnimalBuildingSlots(MapItem mapItem) => null;
    public IEnumerable<AnimalSlotModel> GetEaters(MapItemDefinition mapItemDefinition, int feed) => [];
    /// <summary>
    /// Fixed, and not worked out from the count and the limit, both 0.
    /// </summary>
    public bool IsFull(MapItemDefinition mapItemDefinition) => false;
    public int GetCurrentAnimalCount(MapItemDefinition mapItemDefinition) => 0;
    public int GetAnimalCountAtState(MapItemDefinition mapItemDefinition, AnimalState state) => 0;
    public bool AddToSlot(MapItemDefinition mapItemDefinition, AnimalRecipe recipe) => false;
    public bool StartProduction(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel) => false;
    public bool ClaimProduction(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel) => false;
    public void ClaimDepleted(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel) { }
    public bool IsAnySlotWaitingInBuilding(MapItemDefinition mapItemDefinition) => false;
    public bool IsProductCompletedInAnyBuilding(int resourceItemType) => false;
    public int CountAnimalsThatGive(int resourceItemType) => 0;
    public int CountAnimals(string animalType) => 0;
    public float GetRemainingTime(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel) => 0;
    public int GetCompleteWithGemAmount(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel) => 0;
    /// <summary>
    /// False whatever price was agreed: nothing was finished.
    /// </summary>
    public bool CompleteWithGem(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel, int? agreedPrice = null) => false;
    public bool UseFertilizer(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel) => false;
    public (int, int, int) GetFertilizer() => default;
    /// <summary>
    /// Not 0, so a share of remaining by whole time comes to 0 / 1 = 0 instead of 0 / 0.
    /// </summary>
    public int GetRecipeTime(MapItemDefinition mapItemDefinition, AnimalRecipe recipe) => 1;
    public void SetAnimalSlotSelected(MapItem? mapItem, AnimalBuildingSlot? slot, bool isSelected) { }
    public ExchangeData? TryPurchaseAnimal(MapItem mapItem, AnimalRecipe recipe) => null;
    /// <summary>
    /// Yes here, yet TryPurchaseAnimal gives null; only its result tells whether an animal was
    /// bought.
    /// </summary>
    public bool CanPurchaseAnimal(MapItem mapItem, AnimalRecipe recipe) => true;
    /// <summary>
    /// Nothing is counted, so locks and unlocks needn't pair up.
    /// </summary>
    public void LockProductionTimer(string lockKey) { }
    public void UnlockProductionTimer(string lockKey) { }
    public int GetCurrentLimit(MapItemDefinition mapItemDefinition) => 0;
    /// <summary>
    /// Fits the null of GetNextAvailableLimitInfo: there is no higher limit to reach.
    /// </summary>
    public bool IsMaxLimitReached(MapItemDefinition mapItemDefinition) => true;
    public LimitInfo? GetNextAvailableLimitInfo(MapItemDefinition mapItemDefinition) => null;
}
