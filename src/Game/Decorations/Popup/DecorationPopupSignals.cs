using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Decorations.Popup;

public sealed record DecorationPopupOpenedSignal;
public sealed record DecorationPopupClosedSignal;

/// <summary>The player goes on to another place.</summary>
public sealed record DecorationPopupSlotChangedSignal(MapItem OldDecorationSlot, MapItem NewDecorationSlot);

/// <summary>The player looks at one. The place shows it, unless it is still to be won. No model: they would have to get it first.</summary>
public sealed record DecorationItemSelectedSignal(MapItem SlotMapItem, int Type, string TemplateName,
    DecorationItemModel? DecorationItemModel);

/// <summary>They look at none any more.</summary>
public sealed record DecorationItemSelectionCleared(MapItem SlotMapItem);

/// <summary>The cards are there.</summary>
public sealed record DecorationItemsInitSignal;
