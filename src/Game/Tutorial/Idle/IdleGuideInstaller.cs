/*
 * Registers the idle guide service, the wrapper around its hand and one handler per screen, each
 * as a single instance. The handlers share one interface, and IdleGuideManager takes them as a
 * list, so a handler that is not bound here is not asked.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Tutorial.Idle;

public sealed class IdleGuideInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        BindService<IdleGuideManager>();
        Container.BindSelf<IdleGuideHandController>().AsObject().Single();
        Container.Bind<IIdleGuideHandler>().To<IdleGuideProductionHandler>().AsObject().Single();
        Container.Bind<IIdleGuideHandler>().To<IdleGuideMineHandler>().AsObject().Single();
        Container.Bind<IIdleGuideHandler>().To<IdleGuideAnimalHandler>().AsObject().Single();
        Container.Bind<IIdleGuideHandler>().To<IdleGuideFarmHandler>().AsObject().Single();
        Container.Bind<IIdleGuideHandler>().To<IdleGuideTreeFarmHandler>().AsObject().Single();
        Container.Bind<IIdleGuideHandler>().To<IdleGuideMainSceneHandler>().AsObject().Single();
    }
}
