using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Buildings.Upgrade.Popup;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>The places of a workshop, on a board at the foot of the screen: at work first, then ready, then free.</summary>
public sealed class ProductionPopupSlotArea : Component
{
    private const float FullWidth = 1112;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IBuildingUpgradeManager _buildingUpgradeManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private readonly List<ProductionSlotItem> _slotItems = [];
    private MapItem _mapItem = null!; // set by Init
    private float _viewWidth;

    public ProductionPopup Popup { get; set; } = null!; // these are set by the template
    public ScrollView View { get; set; } = null!;
    public ScrollArrows Arrows { get; set; } = null!;
    public RectTransform RectTransform => this.Rect();

    /// <summary>What Enter presses.</summary>
    public Button? FirstClaimButton => _slotItems.Find(item => item.IsClaimable)?.Button;

    /// <summary>The board is never wider than what the window leaves; then it scrolls.</summary>
    public void SetRoom(float width)
    {
        var rest = RectTransform.Rect.Width - View.RectTransform.Rect.Width;
        width = Math.Min(FullWidth, width);
        RectTransform.SetSize(new(width, RectTransform.Rect.Height));
        _viewWidth = width - rest;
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
        foreach (var item in _slotItems) item.Object.Destroy();
        _slotItems.Clear();
        var model = _productionManager.GetProductionModel(Building)!;
        var atOnce = _productionManager.GetExtraSlotCount(Building) + 1;
        foreach (var state in new[] { ProductionSlotState.Producing, ProductionSlotState.Complete, ProductionSlotState.Empty })
        {
            foreach (var slot in _productionManager.GetOrderedSlotsOfState(model, state))
            {
                var look = state switch
                {
                    ProductionSlotState.Producing => _slotItems.Count < atOnce ? SlotLook.Running : SlotLook.Waiting,
                    ProductionSlotState.Complete => SlotLook.Ready,
                    _ => SlotLook.Free,
                };
                Add(look).Init(this, _mapItem, slot);
            }
        }

        if (_productionManager.CanPurchaseNewSlot(Building)) Add(SlotLook.ForSale).InitPurchase(_mapItem);
        else if (_productionManager.CanAddNewSlot(Building) && _productionManager.GetNextAddSlotUnlockLevel(Building) is var next and >= 0)
            Add(SlotLook.ByStep).InitStep(next + 2, () => OpenUpgradePopup(next));
        View.RectTransform.SetSize(new(_viewWidth, View.RectTransform.Rect.Height));
        Arrows.Refresh();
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
        var info = _buildingInfoManager.GetProductionBuildingInfo(Building.ItemSubType);
        var recipe = info.Recipes.Find(recipe => recipe.Product == slot.ResourceItemType);
        return new(
            slot.ResourceItemType, slot.ProductAmount, recipe == null ? 0 : _productionManager.GetRecipeTime(Building, recipe),
            () => _productionManager.GetRemainingTime(Building, slot), () => _productionManager.GetSlotCompletionGemCost(Building, slot),
            () => _productionManager.CompleteSlotWithGem(Building, slot));
    }

    public void OpenUpgradePopup(int previewStage) => _popupManager.Show(new BuildingUpgradePopupData(
        _mapItem, _buildingUpgradeManager.GetIUpgradeableBuildingManager(Building.ItemType)!, Popup, previewStage));

    private MapItemDefinition Building => _mapItem.Definition;

    private ProductionSlotItem Add(SlotLook look)
    {
        var item = ProductionPopupTemplates.Slots[look].Create(View.Content);
        _slotItems.Add(item);
        return item;
    }
}
