using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>A save that can't be brought up to this version. It can't be closed, and stands outside the popup service.</summary>
public sealed class VersionUpdaterFailedPopup : Component
{
    public const string TemplatePath = "StaticPopups/VersionUpdaterFailedPopup";

    [Inject] private readonly QuitHelper _quitHelper = null!;

    public Button QuitButton { get; set; } = null!; // both are set by the template
    public Button RestartButton { get; set; } = null!;

    protected override void OnCreate()
    {
        QuitButton.Clicked.Add(() => _quitHelper.QuitGame(nameof(VersionUpdaterFailedPopup)));
        RestartButton.Clicked.Add(() => _quitHelper.RestartGame(nameof(VersionUpdaterFailedPopup)));
    }
}
