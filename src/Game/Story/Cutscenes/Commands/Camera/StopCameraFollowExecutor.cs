/*
 * Ends the camera's following and settles it on the cell where the named character is.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Camera;

public sealed class StopCameraFollowExecutor : InstantCommandExecutor
{
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;

    private string _character = "";

    protected override void Run()
    {
        var camera = _cameraController.CameraPositionController;
        camera.Stop();
        // Takes the cell from the model, not the transform that was followed. Without the
        // character, the camera stays where it was stopped.
        if (_characterManager.GetCharacterController(_character) is { } character) camera.SetPosition(character.GetModel().CellPosition);
    }

    protected override void Read(CutsceneCommandParameters parameters) => _character = parameters.GetCharacter();
}
