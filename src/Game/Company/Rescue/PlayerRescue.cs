using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Services.UserService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Rescue;

/// <summary>
/// Sees to it that the backend knows somebody who has played on this device, with their save and their page in the harbour book.
/// </summary>
public sealed class PlayerRescue
{
    [Inject] private readonly WispConfig _config = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly ISocialApiManager _socialApiManager = null!;

    /// <param name="done">
    /// False: it has to be tried again. Where the backend refuses them or their page, as for a closed account, it is true: it would do so
    /// each time.
    /// </param>
    public void Run(KnownPlayer player, Action<bool> done)
    {
        if (player.PlayerId == _userManager.GetWispAppUID())
        {
            FindPage(_userManager.client!, isSafe => OpenOwnPage(isSafe, done)); // their save is on its way already
            return;
        }

        WispInitializer.Init(
            VendorType.anon, player.UniqueId, player.Number, brandNew: false, giveExisting: true, _config, apiRetryCount: 0,
            client =>
            {
                if (client.appuid == player.PlayerId) CloudDelivery.Run(client, isSent => AfterSave(client, isSent, done));
                else done(true); // somebody else has their number by now, and nothing lies here under the new one
            },
            reason => done(reason is not (WispInitializer.FailReason.Offline or WispInitializer.FailReason.Unknown)));
    }

    private static void AfterSave(WispCoreClient client, bool isSent, Action<bool> done)
    {
        if (isSent) FindPage(client, done);
        else done(false);
    }

    private static void FindPage(WispCoreClient client, Action<bool> done) => new UserHelper(client).getUserDetails(details =>
    {
        if (HasPage(details)) done(true);
        else WritePage(client, done);
    }, e => Fail(e, done));

    private static bool HasPage(UserDetailsResponse details) =>
        details.vendors?.Exists(vendor => VendorType.ggs.IsVendorOf(vendor.vuid)) == true;

    private static void WritePage(WispCoreClient client, Action<bool> done) => client.BookApi.OpenPageAsync(
        client.config.AppId, new(),
        page => new UserHelper(client).addVendorAsync(
            VendorType.ggs, page.id!, page.token, VendorAuthenticationType.Default, _ => done(true), e => Fail(e, done)),
        e => Fail(e, done));

    /// <summary>As each start does it, if they have one.</summary>
    private void OpenOwnPage(bool isThere, Action<bool> done)
    {
        if (!isThere)
        {
            done(false);
            return;
        }

        _userManager.UserHelper!.getUserDetails(details =>
        {
            _userManager.UserDetail = details;
            _socialApiManager.StartVendorConnection(VendorType.ggs, isSwitch: false, onComplete: null, showLoading: false);
            done(true);
        }, e => Fail(e, done));
    }

    private static void Fail(ApiException e, Action<bool> done)
    {
        LogManager.sendLogWarningEvent("Cannot bring a player back", LogPriority.HIGH, nameof(PlayerRescue), nameof(Run), e.GetExtra());
        done(!e.MayPass());
    }
}
