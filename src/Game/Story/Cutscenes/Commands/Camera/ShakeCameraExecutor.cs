using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Camera;

public sealed class ShakeCameraExecutor : CutsceneCommandExecutor
{
    [Inject] private readonly ICameraController _cameraController = null!;

    private float _duration;
    private float _strength;
    private bool _isSkipped;

    public override void Execute() => _cameraController.CameraPositionController.Shake(_duration, _strength, () =>
    {
        if (!_isSkipped) Complete();
    });

    public override void Skip() => ExecuteSkipped();

    public override void ExecuteSkipped()
    {
        _isSkipped = true; // what follows may move the view, so it has to wait until the camera has stopped
        _cameraController.CameraPositionController.Stop();
        Complete();
    }

    protected override void Read(KeyValueParameters parameters) =>
        (_duration, _strength) =
            (parameters.GetOptionalFloatParam(StepKey.Duration, 1), parameters.GetOptionalFloatParam(StepKey.Strength, 2));
}
