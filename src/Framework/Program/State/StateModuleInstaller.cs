using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Program.State;

/// <summary>
/// Quitting, pausing and restarting, the count of starts, and most of what tells the player that something is wrong. The two helpers live
/// as long as the process; each restart fills them anew.
/// </summary>
public sealed class StateModuleInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelf<SafeStop>().AsObject().Single();
        BindProcessWide(QuitHelper.GetInstance());
        BindProcessWide(PauseHelper.GetInstance());
        Container.Bind<bool>().AsInstance(QuitHelper.IsRestarted).Id("IsRestarted");
        Container.BindSelfAndInterfaces<QuitSettingsListener>().Eager();
        Container.BindSelfAndInterfaces<GlobalExceptionHandler>().Eager();
        Container.BindSelfAndInterfaces<GameStateListener>().AsComponent().Eager();
        Container.BindSelfAndInterfaces<NetworkInterceptListener>().AsComponent().Eager();
        Container.BindSelfAndInterfaces<TimeDifferenceListener>().AsComponent().Eager();
        Container.BindSelfAndInterfaces<MultipleSessionListener>().Eager();
        Container.BindSelf<SessionCounter>().Eager();
    }

    private void BindProcessWide<T>(T helper) where T : class
    {
        Container.BindSelf<T>().AsInstance(helper);
        Container.QueueForInjection(helper);
    }
}
