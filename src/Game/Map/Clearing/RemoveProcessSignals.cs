using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>Somebody was chosen to clear the item and sets out.</summary>
public sealed record MapItemRemoveProcessStartedSignal(MapItem MapItem, CharacterController CharacterController);

/// <summary>
/// It is gone, and may still be seen. Whatever the player gets for it is noted now: the save may be the last one.
/// </summary>
public sealed record MapItemGoneSignal(MapItemDefinition Definition);

/// <param name="MapItem">What was worked on.</param>
/// <param name="CharacterController">None if nobody had to work.</param>
/// <param name="IsCompletelyRemoved">
/// False: it is still there, because it was paid only in part or not at all. What goes when its time is over says so, too, before it does.
/// </param>
public sealed record MapItemRemoveProcessEndedSignal(MapItem MapItem, CharacterController? CharacterController, bool IsCompletelyRemoved);

/// <summary>All items exist that came out of the fog after this one was cleared.</summary>
public sealed record MapItemCreationsEndedAfterRemoveSignal(string MapItemId);
