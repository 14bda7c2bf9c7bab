/*
 * Changes the zoom gradually and completes when it is reached, while a skip sets the same zoom at
 * once.
 */
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Camera;

public sealed class ZoomCameraExecutor : CutsceneCommandExecutor, ICameraStateExecutor
{
    [Inject] private readonly ICameraController _cameraController = null!;

    private float _zoom;

    public override void Execute()
    {
        // A locked zoom ends the step right here with the view unchanged. Otherwise Complete is
        // left to the transition, so each branch completes in its own way.
        var zooms = _cameraController.CameraZoomController;
        if (zooms.GlobalLockBin.IsLocked()) Complete(); // it wouldn't move, and nobody would be told
        else zooms.NormalizedZoom(_zoom, Complete, ease: Ease.OutSine);
    }

    public override void Skip() => ExecuteSkipped();

    public override void ExecuteSkipped()
    {
        _cameraController.CameraZoomController.SetNormalizedZoom(_zoom);
        Complete();
    }

    protected override void Read(CutsceneCommandParameters parameters) => _zoom = parameters.GetTargetZoom();
}
