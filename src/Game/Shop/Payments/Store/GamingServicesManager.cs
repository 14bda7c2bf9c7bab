/*
 * Starts the platform's gaming services, or skips them if a server setting turns them off. The
 * setting is read from the user manager, which is why that is a dependency. Skipped, it is ready
 * at once.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.OutsideServices;

namespace BrindleCove.Game.Shop.Payments.Store;

/// <summary>Starts what the platform's store builds on. The store waits for it, unless a server setting says otherwise.</summary>
public sealed class GamingServicesManager : Service
{
    private const string KEnvironment = "production";
    private const string EnableInitializeGamingServices = "EnableInitializeGamingServices";

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly OutsideGaming _gaming = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    protected override IEnumerator InitializeManager()
    {
        if (_userManager.IsSettingOn(EnableInitializeGamingServices, usual: true)) Begin();
        else SetManagerReady();
        yield break;
    }

    private void Begin()
    {
        try
        {
            // Returning from here doesn't mean ready: the services report that through the
            // callback, and StoreSales may be waiting for it.
            _gaming.Start(KEnvironment, SetManagerReady);
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent(
                e.Message, LogPriority.HIGH, nameof(GamingServicesManager), nameof(InitializeManager), e.GetExtra());
            // An exception ends here as a state, after it is logged.
            SetState(ServiceState.Failed);
        }
    }
}
