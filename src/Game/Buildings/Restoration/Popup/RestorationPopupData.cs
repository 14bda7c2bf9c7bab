/*
 * Carries the building to the popup that shares the name passed to the base.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Restoration.Popup;

public sealed class RestorationPopupData(MapItem mapItem) : PopupData(nameof(RestorationPopup))
{
    /// <summary>The building.</summary>
    public MapItem MapItem { get; } = mapItem;
}
