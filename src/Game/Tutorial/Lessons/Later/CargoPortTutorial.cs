/*
 * Leads the player through one berth of the cargo port while quest 289 is open. GuidedLesson asks
 * Next again and again, and Next works out the step afresh from the berth's state and the open
 * window, so no progress is stored here. CanGoOn first refuses a step that the player can't pay
 * for; then one method for each state picks what to press.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons.Later;

/// <summary>Buy the first ship, fill her barrels, and see what she brings. Whoever wants offers calls her back for nothing.</summary>
public sealed class CargoPortTutorial() : GuidedLesson(nameof(CargoPortTutorial), QUEST_ID), ICargoPortLesson
{
    private const int QUEST_ID = 289;
    private const string TRANSLATION_KEY_INFO = "tutorial.step.cargo.info";
    private const string TRANSLATION_KEY_BUY_SHIP = "tutorial.step.cargo.buy";
    private const string TRANSLATION_KEY_FILLBARREL_FIRST = "tutorial.step.cargo.fillbarrel.first";
    private const string TRANSLATION_KEY_FILLBARREL_SECOND = "tutorial.step.cargo.fillbarrel.second";
    private const string TRANSLATION_KEY_SPEEDUP = "tutorial.step.cargo.speedup";
    private const string TRANSLATION_KEY_REWARDS = "tutorial.step.cargo.rewards";

    [Inject] private readonly ICargoPortManager _cargoPortManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    /// <summary>
    /// Next looks at this berth alone, so ships in other berths neither start the lesson nor move
    /// it on.
    /// </summary>
    public int ShipSlotId => 0;

    protected override Prompt? Next()
    {
        if (Quest == null || Find(MapItemType.CargoPortBuilding) is not { } building || IsRuin(building)) return null;
        var port = _cargoPortManager.GetCargoPortModel(building.Definition.MapIndex, building.Definition.Id!);
        var slot = port?.Slots.Find(berth => berth.SlotId == ShipSlotId);
        // A port without a model may still be tapped. With a model, the berth must exist and its
        // next step be affordable, or the lesson would point at something out of reach.
        if (port != null && (slot == null || !CanGoOn(port, slot))) return null;
        if (Window<CargoPortPopup>() is not { } window) return Say(Prompt.Tap(building), TRANSLATION_KEY_INFO);
        if (slot == null || window.GetVehicles().FirstOrDefault(ship => ship.SlotModel == slot) is not { } ship) return null;
        // Waiting is not the same as null here: on null, Lead ends the lesson once it has waited
        // in vain.
        if (ship.IsSailing) return Prompt.Wait(window);
        return slot.State switch
        {
            CargoVehicleState.BuyEnabled => BuyShipTutorial(window, ship),
            CargoVehicleState.Filling => FillBarrelTutorial(window, ship),
            CargoVehicleState.Gone => SpeedUpTutorial(window, ship),
            CargoVehicleState.ReadyToCollect => CollectRewardTutorial(window, ship),
            _ => null,
        };
    }

    /// <summary>
    /// Reached when the lesson is over, or when it steps aside for a new level with its quest done.
    /// Giving up doesn't come through here, so it isn't logged as complete.
    /// </summary>
    protected override void OnLearned() => LogManager.LogAction(LogConstants.CARGO_TUTORIAL_COMPLETE, 0);

    /// <summary>The player has what the next step costs.</summary>
    private bool CanGoOn(CargoPortModel port, CargoVehicleSlotModel slot) => slot.State switch
    {
        CargoVehicleState.LevelLocked => false,
        CargoVehicleState.BuyEnabled =>
            _inventoryManager.GetValue(ExchangeType.Score, ScoreType.Coin) >= _cargoPortManager.GetCargoVehiclePrice(port, slot),
        CargoVehicleState.Filling => FindActiveBarrel(slot) is not { } barrel || _cargoPortManager.IsReadyToComplete(barrel),
        CargoVehicleState.Gone => _gemOffers.AreOn, // or she comes back in her own time
        _ => true,
    };

    private static Prompt BuyShipTutorial(CargoPortPopup window, CargoPortVehicleItem ship) =>
        Press(window, ship.BlueprintBuyButton, TRANSLATION_KEY_BUY_SHIP);

    /// <summary>
    /// Each barrel takes two presses: the barrel, then the load button in its bubble. A bubble that
    /// belongs to another order doesn't count, and the active barrel is marked instead.
    /// </summary>
    private static Prompt FillBarrelTutorial(CargoPortPopup window, CargoPortVehicleItem ship)
    {
        var barrel = FindActiveBarrel(ship.SlotModel);
        var text = IsFirstFillCompleted(ship.SlotModel) ? TRANSLATION_KEY_FILLBARREL_SECOND : TRANSLATION_KEY_FILLBARREL_FIRST;
        return window.LoadItemsBubbleBubble is { Object.ActiveInHierarchy: true } bubble && bubble.Order == barrel
            ? Press(window, bubble.LoadButton, text)
            : Press(window, ship.GetOrderItems().FirstOrDefault(item => item.GetOrderModel() == barrel)?.Item, text);
    }

    private static Prompt SpeedUpTutorial(CargoPortPopup window, CargoPortVehicleItem ship) =>
        Press(window, ship.SkipTimeButton, TRANSLATION_KEY_SPEEDUP);

    private static Prompt CollectRewardTutorial(CargoPortPopup window, CargoPortVehicleItem ship)
    {
        // Each claimed reward drops out of this search, so the next look marks the one after it.
        // With none left, Press gets null and waits.
        var reward = ship.GetRewardItems().FirstOrDefault(item => item.GetOrderModel().OrderState != CargoOrderState.RewardClaimed);
        return Press(window, reward?.Item, TRANSLATION_KEY_REWARDS);
    }

    /// <summary>
    /// With barrels A and B, the active one is A at first, which gives false; once A is completed
    /// it is B, which gives true. Orders without requirements are passed over, so if A has none
    /// this is true from the start.
    /// </summary>
    private static bool IsFirstFillCompleted(CargoVehicleSlotModel slot) => FindActiveBarrel(slot) != slot.Orders.FirstOrDefault();

    /// <summary>
    /// Null when nothing is left to fill. CanGoOn lets that pass, so the lesson isn't dropped
    /// before the ship's state changes.
    /// </summary>
    private static CargoVehicleOrderModel? FindActiveBarrel(CargoVehicleSlotModel slot) =>
        slot.Orders.Find(order => order.Requirements.Count > 0 && order.OrderState != CargoOrderState.Completed);

    /// <summary>
    /// A missing or hidden control becomes a wait in the same window, so callers may pass null.
    /// </summary>
    private static Prompt Press(CargoPortPopup window, Component? control, string text) =>
        control?.Object.ActiveInHierarchy == true ? Say(Prompt.Press(control), text) : Prompt.Wait(window);

    private static Prompt Say(Prompt prompt, string text) => prompt.Says(BubbleCharacter.Bram, text);
}
