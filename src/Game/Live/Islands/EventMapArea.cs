/*
 * Shows on the sea chart the event island that the player can visit or may expect. When the chart
 * reports that it has opened, EventOnChart builds an EventMapArea under the chart's button and
 * hands it that button through Init. RefreshView then asks EventOutlook what is in sight and keeps
 * the answer in _view, which decides the look, the countdown and what a click does. Signals of
 * events that start or end run the same refresh again.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Expeditions.Chart;
using static BrindleCove.Framework.Ui.Texts.Durations.CountdownRuleSystem;

namespace BrindleCove.Game.Live.Islands;

/// <summary>The island of the event on the sea chart, below home.</summary>
public sealed class EventMapArea : Component
{
    private const float Size = 148;

    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly EventInfoManager _eventInfoManager = null!;
    [Inject] private readonly EventOutlook _outlook = null!;
    [Inject] private readonly EventTravel _travel = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private Button _button = null!; // set by Init
    /// <summary>
    /// From the last refresh; null exactly while the button is hidden. A click goes by this and
    /// doesn't look anew.
    /// </summary>
    private IslandInSight? _view;

    public static Template<EventMapArea> Template { get; } = new("EventMapArea", b =>
    {
        var area = b.New<RectTransform>("EventMapArea").Sized(Size, Size).Object.Add<EventMapArea>();
        area.Island = b.Island(area, Size).CenteredAt(Align.MiddleCenter);
        var plate = b.Slice(area, "list-row", 250, 58, 0.6f).CenteredAt(Align.LowerCenter, 0, -32);
        plate.TakesTouches = false;
        area.EventName = b.Label(plate, TextStyle.Heading.Sized(26).Colored(Ink.OnWood).OneLine, "", 210, 40).At(Align.MiddleCenter, 0, 2);
        area.EventDuration = b.Stay(area, 168, 38);
        area.EventDuration.Root.CenteredAt(Align.LowerCenter, 0, 10);
        return area;
    });

    public IslandBadge Island { get; set; } = null!; // these are set by the template
    public Label EventName { get; set; } = null!;
    public ClockParts EventDuration { get; set; } = null!;

    /// <param name="button">The chart's place for it, which it takes only if there is something to be seen.</param>
    public void Init(Button button)
    {
        _button = button;
        // The button belongs to the chart and not to this template, so its handler is replaced,
        // not added to.
        button.Clicked.Replace(OnButtonClicked);
        Listen<EventStartedSignal>(RefreshView);
        Listen<EventEndSignal>(RefreshView);
        Listen<EventGroupEndSignal>(RefreshView);
        // The signals tell only of changes, so the first look has to be taken here.
        RefreshView();
    }

    private void RefreshView()
    {
        _view = _outlook.Find();
        _button.Object.SetActive(_view != null);
        if (_view == null) return;
        Island.Show(null, LookOf(_view));
        _view.SetIcon(_thumbnailProvider, Island.Icon);
        EventName.Text = _view.Label;
        // An island that waits for the player's level has 0 here and shows no clock.
        EventDuration.Root.Object.SetActive(_view.Until > 0);
        if (_view.Until <= 0) return;
        EventDuration.Looks = InWords(_view.State == EventVisualState.EventActive ? TimeFormat.Till : TimeFormat.On);
        // The count takes the time left, not the moment itself: an end at 5000, seen at 4400,
        // gives 600.
        EventDuration.Count(_view.Until - _eventInfoManager.Now(), RefreshView);
    }

    /// <summary>
    /// Too low a level and an island still to come both look locked; whether the map is loaded
    /// matters only for a running event.
    /// </summary>
    private IslandLook LookOf(IslandInSight view) => view.State != EventVisualState.EventActive ? IslandLook.Locked
        : _mapEventManager.IsEventMapLoaded() ? IslandLook.Here : IslandLook.Begun;

    private void OnButtonClicked()
    {
        if (_view is { State: not EventVisualState.EventActive } locked)
        {
            _tooltip.ShowAt(this.Rect(), locked.Remark);
            return;
        }

        // The chart closes even if the player is on the island already; then nothing needs
        // loading.
        _popupManager.Hide<ExpeditionPopup>();
        if (!_mapEventManager.IsEventMapLoaded()) _travel.LoadCurrentMap();
    }
}

/// <summary>Puts the event's island on the sea chart whenever that is opened.</summary>
public sealed class EventOnChart : IInitializable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public void Initialize() => _signalBus.Subscribe<ExpeditionPopupOpenedSignal>(() =>
    {
        if (_popupManager.GetActivePopup<ExpeditionPopup>() is { } chart)
            EventMapArea.Template.Create(chart.EventMapButton.Transform).Init(chart.EventMapButton);
    });
}
