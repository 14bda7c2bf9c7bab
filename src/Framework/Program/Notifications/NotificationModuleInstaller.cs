/*
 * Binds the notification services, with both managers created eagerly, and supplies the channels
 * from NotificationConstants.
 */
namespace BrindleCove.Framework.Program.Notifications;

public sealed class NotificationModuleInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelf<NativeNotificationStatus>();
        Container.BindSelfAndInterfaces<NotificationHandler>().AsComponent().Single();
        // Only NotificationManager can have this array injected, and it refuses to initialize with
        // an empty one.
        Container.Bind<GameNotificationChannel[]>().AsInstance(NotificationConstants.NotificationChannels).OnlyInto<NotificationManager>();
        Container.BindSelfAndInterfaces<NotificationManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<GameNotificationsManager>().AsComponent().Single().Eager();
    }
}
