/*
 * Walks a character to a cell and turns them there, completing after the turn; a skip puts them
 * straight into the same place and facing.
 */
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Movement;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Characters;

public sealed class MoveCharacterExecutor : CutsceneCommandExecutor, ICharacterStateExecutor
{
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICharacterMoveManager _characterMoveManager = null!;

    private string _character = "";
    private Vector2I _cell;
    private CharacterFacing _facing;
    private bool _isRun;

    public override void Execute()
    {
        // With nobody to walk, no arrival would ever be reported, so the step has to complete
        // here.
        if (_characterManager.GetCharacterController(_character) is not { } character)
        {
            Complete();
            return;
        }

        _characterMoveManager.Lead(character, _cell, _facing, _isRun, Complete);
    }

    public override void Skip() => ExecuteSkipped();

    public override void ExecuteSkipped()
    {
        if (_characterManager.GetCharacterController(_character) is { } character)
        {
            // An unfinished walk has to end before the character is placed, or it could carry them
            // off the cell again.
            _characterMoveManager.StopCharacter(character);
            character.Place(_cell, _facing);
        }

        Complete();
    }

    protected override void Read(CutsceneCommandParameters parameters) => (_character, _cell, _facing, _isRun) =
        (parameters.GetCharacter(), parameters.GetCell(), parameters.GetFacing(), parameters.GetOptionalBoolParam(StepKey.IsRun, false));
}
