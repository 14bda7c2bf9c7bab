using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Characters.Movement;

/// <summary>Decides who goes where.</summary>
public interface ICharacterMoveManager
{
    /// <summary>Where they can work on the item: beside it, or a step further if that is taken; their own cell without any room.</summary>
    Vector2I SelectPositionForMapItem(MapItem mapItem, CharacterController character);

    /// <summary>
    /// Sends somebody, if possible one who stands still. Nothing happens, and nobody is called, when the cell is taken or nobody can go.
    /// </summary>
    void MoveSomeoneToCell(Vector2I targetCell, Action? onComplete);

    /// <summary>
    /// Sends somebody as soon as it is known where one can walk. Calls back on arrival, also when they are there already or
    /// can't get there; not when they are stopped or sent elsewhere. Whoever only passes the place is there already, and walks on.
    /// </summary>
    void MoveCharacter(
        CharacterController character, Vector2I targetCell, bool teleport, bool isUserMove, bool run, bool closeBubble, Action? onComplete);
    void StopCharacter(CharacterController character);

    /// <summary>Where all others who are on their way are going to stand.</summary>
    IEnumerable<Vector2I> GetTargetsOfOthers(string? templateName);

    /// <summary>While any lock is held, somebody else answers taps on the ground and clears what waits.</summary>
    void LockCharacterMove(string templateName, string lockName);
    void UnlockCharacterMove(string templateName, string lockName);

    /// <summary>Somebody needs them just now.</summary>
    bool HasMoveLock(string templateName);
}
