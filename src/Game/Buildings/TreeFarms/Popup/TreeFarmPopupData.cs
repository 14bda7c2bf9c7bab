/*
 * Carries the map item a window was opened for, under the window's type name, which is also the
 * end of its template's path.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.TreeFarms.Popup;

public sealed class TreeFarmPopupData(MapItem mapItem) : PopupData(nameof(TreeFarmPopup))
{
    /// <summary>The bed.</summary>
    public MapItem MapItem => mapItem;
}

public sealed class TreeFarmPostInfoPopupData(MapItem mapItem) : PopupData(nameof(TreeFarmPostInfoPopup))
{
    /// <summary>The post.</summary>
    public MapItem MapItem => mapItem;
}
