/*
 * Serves as the front of the workshops: it answers questions about slots, recipes, limits and
 * prices, mostly by passing them to parts that work on the shared Workshops collection. To start a
 * recipe it runs the checker, claims a finished slot if none is empty, and lets ProductionWork
 * begin. The end of a timer comes back through OnTimerFinished, which has the slot completed so
 * that it can be claimed. InitializeManager loads and repairs the saved models before it starts
 * the clock and listens to signals. A building needs InitializeProductionModel before it has a
 * model to work with.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Reminders;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation.Reachability;

namespace BrindleCove.Game.Buildings.Production;

public sealed class ProductionManager
    : SavedByMap<MapProductionsModel, WispProductionsByMapData, WispProductionsOfMapData>, IProductionManager, IGoodsSource, IDataResettable
{
    /// <summary>
    /// Goes with the capacity check of a claim, to say where the goods come from.
    /// </summary>
    private static readonly ExchangeSource Source = new(ExchangeSourceTypes.PRODUCTION, ExchangeSourceSubTypes.COLLECT_PRODUCT);

    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly ItemReachabilityManager _itemReachabilityManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly NotificationManager _notificationManager = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly InventoryCapacityCheckerManager _capacityCheckerManager = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;

    [Inject] private readonly Workshops _workshops = null!;
    [Inject] private readonly StartProductionChecker _startProductionChecker = null!;
    [Inject] private readonly ProductionSettings _settings = null!;
    [Inject] private readonly ProductionTimers _timers = null!;
    [Inject] private readonly ProductionRecipes _recipes = null!;
    [Inject] private readonly ProductionWork _work = null!;
    [Inject] private readonly ProductionSlots _slots = null!;
    [Inject] private readonly WorkshopSteps _steps = null!;
    [Inject] private readonly ProductionReports _reports = null!;
    [Inject] private readonly MissingIngredients _missingIngredients = null!;
    [Inject] private readonly ClosedWorkshops _closedWorkshops = null!;
    [Inject] private readonly WorkReminder _reminder = null!;

    /// <summary>
    /// The item type is tested first, because the subtype is then looked up among the infos of
    /// workshops, where another kind of building doesn't belong.
    /// </summary>
    public bool Brings(MapItemDefinition building, int goods) => building.ItemType == MapItemType.ProductionBuilding
        && _buildingInfoManager.GetProductionBuildingInfo(building.ItemSubType).Recipes.Exists(recipe => recipe.Product == goods);

    /// <summary>
    /// The base class works on the same collection that the parts change through Workshops, so the
    /// next Save writes what they did.
    /// </summary>
    protected override MapModelCollection<MapProductionsModel> Maps => _workshops.Maps;
    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_PRODUCTIONSBYMAP;

    public override IReadOnlyList<IService?> GetDependencies() =>
    [
        .. base.GetDependencies(), _mapPlacementDataManager, _itemReachabilityManager, _popupManager, _exchangeManagerWrapper,
        _buildingInfoManager, _levelManager, _requiredAmountChecker, _taskNotifyService, _notificationManager, _resourceItemManager,
        _partialProgressManager, .. _timers.Clock.Needs,
    ];

    public bool IsAnySlotOccupiedInBuilding(ProductionModel productionModel) => productionModel.Slots.Exists(slot => slot.IsOccupied);

    /// <summary>
    /// No workshop counts as not producing. A slot that waits for its turn is in the Producing
    /// state too, so true says that something was begun, not that each such slot has a running
    /// timer.
    /// </summary>
    public bool IsAnySlotProducingInBuilding(ProductionModel? productionModel) =>
        productionModel?.Slots.Exists(slot => slot.State == ProductionSlotState.Producing) ?? false;

    /// <summary>
    /// May be called again for the same building: an existing model keeps its slots, counts and
    /// stage. A building without one gets a new model at stage 0, which is saved at once.
    /// </summary>
    public void InitializeProductionModel(MapItemDefinition mapItemDefinition)
    {
        var (building, workshops) = (mapItemDefinition, GetOrCreateMapModel(mapItemDefinition.MapIndex).ModelDataById);
        if (!workshops.TryGetValue(building.Id!, out var model))
        {
            // The model numbers its slots from 0, so an initial count of 3 gives the ids 0, 1 and
            // 2.
            var slotCount = _buildingInfoManager.GetProductionBuildingInfo(building.ItemSubType).InitialSlotCount;
            workshops[building.Id!] =
                model = new(building.MapIndex, building.Id!, building.Rect.Position, building.ItemSubType, slotCount, stage: 0);
            Save();
        }
        // A model made just above has no partial progress yet, while one read from a record got it
        // in its constructor. This runs outside the branch, so an older model that still lacks it
        // is served as well.
        if (model.PartialProgressModel == null) _steps.ResetParts(building);
    }

    public ProductionModel? GetProductionModel(MapItemDefinition mapItemDefinition) => _workshops.Find(mapItemDefinition);
    public List<ProductionSlotModel> GetSlots(MapItemDefinition mapItemDefinition) => _workshops.SlotsOf(mapItemDefinition);
    public List<ProductionSlotModel> GetOrderedSlotsOfState(ProductionModel productionModel, ProductionSlotState state) =>
        productionModel.SlotsOf(state);
    public ProductionSlotModel? FindEmptySlot(MapItemDefinition mapItemDefinition) => _workshops.Find(mapItemDefinition)?.FindEmptySlot();

    /// <summary>
    /// With ProductionModel.AnySlot this gives the finished slot that was begun first. With another
    /// id it gives that slot, or null if it isn't finished.
    /// </summary>
    public ProductionSlotModel? GetClaimableSlot(ProductionModel productionModel, int slotId) =>
        productionModel.FindClaimableSlot(slotId);

    public int GetExtraSlotCount(MapItemDefinition mapItemDefinition) => _work.GetExtraSlotCount(mapItemDefinition);

    /// <summary>
    /// A building without a model has 0 seconds left, which looks the same as work that is done;
    /// callers who must tell them apart ask GetProductionModel.
    /// </summary>
    public float GetRemainingTime(MapItemDefinition mapItemDefinition, ProductionSlotModel slotModel) =>
        GetProductionModel(mapItemDefinition) is { } model ? _timers.GetRemainingTime(model, slotModel) : 0;

    public int GetWholeTime(MapItemDefinition mapItemDefinition, ProductionSlotModel slotModel) =>
        GetProductionModel(mapItemDefinition) is { } model ? _work.SecondsOf(mapItemDefinition, model, slotModel) : 0;

    public bool CanAddNewSlot(MapItemDefinition mapItemDefinition) => _slots.CanAddNewSlot(mapItemDefinition);
    public bool CanPurchaseNewSlot(MapItemDefinition mapItemDefinition) => _slots.CanPurchaseNewSlot(mapItemDefinition);
    public int GetNewSlotGemAmount(MapItemDefinition mapItemDefinition) => _slots.GetNewSlotGemAmount(mapItemDefinition);
    public bool PurchaseNewSlot(MapItemDefinition mapItemDefinition, int price) => _slots.PurchaseNewSlot(mapItemDefinition, price);
    public void SetSlotsAreGemPurchasable(bool arePurchasable) => _slots.SetSlotsAreGemPurchasable(arePurchasable);
    public int GetNextAddSlotUnlockLevel(MapItemDefinition mapItemDefinition) => _slots.GetNextAddSlotUnlockLevel(mapItemDefinition);
    public void AddNewSlot(MapItemDefinition mapItemDefinition) => _slots.AddNewSlot(mapItemDefinition);
    public void RefreshSlots(MapItemDefinition mapItemDefinition) => _slots.RefreshSlots(mapItemDefinition);
    public void CompensateGemPurchasedSlots(MapItemDefinition mapItemDefinition) => _slots.CompensateGemPurchasedSlots(mapItemDefinition);

    /// <summary>
    /// The reason comes from the check alone. False can also follow a passed check, when no place
    /// could be made or the work didn't begin, and then the reason names no failure of those steps.
    /// </summary>
    public bool TryStartProduction(MapItemDefinition mapItemDefinition, ProductionRecipe recipe,
        out StartProductionChecker.FailReason failReason)
    {
        var check = _startProductionChecker.Check(mapItemDefinition, recipe, notifyFails: true);
        failReason = check.FailReason;
        return check.IsPassed && MakePlaceAndStart(mapItemDefinition, recipe);
    }

    /// <summary>
    /// The result tells whether the missing goods were bought, and isStarted whether the recipe
    /// began. True with isStarted false means that the player has paid and holds the goods, but
    /// nothing was started.
    /// </summary>
    public bool BuyMissingAndStart(ProductionRecipe recipe, MapItemDefinition mapItemDefinition, int price, out bool isStarted)
    {
        isStarted = false;
        // Asked before buying, while the goods are still missing. If some of them aren't for sale,
        // the purchase is still tried, but the recipe isn't started after it.
        var canStart = AllIngredientsAvailableForPurchase(recipe, mapItemDefinition);

        // Before the purchase: what is bought may itself fill the storage.
        if (canStart && _startProductionChecker.Check(mapItemDefinition, recipe, notifyFails: true)
            .FailReason == StartProductionChecker.FailReason.CannotCommit) return false;
        // A failed purchase ends here with isStarted still false, so nothing is claimed or begun.
        if (!BuyMissingIngredients(recipe, mapItemDefinition, price)) return false;
        // The checker isn't run again here, so that goods which have just filled the storage can't
        // hold up the start that was agreed to.
        isStarted = canStart && MakePlaceAndStart(mapItemDefinition, recipe);
        return true;
    }

    /// <summary>
    /// Asks for room before claiming, with a notice to the player if there is none. The slot then
    /// stays finished and can be claimed later.
    /// </summary>
    public bool TryClaimClaimableSlot(MapItemDefinition mapItemDefinition, int slotId)
    {
        if (GetProductionModel(mapItemDefinition) is not { } model || GetClaimableSlot(model, slotId) is not { } slot) return false;
        var goods = new ExchangeData(ExchangeType.ResourceItem, slot.ResourceItemType, slot.ProductAmount);
        // The id of the slot that was found is passed on, not the one asked for: with AnySlot, the
        // slot claimed is then the one whose goods were measured.
        return _capacityCheckerManager.CanCommit(goods, Source, notifyFails: true) && Claim(mapItemDefinition, slot.Id);
    }

    public int GetSlotCompletionGemCost(MapItemDefinition mapItemDefinition, ProductionSlotModel slotModel) =>
        _work.GetSlotCompletionGemCost(mapItemDefinition, slotModel);

    public bool CompleteSlotWithGem(MapItemDefinition mapItemDefinition, ProductionSlotModel slotModel, int? agreedPrice = null) =>
        _work.CompleteWithGem(mapItemDefinition, slotModel, agreedPrice);

    /// <summary>
    /// Orders can be called off on the base map, and there just while the setting allows it.
    /// </summary>
    public bool CanCancelOrders(MapItemDefinition mapItemDefinition) =>
        _settings.CanCancelOrders && MapTypeHelper.IsBaseMap(mapItemDefinition.MapIndex);

    public void RefreshCanceledOrder(MapItemDefinition mapItemDefinition, ProductionSlotModel slotModel) =>
        _work.Cancel(mapItemDefinition, slotModel);

    public void DeleteProductions(ProductionModel productionModel) => _closedWorkshops.Empty(productionModel);

    public int GetRecipeTime(MapItemDefinition mapItemDefinition, ProductionRecipe recipe) =>
        _recipes.GetRecipeTime(mapItemDefinition, recipe);
    public int GetRecipeMultiplier(MapItemDefinition mapItemDefinition, ProductionRecipe recipe) =>
        _recipes.GetRecipeMultiplier(mapItemDefinition, recipe);
    public int GetProductAmount(MapItemDefinition mapItemDefinition, ProductionRecipe recipe) =>
        _recipes.GetProductAmount(mapItemDefinition, recipe);

    public List<ExchangeData> GetIngredientsOfRecipe(MapItemDefinition mapItemDefinition, ProductionRecipe recipe) =>
        _recipes.GetIngredientsOfRecipe(mapItemDefinition, recipe);

    public bool IsRecipeReady(ProductionRecipe recipe, MapItemDefinition mapItemDefinition) =>
        _recipes.IsRecipeReady(mapItemDefinition, recipe);

    public List<ExchangeData> GetMissingIngredients(ProductionRecipe recipe, MapItemDefinition mapItemDefinition) =>
        _recipes.GetMissingIngredients(mapItemDefinition, recipe);

    public bool AllIngredientsAvailableForPurchase(ProductionRecipe recipe, MapItemDefinition mapItemDefinition) =>
        _missingIngredients.AreAllForSale(mapItemDefinition, recipe);

    public int GetMissingIngredientGemAmount(ProductionRecipe recipe, MapItemDefinition mapItemDefinition) =>
        _missingIngredients.PriceOf(mapItemDefinition, recipe);

    public bool BuyMissingIngredients(ProductionRecipe recipe, MapItemDefinition mapItemDefinition, int price) =>
        _missingIngredients.Buy(mapItemDefinition, recipe, price);

    public int GetProductLimit(MapItemDefinition mapItemDefinition, ProductionRecipe recipe) =>
        _recipes.GetProductLimit(mapItemDefinition, recipe);

    public int GetRecipeRemainingLimit(MapItemDefinition mapItemDefinition, ProductionRecipe recipe) =>
        _recipes.GetRecipeRemainingLimit(mapItemDefinition, recipe);

    public bool IsProductLimitReached(MapItemDefinition mapItemDefinition, ProductionRecipe recipe) =>
        _recipes.IsProductLimitReached(mapItemDefinition, recipe);

    /// <summary>
    /// An item that content doesn't know has no info, and null never equals the category, so the
    /// answer is false.
    /// </summary>
    public bool IsResourceItemSuperProduct(int resourceItemType) =>
        _resourceItemManager.FindResourceItemInfo(resourceItemType)?.Category == ResourceItemCategory.SuperProduct;

    public int GetSuperProductUnlockLevel(MapItemDefinition mapItemDefinition, int resourceItemType) =>
        _steps.GetSuperProductUnlockLevel(mapItemDefinition, resourceItemType);

    public bool IsSuperProductLocked(MapItemDefinition mapItemDefinition, int resourceItemType) => _buildingInfoManager
        .IsSuperProductLocked(_buildingInfoManager.GetProductionBuildingInfo(mapItemDefinition.ItemSubType), resourceItemType);

    /// <summary>
    /// Looks at workshops on loaded maps, so finished goods on a map that isn't loaded don't count.
    /// </summary>
    public bool IsProductCompletedInAnyBuilding(int resourceItemType) => WorkshopsOnLoadedMaps.Any(model =>
        model.Slots.Exists(slot => slot.State == ProductionSlotState.Complete && slot.ResourceItemType == resourceItemType));

    /// <summary>
    /// Counts what waits, what is being made and what is finished but not claimed. Two occupied
    /// slots with 2 and 4 of the item give 6, and no match gives 0.
    /// </summary>
    public int CountInWorkshops(int resourceItemType) => WorkshopsOnLoadedMaps.Sum(model =>
        model.Slots.Where(slot => slot.IsOccupied && slot.ResourceItemType == resourceItemType).Sum(slot => slot.ProductAmount));

    /// <summary>
    /// Slots whose timer isn't running are left out. The cast to a nullable float matters: Min then
    /// gives null when nothing matches, where a plain float would throw.
    /// </summary>
    public float? FindSecondsToNext(int resourceItemType) => WorkshopsOnLoadedMaps.SelectMany(model => model.Slots
        .Where(slot => slot.State == ProductionSlotState.Producing && slot.ResourceItemType == resourceItemType
            && _timers.IsRunning(model, slot))
        .Select(slot => (float?)_timers.GetRemainingTime(model, slot))).Min();

    /// <summary>
    /// Goes over the data of all maps, not just the loaded ones, and looks for a building that
    /// could begin the recipe now. The item type is tested before the infos are read by subtype,
    /// and a building that isn't whole doesn't count.
    /// </summary>
    public bool IsRecipeReady(int resourceItemType) => _mapPlacementDataManager.GetAllMapDataModels().Values
        .SelectMany(map => map.MapItemDefinitionsByDefinitionId.Values)
        .Any(building => building.ItemType == MapItemType.ProductionBuilding && _restorationManager.IsWhole(building)
            && _buildingInfoManager.GetProductionBuildingInfo(building.ItemSubType).Recipes
                .Exists(recipe => recipe.Product == resourceItemType && IsRecipeReady(recipe, building)));

    public bool IsAnyProductOfBuildingCompleted(MapItemDefinition mapItemDefinition) =>
        GetSlots(mapItemDefinition).Exists(slot => slot.State == ProductionSlotState.Complete);

    /// <summary>
    /// The timers of the map go first, so that none is left to end for a workshop whose data has
    /// been removed.
    /// </summary>
    public override bool RemoveMapData(string mapIndex)
    {
        _timers.Clock.DeleteMap(mapIndex);
        return base.RemoveMapData(mapIndex);
    }

    protected override Dictionary<string, WispProductionsOfMapData> MapsIn(WispProductionsByMapData record) => record.ProductionsOfMapDict;
    protected override MapProductionsModel Read(string mapIndex, WispProductionsOfMapData saved) => new(mapIndex, saved);
    /// <summary>
    /// An empty map gives null instead of a record with nothing in it.
    /// </summary>
    protected override WispProductionsOfMapData? Write(MapProductionsModel model) => model.IsEmpty ? null : model.ConvertToWisp();

    /// <summary>
    /// The order counts: settings and saved data come first, then the repair, then the closing of
    /// workshops, and the clock and signals last, so that no handler meets a model that hasn't been
    /// put right.
    /// </summary>
    protected override IEnumerator InitializeManager()
    {
        // Set before loading, since the parts save through this callback and need it as soon as
        // they change a model.
        _workshops.Save = Save;
        _settings.Read();
        LoadData();
        SetManagerReady(); // or nothing would be saved below
        // Repaired before the closing below, which goes over the same models.
        CheckAllProductionsModelsValidity();
        _closedWorkshops.CloseProductionBuildingsLockedByLevel(_workshops.All);
        _closedWorkshops.CloseLost(_workshops.All);
        // Writes the outcome of the repair and both closings.
        Save();

        // Set before the clock starts, so that a timer can't end without someone to hear of it.
        _timers.Finished = OnTimerFinished;
        // The clock calls back with a map index, and RestoreLostTimers then goes over the
        // workshops of that map.
        _timers.Clock.Start(afterBinding: RestoreLostTimers);
        Listen<CannotOpenPathSignal>(OnCannotOpenPath);
        Listen<ExpeditionChangedSignal>(CheckAnimationStatesForProductions);
        Listen<MainSceneReadySignal>(CheckAnimationStatesForProductions);
        Listen<BuildingUpgradedSignal>(OnBuildingUpgraded);
        Listen<BuffAddedSignal>(OnBuffAdded);
        // The time is passed as a function, so the reminder can ask for the present value instead
        // of keeping the one from the start of the game.
        _reminder.Start(() => SecondsOfWorkAtHome, seconds => new NotificationDataProductionCompleted(seconds));
        yield break;
    }

    /// <summary>
    /// A saved type that content no longer lists as a workshop is passed over, because its upgrade
    /// steps couldn't be looked up for the repair.
    /// </summary>
    private void CheckAllProductionsModelsValidity()
    {
        foreach (var model in _workshops.All.Where(model => _buildingInfoManager.IsProductionBuilding(model.ProductionBuildingType)))
        {
            var steps = _buildingInfoManager.GetProductionBuildingInfo(model.ProductionBuildingType).UpgradeInfoList;
            SavedWorkshopRepair.Repair(model, steps, _partialProgressManager);
        }
    }

    /// <summary>
    /// Read anew at each use, so it follows the maps that are loaded at that moment. Loops that
    /// work on the models copy it to a list first.
    /// </summary>
    private IEnumerable<ProductionModel> WorkshopsOnLoadedMaps => _mapPlacementDataManager.GetLoadedMaps().SelectMany(_workshops.OfMap);

    /// <summary>Each recipe's time holds its wait for those before it.</summary>
    private float SecondsOfWorkAtHome => _workshops.OfMap(MapTypeHelper.BaseMapIndex)
        .SelectMany(workshop => workshop.Slots.Select(slot => _timers.GetRemainingTime(workshop, slot))).DefaultIfEmpty().Max();

    /// <summary>
    /// Null if the map data has no such item; callers then leave the model alone.
    /// </summary>
    private MapItemDefinition? DefinitionOf(ProductionModel model) =>
        _mapPlacementDataManager.FindMapItem(model.MapIndex, model.MapItemDefinitionId);

    /// <summary>
    /// Looks up the model and the slot again, so it does nothing and gives false if there is no
    /// finished slot with this id. Unlike TryClaimClaimableSlot, it doesn't ask about room in the
    /// storage itself.
    /// </summary>
    private bool Claim(MapItemDefinition building, int slotId) =>
        GetProductionModel(building) is { } model && GetClaimableSlot(model, slotId) is { } slot
            && _work.Claim(building, model, slot);

    /// <summary>
    /// With an empty slot nothing is claimed. With none, the finished slot that was begun first
    /// makes way, so a workshop whose slots are all still producing gives false.
    /// </summary>
    private bool MakePlaceAndStart(MapItemDefinition building, ProductionRecipe recipe)
    {
        if (FindEmptySlot(building) == null && !Claim(building, ProductionModel.AnySlot)) return false;
        if (!_work.StartProductionInternal(building, recipe)) return false;
        // Reached after a successful start, since new work can move the time at which all work at
        // home is done.
        _reminder.RefreshSoon(this);
        return true;
    }

    private void RestoreLostTimers(string mapIndex)
    {
        // The copy keeps the loop valid should restoring a timer change the collection.
        foreach (var model in _workshops.OfMap(mapIndex).ToList())
            if (DefinitionOf(model) is { } building) _work.RestoreTimers(building, model);
    }

    /// <summary>
    /// Finds its way from the timer to the building, then to the model and the slot, and completes
    /// the slot if it is still producing.
    /// </summary>
    private void OnTimerFinished(TimerIdentifier timer, int slotId)
    {
        if (_timers.Clock.FindBuilding(timer) is not { } building)
        {
            LogManager.sendLogErrorEvent(
                "MapItemDefinition is null on TimerFinished", LogPriority.HIGH, nameof(ProductionManager), "TimerFinished",
                new Dictionary<string, object?> { ["timerIdentifier"] = timer.ToString() });
            return;
        }
        // A workshop or slot that no longer exists is passed over without a log entry, unlike a
        // missing building or a wrong state.
        if (GetProductionModel(building) is not { } model || model.Slots.Find(slot => slot.Id == slotId) is not { } slot) return;
        // Keeps a slot that is empty or already finished from being completed by a late or
        // repeated event.
        if (slot.State != ProductionSlotState.Producing)
        {
            LogManager.sendLogErrorEvent(
                "Invalid TimerFinished event", LogPriority.HIGH, nameof(ProductionManager), "TimerFinished",
                new Dictionary<string, object?> { ["timerIdentifier"] = timer.ToString() });
            return;
        }
        _work.Complete(building, model, slot);
    }

    /// <summary>
    /// The signal names a cell, and the building is found if that is its main position on the
    /// active map. Other cells, and buildings without a workshop model, are ignored.
    /// </summary>
    private void OnCannotOpenPath(CannotOpenPathSignal signal)
    {
        var building = _mapPlacementDataManager.GetActiveMapDataModel()
            ?.MapItemDefinitionsByMainPosition.GetValueOrDefault(signal.DestinationCell);
        if (building is null || GetProductionModel(building) is not { } model) return;
        _closedWorkshops.CloseUnderCloud(model);
        Save();
    }

    /// <summary>
    /// Timers are reckoned again before the slots are refreshed, so the reckoning sees the slots as
    /// they were when the upgrade came.
    /// </summary>
    private void OnBuildingUpgraded(BuildingUpgradedSignal signal)
    {
        var building = signal.MapItemDefinition;
        if (!building.ItemType.IsProductionBuilding() || GetProductionModel(building) is not { } model) return;
        // The building already counts as upgraded, so the extra lines of the latest step are taken
        // off to get how many were at work until now. With 3 lines, of which the upgrade brought
        // 1, atWork is 2.
        _work.UpdateProductionTimers(building, model, atWork: _work.LinesOf(building) - _steps.GetLatestExtraSlots(building));
        RefreshSlots(building);
    }

    /// <summary>
    /// A season's pass makes workshops faster, too: what waits for its turn needn't take as long as was planned without it. The player may
    /// buy it on any island.
    /// </summary>
    private void OnBuffAdded(BuffAddedSignal signal)
    {
        if (_buffManager.GetBuffType(signal.BuffInfo.BuffName) != BuffType.TimeMultiplier
            || _mapPlacementDataManager.GetActiveMapDataModel() == null) return; // the game starts, and it was counted before
        // A buff brings no new lines here, so the present number is passed as it is, unlike after
        // an upgrade. Workshops with nothing begun have no times to change.
        foreach (var model in WorkshopsOnLoadedMaps.Where(IsAnySlotProducingInBuilding).ToList())
            if (DefinitionOf(model) is { } building) _work.UpdateProductionTimers(building, model, _work.LinesOf(building));
    }

    /// <summary>
    /// Runs when the main scene is ready or the expedition changes, to show again the workshops
    /// that have something in production.
    /// </summary>
    private void CheckAnimationStatesForProductions()
    {
        foreach (var model in WorkshopsOnLoadedMaps.Where(IsAnySlotProducingInBuilding).ToList())
            if (DefinitionOf(model) is { } building) _reports.ShowAtWork(building);
    }
}
