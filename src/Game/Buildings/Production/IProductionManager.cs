using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>
/// Workshops: buildings that make one thing out of others. Each has places for recipes, works on some of them at a time,
/// and keeps what is done until the player fetches it.
/// </summary>
public interface IProductionManager : INeededForPlay, IDynamicMapData
{
    /// <summary>Something waits, is made or is done there.</summary>
    bool IsAnySlotOccupiedInBuilding(ProductionModel productionModel);
    bool IsAnySlotProducingInBuilding(ProductionModel? productionModel);

    /// <summary>Sees to it that the workshop has a model.</summary>
    void InitializeProductionModel(MapItemDefinition mapItemDefinition);
    ProductionModel? GetProductionModel(MapItemDefinition mapItemDefinition);

    List<ProductionSlotModel> GetSlots(MapItemDefinition mapItemDefinition);

    /// <summary>In the order in which they were begun.</summary>
    List<ProductionSlotModel> GetOrderedSlotsOfState(ProductionModel productionModel, ProductionSlotState state);
    ProductionSlotModel? FindEmptySlot(MapItemDefinition mapItemDefinition);

    /// <param name="productionModel">The workshop.</param>
    /// <param name="slotId"><see cref="ProductionModel.AnySlot"/>: the one that was begun first.</param>
    ProductionSlotModel? GetClaimableSlot(ProductionModel productionModel, int slotId);

    /// <summary>How many recipes are made beside the first one.</summary>
    int GetExtraSlotCount(MapItemDefinition mapItemDefinition);

    /// <summary>Seconds until it is done, with the wait for its turn.</summary>
    float GetRemainingTime(MapItemDefinition mapItemDefinition, ProductionSlotModel slotModel);

    /// <summary>Seconds that the making itself takes; 0 if content no longer has its recipe.</summary>
    int GetWholeTime(MapItemDefinition mapItemDefinition, ProductionSlotModel slotModel);

    /// <summary>There is room for one more place, however it comes.</summary>
    bool CanAddNewSlot(MapItemDefinition mapItemDefinition);
    bool CanPurchaseNewSlot(MapItemDefinition mapItemDefinition);
    int GetNewSlotGemAmount(MapItemDefinition mapItemDefinition);

    /// <summary>False if no place is for sale, or if the player can't pay.</summary>
    /// <param name="mapItemDefinition">The workshop.</param>
    /// <param name="price">What they were shown; it may hold a discount.</param>
    bool PurchaseNewSlot(MapItemDefinition mapItemDefinition, int price);
    void AddNewSlot(MapItemDefinition mapItemDefinition);

    /// <summary>Adds the places that its improvements grant.</summary>
    void RefreshSlots(MapItemDefinition mapItemDefinition);

    /// <summary>Places that were bought in older versions become improvements.</summary>
    void CompensateGemPurchasedSlots(MapItemDefinition mapItemDefinition);

    /// <summary>For the staff's tools.</summary>
    void SetSlotsAreGemPurchasable(bool arePurchasable);

    /// <summary>The index of the next improvement that brings a place, or -1.</summary>
    int GetNextAddSlotUnlockLevel(MapItemDefinition mapItemDefinition);

    /// <summary>
    /// Begins it, in a place that is emptied for it if need be. False, with the reason, and nothing has changed. Level, quests,
    /// improvements and limits are up to the caller: in the window nobody can choose what they lock.
    /// </summary>
    bool TryStartProduction(MapItemDefinition mapItemDefinition, ProductionRecipe recipe, out StartProductionChecker.FailReason failReason);

    /// <summary>False if nothing is ready, or if the storage is full, which the player has been told then.</summary>
    bool TryClaimClaimableSlot(MapItemDefinition mapItemDefinition, int slotId);

    /// <summary>0: for nothing.</summary>
    int GetSlotCompletionGemCost(MapItemDefinition mapItemDefinition, ProductionSlotModel slotModel);

    /// <summary>False if it was done already, or gems are short: then the bank opens.</summary>
    /// <param name="mapItemDefinition">The workshop.</param>
    /// <param name="slotModel">Where.</param>
    /// <param name="agreedPrice">What the player was shown, if they were; it may hold a discount.</param>
    bool CompleteSlotWithGem(MapItemDefinition mapItemDefinition, ProductionSlotModel slotModel, int? agreedPrice = null);

    /// <summary>The player may call off what waits for its turn.</summary>
    bool CanCancelOrders(MapItemDefinition mapItemDefinition);

    /// <summary>Calls off what isn't done yet, and gives back what it took.</summary>
    void RefreshCanceledOrder(MapItemDefinition mapItemDefinition, ProductionSlotModel slotModel);

    /// <summary>Empties all places, without goods or refund. It doesn't save.</summary>
    void DeleteProductions(ProductionModel productionModel);

    int GetRecipeTime(MapItemDefinition mapItemDefinition, ProductionRecipe recipe);

    /// <summary>1, or at least 2.</summary>
    int GetRecipeMultiplier(MapItemDefinition mapItemDefinition, ProductionRecipe recipe);
    int GetProductAmount(MapItemDefinition mapItemDefinition, ProductionRecipe recipe);
    List<ExchangeData> GetIngredientsOfRecipe(MapItemDefinition mapItemDefinition, ProductionRecipe recipe);

    /// <summary>The player has all ingredients.</summary>
    bool IsRecipeReady(ProductionRecipe recipe, MapItemDefinition mapItemDefinition);
    List<ExchangeData> GetMissingIngredients(ProductionRecipe recipe, MapItemDefinition mapItemDefinition);

    /// <summary>Nothing is missing that gems can't buy.</summary>
    bool AllIngredientsAvailableForPurchase(ProductionRecipe recipe, MapItemDefinition mapItemDefinition);
    int GetMissingIngredientGemAmount(ProductionRecipe recipe, MapItemDefinition mapItemDefinition);

    /// <summary>Buys what gems can buy. False if that is nothing, or if the player can't pay.</summary>
    /// <param name="recipe">What lacks something.</param>
    /// <param name="mapItemDefinition">The workshop.</param>
    /// <param name="price">What they were shown; it may hold a discount.</param>
    bool BuyMissingIngredients(ProductionRecipe recipe, MapItemDefinition mapItemDefinition, int price);

    /// <summary>
    /// As <see cref="BuyMissingIngredients"/>, and begins the recipe if nothing is missing any more. Also false, and nobody has paid, if
    /// goods lie in its place for which the storage has no room. The player has been told so then.
    /// </summary>
    /// <param name="recipe">What lacks something.</param>
    /// <param name="mapItemDefinition">The workshop.</param>
    /// <param name="price">What they were shown; it may hold a discount.</param>
    /// <param name="isStarted">It is being made.</param>
    bool BuyMissingAndStart(ProductionRecipe recipe, MapItemDefinition mapItemDefinition, int price, out bool isStarted);

    /// <summary>
    /// How many of the product the workshop may ever begin; below 1: any number. A recipe for several at once allows as many times that.
    /// </summary>
    int GetProductLimit(MapItemDefinition mapItemDefinition, ProductionRecipe recipe);
    int GetRecipeRemainingLimit(MapItemDefinition mapItemDefinition, ProductionRecipe recipe);
    bool IsProductLimitReached(MapItemDefinition mapItemDefinition, ProductionRecipe recipe);

    /// <summary>Made only in workshops that were improved for it.</summary>
    bool IsResourceItemSuperProduct(int resourceItemType);

    /// <summary>The level of the workshop that brings it, the first being 1; -1 if none does.</summary>
    int GetSuperProductUnlockLevel(MapItemDefinition mapItemDefinition, int resourceItemType);
    bool IsSuperProductLocked(MapItemDefinition mapItemDefinition, int resourceItemType);

    /// <summary>It waits somewhere to be fetched.</summary>
    bool IsProductCompletedInAnyBuilding(int resourceItemType);

    /// <summary>Begun, and not yet fetched.</summary>
    int CountInWorkshops(int resourceItemType);

    /// <summary>Until the next of them is ready; none if none is being made or waits for its turn.</summary>
    float? FindSecondsToNext(int resourceItemType);

    /// <summary>The player has what some building needs for it, whether or not they may make it there yet.</summary>
    bool IsRecipeReady(int resourceItemType);
    bool IsAnyProductOfBuildingCompleted(MapItemDefinition mapItemDefinition);
}
