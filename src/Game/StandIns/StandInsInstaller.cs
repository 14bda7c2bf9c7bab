using BrindleCove.Framework.Core.Bundles;
using BrindleCove.Game.Analytics;
using BrindleCove.Game.Devices;
using BrindleCove.Game.Offers;
using BrindleCove.Game.Social;

namespace BrindleCove.Game.StandIns;

/// <summary>What the whole process asks and isn't there yet.</summary>
public sealed class StandInsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<IProfileManager>().To<UsualProfile>().AsObject().Single();
        Container.Bind<ISocialApiManager>().To<NoSocialAccounts>().AsObject().Single();
        Container.Bind<ISessionAnalyticsManager>().To<ScreensInLog>().AsObject().Single();
        Container.Bind<IRequirementController>().To<AlwaysMet>().AsObject().Single();
        Container.Bind<IUnsupportedDeviceManager>().To<EveryDeviceIsFine>().AsObject().Single();
        Container.DeclareSignal<BankUnavailableSignal>();
    }
}
