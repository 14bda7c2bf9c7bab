/*
 * Shows what the login to the games platform depends on, and starts it in two ways. The values are
 * read in Prepare, so a later change shows only once Prepare runs again. One button calls
 * SocialApiManager directly, the other goes through VendorAutoLoginHelper; ApplyCheat does
 * nothing.
 */
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Company.Accounts;

namespace BrindleCove.Tools.Cheats.Entries.Company;

/// <summary>Joins the account of the games platform, with or without its conditions.</summary>
public sealed class CheatGoogleLogin : BaseCheat
{
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly SocialApiManager _socialApiManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly VendorAutoLoginHelper _vendorAutoLoginHelper = null!;
    [Inject] private readonly IGamesPlatform _platform = null!;

    /// <summary>
    /// Once is enough, as the info is a hidden argument and no reset removes it.
    /// </summary>
    public CheatGoogleLogin() => this.SetCheatInfo(" - Manually Triggers auto login for Google Play Games.");

    public override string Icon => "friends";

    public override void Prepare()
    {
        this.SetDescription("Support Info", "Only Supported on Android");
        this.SetInfo("Enabled for New User", _userManager.IsSettingOn(VendorAutoLoginHelper.EnabledForNewUserKey));
        this.SetInfo("Enabled for Old User", _userManager.IsSettingOn(VendorAutoLoginHelper.EnabledForOldUserKey));
        this.SetInfo("Internet Status", _connectionManager.InternetStatus.ToString());
        this.SetInfo("IsSocialApiReady", _socialApiManager.IsReady());
        this.SetInfo("IsGgsInjected", _socialApiManager.IsApiInjected(VendorType.ggs));
        // Support is asked first: without it the line says "Null", whatever the id. With it, an id
        // means "Authenticated" and none "Not Authenticated".
        this.SetInfo("LocalUser", !_platform.IsSupported ? "Null" : _platform.UserId != null ? "Authenticated" : "Not Authenticated");
        this.SetButtonArgument("Ignore Conditions and Try Add New Vendor Id",
            () => _socialApiManager.TryAddNewVendorId(VendorType.ggs, showLoading: false));
        this.SetButtonArgument("Check Conditions and Try Add New Vendor Id", _vendorAutoLoginHelper.Greet);
    }

    public override void ApplyCheat() { }
}
