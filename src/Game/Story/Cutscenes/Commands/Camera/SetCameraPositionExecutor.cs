/*
 * Puts the camera on a cell without any movement; a step that names no coordinates looks at cell
 * 0, 0.
 */
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Camera;

public sealed class SetCameraPositionExecutor : InstantCommandExecutor, ICameraStateExecutor
{
    [Inject] private readonly ICameraController _cameraController = null!;

    private Vector2I _cell;

    protected override void Run() => _cameraController.CameraPositionController.SetPosition(_cell);
    protected override void Read(CutsceneCommandParameters parameters) => _cell = parameters.GetTargetCell();
}
