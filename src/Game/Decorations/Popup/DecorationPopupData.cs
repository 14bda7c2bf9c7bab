/*
 * Hands the decoration windows their input, the touched place or the decoration, together with the
 * window name under which DecorationPopupTemplate registers the matching builder method.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Decorations.Popup;

public sealed class DecorationPopupData(MapItem touchedSlot) : PopupData(nameof(DecorationPopup))
{
    public MapItem TouchedSlot => touchedSlot;
}

/// <summary>One more copy gives more gifts.</summary>
public sealed class DecorationChargePopupData(DecorationItemInfo decorationItemInfo) : PopupData("DecorationChargePopup")
{
    public DecorationItemInfo DecorationItemInfo => decorationItemInfo;
}
