using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Tools.Cheats.Entries.Maps;

/// <summary>Shows and hides the sliders of the camera.</summary>
public sealed class CheatCameraParameters : BaseCheat
{
    [Inject] private readonly PopupManager _popupManager = null!;

    private CameraParametersArea? _cameraParametersArea;

    public override string Icon => "video";
    public override void Prepare() { }

    public override void ApplyCheat()
    {
        if (_cameraParametersArea.IsAlive()) _cameraParametersArea.Object.SetActive(!_cameraParametersArea.Object.ActiveSelf);
        else if (_popupManager.DefaultCanvas is { } canvas) _cameraParametersArea = CameraParametersArea.Template.Create(canvas);
    }
}
