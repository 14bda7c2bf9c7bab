/*
 * Stops the animation that a character is playing, and does nothing if the character isn't there.
 */
using BrindleCove.Game.Map.Characters;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Characters;

public sealed class StopCharacterAnimationExecutor : InstantCommandExecutor
{
    [Inject] private readonly ICharacterManager _characterManager = null!;

    private string _character = "";

    protected override void Run() => _characterManager.GetCharacterController(_character)?.AnimationController.StopAnimation();
    protected override void Read(CutsceneCommandParameters parameters) => _character = parameters.GetCharacter();
}
