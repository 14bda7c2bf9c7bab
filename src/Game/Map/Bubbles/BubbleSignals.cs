using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>The bubble over an item was tapped.</summary>
public sealed record BasicMapItemUIClickedSignal(MapItem MapItem, BasicMapItemInteractionUI InteractionUI);

/// <summary>The next tap on this item clears it.</summary>
public sealed record BasicMapItemFocusedSignal(MapItem MapItem);

/// <summary>It no longer does.</summary>
public sealed record BasicMapItemUnfocusedSignal(MapItem MapItem);

/// <summary>Somebody leads the player to these items: they shall have bubbles.</summary>
public sealed record MapItemShowUISignal(MapItem FocusedItem, List<MapItem> VisibleItems);
