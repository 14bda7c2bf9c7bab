/*
 * Answers for the movement of characters in a scene where they stand still. Requests to move, stop
 * or lock are dropped, and no lock is ever reported. The onComplete callbacks are never called, so
 * nothing here may wait for an arrival.
 */
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Tools.Designer.People;

/// <summary>Nobody goes anywhere, and nobody hears that he has arrived.</summary>
public sealed class AnimationTestCharacterMoveManager : Component, ICharacterMoveManager
{
    /// <summary>
    /// The same cell for whatever item and character, looked up in no map.
    /// </summary>
    public Vector2I SelectPositionForMapItem(MapItem mapItem, CharacterController character) => new(1, 1);
    public void MoveSomeoneToCell(Vector2I targetCell, Action? onComplete) { }

    public void MoveCharacter(
        CharacterController character, Vector2I targetCell, bool teleport, bool isUserMove, bool run, bool closeBubble, Action? onComplete)
    { }

    public IEnumerable<Vector2I> GetTargetsOfOthers(string? templateName) => [];
    public void StopCharacter(CharacterController character) { }
    public void LockCharacterMove(string templateName, string lockName) { }
    public void UnlockCharacterMove(string templateName, string lockName) { }
    public bool HasMoveLock(string templateName) => false;
}
