namespace BrindleCove.Game.Map.Characters.LastStates;

/// <summary>
/// A decision about somebody's place that the save knows already. Whoever decided applies it when the player sees it happen.
/// </summary>
/// <param name="MapIndex">The map on which they stand.</param>
/// <param name="Commit">Who, where and how.</param>
/// <param name="Remove">They leave the map; only their name counts.</param>
public sealed record CharacterLastStateCommit(string MapIndex, CharacterLastState Commit, bool Remove = false);
