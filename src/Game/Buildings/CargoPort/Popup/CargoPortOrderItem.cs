/*
 * Two kinds of barrel for the port window: one waits for goods, the other holds a reward. Init
 * ties a barrel to its port, slot and order, sets its place and icon, wires the click and ends
 * with a Refresh. From then on Refresh redraws it from the state of the order, which is read anew
 * each time. The first kind does so on signals about orders and inventory, the second after its
 * own click.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Buildings.CargoPort.Popup;

/// <summary>A barrel on the quay: open while it waits for goods, closed when it is full.</summary>
public sealed class CargoPortOrderItem : Component
{
    private static readonly Color Enough = Color.FromHex("#b8f08a");
    private static readonly Color Lacking = Color.FromHex("#ffb09c");

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    private CargoPortModel _cargoPortModel = null!; // these three are set by Init
    private CargoVehicleSlotModel _slotModel = null!;
    private CargoVehicleOrderModel _orderModel = null!;

    // Set by the template.
    public Image Barrel { get; set; } = null!;
    public VelButton Item { get; set; } = null!;
    public Image Icon { get; set; } = null!;
    public Image OrderCompletedState { get; set; } = null!;
    public Image Plate { get; set; } = null!;
    public Label AmountText { get; set; } = null!;

    /// <summary>From the left.</summary>
    public int Place { get; private set; }

    public CargoPortModel GetCargoPortModel() => _cargoPortModel;
    public CargoVehicleSlotModel GetSlotModel() => _slotModel;
    public CargoVehicleOrderModel GetOrderModel() => _orderModel;

    /// <summary>
    /// To be called once for each barrel: a second call would add another click handler and two
    /// more listeners, so one click would run onClick twice. The order needs at least one
    /// requirement, as the icon and the amount come from the first.
    /// </summary>
    public void Init(CargoPortModel port, CargoVehicleSlotModel slot, CargoVehicleOrderModel order, int place, Action onClick)
    {
        (_cargoPortModel, _slotModel, _orderModel, Place) = (port, slot, order, place);
        this.Rect().AnchoredPosition = CargoPortTemplates.PlaceOf(place);
        _inventoryInfoProvider.SetIcon(Icon, order.Requirements[0]);
        Item.Clicked.Add(onClick);
        Listen<CargoPortOrderCompletedSignal>(signal =>
        {
            // Only the barrel of this order jumps, but the others refresh too: goods that went
            // into one may now be lacking for the next.
            if (signal.OrderModel == _orderModel) Barrel.Transform.PunchPosition(new(0, 26, 0), 0.5f, 4).On(this);
            Refresh();
        });
        Listen<DelayedInventoryUpdatedSignal>(_ => Refresh());
        Refresh();
    }

    public void Refresh()
    {
        var requirement = _orderModel.Requirements[0];
        var held = _inventoryManager.GetValue(requirement.Type, requirement.SubType);
        // Only Completed counts as loaded. An order that is OrderReady still shows an open barrel
        // with its amounts, since the player has yet to load it.
        var isLoaded = _orderModel.OrderState == CargoOrderState.Completed;
        Barrel.Sprite = Pictures.Ui(isLoaded ? "barrel-closed" : "barrel-open");
        OrderCompletedState.Object.SetActive(isLoaded);
        Plate.Object.SetActive(!isLoaded);
        // The exact amount is enough: 8 held of 8 takes the colour Enough, 7 of 8 takes Lacking.
        AmountText.Text = HeldText.Of(held, requirement.Value, held >= requirement.Value ? Enough : Lacking);
    }
}

/// <summary>A barrel that has come back with something in it.</summary>
public sealed class CargoPortRewardItem : Component
{
    [Inject] private readonly ICargoPortManager _cargoPortManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    private CargoPortModel _cargoPortModel = null!; // these three are set by Init
    private CargoVehicleSlotModel _slotModel = null!;
    private CargoVehicleOrderModel _orderModel = null!;

    // Set by the template.
    public Image Barrel { get; set; } = null!;
    public Glow RewardReadyState { get; set; } = null!;
    public VelButton Item { get; set; } = null!;
    public Image Icon { get; set; } = null!;
    public Label AmountText { get; set; } = null!;

    public CargoPortModel GetCargoPortModel() => _cargoPortModel;
    public CargoVehicleSlotModel GetSlotModel() => _slotModel;
    public CargoVehicleOrderModel GetOrderModel() => _orderModel;

    /// <summary>
    /// To be called once as well: with a second handler on the button, one click would ask for the
    /// same reward twice.
    /// </summary>
    public void Init(CargoPortModel port, CargoVehicleSlotModel slot, CargoVehicleOrderModel order, int place, Action onItemClick)
    {
        (_cargoPortModel, _slotModel, _orderModel) = (port, slot, order);
        this.Rect().AnchoredPosition = CargoPortTemplates.PlaceOf(place);
        // An order without rewards leaves the icon and the amount as the template set them.
        if (Reward is { } reward)
        {
            _inventoryInfoProvider.SetIcon(Icon, reward);
            AmountText.Text = reward.Value.ToString(CultureInfo.InvariantCulture);
        }

        Item.Clicked.Add(() =>
        {
            onItemClick();
            _cargoPortManager.ClaimReward(port, slot, order, Item.Transform);
            // Claiming may set off signals that remove this barrel before the call returns, for
            // instance when its ship is laid out anew. Refresh would then reach for parts that are
            // gone.
            if (this.IsAlive()) Refresh();
        });
        Refresh();
    }

    public void Refresh()
    {
        var isTaken = _orderModel.OrderState == CargoOrderState.RewardClaimed;
        RewardReadyState.Object.SetActive(!isTaken);
        AmountText.Object.SetActive(!isTaken);
        // The look of an empty barrel is put on here and never taken back, so a barrel cannot be
        // used again for another order after its reward was claimed.
        if (!isTaken) return;
        Barrel.Sprite = Pictures.Ui("barrel-open");
        Barrel.Color = Color.White.WithAlpha(0.75f);
        Icon.Sprite = Pictures.Icon("check");
    }

    /// <summary>Goods say more than the experience that comes with them.</summary>
    private ExchangeData? Reward =>
        _orderModel.Rewards.Find(reward => reward.Type == ExchangeType.ResourceItem) ?? _orderModel.Rewards.FirstOrDefault();
}
