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
        ResetArgumentDictionary();
        if (!_cameraController.IsAlive())
        {
            this.SetDescription("0", "Camera controller not initialized");
            return;
        }

        var number = 0;
        Add("position", " Position Locks", _cameraController.CameraPositionController.UpdateLockBin, ref number);
        Add("zoom", " Zoom Locks", _cameraController.CameraZoomController.UpdateLockBin, ref number);
    }

    public override void ApplyCheat() { }

    private void Add(string name, string heading, StringLockBin locks, ref int number)
    {
        this.SetDescription($"<color=#00000000>g {name} </color>", CheatHeadings.Of(heading));
        foreach (var holder in locks.Locks)
            this.SetDescription($"<color=#00000000>{number++}</color>", holder);
    }
}
