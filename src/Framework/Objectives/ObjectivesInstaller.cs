/*
 * Binds the eager task type component and the task trace object, one of each.
 */
namespace BrindleCove.Framework.Objectives;

public sealed class ObjectivesInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<TaskTypeService>().AsComponent().Single().Eager();
        Container.Bind<TaskTraceService>().AsObject().Single();
    }
}
