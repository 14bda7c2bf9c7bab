using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Islands.Popup;

/// <summary>The islands of an event that has several, one below the other, with a button to each that lies open.</summary>
public sealed class EventStepBar : StepBar
{
    private const float MostSpacing = 76;

    [Inject] private readonly EventTravel _travel = null!;

    private Action<Action> _leaveFor = null!; // set by Init

    public IReadOnlyList<EventStep> EventSteps { get; private set; } = [];

    /// <param name="island">The event.</param>
    /// <param name="leaveFor">Closes the window, and then does what it is given.</param>
    public void Init(EventInfo island, Action<Action> leaveFor)
    {
        _leaveFor = leaveFor;
        EventSteps = [.. island.MapEventInfo.Select(NewStep)];
        StepImages = [.. EventSteps.Select(step => step.Badge)];
        ResizeBar(EventSteps.Count);
        Init(_travel.GetMapProgress());
        Listen<EventQuestClaimedSignal>(() => SetProgress(_travel.GetMapProgress())); // the next island may lie open now
    }

    public override void SetProgress(int progress)
    {
        base.SetProgress(progress);
        foreach (var step in EventSteps) step.Refresh();
    }

    private void DisableButtons()
    {
        foreach (var step in EventSteps) step.DisableMapLoadButton();
    }

    /// <summary>From the middle of the first step to that of the last one.</summary>
    private void ResizeBar(int count)
    {
        var bar = ProgressSlider.Rect();
        var spacing = Math.Min(MostSpacing, bar.Rect.Width / (count - 1));
        bar.Sized(spacing * (count - 1), bar.Rect.Height);
        bar.AnchoredPosition = new(0, -spacing * (count - 1) / 2);
        for (var i = 0; i < count; i++) EventSteps[i].Rect().AnchoredPosition = new(0, -spacing * i);
    }

    private EventStep NewStep(EventMapInfo map)
    {
        var step = EventTemplates.IslandStep.Create(Transform);
        step.Init(map, () => OnAreaButtonClicked(map));
        return step;
    }

    private void OnAreaButtonClicked(EventMapInfo map)
    {
        DisableButtons();
        _leaveFor(() => _travel.TryLoadMap(map));
    }
}

/// <summary>One of several islands.</summary>
public sealed class EventStep : Component
{
    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly EventTravel _travel = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private EventMapInfo _map = null!; // set by Init

    public StepBadge Badge { get; set; } = null!; // all of these are set by the template
    public Glow SelectedCircle { get; set; } = null!;
    public Image SelectedStepImage { get; set; } = null!;
    public VelButton AreaGoButton { get; set; } = null!;
    public Label AreaText { get; set; } = null!;

    /// <param name="map">Where it leads.</param>
    /// <param name="onGo">The player wants to go there.</param>
    public void Init(EventMapInfo map, Action onGo)
    {
        _map = map;
        AreaGoButton.Clicked.Add(onGo);
    }

    public void Refresh()
    {
        var isCurrent = _mapEventManager.GetCurrentEventMapName() == _map.TemplateName;
        SelectedCircle.Object.SetActive(isCurrent);
        SelectedStepImage.Object.SetActive(isCurrent);
        AreaGoButton.Object.SetActive(!isCurrent && _travel.CanPlayEventMap(_map));
        AreaText.Text = _localizationManager.GetLocalizedString(_map.TranslationKey);
    }

    public void DisableMapLoadButton() => AreaGoButton.Interactable = false;
}
