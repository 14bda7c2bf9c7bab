using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <param name="name">The class of the popup.</param>
/// <param name="templateName">How it looks.</param>
/// <param name="mapItem">The furnace.</param>
public abstract class BaseFurnacePopupData(string name, string templateName, MapItem mapItem)
    : PopupData(name, templateName, PopupQueueOrders.Default, null, null)
{
    public MapItem MapItem { get; } = mapItem;
}

public sealed class ZoomedFurnacePopupData(MapItem mapItem)
    : BaseFurnacePopupData(nameof(ZoomedFurnacePopup), nameof(ZoomedFurnacePopup), mapItem);

public sealed class WindowedFurnacePopupData(MapItem mapItem)
    : BaseFurnacePopupData(nameof(WindowedFurnacePopup), WindowedFurnacePopup.TemplateName, mapItem);
