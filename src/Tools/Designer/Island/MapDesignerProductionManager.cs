/*
 * Answers questions about workshops and their upgrades as if no building had a slot, a recipe
 * under way or a stage to reach. Requests are refused, commands do nothing, and lookups give null,
 * zero or an empty list. No state is kept here, so the order of calls doesn't matter and one call
 * never changes the answer to another. Callers must not read a zero or an empty list alone as
 * readiness: the matching yes-or-no method says no.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Tools.Designer.Idle;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>Workshops only stand there: nothing is made in them, and nothing waits to be fetched.</summary>
public sealed class MapDesignerProductionManager : IdleManager, IProductionManager, IUpgradeableBuildingManager, ITimerSubscriber
{
    public bool IsAnySlotOccupiedInBuilding(ProductionModel productionModel) => false;
    /// <summary>
    /// Accepts null, which is what GetProductionModel returns here, so its result can be passed on
    /// unchecked.
    /// </summary>
    public bool IsAnySlotProducingInBuilding(ProductionModel? productionModel) => false;
    public void InitializeProductionModel(MapItemDefinition mapItemDefinition) { }
    /// <summary>
    /// Null even after InitializeProductionModel, which creates nothing; callers need a path for a
    /// building without a model.
    /// </summary>
    public ProductionModel? GetProductionModel(MapItemDefinition mapItemDefinition) => null;
    /// <summary>
    /// A new list for each call, so a caller may change it without affecting anyone else.
    /// </summary>
    public List<ProductionSlotModel> GetSlots(MapItemDefinition mapItemDefinition) => [];
    public List<ProductionSlotModel> GetOrderedSlotsOfState(ProductionModel productionModel, ProductionSlotState state) => [];
    /// <summary>
    /// Null fits the empty slot list: there is no place into which a product could be put.
    /// </summary>
    public ProductionSlotModel? FindEmptySlot(MapItemDefinition mapItemDefinition) => null;
    public ProductionSlotModel? GetClaimableSlot(ProductionModel productionModel, int slotId) => null;
    public int GetExtraSlotCount(MapItemDefinition mapItemDefinition) => 0;
    /// <summary>
    /// Zero here doesn't mean that a product is done: IsAnyProductOfBuildingCompleted stays false.
    /// </summary>
    public float GetRemainingTime(MapItemDefinition mapItemDefinition, ProductionSlotModel slotModel) => 0;
    public int GetWholeTime(MapItemDefinition mapItemDefinition, ProductionSlotModel slotModel) => 0;
    public bool CanAddNewSlot(MapItemDefinition mapItemDefinition) => false;
    public bool CanPurchaseNewSlot(MapItemDefinition mapItemDefinition) => false;
    /// <summary>
    /// Zero isn't an offer of a free slot: CanPurchaseNewSlot is false, and PurchaseNewSlot refuses
    /// whatever price it is given.
    /// </summary>
    public int GetNewSlotGemAmount(MapItemDefinition mapItemDefinition) => 0;
    public bool PurchaseNewSlot(MapItemDefinition mapItemDefinition, int price) => false;
    public void AddNewSlot(MapItemDefinition mapItemDefinition) { }
    public void RefreshSlots(MapItemDefinition mapItemDefinition) { }
    public void CompensateGemPurchasedSlots(MapItemDefinition mapItemDefinition) { }
    public void SetSlotsAreGemPurchasable(bool arePurchasable) { }
    public int GetNextAddSlotUnlockLevel(MapItemDefinition mapItemDefinition) => 0;

    public bool TryStartProduction(MapItemDefinition mapItemDefinition, ProductionRecipe recipe,
        out StartProductionChecker.FailReason failReason)
    {
        // An out parameter must be set before returning. The refusal carries None, so a caller has
        // to go by the returned false and not by the reason.
        failReason = StartProductionChecker.FailReason.None;
        return false;
    }

    /// <summary>
    /// Nothing can be claimed, in line with GetClaimableSlot, which finds no slot for any id.
    /// </summary>
    public bool TryClaimClaimableSlot(MapItemDefinition mapItemDefinition, int slotId) => false;
    public int GetSlotCompletionGemCost(MapItemDefinition mapItemDefinition, ProductionSlotModel slotModel) => 0;
    /// <summary>
    /// Refuses with or without an agreed price, so the cost of 0 from the method above never
    /// finishes a slot.
    /// </summary>
    public bool CompleteSlotWithGem(MapItemDefinition mapItemDefinition, ProductionSlotModel slotModel, int? agreedPrice = null) => false;
    public bool CanCancelOrders(MapItemDefinition mapItemDefinition) => false;
    public void RefreshCanceledOrder(MapItemDefinition mapItemDefinition, ProductionSlotModel slotModel) { }
    public void DeleteProductions(ProductionModel productionModel) { }
    /// <summary>
    /// Time, multiplier and amount are 0 for each recipe, so code that divides by one of them must
    /// check first.
    /// </summary>
    public int GetRecipeTime(MapItemDefinition mapItemDefinition, ProductionRecipe recipe) => 0;
    public int GetRecipeMultiplier(MapItemDefinition mapItemDefinition, ProductionRecipe recipe) => 0;
    public int GetProductAmount(MapItemDefinition mapItemDefinition, ProductionRecipe recipe) => 0;
    public List<ExchangeData> GetIngredientsOfRecipe(MapItemDefinition mapItemDefinition, ProductionRecipe recipe) => [];
    /// <summary>
    /// Not ready, although GetMissingIngredients reports nothing missing: an empty list there is no
    /// permission to start.
    /// </summary>
    public bool IsRecipeReady(ProductionRecipe recipe, MapItemDefinition mapItemDefinition) => false;
    public bool IsRecipeReady(int resourceItemType) => false;
    public List<ExchangeData> GetMissingIngredients(ProductionRecipe recipe, MapItemDefinition mapItemDefinition) => [];
    public bool AllIngredientsAvailableForPurchase(ProductionRecipe recipe, MapItemDefinition mapItemDefinition) => false;
    /// <summary>
    /// Zero because nothing is counted as missing; BuyMissingIngredients still refuses at that
    /// price.
    /// </summary>
    public int GetMissingIngredientGemAmount(ProductionRecipe recipe, MapItemDefinition mapItemDefinition) => 0;
    public bool BuyMissingIngredients(ProductionRecipe recipe, MapItemDefinition mapItemDefinition, int price) => false;
    /// <summary>
    /// The value of the assignment is the returned value, so one expression sets isStarted and
    /// answers false.
    /// </summary>
    public bool BuyMissingAndStart(ProductionRecipe recipe, MapItemDefinition mapItemDefinition, int price, out bool isStarted) =>
        isStarted = false;

    /// <summary>
    /// Limit and remainder are both 0, yet IsProductLimitReached is false: a caller comparing the
    /// numbers itself would come to the opposite answer.
    /// </summary>
    public int GetProductLimit(MapItemDefinition mapItemDefinition, ProductionRecipe recipe) => 0;
    public int GetRecipeRemainingLimit(MapItemDefinition mapItemDefinition, ProductionRecipe recipe) => 0;
    public bool IsProductLimitReached(MapItemDefinition mapItemDefinition, ProductionRecipe recipe) => false;
    public bool IsResourceItemSuperProduct(int resourceItemType) => false;
    /// <summary>
    /// Level 0 goes with IsSuperProductLocked being false: no level has to be reached.
    /// </summary>
    public int GetSuperProductUnlockLevel(MapItemDefinition mapItemDefinition, int resourceItemType) => 0;
    public bool IsSuperProductLocked(MapItemDefinition mapItemDefinition, int resourceItemType) => false;
    public bool IsProductCompletedInAnyBuilding(int resourceItemType) => false;
    public int CountInWorkshops(int resourceItemType) => 0;
    /// <summary>
    /// Null says that no product is on its way; 0 would read as one that arrives now.
    /// </summary>
    public float? FindSecondsToNext(int resourceItemType) => null;
    public bool IsAnyProductOfBuildingCompleted(MapItemDefinition mapItemDefinition) => false;

    /// <summary>
    /// Claims no type of item, so a search for the manager of a certain building type doesn't match
    /// this one.
    /// </summary>
    public MapItemType GetManagerMapItemType() => MapItemType.None;
    public List<BuildingUpgradeInfo> GetUpgradeInfoList(MapItemDefinition mapItemDefinition) => [];
    /// <summary>
    /// Stage and highest stage are both 0, so a building compares as standing at its last stage and
    /// Upgrade has nowhere to go.
    /// </summary>
    public int GetStage(MapItemDefinition mapItemDefinition) => 0;
    public int GetMaxStage(MapItemDefinition mapItemDefinition) => 0;
    public List<BuffInfo> GetAllBuffsOfCurrentStageOfBuilding() => [];
    public List<BuffInfo> GetLatestBuffOfBuilding(MapItemDefinition mapItemDefinition) => [];
    public bool IsAnySpecialUpgradeRequirementMet(MapItemDefinition mapItemDefinition) => false;
    public string GetSpecialUpgradeRequirementNotMetTweenLocalKey(MapItemDefinition mapItemDefinition) => "";
    public bool Upgrade(MapItemDefinition mapItemDefinition) => false;
    public int GetBuildingId(MapItemDefinition mapItemDefinition) => 0;
    public void ResetPartialProgressModel(MapItemDefinition mapItemDefinition) { }
    public void PartialGiveIngredients(MapItemDefinition? mapItemDefinition, ExchangeData givenIngredients) { }
    /// <summary>
    /// Accepts null and returns null: PartialGiveIngredients above keeps no progress that could be
    /// read back.
    /// </summary>
    public PartialProgressModel? GetPartialProgressModel(MapItemDefinition? mapItemDefinition) => null;

    /// <summary>
    /// No timer is started here, so there is nothing to finish when one reports.
    /// </summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes) { }
    public void InitMapData(string mapIndex) { }
    /// <summary>
    /// False because InitMapData stored nothing that could be removed.
    /// </summary>
    public bool RemoveMapData(string mapIndex) => false;
}
