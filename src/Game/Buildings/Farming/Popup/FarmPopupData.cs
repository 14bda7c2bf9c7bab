/*
 * Names FarmPopup as the window to open and hands it the bed.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Farming.Popup;

public sealed class FarmPopupData(MapItem mapItem) : PopupData(nameof(FarmPopup))
{
    /// <summary>The bed.</summary>
    public MapItem MapItem { get; } = mapItem;
}
