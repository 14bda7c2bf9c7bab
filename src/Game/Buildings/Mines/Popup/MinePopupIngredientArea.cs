using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Mines.Popup;

/// <summary>What the chosen tool does, or where to get one.</summary>
public sealed class MinePopupIngredientArea : Component
{
    [Inject] private readonly IMineManager _mineManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private MinePopup _popup = null!; // both are set by Init and Show
    private MineEquipmentInfo _equipment = null!;

    public Label TitleText { get; set; } = null!; // all are set by the template
    public SceneObject Held { get; set; } = null!;
    public Image Icon { get; set; } = null!;
    public Label AmountText { get; set; } = null!;
    public Label NameText { get; set; } = null!;
    public Label FindsText { get; set; } = null!;
    public Button HintButton { get; set; } = null!;
    public LackSlipParts Lack { get; set; } = null!;
    public IReadOnlyList<Button> CloseButtons { get; set; } = [];

    public void Init(MinePopup popup)
    {
        _popup = popup;
        TitleText.Text = _localizationManager.GetLocalizedString(popup.BuildingInfo.TranslationKey);
        HintButton.Clicked.Add(ShowHint);
        Lack.HintButton.Clicked.Add(ShowHint);
        Lack.GemButton.Init(0, Buy, GemSpendReasonType.BuyInsufficientResources);
        foreach (var close in CloseButtons) close.Clicked.Add(popup.OnCrossPressed);
    }

    public void Show(MineSelectItem tool)
    {
        var equipment = _equipment = tool.Equipment;
        var held = _inventoryManager.GetValue(ExchangeType.ResourceItem, equipment.Type);
        Held.SetActive(held > 0);
        Lack.Root.Object.SetActive(held < 1);
        foreach (var icon in new[] { Icon, Lack.Icon }) _inventoryInfoProvider.SetIcon(icon, equipment.Type);
        AmountText.Text = held.ToString(CultureInfo.InvariantCulture);
        NameText.Text = _goodsNames.Of(equipment.Type);
        var finds = equipment.MineEquipmentSlots.Count.ToString(CultureInfo.InvariantCulture);
        FindsText.Text = _localizationManager.GetLocalizedString("mine.finds", "count", finds);

        var price = _mineManager.GetMissingEquipmentGemValue(equipment);
        Lack.GemButton.Show(price > 0 && !tool.IsLevelLocked);
        Lack.CloseGap();
        Lack.GemButton.Goods = [new(ExchangeType.ResourceItem, equipment.Type, 1)];
        Lack.GemButton.Refresh(price);
    }

    private void ShowHint()
    {
        var tool = _equipment.Type;
        _popupManager.Hide(_popup);
        _taskHintHelper.ShowResourceItem(tool, wanted: 1);
    }

    /// <summary>Buys the missing tool, which goes into the mine at once.</summary>
    private void Buy()
    {
        var place = Lack.GemButton.Transform.Position;
        if (_gemPurse.Ask(Lack.GemButton.Price, BankPopupShowSource.MineFillEquipment) is not { } price
            || !_mineManager.BuyMissingEquipmentInfo(_equipment, _popup.MapItem.Definition, -price.Value)) return;
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(place, new(price));
        _mineManager.TryStartMining(_popup.MapItem.Definition, _equipment, out _);
    }
}
