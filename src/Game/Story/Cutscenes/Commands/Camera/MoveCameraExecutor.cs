/*
 * Moves the camera to a cell over some time and completes when it has arrived, while a skip puts
 * it there at once.
 */
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Camera;

public sealed class MoveCameraExecutor : CutsceneCommandExecutor, ICameraStateExecutor
{
    [Inject] private readonly ICameraController _cameraController = null!;

    private Vector2I _cell;
    private float _duration;

    public override void Execute() => _cameraController.CameraPositionController.MoveToCell(_cell, _duration, Complete);
    public override void Skip() => ExecuteSkipped();

    public override void ExecuteSkipped()
    {
        _cameraController.CameraPositionController.SetPosition(_cell);
        Complete();
    }

    /// <summary>
    /// Half a second if the step gives no duration; a coordinate that is left out counts as 0.
    /// </summary>
    protected override void Read(CutsceneCommandParameters parameters) =>
        (_cell, _duration) = (parameters.GetTargetCell(), parameters.GetOptionalFloatParam(StepKey.Duration, 0.5f));
}
