/*
 * Registers the shop's popup templates and binds its parts in the container, which fills the
 * [Inject] fields of classes such as PaymentManager and PaymentHandler.
 */
using BrindleCove.Framework.Program.OutsideServices;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Shop.Payments.Catalogue;
using BrindleCove.Game.Shop.Payments.Orders;
using BrindleCove.Game.Shop.Payments.Popup;
using BrindleCove.Game.Shop.Payments.Store;

namespace BrindleCove.Game.Shop.Payments;

/// <summary>The shop behind the bank and all offers.</summary>
public sealed class PaymentModuleInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        ToyStorePopup.Register();
        ResultTemplates.Register();
    }

    public override void InstallBindings()
    {
        // Bound as single objects because they hold shared state: purchase counts noted by one
        // user of PaymentRecords must be seen by all others.
        Container.BindSelf<PackageCatalogue>().AsObject().Single();
        Container.BindSelf<PaymentRecords>().AsObject().Single();
        Container.BindSelf<OrderBook>().AsObject().Single();
        Container.BindSelf<OrderMessages>().AsObject().Single();
        Container.BindSelf<IAPMediator>().AsComponent().Single();
        Container.BindSelf<Checkout>().AsComponent().Single();
        Container.BindSelf<PebblePocket>().AsObject().Single();
        Container.BindSelf<OutsideGaming>();
        BindService<GamingServicesManager>();
        BindService<ToyStore>();
        BindService<StoreSales>();
        // PaymentManager asks for this one as IPaymentHandler, so the binding has to cover the
        // interface and not just the class.
        BindService<PaymentHandler>();
        BindService<PaymentManager>();
        BindService<PaymentListener>();
        BindService<PaymentSessionTracker>();
    }
}
