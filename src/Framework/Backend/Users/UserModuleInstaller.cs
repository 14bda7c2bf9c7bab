using BrindleCove.Framework.Backend.Blocking;
using BrindleCove.Framework.Backend.Routines;
using BrindleCove.Framework.Backend.Session;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>Binds who plays, and declares what others hear of it.</summary>
public sealed class UserModuleInstaller : Installer
{
    public override void InstallBindings()
    {
        // Without a listener for one of these the game would go on as if nothing had happened.
        Container.DeclareSignal<AppUserIdConflictSignal>(NoSubscriber.Throw);
        Container.DeclareSignal<PlayerChangedSignal>(NoSubscriber.Throw);
        Container.DeclareSignal<RealUserCreatedSignal>(NoSubscriber.Throw);
        Container.DeclareSignal<BannedUserSignal>(NoSubscriber.Throw);
        Container.DeclareSignal<LockedUserSignal>(NoSubscriber.Throw);
        Container.DeclareSignal<UserOptOutSignal>(NoSubscriber.Throw);

        Container.BindSelfAndInterfaces<RoutineManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<UserManager>().AsComponent().Single().Eager();
        Container.BindSelf<PlayerPreferences>().AsObject().Single();
        Container.BindSelfAndInterfaces<SessionManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<RestRetryTimeAssigner>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<UserBlockManager>().AsComponent().Single().Eager();
    }
}
