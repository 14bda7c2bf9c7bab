/*
 * Binds a handler as itself and its interfaces, so that injected lists of ITaskHandler include it.
 */
namespace BrindleCove.Game.Quests.Tasks;

internal static class TaskHandlerBinding
{
    public static void BindTaskHandler<T>(this Container container) where T : ITaskHandler =>
        container.BindSelfAndInterfaces<T>().AsObject().Single();
}
