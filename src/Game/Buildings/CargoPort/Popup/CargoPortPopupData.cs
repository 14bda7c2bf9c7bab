/*
 * Names the port's window and carries the map item of the port that it is opened for.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.CargoPort.Popup;

/// <param name="mapItemDefinition">The port.</param>
public sealed class CargoPortPopupData(MapItemDefinition mapItemDefinition) : PopupData(POPUP_NAME)
{
    /// <summary>
    /// Taken from the class, so it equals the name under which CargoPortTemplates registers the
    /// window.
    /// </summary>
    public const string POPUP_NAME = nameof(CargoPortPopup);

    public MapItemDefinition MapItemDefinition { get; } = mapItemDefinition;
}
