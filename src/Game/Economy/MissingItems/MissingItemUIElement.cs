/*
 * Shows one item the player lacks and leads to a source of it. The template builds the row and
 * sets Parts; Init must come next, because Refresh and a click both read _requirement. Refresh
 * rereads the inventory but rewrites only the amount. A click closes the active popups and goes to
 * the bank for scores, or to a hint for goods.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Economy.MissingItems;

/// <summary>Something that the player lacks, in the window that sells it.</summary>
public sealed class MissingItemUIElement : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;

    private ExchangeData _requirement = null!; // set by Init

    public NeedRowParts Parts { get; set; } = null!; // set by the template

    public void Init(ExchangeData requirement)
    {
        _requirement = requirement;
        _inventoryInfoProvider.SetIcon(Parts.Icon, requirement);
        Parts.Name.Text = _goodsNames.Of(requirement);
        // The round button and the ground behind the row do the same. Handlers add up, so Init
        // belongs once to each row.
        Parts.HintButton.Clicked.Add(OnHintClick);
        Parts.HintButtonBackground.Clicked.Add(OnHintClick);
        Parts.ReadyIcon.Object.SetActive(false);
        Parts.Show(isEnough: false);
        Refresh();
    }

    public void Refresh()
    {
        var held = _inventoryManager.GetValue(_requirement.Type, _requirement.SubType);
        Parts.AmountText.Text = HeldText.Of(held, _requirement.Value);
    }

    public void OnHintClick()
    {
        // This comes before the bank opens, which would otherwise be hidden with the rest.
        _popupManager.HideActivePopups();
        if (IsScore) _bankPopupOpener.Open(BankPopupShowSource.BuyMissingItemsPopup, _requirement.SubType);
        else _taskHintHelper.ShowResourceItem(_requirement.SubType, wanted: _requirement.Value);
    }

    private bool IsScore => _requirement.Type == ExchangeType.Score;
}
