using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>A save that can't be brought up to this version. It can't be closed, and stands outside the popup service.</summary>
public sealed class VersionUpdaterFailedPopup : Component
{
    public const string TemplatePath = "StaticPopups/VersionUpdaterFailedPopup";

    [Inject] private readonly QuitHelper _quitHelper = null!;

    public Button RestartButton { get; set; } = null!; // set by the template

    protected override void OnCreate() =>
        RestartButton.Clicked.Add(() => _quitHelper.RestartGame(nameof(VersionUpdaterFailedPopup)));
}
