/*
 * Tells the player that an island's story is complete and offers what comes next. OnStart first
 * checks that the popup's island is still the current one, then derives two values, whether it is
 * the last island and how many jobs are open. These choose among three layouts: sail on or stay,
 * do the remaining jobs or stay, or simply confirm.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Live;

namespace BrindleCove.Game.Live.Islands.Popup;

/// <summary>The story of an island is told. If another one waits, it leads there, and else to the small jobs that are left.</summary>
public sealed class EventMapCompletedPopup : GamePopup<EventMapCompletedPopupData>
{
    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly EventTravel _travel = null!;
    [Inject] private readonly EventQuests _quests = null!;
    [Inject] private readonly EventNotices _notices = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public IslandPicture Picture { get; set; } = null!; // these are set by the template
    public Label ExpeditionInfoText { get; set; } = null!;
    public Label JobsText { get; set; } = null!;
    public ClockParts EventDuration { get; set; } = null!;
    public VelButton StayButton { get; set; } = null!;
    public VelButton LeaveButton { get; set; } = null!;
    public VelButton OkayButton { get; set; } = null!;
    public VelButton JobsButton { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        // It may have waited for its turn until the player had sailed on.
        if (_mapEventManager.GetCurrentEventMapInfo() is not { } map || map.TemplateName != Data.MapIndex)
        {
            CloseIfOpen();
            return;
        }

        // Relies on EventProgress having a current event whenever it has a map.
        var island = _mapEventManager.GetCurrentEventInfo()!;
        var isLast = _mapEventManager.IsLoadedMapLastMap();
        // Jobs count only on the last island, so jobs > 0 implies isLast below. With 3 open jobs
        // on the first of two islands this is 0, and the window offers the journey.
        var jobs = isLast ? _quests.CountOpenJobs() : 0;
        // The offers are void once the event ends, so the window goes with it.
        Listen<EventEndSignal>(CloseIfOpen);
        this.Frame().Title.Write(!isLast ? "event.next.title" : jobs > 0 ? "event.told.title" : "event.done.title");
        Picture.Show(island);
        ExpeditionInfoText.Text = isLast
            ? _localizationManager.GetLocalizedString("ui.popup.eventmapcomplete.allcomplete.info")
            : _localizationManager.GetLocalizedString(
                "ui.popup.eventmapcomplete.mapcomplete.info", "activeEventMap",
                _localizationManager.GetLocalizedString(map.TranslationKey));
        ShowJobs(island, jobs);
        EventDuration.Count(_mapEventManager.SecondsLeft);
        OkayButton.Object.SetActive(isLast && jobs == 0);
        // Stay is the way to decline, so it appears beside Leave or Jobs; Okay stands alone when
        // neither is offered.
        StayButton.Object.SetActive(!isLast || jobs > 0);
        LeaveButton.Object.SetActive(!isLast);
        // Each button closes the window; the two that lead somewhere get a second handler below.
        foreach (var button in (VelButton[])[OkayButton, StayButton, LeaveButton, JobsButton])
            button.Clicked.Add(() => PopupManager.Hide(this));
        LeaveButton.Clicked.Add(_travel.LoadToNextMap);
        JobsButton.Clicked.Add(_notices.ShowEventPopup);
        // Follows the same three cases as the visibility above, so accepting never triggers a
        // hidden button.
        AcceptButton = !isLast ? LeaveButton : jobs > 0 ? JobsButton : OkayButton;
    }

    /// <summary>Whoever has only followed the story has none of the gifts for tokens yet.</summary>
    private void ShowJobs(EventInfo island, int jobs)
    {
        JobsText.Object.SetActive(jobs > 0);
        JobsButton.Object.SetActive(jobs > 0);
        // The arguments alternate between placeholder name and value; the token's name is itself
        // translated first.
        if (jobs > 0)
            JobsText.Text = _localizationManager.GetLocalizedString(
                "event.jobs.left", ["count", jobs.ToString(CultureInfo.InvariantCulture), "TokenName",
                    _localizationManager.GetLocalizedString(island.GetTokenKey())]);
    }
}
