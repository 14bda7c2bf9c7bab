/*
 * Asks the player to confirm a journey to a new island, or sends them to the ship if she can't
 * make it yet. OnStart checks the ship once, and that answer settles title, reminder, buttons,
 * pictures and what the main button does. Both ways on close this popup and the sea chart behind
 * it, then hand over to Departure or to the sail's hint. Staying closes the popup alone and leaves
 * the chart as it is.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Expeditions.Farewell;

/// <param name="mapIndex">Where the player wants to go.</param>
public sealed class ExpeditionInfoPopupData(string mapIndex) : PopupData(nameof(ExpeditionInfoPopup))
{
    public string MapIndex => mapIndex;
}

/// <summary>Before the first journey to a new island: whether one can come back to the last one. Or the ship can't go there yet.</summary>
public sealed class ExpeditionInfoPopup : GamePopup<ExpeditionInfoPopupData>
{
    /// <summary>On the button that leads to the ship.</summary>
    internal const string ToShipKey = "ui.popup.expeditioninfo.sailupgrade.ok";
    private const string Texts = "ui.popup.expeditioninfo.";

    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly ISailManager _sailManager = null!;
    [Inject] private readonly ExpeditionIconManager _iconManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly Departure _departure = null!;

    public CrossingParts Crossing { get; set; } = null!; // this and the following: set by the template
    public Label ExpeditionReminderText { get; set; } = null!;
    public VelButton StayButton { get; set; } = null!;
    public VelButton LeaveButton { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        // With no island before this one, or only home, there is nothing to warn of. The popup
        // closes before it fills in texts or adds click handlers.
        if (_mapInfoManager.FindMapInfoBefore(Data.MapIndex) is not { } previous || MapTypeHelper.IsBaseMap(previous.TemplateName))
        {
            PopupManager.Hide(this);
            return;
        }

        // From here on the index must name a known map, as next is used without a null check.
        var next = _mapInfoManager.GetMapInfo(Data.MapIndex)!;
        var isReady = _sailManager.IsMapRequirementMet(Data.MapIndex);
        var infix = isReady ? "" : "sailupgrade.";
        this.Frame().Title.Text = Text($"{Texts}{infix}title");
        // Three cases: a ship that isn't ready gives "sailupgrade.reminder", a ready one gives
        // "reminder" if the player was on the previous island, and "nothingtolose" if they never
        // were. The replacements come in pairs of name and value, and all three texts get the same
        // pairs.
        ExpeditionReminderText.Text = Text(
            isReady && !_departure.WasOn(previous) ? Texts + "nothingtolose" : $"{Texts}{infix}reminder",
            "expeditionTime", _departure.HoursUntilClosing,
            "activeAreaName", Text(previous.TranslationKey),
            "nextAreaName", Text(next.TranslationKey));
        LeaveButton.Face().Label.Text = Text(isReady ? "ui.popup.expeditioncomplete.button.go" : ToShipKey);
        // Without a ready ship only the main button remains, and it leads to the ship; a click
        // outside still closes the popup.
        StayButton.Object.SetActive(isReady);
        StayButton.Clicked.Add(OnOutsideClick);
        // The handler is bound to the same isReady as the label, so the button does what it says
        // even if the ship changes while the popup is open.
        LeaveButton.Clicked.Add(isReady ? () => Leave(next) : GoToShip);
        AcceptButton = LeaveButton;

        // The picture starts where the player is now, which needn't be the previous island that
        // the reminder names: they may be at home.
        Crossing.From.Show(_iconManager.GetExpeditionIcon(_mapLoadManager.GetActiveMapIndex()), IslandLook.Here);
        Crossing.To.Show(_iconManager.GetExpeditionIcon(Data.MapIndex), isReady ? IslandLook.New : IslandLook.Open);
        Crossing.ShowShip(isReady);
    }

    private string Text(string key, params string[] replacements) => _localizationManager.GetLocalizedString(key, replacements);

    private void GoToShip()
    {
        HideWithChart();
        _sailManager.HintDefaultSail();
    }

    private void Leave(MapInfo next)
    {
        // Keeps a second click during closing from setting sail twice.
        if (IsClosing) return;
        HideWithChart();
        _departure.SailTo(next);
    }

    private void HideWithChart()
    {
        PopupManager.Hide(this);
        // The popup can also be open without the chart, so the chart is hidden only if it is
        // there.
        if (PopupManager.IsOpen<ExpeditionPopup>()) PopupManager.Hide<ExpeditionPopup>();
    }
}
