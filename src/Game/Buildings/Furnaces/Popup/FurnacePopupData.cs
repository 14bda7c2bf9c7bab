using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <param name="mapItem">The furnace.</param>
public sealed class FurnacePopupData(MapItem mapItem) : PopupData("FurnacePopup")
{
    public MapItem MapItem { get; } = mapItem;
}
