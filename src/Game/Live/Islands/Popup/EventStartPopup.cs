/*
 * Fills the window that introduces the current event and starts the journey to it. OnStart reads
 * the event, closes the window if there is none, and otherwise writes the texts and picks one of
 * two ways to travel. With one map the player uses PlayButton, which runs GoToMap; with several,
 * ShowIslands starts the pager, whose own button loads the map and then calls back to close the
 * windows.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Live;

namespace BrindleCove.Game.Live.Islands.Popup;

/// <summary>Tells in three pictures what an island is about, and leads there.</summary>
public sealed class EventStartPopup : GamePopup<EventStartPopupData>
{
    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly EventTravel _travel = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public IslandPicture Picture { get; set; } = null!; // these are set by the template
    public EventProgressArea Islands { get; set; } = null!;
    public Label Description { get; set; } = null!;
    public Image TokenIcon { get; set; } = null!;
    public LocalizedLabelUI Step2Text { get; set; } = null!;
    public ClockParts EventTime { get; set; } = null!;
    public VelButton PlayButton { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        if (_mapEventManager.GetCurrentEventInfo() is not { } island)
        {
            CloseIfOpen();
            return;
        }

        Listen<EventEndSignal>(CloseIfOpen);
        this.Frame().Title.Text = _localizationManager.GetLocalizedString(island.TranslationKey);
        Picture.Show(island);
        Description.Text = _localizationManager.GetLocalizedString(island.Description);
        TokenIcon.Sprite = Pictures.Icon(island.ThumbnailName);
        Step2Text.SetLocalizationTextKey("event.step.2", "TokenName", _localizationManager.GetLocalizedString(island.GetTokenKey()));
        EventTime.Count(_mapEventManager.SecondsLeft);
        var hasSeveral = _travel.GetMapCount() > 1;
        // Shown only for a single map, when the opener asked for it and the player is not there
        // yet; with three maps it stays hidden whatever ShowPlayButton says.
        PlayButton.Object.SetActive(!hasSeveral && Data.ShowPlayButton && !_mapEventManager.IsEventMapLoaded());
        PlayButton.Clicked.Add(GoToMap);
        AcceptButton = hasSeveral ? Islands.GoToMapButton : PlayButton;
        ShowIslands(island, hasSeveral);
    }

    /// <summary>Where there are several, the player chooses to which one they sail.</summary>
    private void ShowIslands(EventInfo island, bool hasSeveral)
    {
        // The border and the go button hang on the window, not on the area, so each is switched by
        // itself. This has to precede Init, which then hides them again for maps they do not suit.
        foreach (var part in (Component[])[Islands, Islands.SelectedMapBorder, Islands.GoToMapButton]) part.Object.SetActive(hasSeveral);
        if (!hasSeveral) return;
        Islands.Init(island, () =>
        {
            CloseIfOpen(); // a journey that begins at once closes all windows
            PopupManager.GetActivePopup<EventPopup>()?.RequestHide();
        });
    }

    private void GoToMap()
    {
        // Disabled first, so that a second press cannot start the journey again.
        PlayButton.Interactable = false;
        PopupManager.Hide(this);
        _travel.LoadCurrentMap();
    }
}
