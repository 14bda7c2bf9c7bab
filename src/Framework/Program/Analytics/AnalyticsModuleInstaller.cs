using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Program.OutsideServices;

namespace BrindleCove.Framework.Program.Analytics;

/// <summary>
/// The outside services that measure the game and set its remote values, each as a stand-in, and those that speak with them.
/// </summary>
public sealed class AnalyticsModuleInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelf<OutsideCore>();
        Container.BindSelf<OutsideAnalytics>();
        Container.BindSelf<OutsideCrashReports>();
        Container.BindSelf<OutsideAttribution>();
        Container.BindSelf<OutsideTelemetry>();
        Container.Bind<IRemoteConfigService>().To<ShippedRemoteConfigService>();

        Container.BindSelfAndInterfaces<AppsFlyerWrapper>().AsComponent().Eager();
        Container.BindSelf<FirebaseWrapper>().AsComponent().Eager();
        Container.BindSelf<FirebaseAnalyticsWrapper>().AsComponent().Eager();
        Container.BindSelf<CrashlyticsWrapper>().AsComponent().Eager();
        Container.BindSelfAndInterfaces<PopupListener>().AsComponent().Eager();
        Container.BindSelfAndInterfaces<FirebaseRemoteConfigWrapper>().AsComponent().Eager();
        Container.BindSelfAndInterfaces<RemoteConfigSyncManager>().AsComponent().Eager();
    }
}
