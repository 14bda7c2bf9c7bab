using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Shop.Offers.Requirements;

public sealed class RequirementsInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        BindHandler<LevelOfferRequirementHandler>();
        BindHandler<BasketLevelOfferRequirementHandler>();
        BindHandler<TotalPaymentOfferRequirementHandler>();
        BindHandler<LastPaymentTimeOfferRequirementHandler>();
        BindHandler<GoldPassRemainingTimeOfferRequirementHandler>();
        BindHandler<FinishedStoryQuestsOfferRequirementHandler>();
        BindHandler<FinishedEventQuestsOfferRequirementHandler>();
        BindHandler<GoldPassPurchasedOfferRequirementHandler>();
        BindHandler<ExchangeDataOfferRequirementHandler>();
        BindService<RequirementsHandlersManager>();
    }

    private void BindHandler<T>() where T : IOfferRequirementHandler =>
        Container.Bind<IOfferRequirementHandler>().To<T>().AsObject().Single();
}
