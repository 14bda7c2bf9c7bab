using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.State;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>The server takes only newer versions. It can't be closed, and stands outside the popup service.</summary>
public sealed class VersionUpdatePopup : Component
{
    public const string TemplatePath = "StaticPopups/VersionUpdatePopup";

    [Inject] private UserManager _userManager = null!;

    public Button UpdateButton = null!; // set by the template

    protected override void OnCreate()
    {
        UpdateButton.Object.SetActive(StoreHelper.HasStoreLink(_userManager)); // else it would lead nowhere
        UpdateButton.Clicked.Add(() => StoreHelper.OpenStoreLink(_userManager));
    }
}
