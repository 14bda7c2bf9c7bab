using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Clearing;

/// <param name="MapItem">The thing that somebody worked on.</param>
/// <param name="CharacterController">None if it went by itself.</param>
/// <param name="IsCompletelyRemoved">Nothing is left to be done there.</param>
public sealed record MapItemRemoveProcessEndedSignal(MapItem MapItem, CharacterController? CharacterController, bool IsCompletelyRemoved);
