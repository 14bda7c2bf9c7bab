using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Live.Islands.Popup;

public sealed class EventPopupData() : PopupData(nameof(EventPopup));

/// <param name="showPlayButton">It leads to the island.</param>
public sealed class EventStartPopupData(bool showPlayButton) : PopupData(nameof(EventStartPopup))
{
    public bool ShowPlayButton => showPlayButton;
}

/// <param name="mapIndex">The island whose story is told.</param>
public sealed class EventMapCompletedPopupData(string mapIndex) : PopupData(nameof(EventMapCompletedPopup))
{
    public string MapIndex => mapIndex;
}

/// <param name="descriptionText">As it shall be read.</param>
/// <param name="thumbnailName">The picture of the event's token.</param>
public sealed class EventEndPopupData(string descriptionText, string thumbnailName) : PopupData(nameof(EventEndPopup))
{
    public string DescriptionText => descriptionText;
    public string ThumbnailName => thumbnailName;
}
