using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Camera;

public sealed class ShakeCameraExecutor : CutsceneCommandExecutor
{
    [Inject] private readonly ICameraController _cameraController = null!;

    private float _duration;
    private float _strength;

    /// <summary>Whoever has ended the shake may be about to move the view. What follows in the scene comes after that.</summary>
    public override void Execute() =>
        _cameraController.CameraPositionController.Shake(_duration, _strength, () => Tween.Delay(0, Complete));

    public override void Skip() => ExecuteSkipped();

    public override void ExecuteSkipped()
    {
        _cameraController.CameraPositionController.Stop();
        Complete();
    }

    protected override void Read(CutsceneCommandParameters parameters) =>
        (_duration, _strength) =
            (parameters.GetOptionalFloatParam(StepKey.Duration, 1), parameters.GetOptionalFloatParam(StepKey.Strength, 2));
}
