using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>One thing has run out: where it comes from, or one piece of it for gems.</summary>
public sealed class MissingGoodsArea : Component
{
    /// <summary>Its rules of storage hold for whatever living things need.</summary>
    private static readonly ExchangeSource Source = new(ExchangeSourceTypes.ANIMAL, ExchangeSourceSubTypes.BUY_RECIPE);

    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly InventoryCapacityCheckerManager _inventoryCapacityCheckerManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    private int _item;
    private (int Reason, int ReasonItem, BankPopupShowSource BankSource) _purpose;

    public LackSlipParts Slip { get; set; } = null!; // set by the template

    /// <summary>What the player is asked before they spend gems.</summary>
    public GemSpendReasonType Question { get; set; } = GemSpendReasonType.BuyInsufficientResources;

    /// <param name="item">The resource item.</param>
    /// <param name="text">Says that there is none, or where it comes from.</param>
    /// <param name="reason">For the log.</param>
    /// <param name="reasonItem">For the log, too: the building, or the item itself.</param>
    /// <param name="bankSource">Who sends the player to the bank.</param>
    public void Init(int item, string text, int reason, int reasonItem, BankPopupShowSource bankSource)
    {
        (_item, _purpose) = (item, (reason, reasonItem, bankSource));
        _inventoryInfoProvider.SetIcon(Slip.IngredientImage, item);
        Slip.Text.Write(text);
        Slip.InventoryAmountText.Text =
            _inventoryManager.GetValue(ExchangeType.ResourceItem, item).ToString(CultureInfo.InvariantCulture);
        var missing = new ExchangeData(ExchangeType.ResourceItem, item, 1);
        Slip.GemButton.Goods = [missing];
        Slip.GemButton.Refresh(_resourceItemManager.GetGemPrice(missing));
        Slip.GemButton.Show(_resourceItemManager.IsResourceItemBuyableWithGem(item)); // what has no price would be free
        Slip.CloseGap();
    }

    protected override void OnCreate()
    {
        Slip.GemButton.Init(0, OnIngredientBuyConfirmed, Question);
        Slip.HintButton.Clicked.Add(ShowWay);
    }

    private void ShowWay()
    {
        _popupManager.HideActivePopup();
        _taskHintHelper.ShowResourceItem(_item, wanted: 1);
    }

    /// <summary>Both in one exchange: nobody pays for what doesn't fit in.</summary>
    private void OnIngredientBuyConfirmed()
    {
        var (reason, reasonItem, bankSource) = _purpose;
        if (_gemPurse.Ask(Slip.GemButton.Price, bankSource) is not { } price) return;
        var gain = new ExchangeData(ExchangeType.ResourceItem, _item, 1);
        if (_inventoryCapacityCheckerManager.CanCommit(gain, Source, notifyFails: true)
            && _exchangeManagerWrapper.ProcessAtomic(price.Value < 0 ? [price, gain] : [gain], reason, reasonItem))
        {
            LogManager.LogAction(reason, reasonItem);
            _tweenManager.ShowSpentGems(Slip.GemButton.Transform.Position, -price.Value);
        }
    }
}
