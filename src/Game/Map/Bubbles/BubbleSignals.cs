using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>The bubble over an item was tapped.</summary>
public sealed record BasicMapItemUIClickedSignal(MapItem MapItem, BasicMapItemInteractionUI InteractionUI);

/// <summary>This item is outlined as the one that the player looks at. Told again when a window over it has closed.</summary>
public sealed record BasicMapItemFocusedSignal(MapItem MapItem);

/// <summary>They look at something else, or at nothing.</summary>
public sealed record BasicMapItemUnfocusedSignal(MapItem MapItem);

/// <summary>Somebody leads the player to these items: they shall have bubbles.</summary>
public sealed record MapItemShowUISignal(MapItem FocusedItem, List<MapItem> VisibleItems);
