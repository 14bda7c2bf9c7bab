/*
 * Lists the goods of the chosen tab, with the fill bar and the way to an upgrade, and opens one
 * panel at a time beside tapped goods. OnStart chooses the tab, adds the listeners and draws;
 * later each signal refreshes the parts that it touches. A tap reaches the code twice: OnUpdate
 * closes the open panel when the touch begins, and OnItemClick follows with the click. _openPanel
 * and _lastClickedItem link the two, so that a tap on the same goods closes their panel without
 * opening it again.
 */
using System.Globalization;
using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Economy.Storage.Popup;

/// <summary>The goods that the player holds, a tab for each kind. A tap sells them or tells about them.</summary>
public sealed class InventoryPopup : GamePopup<InventoryPopupData>
{
    /// <summary>
    /// The position is the tab's number, for OnStart as for OnTabClick, so the template's tabs must
    /// stand in this order.
    /// </summary>
    public static readonly IReadOnlyList<ResourceItemCategory> Categories =
        [ResourceItemCategory.Raw, ResourceItemCategory.Crafted, ResourceItemCategory.Farm, ResourceItemCategory.Special];

    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly IInventoryCapacityController _capacityController = null!;
    [Inject] private readonly IInventoryStageManager _stageManager = null!;
    [Inject] private readonly InventoryUpgradeController _upgradeController = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private readonly SecondClick _secondClick = new();
    private ResourceItemCategory selectedCategory = ResourceItemCategory.Farm;
    private InventoryItemInfo? _openPanel;
    /// <summary>
    /// The type of the goods whose panel was opened last, or 0 for none. It may outlive the panel
    /// until the click that belongs to the closing touch has come.
    /// </summary>
    private int _lastClickedItem;
    private Tweener? _alarm; // only while the storage is full

    public Tabs Tabs { get; set; } = null!; // all of these are set by the template
    public VirtualList<ResourceItemInfo, InventoryItemViewContext> ScrollView { get; set; } = null!;
    public InventorySellItem InventorySellItem { get; set; } = null!;
    public InventoryItemInfo InventoryItemInfo { get; set; } = null!;
    public Label SellText { get; set; } = null!;
    public Color SellTextColorNormal { get; set; } = Ink.Hint;
    public Color SellTextColorRed { get; set; } = Ink.Lacking;

    /// <summary>Only some goods take room.</summary>
    public SceneObject UpgradeArea { get; set; } = null!;
    public VelButton UpgradeButton { get; set; } = null!;

    /// <summary>Says so of the others.</summary>
    public SceneObject NoRoomNeededText { get; set; } = null!;
    public SceneObject MaxCapacityReachedText { get; set; } = null!;
    public InventoryLimitSliderController LimitSliderController { get; set; } = null!;

    /// <summary>Shelves behind the goods, a whole window of them.</summary>
    public IReadOnlyList<Image> EmptyPlaces { get; set; } = [];
    public SceneObject NoGoodsLeftText { get; set; } = null!;

    private bool TakesRoom => selectedCategory.TakesRoom();

    public override void OnEscapePressed()
    {
        if (_openPanel != null) ForgetPanel();
        else PopupManager.Hide(this);
    }

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        base.OnClose();
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        // The wanted category is tried first, then the tabs in order. If Farm is wanted but empty,
        // and Raw is too, Crafted opens if it has goods; if all are empty, the wanted one stays.
        selectedCategory = Categories.Prepend(Data.InitialCategory)
            .FirstOrDefault(category => FindGoods(category).Count > 0, Data.InitialCategory);
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        Listen<InventoryCapacityUpdatedSignal>(OnCapacityUpdated);
        Listen<InventoryFilledCapacityUpdatedSignal>(RefreshSellText);
        Listen<InventoryUpgradePopupOpenedSignal>(ClosePanels);
        Listen<LevelChangedSignal>(RefreshUpgradeArea);
        UpgradeButton.Clicked.Add(OnUpgradeClick);
        ScrollView.Context = new(OnItemClick);
        ScrollView.Changed.Add(_ => OnScrolled());
        // A category without a tab gives -1, which becomes the first tab. Chosen is set before the
        // handler is added, so that this isn't taken for a tap on a tab.
        Tabs.Chosen = Math.Max(0, Categories.ToList().IndexOf(selectedCategory));
        Tabs.Changed.Add(OnTabClick);
        LimitSliderController.Init(_capacityController.FilledCapacity, _capacityController.Capacity, autoPlay: true, animate: true);
        RefreshSellText();
        Refresh();
    }

    protected override void OnUpdate()
    {
        if (_openPanel == null && Input.TouchCount == 0) _lastClickedItem = 0; // the touch that closed it has become no click
        if (_openPanel == null || InputHelper.NewTouch is not { } touch) return;
        var touched = EventSystem.TopUiAt(touch.Position)?.Transform;
        // Touches inside the panel leave it open, otherwise its own buttons would vanish before
        // their click.
        if (touched?.IsWithin(_openPanel.Transform) == true) return;

        // A touch of the same goods closes their panel, and only that one remembers them.
        var isSame = _openPanel.Cell is { } cell && touched?.IsWithin(cell.Transform) == true;
        // OnItemClick ignores this early second click as well; closing here would leave the two at
        // odds.
        if (isSame && _secondClick.IsDue) return;
        if (!isSame) _lastClickedItem = 0;
        ClosePanels();
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal.Type != ExchangeType.ResourceItem) return;
        var goods = FindGoods(selectedCategory);
        // This must come before ShowGoods: ConcernsPanel compares the new goods with those still
        // in the list.
        if (ConcernsPanel(signal.SubType, goods)) ForgetPanel();
        ShowGoods(goods);
    }

    /// <summary>Its own goods have changed, or may stand elsewhere now. While others come or go the player counts on.</summary>
    private bool ConcernsPanel(int changed, List<ResourceItemInfo> goods) =>
        _openPanel?.Cell is not { } cell || cell.Info.Type == changed || !goods.SequenceEqual(ScrollView.Items);

    private void OnCapacityUpdated()
    {
        RefreshUpgradeArea();
        RefreshSellText();
    }

    private void OnTabClick(int tab)
    {
        // A tap on the open tab keeps both the panel and the scrolled place.
        if (Categories[tab] == selectedCategory) return;
        selectedCategory = Categories[tab];
        Refresh();
        ScrollView.JumpTo(0);
    }

    private void Refresh()
    {
        ForgetPanel();
        ShowGoods(FindGoods(selectedCategory));
    }

    private void ShowGoods(List<ResourceItemInfo> goods)
    {
        SellText.Object.SetActive(TakesRoom && goods.Exists(info => info.IsSellable));
        ScrollView.SetItems(goods);
        NoGoodsLeftText.SetActive(goods.Count == 0);
        NoRoomNeededText.SetActive(goods.Count > 0 && !TakesRoom);
        // With 12 places and 5 goods, places 5 to 11 are shown empty behind the list. With no
        // goods, or more than 12, none is.
        for (var i = 0; i < EmptyPlaces.Count; i++)
            EmptyPlaces[i].Enabled = goods.Count > 0 && goods.Count <= EmptyPlaces.Count && i >= goods.Count;
        RefreshUpgradeArea();
    }

    private List<ResourceItemInfo> FindGoods(ResourceItemCategory category)
    {
        // Event goods and super products have no tab of their own, so they are shown under
        // Special, before and after its own goods.
        ResourceItemCategory[] shown = category == ResourceItemCategory.Special
            ? [ResourceItemCategory.Event, category, ResourceItemCategory.SuperProduct] : [category];
        return [.. shown.SelectMany(_resourceItemManager.GetResourceItemInfoByCategory)
            .Where(info => _inventoryManager.GetValue(ExchangeType.ResourceItem, info.Type) > 0)];
    }

    private void RefreshUpgradeArea()
    {
        var isLast = _stageManager.IsMaxStageReached();
        UpgradeArea.SetActive(TakesRoom);
        UpgradeButton.Object.SetActive(!isLast);
        // A grey button can still be tapped; OnUpgradeClick then names the level that is lacking.
        // The cost plays no part in the colour.
        UpgradeButton.Face().Color = _upgradeController.CanUpgradeInventory() ? ButtonColor.Green : ButtonColor.Grey;
        MaxCapacityReachedText.SetActive(isLast);
    }

    private void RefreshSellText()
    {
        var isFull = _capacityController.IsFull;
        // The fill can change many times while the storage stays full, and starting anew each time
        // would throw the blinking back to red.
        if (isFull && _alarm != null) return;
        // The old tween has to end before the colour is set, as it repeats without end and would
        // paint over it.
        _alarm?.Kill();
        SellText.Color = isFull ? SellTextColorRed : SellTextColorNormal;
        _alarm = isFull ? SellText.ColorTo(SellTextColorNormal, 1).Repeat(-1, LoopKind.Yoyo) : null;
    }

    private void OnItemClick(InventoryItemView cell)
    {
        // A quick double tap on the same goods would otherwise open the panel and close it at
        // once.
        if (_secondClick.IsDue && cell.Info.Type == _lastClickedItem) return;
        ClosePanels();
        // If the panel of type 7 is open, a touch on those goods closes it but keeps the 7, so the
        // click ends here and only clears it. A touch on type 9 has already set 0, so its click
        // goes on and opens the panel of 9.
        if (cell.Info.Type == _lastClickedItem)
        {
            _lastClickedItem = 0;
            return;
        }

        _secondClick.Await();
        _lastClickedItem = cell.Info.Type;
        _openPanel = cell.Info.IsSellable ? InventorySellItem : InventoryItemInfo;
        // The panel gets its texts and its place before it is opened, so the opening tween runs
        // where it belongs.
        _openPanel.RefreshData(cell, () => ShowOrigin(cell.Info.Type));
        _openPanel.OpenPopup();
    }

    private void ShowOrigin(int resourceItemType)
    {
        PopupManager.Hide(this);
        _taskHintHelper.ShowResourceItem(resourceItemType);
    }

    /// <summary>
    /// Leaves _lastClickedItem alone, which the click after a closing touch still needs. Use
    /// ForgetPanel where no such click follows, or the next tap on those goods would open nothing.
    /// </summary>
    private void ClosePanels()
    {
        _openPanel?.ClosePopup();
        _openPanel = null;
    }

    private void ForgetPanel()
    {
        ClosePanels();
        _lastClickedItem = 0;
    }

    /// <summary>The panel would point at other goods.</summary>
    private void OnScrolled()
    {
        if (_openPanel != null) ForgetPanel();
    }

    private void OnUpgradeClick()
    {
        // Only stage and level are asked here; whether the player has the goods doesn't keep the
        // upgrade popup from opening.
        if (_upgradeController.CanUpgradeInventory())
        {
            PopupManager.Show(new InventoryUpgradePopupData
            {
                OpenLogConstant = LogConstants.INVENTORY_UPGRADE_OPENED_BY_PLAYER,
                SourcePopup = this,
                RequiredItems = _upgradeController.GetUpgradeRequirements(),
            });
            return;
        }

        // The button is hidden at the last stage, so the level is what is lacking here.
        _tooltip.AnimateShow(
            InventoryUpgradeTemplates.LevelRemark,
            ["level", _stageManager.GetNextStageLevel().ToString(CultureInfo.InvariantCulture)]);
    }
}

/// <summary>The storage, open at one kind of goods, or at another if the player has none of it.</summary>
public sealed class InventoryPopupData(ResourceItemCategory initialCategory) : PopupData(nameof(InventoryPopup))
{
    public ResourceItemCategory InitialCategory { get; } = initialCategory;
}
