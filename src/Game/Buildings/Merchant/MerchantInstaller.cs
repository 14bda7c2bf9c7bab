/*
 * Plugs the market into the game: one step registers its templates, among them those for the map,
 * and the other binds its manager and four helpers, so that classes with injected fields can get
 * them.
 */
using BrindleCove.Game.Buildings.Merchant.OnMap;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Buildings.Merchant;

public sealed class MerchantInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        MerchantTemplates.Register();
        MerchantMapTemplates.Register();
    }

    public override void InstallBindings()
    {
        BindService<MainMerchantManager>();
        Container.BindSelf<MerchantOrderDrawing>().AsObject().Single();
        Container.BindSelf<WaitingCustomers>().AsObject().Single();
        Container.BindSelf<MerchantChest>().AsObject().Single();
        Container.BindSelf<WayBackToMarket>().AsObject().Single();
    }
}
