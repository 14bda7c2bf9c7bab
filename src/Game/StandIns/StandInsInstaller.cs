using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Game.Analytics;
using BrindleCove.Game.Devices;
using BrindleCove.Game.Offers;
using BrindleCove.Game.Social;

namespace BrindleCove.Game.StandIns;

/// <summary>What the whole process asks and isn't there yet. Installed last: whatever is bound already needs none.</summary>
public sealed class StandInsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Fill<IProfileManager, UsualProfile>();
        Container.Fill<ISocialApiManager, NoSocialAccounts>();
        Container.Fill<ISessionAnalyticsManager, ScreensInLog>();
        Container.Fill<IRequirementController, AlwaysMet>();
        Container.Fill<IUnsupportedDeviceManager, EveryDeviceIsFine>();
        Container.DeclareSignal<BankUnavailableSignal>();
    }
}
