using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>A house with its yard, in which each animal can be tapped by itself.</summary>
public sealed class AnimalBuildingItemBehaviour : BuildingMapItemBehaviour
{
    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;
    [Inject] private readonly InputWrapper _inputWrapper = null!;

    /// <summary>Whoever clicks an animal twice out of habit wants neither to say goodbye to it nor to see the whole house.</summary>
    private readonly SecondClick _secondClick = new();

    public ITemplate ReadyInfoArrowTemplate { get; set; } = ArrowTemplates.WorldArrowPrefab;
    public List<AnimalBuildingSlot> Slots { get; } = [];

    public AnimalBuildingSlot? GetSlot(int index) => Slots.ElementAtOrDefault(index);

    /// <summary>Where somebody lives who isn't about to leave; none if nobody does.</summary>
    public AnimalBuildingSlot? GetFirstActiveAnimalSlot() => Slots.Find(IsActive);

    /// <summary>The same; else the first place.</summary>
    public AnimalBuildingSlot GetFirstActiveOrDefaultSlot() => GetFirstActiveAnimalSlot() ?? Slots[0];

    /// <summary>Those who are about to leave don't count.</summary>
    public int GetActiveAnimalCount() => Slots.Count(IsActive);

    public override void Init()
    {
        _animalBuildingManager.CheckInitial(MapItem.Definition);
        foreach (var slot in Slots) slot.Init(MapItem, SlotClickCallback);
        IsInitialized = true;
        RefreshView();
        RefreshInteractionArrow();
    }

    public override void Dispose()
    {
        base.Dispose();
        _stationaryGuideManager.RemoveStationaryGuide(MapItem);
    }

    public override bool MapItemOnClickHandler()
    {
        if (!IsRestored || !IsLevelUnlocked()) return false;
        TriggerClickOn(Slots.Find(slot => slot.GetSlotModel()?.State == AnimalState.ReadyToClaim) ?? GetFirstActiveOrDefaultSlot());
        return true;
    }

    /// <summary>
    /// What a tap on the animal does. Whoever was led here has arrived. Where that was all there is to do, no window lies in the way of the
    /// next click.
    /// </summary>
    public void TriggerClickOn(AnimalBuildingSlot slot)
    {
        var place = _inputWrapper.GetTouchPosition();
        if (!IsLevelUnlocked() || slot.GetSlotModel() is not { } model || _secondClick.IsDueAt(place)) return;
        _guideManager.ResetGuide();
        if (model.State == AnimalState.Depleted)
        {
            _secondClick.AwaitAt(place);
            _animalBuildingManager.ClaimDepleted(MapItem.Definition, model);
            return;
        }

        if (model.State != AnimalState.ReadyToClaim || _tutorialManager.IsTutorialActive<IAnimalLesson>())
        {
            _popupManager.Queue(new AnimalPopupData(MapItem, slot));
            return;
        }

        _secondClick.AwaitAt(place);
        Serve(slot, AnimalState.ReadyToClaim, animal => _animalBuildingManager.ClaimProduction(MapItem.Definition, animal));
        if (Slots.Find(CanBeFed) is { } hungry)
            _popupManager.Queue(new AnimalPopupData(MapItem, hungry) { IsInPassing = true, Served = slot });
    }

    /// <summary>
    /// One click does for the whole house what a click on each animal would do, until something is used up or there is no room.
    /// </summary>
    /// <param name="first">Whose turn it is first.</param>
    /// <param name="state">Of those who want it.</param>
    /// <param name="serve">False if it was in vain: then the others needn't try.</param>
    public void Serve(AnimalBuildingSlot first, AnimalState state, Func<AnimalSlotModel, bool> serve)
    {
        foreach (var slot in Slots.OrderBy(slot => slot != first))
            if (slot.GetSlotModel() is { } animal && animal.State == state && !serve(animal)) return;
    }

    public override void RefreshView()
    {
        var models = _animalBuildingManager.GetSlotModels(MapItem.Definition);
        for (var i = 0; i < Slots.Count && i < models.Count; i++) Slots[i].Refresh(models[i]);
        foreach (var slot in Slots) slot.Object.SetActive(IsRestored);
    }

    /// <summary>Calls where there is room for one more that the player can pay, unless the others go hungry or have goods.</summary>
    public override void ExecuteRefreshInteractionArrow()
    {
        if (!IsLevelUnlocked() || !IsRestored) return;
        var building = MapItem.Definition;
        var isCalling = _animalBuildingManager.GetAnimalCountAtState(building, AnimalState.ReadyToClaim) == 0 && CanTakeOneMore(building);
        _stationaryGuideManager.ShowStationaryGuide(MapItem, isCalling, ReadyInfoArrowTemplate);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen<AnimalBuildingPopupShownSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<AnimalPurchasedSignal>(OnPurchased);
        Listen<AnimalProductionStartedSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<AnimalProductionReadySignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<AnimalProductionClaimedSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<AnimalDepletedSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<AnimalExpirationClaimedSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<RestorationFinishedSignal>(signal => RefreshIfMine(signal.MapItemDefinition));
        Listen<LevelChangedSignal>(CallIfReady);
        Listen<DelayedInventoryUpdatedSignal>(CallIfReady);
        Listen<GuideResetSignal>(CallIfReady);
    }

    private static bool IsActive(AnimalBuildingSlot slot) =>
        slot.GetSlotModel()?.State is AnimalState.Waiting or AnimalState.Producing or AnimalState.ReadyToClaim;

    private bool CanBeFed(AnimalBuildingSlot slot) => slot.GetSlotModel() is { State: AnimalState.Waiting } animal
        && _animalBuildingManager.GetRecipeOfSlotModel(MapItem.Definition, animal) is { } recipe
        && _animalBuildingManager.IsRecipeReady(recipe);

    private bool CanTakeOneMore(MapItemDefinition building)
    {
        var recipes = BuildingInfoManager.GetAnimalBuildingInfo(building.ItemSubType).Recipes;
        return recipes.Exists(recipe => _animalBuildingManager.CanPurchaseAnimal(MapItem, recipe))
            && (!_animalBuildingManager.IsAnySlotWaitingInBuilding(building) || recipes.Exists(_animalBuildingManager.IsRecipeReady));
    }

    private bool IsRestored => _restorationManager.IsWhole(MapItem.Definition);

    /// <summary>A tap on an animal. While something else is going on, it is none.</summary>
    private void SlotClickCallback(AnimalBuildingSlot slot)
    {
        if (IsRestored && !_mapInteractionManager.GetOtherInteractionsLockBin().IsLocked()) TriggerClickOn(slot);
    }

    private void OnPurchased(AnimalPurchasedSignal signal)
    {
        if (!IsMine(signal.MapItemDefinition)) return;
        RefreshIfMine(signal.MapItemDefinition);
        GetSlot(signal.SlotModel.Id)?.AnimalPurchased();
    }

    private void RefreshIfMine(MapItemDefinition building)
    {
        if (!IsMine(building)) return;
        RefreshView();
        RefreshInteractionArrow();
    }

    private void CallIfReady()
    {
        if (IsInitialized) RefreshInteractionArrow();
    }

    private bool IsMine(MapItemDefinition building) => IsInitialized && building.Id == MapItem.Definition.Id;
}
