using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Decorations.Popup;

public sealed record DecorationPopupOpenedSignal;
public sealed record DecorationPopupClosedSignal;

/// <summary>The player goes on to another place.</summary>
public sealed record DecorationPopupSlotChangedSignal(MapItem OldDecorationSlot, MapItem NewDecorationSlot);

/// <summary>The player looks at one: the place shows it. There is no model of what they don't own.</summary>
public sealed record DecorationItemSelectedSignal(MapItem SlotMapItem, int Type, string TemplateName,
    DecorationItemModel? DecorationItemModel);

/// <summary>They look at none any more.</summary>
public sealed record DecorationItemSelectionCleared(MapItem SlotMapItem);

/// <summary>The cards are there.</summary>
public sealed record DecorationItemsInitSignal;
