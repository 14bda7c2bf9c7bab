using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Reminders;

/// <summary>The reminders that are planned as long as the process lives.</summary>
public sealed class NotificationInstaller : LastingFeatureInstaller
{
    public override void InstallBindings()
    {
        BindService<NotificationListener>();
        BindService<EnergyFullNotificationSetter>();
        BindService<ComebackNotificationSetter>();
        BindService<ZendeskNotificationSetter>();
    }
}

/// <summary>Those that speak of the islands.</summary>
public sealed class MapRemindersInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        BindService<PeriodicReminderNotificationSetter>();
        BindService<NotificationPermissionManager>();
    }
}
