/*
 * Shows the travel time of a ship and the goods she may bring, in a bubble beside her quay.
 * RefreshData has to run before OpenPopup: it fills texts and icons, places the bubble and sets
 * _ship, which the click on the blocker reads. Opening and closing animate the same Root, and each
 * first stops what still runs there. The object is switched off only when the fade-out has ended.
 */
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Buildings.CargoPort.Popup;

/// <summary>How long the next voyage takes, and what it may bring.</summary>
public sealed class CargoPortInfoBubble : Component
{
    private const float TWEEN_DURATION = 0.2f;

    [Inject] private readonly ICargoPortManager _cargoPortManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ClickBeside _clickBeside = null!;

    private CargoPortVehicleItem _ship = null!; // set by RefreshData

    // Set by the template.
    public Button BackgroundBlocker { get; set; } = null!;
    public RectTransform Root { get; set; } = null!;
    public Image Arrow { get; set; } = null!;
    public CanvasGroup CanvasGroup { get; set; } = null!;
    public RectTransform TimeArea { get; set; } = null!;
    public Label StrikeThroughTimeText { get; set; } = null!;
    public Label TimeText { get; set; } = null!;
    public IReadOnlyList<Image> Items { get; set; } = [];

    public void RefreshData(CargoPortVehicleItem ship)
    {
        _ship = ship;
        var (port, slot) = (ship.CargoPortModel, ship.SlotModel);
        var time = _cargoPortManager.GetTravelTime(port, slot);
        // Compared with the slot's own time: 5400 seconds against 7200 shows both, the 7200 struck
        // through. Equal times show only one, in the wider label.
        var isFaster = time < slot.TravelTime;
        StrikeThroughTimeText.Object.SetActive(isFaster);
        StrikeThroughTimeText.Text = Write(slot.TravelTime);
        // As the ship says it later, unless two times are to be compared
        TimeText.Text = isFaster ? Write(time) : LocalizedTimeHelper.DescribeWait(time, _localizationManager);
        TimeText.Sized(isFaster ? CargoPortTemplates.TimeWidth : CargoPortTemplates.OnlyTimeWidth, CargoPortTemplates.TimeHeight);
        TimeArea.Object.SetActive(slot.State is not (CargoVehicleState.Gone or CargoVehicleState.ReadyToCollect));

        // Equal goods are put together first, so that they share one icon. Finds beyond the number
        // of Items are not shown.
        var finds = ExchangeDataCombiner.GetCombinedListForSameExchanges(_cargoPortManager.GetRewardPool(port.CargoPortBuildingType));
        for (var i = 0; i < Items.Count; i++)
        {
            Items[i].Object.SetActive(i < finds.Count);
            if (i < finds.Count) _inventoryInfoProvider.SetNamedIcon(Items[i], finds[i]);
        }

        Place(slot.IsVehiclePurchased, ship.Row);
    }

    public void OpenPopup()
    {
        Object.SetActive(true);
        // The fade is tied to Root as well, so this also stops a fade-out from ClosePopup.
        // Otherwise its end would switch off the bubble that has just been opened.
        Tween.Kill(Root);
        (Root.LocalScale, CanvasGroup.Alpha) = (new(0.4f), 0);
        Root.ScaleTo(1, TWEEN_DURATION).Eased(Ease.OutBack).On(Root);
        CanvasGroup.FadeTo(1, TWEEN_DURATION).On(Root);
    }

    public void ClosePopup()
    {
        // Closing a hidden bubble does nothing, so callers need not check first.
        if (!Object.ActiveSelf) return;
        Tween.Kill(Root);
        Root.ScaleTo(0.4f, TWEEN_DURATION).On(Root);
        CanvasGroup.FadeTo(0, TWEEN_DURATION).On(Root).OnComplete(() => Object.SetActive(false));
    }

    /// <summary>
    /// The handler reads _ship at the click, as it is not yet set when the bubble is created, and
    /// changes with each ship shown.
    /// </summary>
    protected override void OnCreate() =>
        BackgroundBlocker.Clicked.Add(() => _clickBeside.Leave(BackgroundBlocker, ClosePopup, _ship.InfoButton));

    /// <summary>Beside the button that opens it. Whoever is led here may have no ship yet, and so no such button.</summary>
    private void Place(bool isBought, int row)
    {
        var place = isBought ? CargoPortTemplates.InfoPlace : CargoPortTemplates.InfoPlaceBelowPlan;
        // Each row lies one RowHeight below the last, and y grows upwards: row 0 keeps place.Y,
        // row 2 has two heights taken off.
        Root.AnchoredPosition = new(place.X, place.Y - (row * CargoPortTemplates.RowHeight));
        if (isBought) Arrow.HangOn(Align.MiddleRight, 70);
        else Arrow.HangOn(Align.UpperCenter, -150);
    }

    private string Write(int seconds) =>
        new DurationText(TimeFormat.Short, 2, TimeSpanKey.Hour).Write(TimeSpan.FromSeconds(seconds), _localizationManager);
}
