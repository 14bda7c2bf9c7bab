using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Tools.Cheats.Entries.Maps;

/// <summary>Who holds the camera still.</summary>
public sealed class CheatCamera : BaseCheat
{
    [Inject] private readonly CameraController _cameraController = null!;

    public override string Icon => "video";

    public override void Prepare()
    {
        if (!_cameraController.IsAlive())
        {
            this.AddLine("Camera controller not initialized");
            return;
        }

        Add(" Position Locks", _cameraController.CameraPositionController.UpdateLockBin);
        Add(" Zoom Locks", _cameraController.CameraZoomController.UpdateLockBin);
    }

    public override void ApplyCheat() { }

    private void Add(string heading, StringLockBin locks)
    {
        this.AddHeading(heading);
        foreach (var holder in locks.Locks) this.AddLine(holder);
    }
}
