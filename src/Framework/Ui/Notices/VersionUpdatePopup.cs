using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.State;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>This version is too old for the server or for the save. It can't be closed, and stands outside the popup service.</summary>
public sealed class VersionUpdatePopup : Component
{
    public const string TemplatePath = "StaticPopups/VersionUpdatePopup";

    [Inject] private UserManager _userManager = null!;
    [Inject] private QuitHelper _quitHelper = null!;

    public Button QuitButton = null!; // both are set by the template
    public Button UpdateButton = null!;

    protected override void OnCreate()
    {
        QuitButton.Clicked.Add(() => _quitHelper.QuitGame(nameof(VersionUpdatePopup)));
        UpdateButton.Object.SetActive(StoreHelper.HasStoreLink(_userManager)); // else it would lead nowhere
        UpdateButton.Clicked.Add(() => StoreHelper.OpenStoreLink(_userManager));
    }
}
