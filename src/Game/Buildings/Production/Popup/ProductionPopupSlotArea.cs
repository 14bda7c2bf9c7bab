using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Buildings.Upgrade.Popup;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>The places of a workshop, on a board at the foot of the screen: at work first, then ready, then free.</summary>
public sealed class ProductionPopupSlotArea : Component
{
    internal const float FullWidth = 1112;

    /// <summary>The board is so much wider than what lies on it.</summary>
    internal const float Rims = 44;

    private static readonly ProductionSlotState[] StatesInOrder =
        [ProductionSlotState.Producing, ProductionSlotState.Complete, ProductionSlotState.Empty];

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IBuildingUpgradeManager _buildingUpgradeManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;

    private readonly List<ProductionSlotItem> _slotItems = [];
    private MapItem _mapItem = null!; // set by Init
    private bool _isOutOfOrder;

    public ProductionPopup Popup { get; set; } = null!; // these are set by the template
    public ScrollView View { get; set; } = null!;
    public ScrollArrows Arrows { get; set; } = null!;
    public RectTransform RectTransform => this.Rect();

    /// <summary>What Enter presses.</summary>
    public Button? FirstClaimButton => _slotItems.Find(item => item.IsClaimable)?.ClaimButton;

    /// <summary>The board is never wider than what the window leaves; then it scrolls.</summary>
    public void SetRoom(float width)
    {
        RectTransform.SetSize(new(Math.Min(FullWidth, width), RectTransform.Rect.Height));
        FitView();
    }

    public void Init(MapItem mapItem)
    {
        _mapItem = mapItem;
        _productionManager.CompensateGemPurchasedSlots(Building);
        _productionManager.RefreshSlots(Building);
        Refresh(ProductionSlotAreaRefreshSource.Init);
    }

    public void Refresh(ProductionSlotAreaRefreshSource source)
    {
        var model = _productionManager.GetProductionModel(Building)!;
        var slots = LineUp(model, source);
        var atWork = model.SlotsAtWork(_productionManager.GetExtraSlotCount(Building));
        var old = _slotItems.ToList();
        _slotItems.Clear();
        foreach (var slot in slots)
        {
            var look = slot.State switch
            {
                ProductionSlotState.Producing => atWork.Contains(slot) ? SlotLook.Running : SlotLook.Waiting,
                ProductionSlotState.Complete => SlotLook.Ready,
                _ => SlotLook.Free,
            };
            if (old.Find(item => item.StillShows(slot, look)) is { } kept) Keep(kept);
            else Add(look).Init(this, _mapItem, slot, look);
        }
        foreach (var item in old.Except(_slotItems)) item.Object.Destroy();

        if (_productionManager.CanPurchaseNewSlot(Building)) AddGemPurchasableSlot();
        else if (_productionManager.CanAddNewSlot(Building) && _productionManager.GetNextAddSlotUnlockLevel(Building) is var next and >= 0)
            AddUpgradableSlotButton(next);
        FitView();
        _signalBus.Fire(new ProductionSlotAreaRefreshedSignal(source));
    }

    public List<ProductionSlotItem> GetSlotItems() => _slotItems;
    public ProductionSlotItem? GetSlotItem(ProductionSlotModel slot) => _slotItems.Find(item => item.Slot == slot);
    public bool AreAllSlotsFull() => !_slotItems.Exists(item => item.Slot?.State == ProductionSlotState.Empty);

    /// <summary>The free places light up while a recipe is under the finger.</summary>
    public void SetInviting(bool isInviting) => _slotItems.ForEach(item => item.SetInviting(isInviting));

    /// <summary>What it costs to have this now.</summary>
    public GemDeed DeedOf(ProductionSlotModel slot)
    {
        var building = Building;
        return new(
            slot.ResourceItemType, slot.ProductAmount, () => _productionManager.GetWholeTime(building, slot),
            () => _productionManager.GetRemainingTime(building, slot), () => slot.State == ProductionSlotState.Producing,
            () => _productionManager.GetSlotCompletionGemCost(building, slot),
            price => _productionManager.CompleteSlotWithGem(building, slot, price));
    }

    public void OpenUpgradePopup(int previewStage) => _popupManager.Show(GetUpgradePopupData(previewStage));

    protected override void OnUpdate()
    {
        if (_isOutOfOrder && MayMoveUp) Refresh(ProductionSlotAreaRefreshSource.Init);
    }

    private MapItemDefinition Building => _mapItem.Definition;

    /// <summary>As long as something is ready, the next click is meant for that, however long it takes.</summary>
    private bool MayMoveUp => !_slotItems.Exists(item => item.IsClaimable) && _restingPlayer.IsResting;

    /// <summary>
    /// What the player fetches, finishes or calls off leaves the others where they are until the player rests: the next click would
    /// land on what has moved there, and might cost gems.
    /// </summary>
    private List<ProductionSlotModel> LineUp(ProductionModel model, ProductionSlotAreaRefreshSource source)
    {
        var ordered = StatesInOrder.SelectMany(state => _productionManager.GetOrderedSlotsOfState(model, state)).ToList();
        var mayStay = source is ProductionSlotAreaRefreshSource.ProductionClaimed or ProductionSlotAreaRefreshSource.ProductionCompleted
            or ProductionSlotAreaRefreshSource.ProductionTimersUpdated or ProductionSlotAreaRefreshSource.LevelChanged;
        var lined = mayStay && !MayMoveUp
            ? [.. ordered.OrderBy(slot => _slotItems.FindIndex(item => item.Slot == slot))]
            : ordered;
        _isOutOfOrder = !lined.Select(slot => slot.State).SequenceEqual(ordered.Select(slot => slot.State));
        return lined;
    }

    private void FitView()
    {
        View.RectTransform.SetSize(new(RectTransform.Rect.Width - Rims, View.RectTransform.Rect.Height));
        Arrows.Refresh();
    }

    private void Keep(ProductionSlotItem item)
    {
        item.Transform.MoveToFront(); // the next in the row
        _slotItems.Add(item);
    }

    private BuildingUpgradePopupData GetUpgradePopupData(int previewStage) =>
        new(_mapItem, _buildingUpgradeManager.GetIUpgradeableBuildingManager(Building.ItemType)!, Popup, previewStage);

    private void AddGemPurchasableSlot() => Add(SlotLook.ForSale).InitPurchaseNewButton(_mapItem);

    private void AddUpgradableSlotButton(int next)
    {
        var level = _buildingInfoManager.GetProductionBuildingInfo(Building.ItemSubType).UpgradeInfoList[next].UnlockLevel;
        Add(SlotLook.ByStep).InitAddNewButton(
            StageStar.NumberOf(next + 1), level > _levelManager.GetLevel() ? level : null, () => OpenUpgradePopup(next));
    }

    private ProductionSlotItem Add(SlotLook look)
    {
        var item = ProductionPopupTemplates.Slots[look].Create(View.Content);
        _slotItems.Add(item);
        return item;
    }
}
