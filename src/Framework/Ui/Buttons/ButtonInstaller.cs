/*
 * Binds what VelButton gets injected: the decorators that alter a copy of its info, the unified
 * generator that turns the info into models, and the unified executor that runs them on a click.
 * Haptics and sounds each add a generator and an executor under the same two interfaces.
 */
using BrindleCove.Framework.Core.Behaviours;
using BrindleCove.Framework.Ui.Haptics;
using BrindleCove.Framework.Ui.Sounds;

namespace BrindleCove.Framework.Ui.Buttons;

/// <summary>What buttons can do beside calling their listeners.</summary>
public sealed class ButtonInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<IUnifiedBehaviourModelGenerator>().To<UnifiedBehaviourModelGenerator>().AsComponent().Single().Eager();
        Container.Bind<IUnifiedBehaviourExecutor>().To<UnifiedBehaviourExecutor>().AsComponent().Single().Eager();
        // VelButton takes decorators as a list and feeds each one the result of the one before.
        Container.Bind<VelButtonInfoDecorator>().To<VelButtonHapticActivationDecorator>().AsObject().PerUse();
        Container.Bind<IBehaviourModelGenerator>().To<HapticBehaviourModelGenerator>().AsComponent().Single().Eager();
        Container.Bind<IBehaviourModelGenerator>().To<SoundBehaviourModelGenerator>().AsComponent().Single().Eager();
        Container.Bind<IBehaviourExecutor>().To<HapticBehaviourExecutor>().AsComponent().Single().Eager();
        Container.Bind<IBehaviourExecutor>().To<SoundBehaviourExecutor>().AsComponent().Single().Eager();
    }
}
