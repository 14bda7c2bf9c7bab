using BrindleCove.Game.Analytics.Measuring;
using BrindleCove.Game.Analytics.Sessions;
using BrindleCove.Game.Analytics.Sinks;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Analytics;

/// <summary>What the game knows about itself. It stays on this machine: see docs/analytics.md.</summary>
public sealed class AnalyticsInstaller : LastingFeatureInstaller
{
    public override void InstallBindings()
    {
        BindService<SessionAnalyticsManager>();
        BindService<DurationAnalyticsManager>();
        BindService<PerformanceAnalyticsManager>();
        BindService<AnalyticsReportManager>();
        BindService<NewUserLogService>();

        BindService<FirebaseAnalyticsLogger>();
        Container.BindSelfAndInterfaces<CrashlyticsLogger>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<AppsFlyerLogger>().AsObject().Single().Eager();
    }
}
