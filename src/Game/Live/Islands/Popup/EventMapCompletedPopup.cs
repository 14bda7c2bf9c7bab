using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Live;

namespace BrindleCove.Game.Live.Islands.Popup;

/// <summary>The story of an island is told. If another one waits, it leads there.</summary>
public sealed class EventMapCompletedPopup : GamePopup<EventMapCompletedPopupData>
{
    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly EventInfoManager _eventInfoManager = null!;
    [Inject] private readonly EventTravel _travel = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public IslandPicture Picture { get; set; } = null!; // these are set by the template
    public Label ExpeditionInfoText { get; set; } = null!;
    public ClockParts EventDuration { get; set; } = null!;
    public VelButton StayButton { get; set; } = null!;
    public VelButton LeaveButton { get; set; } = null!;
    public VelButton OkayButton { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        // It may have waited for its turn until the player had sailed on.
        if (_mapEventManager.GetCurrentEventMapInfo() is not { } map || map.TemplateName != Data.MapIndex)
        {
            PopupManager.Hide(this);
            return;
        }

        var island = _mapEventManager.GetCurrentEventInfo()!;
        var isLast = island.GetNextMap(map) == null;
        Listen<EventEndSignal>(() => PopupManager.Hide(this));
        this.Frame().Title.Write(isLast ? "event.done.title" : "event.next.title");
        Picture.Show(island);
        ExpeditionInfoText.Text = isLast
            ? _localizationManager.GetLocalizedString("ui.popup.eventmapcomplete.allcomplete.info")
            : _localizationManager.GetLocalizedString(
                "ui.popup.eventmapcomplete.mapcomplete.info", "activeEventMap", _localizationManager.GetLocalizedString(map.TranslationKey));
        EventDuration.Count(_mapEventManager.GetInitialEvent()!.EndDate - _eventInfoManager.Now());
        OkayButton.Object.SetActive(isLast);
        StayButton.Object.SetActive(!isLast);
        LeaveButton.Object.SetActive(!isLast);
        foreach (var button in (VelButton[])[OkayButton, StayButton, LeaveButton]) button.Clicked.Add(() => PopupManager.Hide(this));
        LeaveButton.Clicked.Add(_travel.LoadToNextMap);
        AcceptButton = isLast ? OkayButton : LeaveButton;
    }
}
