/*
 * Sets the zoom without a transition, on the scale from 0 for nearest to 1 for farthest, with 0.5
 * if the step names none.
 */
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Camera;

public sealed class SetCameraZoomExecutor : InstantCommandExecutor, ICameraStateExecutor
{
    [Inject] private readonly ICameraController _cameraController = null!;

    private float _zoom;

    protected override void Run() => _cameraController.CameraZoomController.SetNormalizedZoom(_zoom);
    protected override void Read(CutsceneCommandParameters parameters) => _zoom = parameters.GetTargetZoom();
}
