namespace BrindleCove.Game.Quests.Tasks;

/// <summary>The reports of what the player did. Handlers and owners of quests bind themselves as <see cref="ITaskHandler"/> and <see cref="ITaskNotifyMember"/>.</summary>
public sealed class TasksInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<TaskHandlersManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<TaskNotifyService>().AsComponent().Single().Eager();
    }
}
