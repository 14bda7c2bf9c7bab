/*
 * Registers the bank's templates and binds its opener, also under its interfaces, and its offers,
 * each as a single object.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Shop.Bank.Popup;

namespace BrindleCove.Game.Shop.Bank;

public sealed class BankInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => BankTemplates.Register();

    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<BankPopupOpener>().AsObject().Single();
        Container.BindSelf<BankOffers>().AsObject().Single();
    }
}
