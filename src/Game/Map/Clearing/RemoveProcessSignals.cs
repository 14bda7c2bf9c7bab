using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>Somebody was chosen to clear the item and sets out.</summary>
public sealed record MapItemRemoveProcessStartedSignal(MapItem MapItem, CharacterController CharacterController);

/// <param name="MapItem">What was worked on.</param>
/// <param name="CharacterController">None if nobody had to work.</param>
/// <param name="IsCompletelyRemoved">False: it stays, because it was paid only in part or not at all.</param>
public sealed record MapItemRemoveProcessEndedSignal(MapItem MapItem, CharacterController? CharacterController, bool IsCompletelyRemoved);

/// <summary>All items exist that came out of the fog after this one was cleared.</summary>
public sealed record MapItemCreationsEndedAfterRemoveSignal(string MapItemId);
