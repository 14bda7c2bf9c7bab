using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons.Later;

/// <summary>Buy the first ship, fill her barrels, and see what she brings. Whoever wants offers calls her back for nothing.</summary>
public sealed class CargoPortTutorial() : GuidedLesson(nameof(CargoPortTutorial), 289), ICargoPortLesson
{
    private const string Texts = "tutorial.step.cargo.";

    [Inject] private readonly ICargoPortManager _cargoPortManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    public int ShipSlotId => 0;

    protected override Prompt? Next()
    {
        if (Quest == null || Find(MapItemType.CargoPortBuilding) is not { } building || IsRuin(building)) return null;
        var port = _cargoPortManager.GetCargoPortModel(building.Definition.MapIndex, building.Definition.Id!);
        var slot = port?.Slots.Find(berth => berth.SlotId == ShipSlotId);
        if (port != null && (slot == null || !CanGoOn(port, slot))) return null;
        if (Window<CargoPortPopup>() is not { } window) return Say(Prompt.Tap(building), "info");
        if (slot == null || window.GetVehicles().FirstOrDefault(ship => ship.SlotModel == slot) is not { } ship) return null;
        if (ship.IsSailing) return Prompt.Wait(window);
        return slot.State switch
        {
            CargoVehicleState.BuyEnabled => Press(window, ship.BlueprintBuyButton, "buy"),
            CargoVehicleState.Filling => Load(window, ship),
            CargoVehicleState.Gone => Press(window, ship.SkipTimeButton, "speedup"),
            CargoVehicleState.ReadyToCollect => Press(
                window, ship.GetRewardItems().FirstOrDefault(item => item.GetOrderModel().OrderState != CargoOrderState.RewardClaimed)
                    ?.Item, "rewards"),
            _ => null,
        };
    }

    protected override void OnLearned() => LogManager.LogAction(LogConstants.CARGO_TUTORIAL_COMPLETE, 0);

    /// <summary>The player has what the next step costs.</summary>
    private bool CanGoOn(CargoPortModel port, CargoVehicleSlotModel slot) => slot.State switch
    {
        CargoVehicleState.LevelLocked => false,
        CargoVehicleState.BuyEnabled =>
            _inventoryManager.GetValue(ExchangeType.Score, ScoreType.Coin) >= _cargoPortManager.GetCargoVehiclePrice(port, slot),
        CargoVehicleState.Filling => NextBarrel(slot) is not { } barrel || _cargoPortManager.IsReadyToComplete(barrel),
        CargoVehicleState.Gone => _gemOffers.AreOn, // or she comes back in her own time
        _ => true,
    };

    private Prompt Load(CargoPortPopup window, CargoPortVehicleItem ship)
    {
        var barrel = NextBarrel(ship.SlotModel);
        var text = barrel == ship.SlotModel.Orders.FirstOrDefault() ? "fillbarrel.first" : "fillbarrel.second";
        return window.LoadItemsBubbleBubble is { Object.ActiveInHierarchy: true } bubble && bubble.Order == barrel
            ? Press(window, bubble.LoadButton, text)
            : Press(window, ship.GetOrderItems().FirstOrDefault(item => item.GetOrderModel() == barrel)?.Item, text);
    }

    private static CargoVehicleOrderModel? NextBarrel(CargoVehicleSlotModel slot) =>
        slot.Orders.Find(order => order.Requirements.Count > 0 && order.OrderState != CargoOrderState.Completed);

    private static Prompt Press(CargoPortPopup window, Component? control, string text) =>
        control?.Object.ActiveInHierarchy == true ? Say(Prompt.Press(control), text) : Prompt.Wait(window);

    private static Prompt Say(Prompt prompt, string text) => prompt.Says(BubbleCharacter.Bram, Texts + text);
}
