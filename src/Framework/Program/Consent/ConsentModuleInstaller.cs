/*
 * Declares the consent signal and binds the popup handler behind IConsentHandler, the only type by
 * which ConsentManager knows it.
 */
namespace BrindleCove.Framework.Program.Consent;

public sealed class ConsentModuleInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.DeclareSignal<ConsentSignal>(NoSubscriber.Warn);
        Container.Bind<IConsentHandler>().To<ConsentHandler>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<ConsentManager>().AsComponent().Single().Eager();
    }
}
