/*
 * Takes price and stock once in RefreshData, when a cell is chosen, and works with these copies
 * until the next one. Taps arrive through OnTap and held buttons through
 * InventorySellItemHoldHandler; both end in Change, which moves _amount, and Show then writes
 * amount and coins. SellItem hands _amount to GoodsSale.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Economy.Storage.Popup;

/// <summary>Sells as many of the goods as the player chooses. At first it is half of them.</summary>
public sealed class InventorySellItem : InventoryItemInfo
{
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly GoodsSale _goodsSale = null!;

    private int _amount;
    private int _maxCount;
    private int itemPrice;

    public VelButton DecreaseButton { get; set; } = null!; // all of these are set by the template
    public VelButton IncreaseButton { get; set; } = null!;
    public VelButton SellButton { get; set; } = null!;
    public Label ItemAmountText { get; set; } = null!;
    public Label CoinAmountText { get; set; } = null!;

    public override void RefreshData(InventoryItemView cell, Action onHint)
    {
        base.RefreshData(cell, onHint);
        itemPrice = _goodsSale.GetPrice(Info);
        _maxCount = _inventoryManager.GetValue(ExchangeType.ResourceItem, Info.Type);
        // Half, rounded up: 7 gives 4, and 1 gives 1. With none in stock it is 0, and Show then
        // disables both step buttons.
        _amount = (_maxCount + 1) / 2;
        Show();
    }

    public void IncreaseValue() => Change(1);
    public void DecreaseValue() => Change(-1);

    /// <summary>So many at once, as far as there are any.</summary>
    public void Change(int by)
    {
        // Math.Max keeps the upper bound at 1 or more, because Math.Clamp throws if it lies below
        // the lower one. With 7 in stock and 4 chosen, a step of 8 ends at 7.
        _amount = Math.Clamp(_amount + by, 1, Math.Max(1, _maxCount));
        Show();
    }

    public void SellItem()
    {
        // Null means that no sale came about: no sound, no coins, and the popup stays open.
        if (_goodsSale.Sell(Info, _amount) is not { } coins) return;
        _soundManager.PlaySoundIfExists(MomentSounds.SaleSound);
        _flyingRewards.Fly([coins], SellButton.Transform.Position);
        ClosePopup();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        OnTap(DecreaseButton, DecreaseValue);
        OnTap(IncreaseButton, IncreaseValue);
        SellButton.Clicked.Add(SellItem);
    }

    private static void OnTap(VelButton button, Action step)
    {
        var hold = button.Object.Get<InventorySellItemHoldHandler>();
        button.Clicked.Add(() =>
        {
            // The click that ends a hold must not add a step to those already counted. Without a
            // handler, hold is null and the click counts.
            if (hold?.HasJustCounted != true) step();
        });
    }

    private void Show()
    {
        ItemAmountText.Text = _amount.ToString(CultureInfo.InvariantCulture);
        CoinAmountText.Text = string.Create(CultureInfo.InvariantCulture, $"+{_amount * itemPrice}");
        DecreaseButton.Interactable = _amount > 1;
        IncreaseButton.Interactable = _amount < _maxCount;
    }
}
