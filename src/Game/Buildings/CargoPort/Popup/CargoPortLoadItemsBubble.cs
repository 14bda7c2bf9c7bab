/*
 * Shows what one barrel asks for and lets the player load it, or buy what is missing for gems.
 * RefreshData takes ship and order from the barrel and must come before OpenPopup, as the buttons
 * act on them. Refresh works out the price and the state of both buttons, and runs again when the
 * inventory changes while the bubble is open. Buying ends in the same step as loading: the order
 * is completed and the bubble closes.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.CargoPort.Popup;

/// <summary>What goes into the barrel that was touched, and the deed: load it, or buy the rest.</summary>
public sealed class CargoPortLoadItemsBubble : Component
{
    /// <summary>From this barrel on it opens at the left.</summary>
    private const int FirstPlaceAtRight = 4;
    private const float Seconds = 0.15f;

    [Inject] private readonly ICargoPortManager _cargoPortManager = null!;
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ClickBeside _clickBeside = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private CargoPortVehicleItem _ship = null!; // set by RefreshData, as the order is

    // Set by the template.
    public Button BackgroundBlocker { get; set; } = null!;
    public RectTransform AnimatedObject { get; set; } = null!;
    public Image LeftArrow { get; set; } = null!;
    public Image RightArrow { get; set; } = null!;
    public Label ItemName { get; set; } = null!;
    public Label XpInfo { get; set; } = null!;
    public RequiredItem MissingItem { get; set; } = null!;
    public VelButton LoadButton { get; set; } = null!;
    public GemButton BuyButton { get; set; } = null!;

    public CargoVehicleOrderModel Order { get; private set; } = null!;

    public void RefreshData(CargoPortOrderItem barrel)
    {
        (_ship, Order) = (barrel.Object.GetAbove<CargoPortVehicleItem>()!, barrel.GetOrderModel());
        // Name, icon and price come from the first requirement, so an order must have at least
        // one.
        var requirement = Order.Requirements[0];
        MissingItem.Init(requirement, () => _popupManager.Hide<CargoPortPopup>(), true, true);
        ItemName.Text = _goodsNames.Of(requirement);
        // An order without a Score reward shows +0.
        var experience = Order.Rewards.Find(reward => reward.Type == ExchangeType.Score)?.Value ?? 0;
        XpInfo.Text = string.Create(CultureInfo.InvariantCulture, $"+{experience}");
        Refresh();
        Place(barrel);
    }

    public void Refresh()
    {
        var price = _cargoPortManager.GetMissingRequirementGemAmount(Order.Requirements[0]);
        BuyButton.Goods = _requiredAmountChecker.GetMissingRequirements(Order.Requirements);
        BuyButton.Refresh(price);
        // A price of 0 means that nothing has to be bought, so only the load button is left.
        BuyButton.Show(price > 0);
        LoadButton.Interactable = _cargoPortManager.IsReadyToComplete(Order);
        MissingItem.Refresh();
    }

    public void OpenPopup()
    {
        Object.SetActive(true);
        AnimatedObject.LocalScale = new(0.4f);
        AnimatedObject.ScaleTo(1, Seconds).Eased(Ease.OutBack).On(AnimatedObject);
    }

    public void ClosePopup()
    {
        // The popup also calls this when no bubble is open, for instance on a click on a full
        // barrel. Without the check, the closed signal would go out for a bubble that was never
        // opened.
        if (!Object.ActiveSelf) return;
        Tween.Kill(AnimatedObject);
        Object.SetActive(false);
        _signalBus.Fire(new CargoPortPopupLoadBubbleClosedSignal());
    }

    public void BuyMissingItems()
    {
        // Without a price from Ask, or with false from BuyMissingIngredients, nothing is loaded
        // and the bubble stays open. The price is handed on as a loss: 12 gems go in as -12.
        if (_gemPurse.Ask(BuyButton.Price, BankPopupShowSource.CargoPortHud) is not { } price
            || !_cargoPortManager.BuyMissingIngredients(Order, -price.Value)) return;
        // Starts at the buy button, and so before the next call closes the bubble around it.
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(BuyButton.Transform.Position, new(price));
        OnLoadButtonClick();
    }

    protected override void OnCreate()
    {
        // The barrel is looked up at each click, since the order changes with every RefreshData.
        BackgroundBlocker.Clicked.Add(() => _clickBeside.Leave(BackgroundBlocker, ClosePopup, FindBarrel()));
        LoadButton.Clicked.Add(OnLoadButtonClick);
        BuyButton.Init(0, BuyMissingItems, GemSpendReasonType.BuyWithGem);
        Listen<InventoryUpdatedSignal>(() => // the delayed one would leave the price for goods that are there by now
        {
            // A closed bubble needs no new price: RefreshData calls Refresh before it is shown
            // again.
            if (Object.ActiveSelf) Refresh();
        });
    }

    private void OnLoadButtonClick()
    {
        // Gets the button's Transform, so it runs while the bubble is still on screen.
        _cargoPortManager.CompleteOrder(_ship.CargoPortModel, _ship.SlotModel, Order, LoadButton.Transform);
        ClosePopup();
    }

    /// <summary>Not always the one that was clicked: barrels are set down anew when their ship has arrived.</summary>
    private Button? FindBarrel() => _ship.GetOrderItems().FirstOrDefault(barrel => barrel.GetOrderModel() == Order)?.Item;

    private void Place(CargoPortOrderItem barrel)
    {
        var isAtLeft = barrel.Place >= FirstPlaceAtRight;
        // The pivot sits on the side of the barrel, so the bubble grows away from it: place 3
        // gives pivot 0 and an offset of 82, place 4 gives pivot 1 and -82.
        AnimatedObject.Pivot = new(isAtLeft ? 1 : 0, 0.5f);
        var place = CargoPortTemplates.PlaceOf(barrel.Place);
        // Negative because rows go downwards: a ship in row 1 has her bubble one RowHeight lower
        // than a ship in row 0.
        var top = -_ship.Row * CargoPortTemplates.RowHeight;
        AnimatedObject.AnchoredPosition = new(place.X + (isAtLeft ? -82 : 82), top + place.Y - 14);
        LeftArrow.Object.SetActive(!isAtLeft);
        RightArrow.Object.SetActive(isAtLeft);
    }
}
