using BrindleCove.Game.Analytics.Measuring;
using BrindleCove.Game.Analytics.Sessions;
using BrindleCove.Game.Analytics.Sinks;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Analytics;

/// <summary>What the game knows about itself. It stays on this machine: see docs/analytics.md.</summary>
public sealed class AnalyticsInstaller : LastingFeatureInstaller
{
    /// <summary>Those who measure conclude what is still open while being disposed, and the report shall hold that.</summary>
    private const int AfterMeasuring = 1;

    public override void InstallBindings()
    {
        BindService<SessionAnalyticsManager>();
        BindService<DurationAnalyticsManager>();
        BindService<PerformanceAnalyticsManager>();
        Container.BindSelfAndInterfaces<AnalyticsReportManager>().AsComponent().Single().Eager().DisposeOrder(AfterMeasuring);
        BindService<NewUserLogService>();

        BindService<FirebaseAnalyticsLogger>();
        Container.BindSelfAndInterfaces<CrashlyticsLogger>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<AppsFlyerLogger>().AsObject().Single().Eager();
    }
}
