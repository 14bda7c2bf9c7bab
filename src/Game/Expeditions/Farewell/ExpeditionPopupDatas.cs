using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Expeditions.Farewell;

/// <param name="mapIndex">The island that has opened.</param>
public sealed class ExpeditionCompletedPopupData(string mapIndex) : PopupData(nameof(ExpeditionCompletedPopup))
{
    public string MapIndex => mapIndex;
}

/// <param name="mapIndex">Where the player wants to go.</param>
public sealed class ExpeditionInfoPopupData(string mapIndex) : PopupData(nameof(ExpeditionInfoPopup))
{
    public string MapIndex => mapIndex;
}

public sealed class MapComingSoonPopupData() : PopupData(nameof(MapComingSoonPopup));
