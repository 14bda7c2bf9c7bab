/*
 * Runs the port window: it builds a quay for each slot and opens and closes the two bubbles, one
 * for loading and one for travel times and finds. OnStart fetches the port and only then creates
 * quays, loads sounds and listens. _isOpen notes that it got that far, so that OnClose undoes only
 * what was done. Clicks on barrels and info buttons come back to this class, which fills a bubble
 * before it opens it.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.CargoPort.Popup;

/// <summary>The port: a quay for each ship, with its barrels.</summary>
public sealed class CargoPortPopup : LockablePopup<CargoPortPopupData>
{
    [Inject] private readonly ICargoPortManager _cargoPortManager = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly List<CargoPortVehicleItem> _vehicles = [];
    private bool _isOpen;

    // Set by the template.
    public RectTransform VehicleItemRoot { get; set; } = null!;

    /// <summary>Over all quays, as the mist of one reaches over those below.</summary>
    public RectTransform MistRoot { get; set; } = null!;
    public CargoPortLoadItemsBubble LoadItemsBubbleBubble { get; set; } = null!;
    public CargoPortInfoBubble CargoPortInfoBubble { get; set; } = null!;

    public IReadOnlyList<CargoPortVehicleItem> GetVehicles() => _vehicles;

    public void OnSlotItemClick(CargoPortOrderItem barrel)
    {
        // A full barrel has nothing left to load, so the click only closes a bubble that may be
        // open for another one.
        if (barrel.GetOrderModel().OrderState == CargoOrderState.Completed)
        {
            CloseLoadBubble();
            return;
        }

        LoadItemsBubbleBubble.RefreshData(barrel);
        LoadItemsBubbleBubble.OpenPopup();
        _signalBus.Fire(new CargoPortPopupLoadBubbleOpenedSignal());
    }

    public void CloseLoadBubble() => LoadItemsBubbleBubble.ClosePopup();

    public void OnInfoButtonClicked(CargoPortVehicleItem vehicle)
    {
        CargoPortInfoBubble.RefreshData(vehicle);
        CargoPortInfoBubble.OpenPopup();
    }

    public void CloseInfoBubble() => CargoPortInfoBubble.ClosePopup();

    public override void OnEscapePressed()
    {
        // One layer for each press: first the load bubble, then the info bubble, and the window
        // itself only when both are closed. Clicks outside go the same way.
        if (LoadItemsBubbleBubble.Object.ActiveSelf) CloseLoadBubble();
        else if (CargoPortInfoBubble.Object.ActiveSelf) CloseInfoBubble();
        else RequestHide();
    }

    public override void OnOutsideClick() => OnEscapePressed();

    public override void OnClose()
    {
        base.OnClose();
        // Still false if OnStart found no port. Then no sounds were loaded and no shown signal
        // went out, so the callback and the closed signal are left out too.
        if (!_isOpen) return;
        CloseLockBin.Reset();
        Data.Callback?.Invoke();
        foreach (var sound in CargoPortSoundKeys.All) SoundManager.UnloadAudioClip(sound, nameof(CargoPortPopup));
        _signalBus.Fire(new CargoPortPopupClosedSignal());
    }

    protected override void OnStart()
    {
        var definition = Data.MapItemDefinition;
        // Comes before the model is fetched, so that what it sets up for this port can be found by
        // the next call.
        _cargoPortManager.CheckInitial(definition);
        if (_cargoPortManager.GetCargoPortModel(definition.MapIndex, definition.Id!) is not { } port)
        {
            LogManager.sendLogErrorEvent(
                "Port model null!", LogPriority.HIGH, nameof(CargoPortPopup), "Start",
                new Dictionary<string, object?> { ["MapIndex"] = definition.MapIndex });
            // Happens before _isOpen is set, so OnClose stops right after its base call.
            PopupManager.Hide(this);
            return;
        }

        _isOpen = true;
        foreach (var slot in port.Slots)
        {
            var vehicle = CargoPortTemplates.Vehicle.Create(VehicleItemRoot);
            // The count is read before the quay is added, so the quays are numbered 0, 1, 2 in the
            // order of the slots.
            vehicle.Init(this, port, slot, _vehicles.Count);
            _vehicles.Add(vehicle);
        }

        // OnClose unloads the sounds under the same popup name; the two must match.
        foreach (var sound in CargoPortSoundKeys.All) SoundManager.PreloadAudioClip(sound, nameof(CargoPortPopup));
        Listen<CargoPortVehicleTimerFinishedSignal>(OnVehicleTimerFinished);
        _signalBus.Fire(new CargoPortPopupShownSignal());
        // Last, as it opens the bubble at the first quay and needs the list filled.
        ShowFindForGuide(definition);
    }

    /// <summary>
    /// The signal may be about another port. Then no quay has that slot and nothing is played.
    /// </summary>
    private void OnVehicleTimerFinished(CargoPortVehicleTimerFinishedSignal signal) =>
        _vehicles.Find(vehicle => vehicle.SlotModel == signal.CargoVehicleSlotModel)?.PlayShipComingAnimation();

    /// <summary>Somebody was led here for what the ships bring.</summary>
    private void ShowFindForGuide(MapItemDefinition definition)
    {
        var item = _guideManager.GetPreSelectResourceItem();
        // With -1 no goods were chosen beforehand, and without quays there is nothing to open the
        // bubble beside.
        if (item == -1 || _vehicles.Count == 0) return;
        if (!_cargoPortManager.GetRewardPool(definition.ItemSubType).HasGoods(item)) return;
        OnInfoButtonClicked(_vehicles[0]);
        // Cleared only after the bubble was opened. If this port cannot bring the goods, the
        // choice is kept, and a port opened later can still answer it.
        _guideManager.ClearPreSelectResourceItem();
    }
}

/// <param name="mapItemDefinition">The port.</param>
public sealed class CargoPortPopupData(MapItemDefinition mapItemDefinition) : PopupData(POPUP_NAME)
{
    public const string POPUP_NAME = nameof(CargoPortPopup);

    public MapItemDefinition MapItemDefinition { get; } = mapItemDefinition;
}
