using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Flow;

/// <summary>Opens a scene. It goes on while the camera is still on its way.</summary>
public sealed class StartExecutor : CutsceneCommandExecutor, INonSkippableCommandExecutor
{
    private const float MoveSeconds = 1;
    private const float Nearby = 0.2f;

    [Inject] private readonly ICameraController _cameraController = null!;

    private Vector2I _cell;
    private float _zoom;
    private bool _isImmediate;

    /// <summary>It is about what the player sees already.</summary>
    private bool _keepsView;

    public override void Execute()
    {
        if (_keepsView) _cameraController.Stop();
        else if (_isImmediate && !IsNearby) _cameraController.SetPositionAndZoom(_cell, _zoom);
        else _cameraController.MoveAndNormalizedZoom(_cell, MoveSeconds, _zoom, null);
        Complete();
    }

    /// <summary>The island's name has just been read here: a jump to where the eye already is would look like a fault.</summary>
    private bool IsNearby
    {
        get
        {
            var place = _cameraController.GetCamera().WorldToScreen(new(_cell.X, 0, _cell.Y));
            return Vector2.Distance(place, Screen.Size / 2) < Nearby * Screen.Size.Y;
        }
    }

    public override void Skip() => ExecuteSkipped();

    public override void ExecuteSkipped()
    {
        if (!_keepsView) _cameraController.SetPositionAndZoom(_cell, _zoom);
        Complete();
    }

    protected override void Read(CutsceneCommandParameters parameters) => (_cell, _zoom, _isImmediate, _keepsView) = (
        parameters.GetCameraCell(), parameters.GetCameraZoom(), parameters.GetOptionalBoolParam(StepKey.SetCameraImmediately, false),
        parameters.KeepsView());
}
