/*
 * Hands the chosen tavern to its popup, and tells the base class by class name which popup is
 * meant.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Taverns.Popup;

/// <param name="mapItemDefinition">The tavern.</param>
public sealed class TavernPopupData(MapItemDefinition mapItemDefinition) : PopupData(nameof(TavernPopup))
{
    public MapItemDefinition MapItemDefinition { get; } = mapItemDefinition;
}
