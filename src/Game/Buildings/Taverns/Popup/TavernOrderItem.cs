/*
 * Shows one guest's order as a card in TavernOrdersArea, which creates it, numbers it and
 * remembers which card is selected. A click goes through Select to the area, which deselects the
 * former card. The card listens to the inventory for its check mark and to its own slot for the
 * moment it opens again. Init must come first, since almost everything reads the slot and the
 * tavern.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Taverns.Popup;

/// <summary>The card of a guest: what they want, and whether all of it is there.</summary>
public sealed class TavernOrderItem : Component
{
    public const string FoodBundle = DynamicSpriteBundleNames.TAVERN_FOOD_IMAGES_BUNDLENAME;

    [Inject] private readonly ITavernManager _tavernManager = null!;
    [Inject] private readonly DynamicSpriteProvider _sprites = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private TavernOrdersArea _area = null!; // both are set by Init
    private MapItemDefinition _definition = null!;
    private int _orderNumber;

    public TavernSlotModel SlotModel { get; private set; } = null!;

    // Set by the template.
    public Image Ground { get; set; } = null!;
    public VelButton SelectButton { get; set; } = null!;
    public Image OrderImage { get; set; } = null!;
    public Image CheckMarkImage { get; set; } = null!;

    public int OldOrderNumber { get; private set; }

    /// <summary>Its place in the list.</summary>
    public int OrderNumber
    {
        get => _orderNumber;
        // The right side is read before anything is written: a card at 0 that is set to 3 ends
        // with OldOrderNumber 0 and OrderNumber 3. The area compares the two to see whether a
        // served card has to jump.
        set => (OldOrderNumber, _orderNumber) = (_orderNumber, value);
    }

    public float RemainingCooldown => _tavernManager.GetTavernSlotRemainingCooldown(_definition.MapIndex, _definition.Id!, SlotModel.Id);

    public void Init(TavernOrdersArea area, MapItemDefinition definition, TavernSlotModel slot)
    {
        (_area, _definition, SlotModel) = (area, definition, slot);
        SelectButton.Clicked.Add(Select);
        Listen<DelayedInventoryUpdatedSignal>(_ => UpdateCheckmarkVisibility());
        Listen<TavernSlotOpenedWithTimeSignal>(signal =>
        {
            // Each card hears this signal for other slots too, and answers only for its own.
            if (signal.SlotId != SlotModel.Id) return;
            Refresh();
            // With all pots in cooldown nothing is selected, so the area is asked to choose again;
            // a choice already made is left alone.
            if (_area.CurrentSelectedOrderItem == null) _area.SelectFirstOrder();
        });
        Refresh();
    }

    public void SetInteractable(bool on) => SelectButton.Interactable = on;

    public void Refresh()
    {
        var food = SlotModel.FoodType;
        _sprites.GetSprite(FoodBundle, food, picture =>
        {
            // The slot may bear another dish by the time the picture arrives, so the food asked
            // for is compared with the present one.
            if (this.IsAlive() && SlotModel.FoodType == food) OrderImage.Sprite = picture;
        });
        UpdateCheckmarkVisibility();
    }

    public void UpdateCheckmarkVisibility() =>
        CheckMarkImage.Object.SetActive(_tavernManager.IsIngredientsEnoughForOrder(_definition, SlotModel.Id));

    public void Select()
    {
        _signalBus.Fire(new TavernOrderItemSelectedSignal(this));
        Ground.Sprite = Pictures.Ui("card-chosen");
        // The area ignores a card that is already selected, so a second click on it doesn't
        // deselect it.
        _area.UpdateSelectedItemData(this);
    }

    public void Deselect() => Ground.Sprite = Pictures.Ui("card");

    /// <summary>In its place, without any movement.</summary>
    public void Rest()
    {
        // A tween still running would carry the card away from the place set below.
        StopAnimations();
        this.Rect().AnchoredPosition = TavernOrdersArea.GetAnchoredPosOfOrderItem(OrderNumber);
        (Transform.LocalScale, Transform.LocalEulerAngles) = (Vector3.One, Vector3.Zero);
        // With both numbers equal, no move is left over from before.
        OldOrderNumber = OrderNumber;
    }

    public void StopAnimations()
    {
        // The slide runs on the card, the growing and tilting of a jump on its Transform, so both
        // have to be stopped.
        Tween.Kill(this);
        Tween.Kill(Transform);
    }
}
