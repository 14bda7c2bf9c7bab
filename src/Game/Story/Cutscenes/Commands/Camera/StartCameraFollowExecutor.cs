/*
 * Lets the camera follow a character and completes at once, since following has no end that a
 * scene could wait for.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Camera;

public sealed class StartCameraFollowExecutor : CutsceneCommandExecutor
{
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;

    private string _character = "";

    public override void Execute()
    {
        if (_characterManager.GetCharacterController(_character) is { } character)
            _cameraController.CameraPositionController.StartFollowTransform(character.Transform);
        // Stands outside the condition, so that the scene goes on even if the character isn't
        // there and the camera stays as it is.
        Complete();
    }

    public override void ExecuteSkipped() => Complete();

    protected override void Read(CutsceneCommandParameters parameters) => _character = parameters.GetCharacter();
}
