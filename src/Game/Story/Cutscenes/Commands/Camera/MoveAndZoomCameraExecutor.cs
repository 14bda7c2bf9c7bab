/*
 * Moves the camera to a cell and a zoom together and completes when the camera reports the end,
 * while a skip jumps straight to the same view.
 */
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Camera;

public sealed class MoveAndZoomCameraExecutor : CutsceneCommandExecutor, ICameraStateExecutor
{
    [Inject] private readonly ICameraController _cameraController = null!;

    private Vector2I _cell;
    private float _duration;
    private float _zoom;

    public override void Execute() => _cameraController.MoveAndNormalizedZoom(_cell, _duration, _zoom, Complete);
    public override void Skip() => ExecuteSkipped();

    public override void ExecuteSkipped()
    {
        _cameraController.SetPositionAndZoom(_cell, _zoom);
        Complete();
    }

    /// <summary>
    /// A step that gives only a cell takes half a second and ends at zoom 0.5, half way between
    /// nearest and farthest.
    /// </summary>
    protected override void Read(CutsceneCommandParameters parameters) =>
        (_cell, _duration, _zoom) =
            (parameters.GetTargetCell(), parameters.GetOptionalFloatParam(StepKey.Duration, 0.5f), parameters.GetTargetZoom());
}
