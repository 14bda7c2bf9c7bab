/*
 * Shows the slip for the chosen tool, as one of two cards: what the tool brings if the player
 * holds it, or the offer to get one. Init runs once when the popup starts and adds the click
 * handlers; Show runs on each selection and each refresh, and reads the inventory anew.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings.Mines.Popup;

/// <summary>What the chosen tool does, or where to get one.</summary>
public sealed class MinePopupIngredientArea : Component
{
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;

    private MinePopup _popup = null!; // both are set by Init and Show
    private MineEquipmentInfo _equipment = null!;

    public Label TitleText { get; set; } = null!; // all are set by the template
    public SceneObject Held { get; set; } = null!;
    public Image Icon { get; set; } = null!;
    public Label AmountText { get; set; } = null!;
    public Label NameText { get; set; } = null!;
    public Label FindsText { get; set; } = null!;
    public Button HintButton { get; set; } = null!;
    public MinePopupBuyEquipmentsArea BuyEquipmentsArea { get; set; } = null!;
    public IReadOnlyList<Button> CloseButtons { get; set; } = [];

    public void Init(MinePopup popup)
    {
        _popup = popup;
        // Reads BuildingInfo, so the popup must have fetched it before calling this.
        TitleText.Text = _localizationManager.GetLocalizedString(popup.BuildingInfo.TranslationKey);
        HintButton.Clicked.Add(ShowHint);
        BuyEquipmentsArea.Init(popup);
        BuyEquipmentsArea.Slip.HintButton.Clicked.Add(ShowHint);
        foreach (var close in CloseButtons) close.Clicked.Add(popup.OnCrossPressed);
    }

    public void Show(MineSelectItem tool)
    {
        // Kept in the field as well, because ShowHint needs the tool later, when a button is
        // clicked.
        var equipment = _equipment = tool.GetMineEquipmentInfo();
        var held = _inventoryManager.GetValue(ExchangeType.ResourceItem, equipment.Type);
        // Exactly one card is visible: with 0 held it is the offer, with 1 or more the tool
        // itself.
        Held.SetActive(held > 0);
        BuyEquipmentsArea.Object.SetActive(held < 1);
        // Filled even while hidden, so its tool and price follow the selection.
        BuyEquipmentsArea.Show(tool);
        _inventoryInfoProvider.SetIcon(Icon, equipment.Type);
        AmountText.Text = held.ToString(CultureInfo.InvariantCulture);
        NameText.Text = _goodsNames.Of(equipment.Type);
        // Counts the slots and not the rewards in them: three slots give "3", however much each
        // one holds.
        var finds = equipment.MineEquipmentSlots.Count.ToString(CultureInfo.InvariantCulture);
        FindsText.Text = _localizationManager.GetLocalizedString("mine.finds", "count", finds);
    }

    private void ShowHint()
    {
        // The popup has to go first. If it is locked open or closing already, TryHide gives false
        // and no hint is shown.
        if (_popup.TryHide()) _taskHintHelper.ShowResourceItem(_equipment.Type, wanted: 1);
    }
}
