/*
 * Runs the life of the animals in all buildings and saves it by map. A slot goes from Empty to
 * Waiting when an animal is added, to Producing when fed, to ReadyToClaim when its timer, gems or
 * special feed finish it, then back to Waiting or on to Depleted, and to Empty again after the
 * farewell. Each step checks the present state, lets AnimalWork move the goods, changes the slot,
 * saves, and then fires a signal, so listeners see the new state. BuildingClock holds the timers
 * by building and slot id, while the models hold the states; StartMissingTimers brings the two
 * together again.
 */
using System.Collections;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Animals;

/// <inheritdoc cref="IAnimalBuildingManager"/>
public sealed class MainAnimalBuildingManager
    : SavedByMap<MapAnimalBuildingsModel, WispAnimalBuildingsByMapData, WispAnimalBuildingsOfMapData>,
        IAnimalBuildingManager, IGoodsSource, ITimerSubscriber, IDataResettable
{
    private static readonly TimedKind Time =
        new() { TimerGroup = "AnimalBuildingManager-Map", PriceKey = "Animal", TimeMultiplierKey = "animal_time_multiplier" };
    private static readonly FertilizerKind SpecialFeed = new(
        FertilizerKind.SpecialFeedKey, FertilizerKind.SpecialFeedSecondsKey, FertilizerKind.NoSpecialFeed, TouchSounds.Feeding,
        LogConstants.ANIMAL_TIME_REDUCTION_WITH_FERTILIZER, BankPopupShowSource.AnimalGem, BankPopupShowSource.AnimalFertilizer);

    [Inject] private readonly Container _container = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly LevelClosePayout _levelClosePayout = null!;
    [Inject] private readonly AnimalPlaces _places = null!;
    [Inject] private readonly AnimalWork _work = null!;

    /// <summary>
    /// While it holds any key, feeding still makes a slot Producing, but no timer begins for it.
    /// </summary>
    private readonly StringLockBin _productionTimerLock = new();
    private BuildingClock _clock = null!; // both are set by OnCreate
    private Shortcuts _shortcuts = null!;
    private AnimalBuildingSlot? _lastSelectedSlot;

    protected override string Keyword => WispDataConstants.WISPDATA_KEYWORD_ANIMALBUILDINGSBYMAP;

    /// <summary>
    /// Reads _clock, so OnCreate must have run before this is asked.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() =>
        [.. base.GetDependencies(), _mapPlacementDataManager, _taskNotifyService, _buildingInfoManager, .. _clock.Needs];

    /// <summary>
    /// Has three outcomes: an unknown building gets a model, one closed by level with animals in it
    /// is paid out and emptied, and any other is brought in line with content. Once a closed
    /// building is empty, a further call takes the last branch and pays nothing again.
    /// </summary>
    public void CheckInitial(MapItemDefinition mapItemDefinition)
    {
        var info = InfoOf(mapItemDefinition);
        if (GetAnimalBuildingModel(mapItemDefinition) is not { } model)
        {
            GetOrCreateMapModel(mapItemDefinition.MapIndex).Add(new(mapItemDefinition, info.SlotCount));
            Save();
        }
        else if (!_levelClosePayout.IsOpen(info) && model.Slots.Exists(slot => slot.State != AnimalState.Empty))
            Close(mapItemDefinition, info, model);
        else
        {
            // Content no longer knows who lives there, and nobody else ever could.
            var lost = model.Slots.FindAll(slot => slot.State != AnimalState.Empty && RecipeOf(info, slot) == null);
            if (lost.Count > 0) Empty(mapItemDefinition, lost);
            // Slots are added but not taken away: if content now has fewer, the extra ones stay
            // with whoever is in them.
            if (model.Slots.Count >= info.SlotCount) return;
            model.MakeRoomFor(info.SlotCount); // a new version has made it larger
            Save();
        }
    }

    public AnimalBuildingModel? GetAnimalBuildingModel(MapItemDefinition mapItemDefinition) =>
        GetModel(mapItemDefinition.MapIndex)?.Find(mapItemDefinition.Id!);

    public AnimalBuildingItemBehaviour? GetAnimalBuildingItemBehaviour(MapItem mapItem) =>
        mapItem.GetMapItemBehaviour<AnimalBuildingItemBehaviour>();

    public IReadOnlyList<AnimalSlotModel> GetSlotModels(MapItemDefinition mapItemDefinition) =>
        GetAnimalBuildingModel(mapItemDefinition)?.Slots ?? [];

    /// <summary>
    /// One piece is enough, because AnimalWork.Feed takes exactly one.
    /// </summary>
    public bool IsRecipeReady(AnimalRecipe recipe) => _inventoryManager.GetValue(ExchangeType.ResourceItem, recipe.Ingredient) > 0;

    public AnimalRecipe? GetRecipeOfSlotModel(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel) =>
        RecipeOf(InfoOf(mapItemDefinition), slotModel);

    /// <summary>
    /// The house needs at least one recipe, or the fallback to the first throws.
    /// </summary>
    public AnimalRecipe GetRecipeOfSlotModelOrAny(AnimalBuildingInfo info, AnimalSlotModel slotModel) =>
        RecipeOf(info, slotModel) ?? info.Recipes[0];

    public IReadOnlyList<AnimalBuildingSlot>? GetAnimalBuildingSlots(MapItem mapItem) => GetAnimalBuildingItemBehaviour(mapItem)?.Slots;

    public IEnumerable<AnimalSlotModel> GetEaters(MapItemDefinition mapItemDefinition, int feed) =>
        GetSlotModels(mapItemDefinition).Where(slot => GetRecipeOfSlotModel(mapItemDefinition, slot)?.Ingredient == feed);

    /// <summary>
    /// The limit by level and the number of slots are two different things. With 4 slots, a limit
    /// of 2 and 2 animals, the house is full although 2 slots are free.
    /// </summary>
    public bool IsFull(MapItemDefinition mapItemDefinition) =>
        GetCurrentAnimalCount(mapItemDefinition) >= GetCurrentLimit(mapItemDefinition);
    public int GetCurrentAnimalCount(MapItemDefinition mapItemDefinition) =>
        GetSlotModels(mapItemDefinition).Count(slot => slot.State != AnimalState.Empty);
    public int GetAnimalCountAtState(MapItemDefinition mapItemDefinition, AnimalState state) =>
        GetSlotModels(mapItemDefinition).Count(slot => slot.State == state);

    /// <summary>
    /// Takes the first free slot and doesn't look at the limit by level; TryPurchaseAnimal does
    /// that before it pays. The amount given starts at 0, so the newcomer has its whole yield
    /// ahead.
    /// </summary>
    public bool AddToSlot(MapItemDefinition mapItemDefinition, AnimalRecipe recipe)
    {
        if (FreeSlot(mapItemDefinition) is not { } slot) return false;
        (slot.AnimalType, slot.CompletedAmount, slot.State) = (recipe.AnimalType, 0, AnimalState.Waiting);
        Save();
        _work.ReportPurchase(recipe);
        _signalBus.Fire(new AnimalPurchasedSignal(mapItemDefinition, slot));
        return true;
    }

    public bool StartProduction(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel)
    {
        if (slotModel.State != AnimalState.Waiting || GetRecipeOfSlotModel(mapItemDefinition, slotModel) is not { } recipe) return false;
        // This takes the feed, so it comes after the checks of state and recipe: a refusal up to
        // here costs the player nothing.
        if (!_work.Feed(recipe, _places.Of(mapItemDefinition, slotModel))) return false;
        slotModel.State = AnimalState.Producing;
        // Under a lock the slot is Producing without a timer. UnlockProductionTimer finds it by
        // just that and starts the full time.
        if (!_productionTimerLock.IsLocked()) _clock.Begin(mapItemDefinition, GetRecipeTime(mapItemDefinition, recipe), slotModel.Id);
        Save();
        _work.ReportFeeding(recipe);
        _signalBus.Fire(new AnimalProductionStartedSignal(mapItemDefinition, slotModel));
        return true;
    }

    public bool ClaimProduction(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel)
    {
        if (slotModel.State != AnimalState.ReadyToClaim || GetRecipeOfSlotModel(mapItemDefinition, slotModel) is not { } recipe)
            return false;
        // Without room for the product the slot stays ReadyToClaim, and the player can try again.
        // Experience is reckoned from the regular time, even if the shorter or longer first time
        // was used.
        if (!_work.GiveProduct(recipe, _clock.ExperienceFor(recipe.TimeInSeconds), _places.Of(mapItemDefinition, slotModel))) return false;
        slotModel.CompletedAmount += recipe.ProductAmount;
        // With 2 pieces a round and 6 in all, the amounts are 2, 4 and 6: the first two claims
        // lead back to Waiting, the third to Depleted. A last round that goes beyond the total is
        // given in full.
        slotModel.State = slotModel.CompletedAmount >= recipe.ProductTotalAmount ? AnimalState.Depleted : AnimalState.Waiting;
        Save();
        _signalBus.Fire(new AnimalProductionClaimedSignal(mapItemDefinition, slotModel));
        // The animal type is still set here, so that listeners such as LeavingAnimals can find its
        // recipe.
        if (slotModel.State == AnimalState.Depleted) _signalBus.Fire(new AnimalDepletedSignal(mapItemDefinition, slotModel));
        return true;
    }

    public void ClaimDepleted(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel)
    {
        if (slotModel.State != AnimalState.Depleted) return;
        // Without a recipe there are no gifts, but the slot is freed all the same.
        if (GetRecipeOfSlotModel(mapItemDefinition, slotModel) is { } recipe)
            _work.GiveFarewell(recipe, _places.Of(mapItemDefinition, slotModel));
        slotModel.Clear();
        Save();
        // The slot is already cleared, so listeners can't read from it who has left.
        _signalBus.Fire(new AnimalExpirationClaimedSignal(mapItemDefinition, slotModel));
    }

    public bool IsAnySlotWaitingInBuilding(MapItemDefinition mapItemDefinition) =>
        GetAnimalCountAtState(mapItemDefinition, AnimalState.Waiting) > 0;

    public bool IsProductCompletedInAnyBuilding(int resourceItemType) =>
        AnimalsThatGive(resourceItemType).Any(animal => animal.State == AnimalState.ReadyToClaim);

    /// <summary>
    /// Animals that have given all they had still match the product, so they are taken out here.
    /// </summary>
    public int CountAnimalsThatGive(int resourceItemType) =>
        AnimalsThatGive(resourceItemType).Count(animal => animal.State != AnimalState.Depleted);

    public int CountAnimals(string animalType) => AnimalsOf(recipe => recipe.AnimalType == animalType).Count();

    public float GetRemainingTime(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel) =>
        _clock.Remaining(mapItemDefinition, slotModel.Id);
    public int GetCompleteWithGemAmount(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel) =>
        _clock.GemPrice(mapItemDefinition, slotModel.Id);

    public bool CompleteWithGem(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel, int? agreedPrice = null)
    {
        // Checked before paying, so that no gems are spent on an animal that is not at work.
        if (slotModel.State != AnimalState.Producing) return false;
        var (place, kind) = (_places.Of(mapItemDefinition, slotModel), (int)mapItemDefinition.ItemType);
        if (!_shortcuts.TryPayWithGems(mapItemDefinition, slotModel.Id, LogConstants.ANIMAL_COMPLETED_WITH_GEMS, kind, place, agreedPrice))
            return false;
        Finish(mapItemDefinition, slotModel, isGemCompleted: true);
        return true;
    }

    public bool UseFertilizer(MapItemDefinition mapItemDefinition, AnimalSlotModel slotModel)
    {
        if (slotModel.State != AnimalState.Producing) return false;
        var info = InfoOf(mapItemDefinition);
        // While the timers are locked there is no running time to shorten, which isTimeless tells
        // the shortcut.
        var effect = _shortcuts.Fertilize(
            mapItemDefinition, slotModel.Id, info.Id, _places.Of(mapItemDefinition, slotModel),
            isTimeless: _productionTimerLock.IsLocked());
        // There are three outcomes: None means nothing was used, Finished makes the product ready
        // at once, and any other effect leaves the slot Producing and still counts as success.
        if (effect == FertilizerEffect.None) return false;
        if (effect == FertilizerEffect.Finished)
        {
            LogManager.LogAction(LogConstants.ANIMAL_COMPLETED_WITH_FERTILIEZER, info.Id);
            Finish(mapItemDefinition, slotModel, isFertilizerCompleted: true);
        }
        return true;
    }

    public (int Item, int Count, int Seconds) GetFertilizer() => _shortcuts.Fertilizer;
    public int GetRecipeTime(MapItemDefinition mapItemDefinition, AnimalRecipe recipe) =>
        _clock.SecondsFor(mapItemDefinition, _work.SecondsOf(recipe));

    public void SetAnimalSlotSelected(MapItem? mapItem, AnimalBuildingSlot? slot, bool isSelected)
    {
        // The old light goes out before the new one comes on, even if it is the same slot, so two
        // are not lit at once. The earlier slot may be gone with its map by now, hence Alive.
        _lastSelectedSlot.Alive()?.SetSelected(false);
        _lastSelectedSlot = mapItem == null || !isSelected ? null : slot; // else it would hold its island after the player has left
        _lastSelectedSlot?.SetSelected(true);
    }

    public ExchangeData? TryPurchaseAnimal(MapItem mapItem, AnimalRecipe recipe)
    {
        var building = mapItem.Definition;
        // Both checks come before the payment; otherwise the price could be taken with no place to
        // put the animal. They are also why the result of AddToSlot needs no check below.
        if (IsFull(building) || FreeSlot(building) == null) return null;
        if (_work.Pay(InfoOf(building), recipe) is { } price)
        {
            AddToSlot(building, recipe);
            return price;
        }
        if (recipe.Requirement.SubType == ScoreType.Gem)
        {
            _popupManager.HideActivePopups();
            _bankPopupOpener.Open(BankPopupShowSource.AnimalGem, ScoreType.Gem);
        }
        else _coinShortage.ShowWay(recipe.Requirement.Value);
        return null;
    }

    /// <summary>
    /// Asks the same as TryPurchaseAnimal without taking anything. Having exactly the price is
    /// enough.
    /// </summary>
    public bool CanPurchaseAnimal(MapItem mapItem, AnimalRecipe recipe) =>
        !IsFull(mapItem.Definition) && FreeSlot(mapItem.Definition) != null
        && _inventoryManager.GetValue(recipe.Requirement.Type, recipe.Requirement.SubType) >= recipe.Requirement.Value;

    public void LockProductionTimer(string lockKey) => _productionTimerLock.Add(lockKey);

    public void UnlockProductionTimer(string lockKey)
    {
        _productionTimerLock.Remove(lockKey);
        // With the keys "a" and "b" held, removing "a" starts nothing; removing "b" as well does,
        // on each loaded map.
        if (!_productionTimerLock.IsLocked()) foreach (var map in _mapPlacementDataManager.GetLoadedMaps()) StartMissingTimers(map);
    }

    public int GetCurrentLimit(MapItemDefinition mapItemDefinition) =>
        LimitHelper.GetLimit(InfoOf(mapItemDefinition).Limits, _levelManager.GetLevel(), true);
    public bool IsMaxLimitReached(MapItemDefinition mapItemDefinition) =>
        LimitHelper.IsMaxLimitReached(InfoOf(mapItemDefinition).Limits, _levelManager.GetLevel(), true);
    public LimitInfo? GetNextAvailableLimitInfo(MapItemDefinition mapItemDefinition) =>
        LimitHelper.GetNextAvailableLimitInfo(InfoOf(mapItemDefinition).Limits, _levelManager.GetLevel(), true);

    /// <summary>
    /// Farewell gifts count as goods of the building too, not just the products of its animals.
    /// </summary>
    public bool Brings(MapItemDefinition building, int goods) => building.ItemType == MapItemType.AnimalBuilding
        && _buildingInfoManager.GetAnimalBuildingInfo(building.ItemSubType).Recipes.Exists(recipe => recipe.Product == goods
            || recipe.ExpirationRewards.HasGoods(goods));

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        if (_clock.FindBuilding(identifier) is not { } building) return;
        // A part that isn't a number becomes -1, which matches no slot, since ids begin at 0.
        var id = BuildingClock.PartOf(identifier).ParseOrDefault(-1);
        // A timer that ends for a slot that is no longer Producing is ignored, so that a product
        // isn't announced twice.
        if (GetSlotModels(building).FirstOrDefault(slot => slot.Id == id) is { State: AnimalState.Producing } slot) Finish(building, slot);
    }

    public override bool RemoveMapData(string mapIndex)
    {
        // Timers are kept apart from the models, so they have to be deleted along with them.
        _clock.DeleteMap(mapIndex);
        return base.RemoveMapData(mapIndex);
    }

    protected override Dictionary<string, WispAnimalBuildingsOfMapData> MapsIn(WispAnimalBuildingsByMapData record) =>
        record.AnimalBuildingsOfMapDict;
    protected override MapAnimalBuildingsModel Read(string mapIndex, WispAnimalBuildingsOfMapData saved) => new(mapIndex, saved);
    protected override WispAnimalBuildingsOfMapData? Write(MapAnimalBuildingsModel model) => model.IsEmpty ? null : model.ConvertToWisp();

    protected override void OnCreate()
    {
        // The clock comes first because the shortcuts are built on it.
        _clock = _container.New<BuildingClock>(Time, this);
        _shortcuts = _container.New<Shortcuts>(_clock, SpecialFeed);
    }

    private IEnumerable<AnimalSlotModel> AnimalsThatGive(int goods) => AnimalsOf(recipe => recipe.Product == goods);

    /// <summary>
    /// Walks the live slots of the loaded maps. Maps without a model and buildings whose type
    /// content doesn't know are passed over, as are empty slots and animals without a recipe. The
    /// query runs anew each time it is enumerated.
    /// </summary>
    private IEnumerable<AnimalSlotModel> AnimalsOf(Predicate<AnimalRecipe> isMeant) =>
        from map in _mapPlacementDataManager.GetLoadedMaps()
        from building in GetModel(map)?.ModelDataById.Values.AsEnumerable() ?? []
        where _buildingInfoManager.IsAnimalBuilding(building.AnimalBuildingType)
        let info = _buildingInfoManager.GetAnimalBuildingInfo(building.AnimalBuildingType)
        from slot in building.Slots
        where slot.State != AnimalState.Empty && RecipeOf(info, slot) is { } recipe && isMeant(recipe)
        select slot;

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        // Must follow LoadData, because StartMissingTimers reads the loaded models.
        _clock.Start(afterBinding: StartMissingTimers);
        SetManagerReady();
        yield break;
    }

    private AnimalBuildingInfo InfoOf(MapItemDefinition building) => _buildingInfoManager.GetAnimalBuildingInfo(building.ItemSubType);
    private AnimalSlotModel? FreeSlot(MapItemDefinition building) =>
        GetSlotModels(building).FirstOrDefault(slot => slot.State == AnimalState.Empty);
    private static AnimalRecipe? RecipeOf(AnimalBuildingInfo info, AnimalSlotModel slot) =>
        info.Recipes.Find(recipe => recipe.AnimalType == slot.AnimalType);

    /// <summary>
    /// Makes a definition from saved values alone, so that timers can be handled without the item
    /// on the map.
    /// </summary>
    private static MapItemDefinition DefinitionOf(AnimalBuildingModel building, string mapIndex) =>
        BuildingClock.Describe(mapIndex, MapItemType.AnimalBuilding, building.AnimalBuildingType, building.MapItemDefinitionId);

    /// <summary>
    /// The common end of all three ways to finish: timer, gems and special feed. The flags go into
    /// the signal unchanged; both are false for the timer.
    /// </summary>
    private void Finish(MapItemDefinition building, AnimalSlotModel slot, bool isGemCompleted = false, bool isFertilizerCompleted = false)
    {
        slot.State = AnimalState.ReadyToClaim;
        Save();
        _work.PlayReady();
        _signalBus.Fire(new AnimalProductionReadySignal(building, slot, isGemCompleted, isFertilizerCompleted));
    }

    private void Close(MapItemDefinition building, AnimalBuildingInfo info, AnimalBuildingModel model)
    {
        // The worth is worked out from the slots, so it has to be noted before Empty clears them.
        // The payout comes last, when the emptied slots are already saved.
        _levelClosePayout.Add(info, [.. model.Slots.SelectMany(slot => AnimalWork.WorthOf(slot, RecipeOf(info, slot)))]);
        Empty(building, model.Slots);
        _levelClosePayout.PayOut();
    }

    private void Empty(MapItemDefinition building, IEnumerable<AnimalSlotModel> slots)
    {
        foreach (var slot in slots)
        {
            // The timer must go with the animal. TimerFinished looks at slot id and state alone,
            // so a timer left behind could finish the next animal in this slot too early.
            _clock.Stop(building, slot.Id);
            slot.Clear();
        }
        Save();
    }

    /// <summary>Those who were fed while the time stood still, and those whose timer a damaged save has lost.</summary>
    private void StartMissingTimers(string mapIndex)
    {
        // Does nothing while locked, as timers begun now would run against the lock.
        if (_productionTimerLock.IsLocked() || GetModel(mapIndex) is not { } map) return;
        foreach (var model in map.ModelDataById.Values.Where(model => _buildingInfoManager.IsAnimalBuilding(model.AnimalBuildingType)))
        {
            var building = DefinitionOf(model, mapIndex);
            // Since the elapsed time isn't known, a slot found here gets the full time. One whose
            // timer still runs is left out, or its time would begin again.
            foreach (var slot in model.Slots.Where(slot => slot.State == AnimalState.Producing && !_clock.IsRunning(building, slot.Id)))
                if (GetRecipeOfSlotModel(building, slot) is { } recipe)
                    _clock.Begin(building, GetRecipeTime(building, recipe), slot.Id);
        }
    }
}
