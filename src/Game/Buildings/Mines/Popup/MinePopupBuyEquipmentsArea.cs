/*
 * Sells one piece of the chosen tool for gems and sends it straight into the mine. Init ties the
 * button to its handler once; Show runs for each choice and stores the tool and its price, which
 * the handler reads on a click. So Init and Show must both have run before the button can be used.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Mines.Popup;

/// <summary>The player has none of the chosen tool: where it comes from, or one for gems.</summary>
public sealed class MinePopupBuyEquipmentsArea : Component
{
    [Inject] private readonly IMineManager _mineManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    private MinePopup _popup = null!; // both are set by Init and Show
    private MineEquipmentInfo _equipment = null!;

    public LackSlipParts Slip { get; set; } = null!; // set by the template

    public void Init(MinePopup popup)
    {
        _popup = popup;
        Slip.GemButton.Init(0, OnBuyButtonClick, GemSpendReasonType.BuyInsufficientResources);
    }

    public void Show(MineSelectItem tool)
    {
        _equipment = tool.GetMineEquipmentInfo();
        _inventoryInfoProvider.SetIcon(Slip.IngredientImage, _equipment.Type);
        var price = _mineManager.GetMissingEquipmentGemValue(_equipment);
        // The offer needs a price above zero and a tool whose level is reached: a price of 5 on a
        // locked tool still leaves the button hidden.
        Slip.GemButton.Show(price > 0 && !tool.IsLevelLocked);
        Slip.CloseGap();
        Slip.GemButton.Goods = [new(ExchangeType.ResourceItem, _equipment.Type, 1)];
        Slip.GemButton.Refresh(price);
    }

    /// <summary>The tool goes into the mine at once.</summary>
    private void OnBuyButtonClick()
    {
        var place = Slip.GemButton.Transform.Position;
        // The purchase is tried only if the purse gives a price. If either step refuses, the
        // method ends before the gems fly and before mining starts.
        if (_gemPurse.Ask(Slip.GemButton.Price, BankPopupShowSource.MineFillEquipment) is not { } price
            || !_mineManager.BuyMissingEquipmentInfo(_equipment, _popup.MapItem.Definition, -price.Value)) return;
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(place, new(price));
        _mineManager.TryStartMining(_popup.MapItem.Definition, _equipment, out _);
    }
}
