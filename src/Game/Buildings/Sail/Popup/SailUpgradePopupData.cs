/*
 * Hands the clicked ship to the upgrade popup, and declares two empty signals for its showing and
 * closing.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Sail.Popup;

/// <param name="mapItem">The ship.</param>
public sealed class SailUpgradePopupData(MapItem mapItem) : PopupData(nameof(SailUpgradePopup))
{
    public MapItem MapItem => mapItem;
}

public sealed record SailUpgradePopupShownSignal;
public sealed record SailUpgradePopupClosedSignal;
