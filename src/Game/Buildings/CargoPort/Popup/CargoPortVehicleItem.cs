/*
 * Shows one slot of the port and runs the sailing of its ship. Init binds the item to its models
 * and must come before anything else; from then on Refresh rebuilds the whole view from
 * SlotModel.State, which lives outside this class. Taps and signals lead to the manager, to an
 * animation or to Refresh. While a ship sails, IsSailing holds Refresh back, and the end of the
 * voyage makes up for it. The slots of the other quays matter too: they decide whether this ship
 * may be bought and who draws the mist.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Buildings.CargoPort.Popup;

/// <summary>One quay: a plan of the ship that may be bought, her barrels, or the time until she is back.</summary>
public sealed class CargoPortVehicleItem : Component
{
    private const float SailSeconds = 1.6f;
    /// <summary>
    /// Left of the sea's edge at 0, where a ship sets out from when she comes and ends when she
    /// goes.
    /// </summary>
    private const float FarX = -160;
    /// <summary>
    /// The clock is 330 wide, so 25 are left on either side of it.
    /// </summary>
    private const float PlateWithoutButton = 380;

    [Inject] private readonly ICargoPortManager _cargoPortManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly List<CargoPortOrderItem> _orderItems = [];
    private readonly List<CargoPortRewardItem> _rewardItems = [];
    private CargoPortPopup _popup = null!; // set by Init, as the models are
    /// <summary>
    /// The latest voyage, kept so that a new one can stop it.
    /// </summary>
    private Tweener? _sail;

    public CargoPortModel CargoPortModel { get; private set; } = null!;
    public CargoVehicleSlotModel SlotModel { get; private set; } = null!;

    /// <summary>She comes or goes. Until that is over, <see cref="Refresh"/> waits.</summary>
    public bool IsSailing { get; private set; }

    /// <summary>From above.</summary>
    public int Row { get; private set; }

    // Set by the template.
    public Image Ship { get; set; } = null!;
    public Glow Light { get; set; } = null!;
    public RectTransform LevelLockArea { get; set; } = null!;
    public SceneObject Mist { get; set; } = null!;
    public Image LevelLockWords { get; set; } = null!;
    public Label LevelLockText { get; set; } = null!;
    public RectTransform BuyShipState { get; set; } = null!;
    public LocalizedLabelUI BlueprintText { get; set; } = null!;
    public VelButton BlueprintBuyButton { get; set; } = null!;
    public RectTransform OrderItemRoot { get; set; } = null!;
    public RectTransform WaitingShipState { get; set; } = null!;
    public ClockParts WaitingTime { get; set; } = null!;
    public GemButton SkipTimeButton { get; set; } = null!;
    public VelButton InfoButton { get; set; } = null!;

    /// <summary>
    /// These are the live lists. Refresh destroys the barrels and refills the lists, so don't keep
    /// an item across a Refresh, nor cause one while looping over them.
    /// </summary>
    public IReadOnlyList<CargoPortOrderItem> GetOrderItems() => _orderItems;
    public IReadOnlyList<CargoPortRewardItem> GetRewardItems() => _rewardItems;

    /// <summary>
    /// To be called once for each item, since another call would add the handlers and listeners
    /// again.
    /// </summary>
    public void Init(CargoPortPopup popup, CargoPortModel port, CargoVehicleSlotModel slot, int row)
    {
        (_popup, CargoPortModel, SlotModel, Row) = (popup, port, slot, row);
        this.At(Align.UpperLeft, 0, -row * CargoPortTemplates.RowHeight);
        InfoButton.Clicked.Add(() => _popup.OnInfoButtonClicked(this));
        BlueprintBuyButton.Clicked.Add(Buy);
        // Every quay hears the signals of all ships, so each compares the slot with its own.
        Listen<CargoVehicleAllOrdersCompletedSignal>(signal =>
        {
            if (signal.CargoVehicleSlotModel == SlotModel) PlayShipGoingAnimation();
        });
        Listen<CargoVehicleAllRewardsClaimedSignal>(signal =>
        {
            if (signal.CargoVehicleSlotModel == SlotModel) PlayAllRewardsClaimedAnimation();
        });
        Listen<CargoPortBerthsOpenedSignal>(RefreshOffer);
        Listen<InventoryUpdatedSignal>(signal =>
        {
            if (signal.Type == ExchangeType.Score) RefreshOffer(); // coins may come while one looks
        });
        // Places the fog before Refresh decides whether it is seen.
        LayMist();
        Refresh();
    }

    /// <summary>
    /// Can be called at any time and as often as needed: it sets every state part on or off and
    /// makes the barrels anew, so nothing depends on what was shown before.
    /// </summary>
    public void Refresh()
    {
        // A refresh now would put the ship back at her place and clear the barrels in mid-voyage.
        // Sail calls Refresh when she has arrived, so a change of state in the meantime isn't
        // lost.
        if (IsSailing) return;
        var state = SlotModel.State;
        var waitsForOther = WaitsForOther(SlotModel);
        // Needed for every state, because the fog of this row also depends on the row above.
        ShowMist(waitsForOther);
        BuyShipState.Object.SetActive(state == CargoVehicleState.BuyEnabled && !waitsForOther);
        WaitingShipState.Object.SetActive(state == CargoVehicleState.Gone);
        InfoButton.Object.SetActive(SlotModel.IsVehiclePurchased);
        Light.Object.SetActive(state == CargoVehicleState.ReadyToCollect);
        ShowShip(state);
        ClearBarrels();
        switch (state)
        {
            case CargoVehicleState.LevelLocked:
                var level = _cargoPortManager.GetLevelLimit(CargoPortModel, SlotModel).ToString(CultureInfo.InvariantCulture);
                LevelLockText.Text = _localizationManager.GetLocalizedString("cargoportmerchant.ship.levelrequirement", "level", level);
                break;
            // Has to stand before the plain case, which would otherwise offer a ship that can't be
            // bought yet.
            case CargoVehicleState.BuyEnabled when waitsForOther:
                LevelLockText.Text = _localizationManager.GetLocalizedString("port.ship.later");
                break;
            case CargoVehicleState.BuyEnabled:
                var price = _cargoPortManager.GetCargoVehiclePrice(CargoPortModel, SlotModel);
                // A price of 0 reads as free, not as a number.
                var text = price == 0
                    ? _localizationManager.GetLocalizedString("gembutton.free")
                    : _localizationManager.GetLocalizedNumber(price);
                _coinShortage.Label(BlueprintBuyButton, text, price);
                BlueprintText.SetLocalizationTextKey(
                    _coinShortage.IsShort(price) ? "port.ship.price" : "port.ship.add", "price", text); // else the button says it
                break;
            case CargoVehicleState.Gone:
                ShowWaiting();
                break;
            case CargoVehicleState.Filling:
                FillBarrels();
                break;
            case CargoVehicleState.ReadyToCollect:
                ShowRewards();
                break;
        }
    }

    public void PlayShipComingAnimation()
    {
        _signalBus.Fire(new CargoPortVehicleComingAnimationStartSignal());
        // Must come before Sail, which sets IsSailing and so shuts Refresh out. It also puts the
        // ship at full size and at the height that Sail then keeps.
        Refresh();
        Sail(FarX, CargoPortTemplates.ShipX, Ease.OutQuad, OnShipComingAnimationEndEvent);
    }

    /// <summary>
    /// Doesn't refresh first, so the barrels stay in view while she leaves; the Refresh at the end
    /// of Sail shows the new state.
    /// </summary>
    public void PlayShipGoingAnimation() => Sail(CargoPortTemplates.ShipX, FarX, Ease.InQuad, OnShipGoingAnimationEndEvent);

    public void PlayAllRewardsClaimedAnimation()
    {
        Ship.Transform.Punch(new(0.08f, -0.08f, 0), 0.5f, 4).On(this);
        Refresh();
    }

    private void OnShipComingAnimationEndEvent() => _signalBus.Fire(new CargoPortVehicleComingAnimationEndSignal());
    private void OnShipGoingAnimationEndEvent() => _signalBus.Fire(new CargoPortVehicleGoingAnimationEndSignal());

    /// <summary>Over all quays from here on, but not over the frame.</summary>
    private void LayMist()
    {
        // With 3 slots, row 1 covers 2 quays: it starts at y = -248 and is 2 * 248 - 5 = 491 high,
        // which ends just above the lower frame.
        var quays = CargoPortModel.Slots.Count - Row;
        // In the row itself the fog would lie under the rows that are added later. MistRoot lies
        // over all of them.
        LevelLockArea.SetParent(_popup.MistRoot, keepWorld: false);
        LevelLockArea.At(Align.UpperLeft, CargoPortTemplates.SeaFrame, -Row * CargoPortTemplates.RowHeight);
        LevelLockArea.SizeDelta =
            LevelLockArea.SizeDelta with { Y = (quays * CargoPortTemplates.RowHeight) - CargoPortTemplates.SeaFrame };
    }

    /// <summary>
    /// Coins and newly opened berths only change the offer of a ship that isn't bought. The others
    /// are left alone, so their barrels aren't rebuilt at each change of the inventory.
    /// </summary>
    private void RefreshOffer()
    {
        if (!SlotModel.IsVehiclePurchased) Refresh();
    }

    /// <summary>
    /// Moves the ship along x only; her height is read once at the start.
    /// </summary>
    private void Sail(float from, float to, Ease ease, Action atEnd)
    {
        _sail?.Kill(); // whoever loads fast sends her off before she has come in
        IsSailing = true;
        var rect = Ship.RectTransform;
        var y = rect.AnchoredPosition.Y;
        _sail = Tween.Value(from, to, SailSeconds, x => rect.AnchoredPosition = new(x, y)).Eased(ease).On(this).OnComplete(() =>
        {
            // Must be reset before Refresh, which would return at once otherwise. The signal goes
            // out last, so that its listeners find the quay in its new state.
            IsSailing = false;
            Refresh();
            atEnd();
        });
    }

    /// <summary>
    /// Ships are bought in the order of the slots: only the first one not yet bought is for sale.
    /// With slot 0 bought and 1 and 2 both BuyEnabled, slot 1 gives false and slot 2 true. Other
    /// states give false without a search.
    /// </summary>
    private bool WaitsForOther(CargoVehicleSlotModel slot) =>
        slot.State == CargoVehicleState.BuyEnabled && CargoPortModel.Slots.First(other => !other.IsVehiclePurchased) != slot;

    /// <summary>Quays that can't be used yet lie in one bank of mist. It says only once that another ship comes first.</summary>
    private void ShowMist(bool waitsForOther)
    {
        LevelLockArea.Object.SetActive(waitsForOther || SlotModel.State == CargoVehicleState.LevelLocked);
        var before = Row > 0 ? CargoPortModel.Slots[Row - 1] : null;
        // Else that one's reaches to here
        Mist.SetActive(before == null || (before.State != CargoVehicleState.LevelLocked && !WaitsForOther(before)));
        // If rows 1 and 2 both wait for another ship, only row 1 says so. A row locked by level
        // keeps its words, as its level is its own.
        LevelLockWords.Object.SetActive(!waitsForOther || before == null || !WaitsForOther(before));
    }

    /// <summary>
    /// Sets colour, size and place each time, since a voyage leaves her elsewhere. A ship not yet
    /// bought is faint; one that is away is small and stands a little further left and higher or
    /// lower than her berth, as the offsets give it.
    /// </summary>
    private void ShowShip(CargoVehicleState state)
    {
        var isAway = state == CargoVehicleState.Gone;
        Ship.Color = Color.White.WithAlpha(state is CargoVehicleState.LevelLocked or CargoVehicleState.BuyEnabled ? 0.34f : 1);
        Ship.Transform.LocalScale = new(isAway ? 0.45f : 1);
        Ship.RectTransform.AnchoredPosition = isAway
            ? new(96, CargoPortTemplates.ShipY - 34)
            : new(CargoPortTemplates.ShipX, CargoPortTemplates.ShipY);
    }

    private void ClearBarrels()
    {
        foreach (var item in _orderItems) item.Object.Destroy();
        foreach (var item in _rewardItems) item.Object.Destroy();
        _orderItems.Clear();
        _rewardItems.Clear();
    }

    private void FillBarrels()
    {
        // An order without requirements has nothing to load and gets no barrel here; ShowRewards
        // gives it the one for gems.
        foreach (var order in SlotModel.Orders.Where(order => order.Requirements.Count > 0))
        {
            var item = CargoPortTemplates.Barrel.Create(OrderItemRoot);
            // The count before adding is the barrel's number, so skipped orders leave no gap: with
            // the second of three orders skipped, the others get 0 and 1.
            item.Init(CargoPortModel, SlotModel, order, _orderItems.Count, () => _popup.OnSlotItemClick(item));
            _orderItems.Add(item);
        }
    }

    private void ShowRewards()
    {
        foreach (var order in SlotModel.Orders)
        {
            var template = order.Requirements.Count == 0 ? CargoPortTemplates.GemBarrel : CargoPortTemplates.GiftBarrel;
            var item = template.Create(OrderItemRoot);
            item.Init(CargoPortModel, SlotModel, order, _rewardItems.Count, _popup.CloseLoadBubble);
            _rewardItems.Add(item);
        }
    }

    private void ShowWaiting()
    {
        WaitingTime.Count(() => _cargoPortManager.GetRemainingTime(CargoPortModel, SlotModel));
        // The price falls due anew with each tick of the clock, so the button is refreshed along
        // with the time.
        WaitingTime.Time.SetTickCallback(_ => SkipTimeButton.Refresh(_cargoPortManager.GetSkipTimeGemAmount(CargoPortModel, SlotModel)));
        SkipTimeButton.Init(_cargoPortManager.GetSkipTimeGemAmount(CargoPortModel, SlotModel), Skip, GemSpendReasonType.CargoShipTimeSkip);
        // The template's layout already has room for the button; only a plate without one is
        // changed below.
        if (SkipTimeButton.IsWelcome) return;
        WaitingTime.Root.At(Align.MiddleCenter, 0, 4);
        WaitingShipState.SetSize(WaitingShipState.Rect.Size with { X = PlateWithoutButton });
    }

    private void Skip()
    {
        // Read once, so that the gems asked of the manager and those shown flying off are the same
        // number, even if the button is refreshed in between.
        var price = SkipTimeButton.Price;
        if (_cargoPortManager.SkipTimeWithGem(CargoPortModel, SlotModel, price))
            _tweenManager.ShowSpentGems(SkipTimeButton.Transform.Position, price);
    }

    private void Buy()
    {
        // Held as a negative amount, as it is spent: a ship for 500 gives -500, and the sign is
        // turned back for ShowWay. It is made before the purchase, so the tween shows what was
        // asked for.
        var price =
            new ExchangeData(ExchangeType.Score, ScoreType.Coin, -_cargoPortManager.GetCargoVehiclePrice(CargoPortModel, SlotModel));
        if (!_cargoPortManager.BuyNewVehicle(CargoPortModel, SlotModel))
        {
            _coinShortage.ShowWay(-price.Value);
            return;
        }

        // A free ship has the value 0 and sends no coins flying.
        if (price.Value < 0)
            _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(BlueprintBuyButton.Transform.Position, new(price));
        PlayShipComingAnimation();
        // Comes after the purchase, because WaitsForOther looks for the first slot not yet bought.
        // This quay is left out, as PlayShipComingAnimation has refreshed it.
        foreach (var other in _popup.GetVehicles().Where(vehicle => vehicle != this)) other.Refresh(); // the next ship is for sale now
    }
}
