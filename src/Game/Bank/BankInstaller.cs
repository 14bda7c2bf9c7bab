/*
 * Registers the templates of the bank and binds its popup opener and its offers as single objects
 * in the container.
 */
using BrindleCove.Game.Bank.Popup;
using BrindleCove.Game.Features;

namespace BrindleCove.Game.Bank;

public sealed class BankInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => BankTemplates.Register();

    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<BankPopupOpener>().AsObject().Single();
        Container.BindSelf<BankOffers>().AsObject().Single();
    }
}
