/*
 * Turns a character on the spot through Turn, which sets the rotation in the model and refreshes
 * the view; somebody who isn't there is passed over.
 */
using BrindleCove.Game.Map.Characters;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Characters;

public sealed class RotateCharacterExecutor : InstantCommandExecutor
{
    [Inject] private readonly ICharacterManager _characterManager = null!;

    private string _character = "";
    private CharacterFacing _facing;

    protected override void Run() => _characterManager.GetCharacterController(_character)?.Turn(_facing);
    protected override void Read(CutsceneCommandParameters parameters) =>
        (_character, _facing) = (parameters.GetCharacter(), parameters.GetFacing());
}
