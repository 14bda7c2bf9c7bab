using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Characters.Movement;

/// <summary>Carries one character along a path.</summary>
public interface ICharacterMoveController
{
    void Init(CharacterModel model);

    /// <summary>Calls back on arrival, never for a move that is stopped.</summary>
    /// <param name="path">Begins with the cell on which they stand.</param>
    /// <param name="teleport">A long way may be cut short.</param>
    /// <param name="isUserMove">The player sent them with a tap on the ground.</param>
    /// <param name="run">Not only when the way is long.</param>
    /// <param name="onComplete">They have arrived.</param>
    void StartMoveSequence(NavigationPath path, bool teleport, bool isUserMove, bool run, Action? onComplete);
    void StopMoveSequence();
    bool IsMoving();
}
