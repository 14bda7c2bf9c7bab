/*
 * Puts the camera on a cell and at a zoom in a single call, with no movement to wait for; a step
 * without a zoom gets 0.5.
 */
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Camera;

public sealed class SetCameraPositionAndZoomExecutor : InstantCommandExecutor, ICameraStateExecutor
{
    [Inject] private readonly ICameraController _cameraController = null!;

    private Vector2I _cell;
    private float _zoom;

    protected override void Run() => _cameraController.SetPositionAndZoom(_cell, _zoom);
    protected override void Read(CutsceneCommandParameters parameters) =>
        (_cell, _zoom) = (parameters.GetTargetCell(), parameters.GetTargetZoom());
}
