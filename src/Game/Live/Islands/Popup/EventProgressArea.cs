using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Live.Islands.Popup;

/// <summary>Pages through the islands of an event that has several, and leads to those that lie open.</summary>
public sealed class EventProgressArea : Component
{
    [Inject] private readonly EventTravel _travel = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private readonly List<PageDotParts> _indicators = [];
    private List<EventMapInfo> _maps = [];
    private string _title = "";
    private int _selected;

    public PagerParts Arrows { get; set; } = null!; // all of these are set by the template
    public Label EventNameText { get; set; } = null!;
    public SceneObject NamePlate { get; set; } = null!;
    public Image SelectedMapBorder { get; set; } = null!;
    public VelButton GoToMapButton { get; set; } = null!;

    /// <summary>Begins with the island on which the player is, or with the last one that lies open.</summary>
    /// <param name="currentEvent">The event.</param>
    /// <param name="onGo">The player sails to one of them.</param>
    public void Init(EventInfo currentEvent, Action onGo)
    {
        _maps = currentEvent.MapEventInfo;
        _title = _localizationManager.GetLocalizedString(currentEvent.TranslationKey);
        _indicators.AddRange(_maps.Select(_ => Arrows.AddDot()));
        var here = _travel.GetMapOrder(_mapLoadManager.GetActiveMapIndex());
        _selected = here >= 0 ? here : _travel.GetMapProgress() - 1;
        Arrows.Previous.Clicked.Add(OnLeftArrowClicked);
        Arrows.Next.Clicked.Add(OnRightArrowClicked);
        GoToMapButton.Clicked.Add(() => OnGoButtonClicked(onGo));
        Select(_selected);
    }

    private void OnLeftArrowClicked() => Select(_selected - 1);
    private void OnRightArrowClicked() => Select(_selected + 1);

    private void OnGoButtonClicked(Action onGo)
    {
        if (!_travel.TryLoadMap(_maps[_selected])) return;
        GoToMapButton.Interactable = false;
        onGo();
    }

    private bool IsHere(EventMapInfo map) => map.TemplateName == _mapLoadManager.GetActiveMapIndex();

    private void Select(int place)
    {
        _selected = Math.Clamp(place, 0, _maps.Count - 1);
        var map = _maps[_selected];
        EventNameText.Text = _localizationManager.GetLocalizedString(map.TranslationKey);
        NamePlate.SetActive(EventNameText.Text != _title); // the ribbon says so already
        foreach (var (i, dot) in _indicators.Index()) dot.Show(i == _selected);
        Arrows.Previous.Object.SetActive(_selected > 0);
        Arrows.Next.Object.SetActive(_selected < _maps.Count - 1);
        SelectedMapBorder.Object.SetActive(IsHere(map));
        GoToMapButton.Object.SetActive(!IsHere(map) && _travel.CanPlayEventMap(map));
    }
}
