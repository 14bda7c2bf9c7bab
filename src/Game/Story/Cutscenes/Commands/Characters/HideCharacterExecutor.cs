/*
 * Fades a character out, takes them off the map and then completes; a skipped step runs the same
 * way, fade included.
 */
using BrindleCove.Game.Map.Characters;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Characters;

public sealed class HideCharacterExecutor : CutsceneCommandExecutor, ICharacterStateExecutor
{
    [Inject] private readonly ICharacterManager _characterManager = null!;

    private string _character = "";

    public override void Execute() => ExecuteSkipped();

    public override void ExecuteSkipped()
    {
        // Somebody who isn't there counts as hidden already.
        if (_characterManager.GetCharacterController(_character) is not { } character)
        {
            Complete();
            return;
        }

        character.AnimationController.FadeOut(() =>
        {
            // Waits for the end of the fade, since the character has to exist for as long as it
            // runs.
            _characterManager.DespawnCharacter(character.GetModel());
            Complete();
        });
    }

    protected override void Read(CutsceneCommandParameters parameters) => _character = parameters.GetCharacter();
}
