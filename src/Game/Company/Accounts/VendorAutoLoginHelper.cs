/*
 * Tries to link the platform's account when the player is greeted. Greet starts a routine that
 * waits for three services, gives up if one of them isn't ready, and then checks the connection,
 * the platform's user and the setting for new or old players before it hands over to
 * SocialApiManager.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Company.Accounts;

/// <summary>
/// Joins the account to which the computer's platform has already signed the player in, if the backend wants that. They see nothing
/// of it, unless that account has a game of its own.
/// </summary>
public sealed class VendorAutoLoginHelper : Component, IGreeting
{
    public const string EnabledForNewUserKey = "ggsAutoLoginEnabledNewUser";
    public const string EnabledForOldUserKey = "ggsAutoLoginEnabledOldUser";
    private const int FirstLevelOfKnown = 2;

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly SocialApiManager _socialApiManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly IGamesPlatform _platform = null!;

    public GreetingOrder Order => GreetingOrder.Offer;

    /// <summary>
    /// Level 1 counts as new and level 2 as old, so just one of the two settings can decide for a
    /// given player.
    /// </summary>
    private bool IsNew => _levelManager.GetLevel() < FirstLevelOfKnown;
    private bool EnableForNewGgsUser => IsNew && _userManager.IsSettingOn(EnabledForNewUserKey);
    /// <summary>
    /// An old player who already has a vendor id other than anon is left alone. For a new one that
    /// isn't checked here.
    /// </summary>
    private bool EnableForOldGgsUser => !IsNew && _userManager.IsSettingOn(EnabledForOldUserKey) && !HasAnyVendor;

    private bool HasAnyVendor =>
        Enum.GetValues<VendorType>().Any(type => type != VendorType.anon && !string.IsNullOrEmpty(_userManager.GetVendorId(type)));

    public void Greet() => StartRoutine(TryLogin());

    private IEnumerator TryLogin()
    {
        IService[] needed = [_userManager, _levelManager, _socialApiManager];
        // A terminal state can also be a failure, so this only ends the waiting, and IsReady is
        // asked afterwards. The level and the settings are read after that.
        foreach (var service in needed) yield return service.WaitForTerminalState(null);
        if (!Array.TrueForAll(needed, service => service.IsReady()) || !CheckVendorTriggerConditions()) yield break;
        if (EnableForNewGgsUser || EnableForOldGgsUser) _socialApiManager.TryAddNewVendorId(VendorType.ggs, showLoading: false);
    }

    private bool CheckVendorTriggerConditions() =>
        _connectionManager.InternetStatus == InternetReachability.Internet && _platform.UserId != null;
}
