/*
 * Binds what is needed to judge whether an offer may come: a handler for each kind of requirement,
 * a handler for each comparison, and the two managers. SpecialOfferChoice asks
 * RequirementsHandlersManager before it lets an offer come or stay.
 */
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
        BindOperator<InvalidOperatorHandler>();
        BindOperator<EqualOperatorHandler>();
        BindOperator<NotEqualOperatorHandler>();
        BindOperator<LessThanOperatorHandler>();
        BindOperator<LessThanEqualOperatorHandler>();
        BindOperator<GreaterThanOperatorHandler>();
        BindOperator<GreaterThanEqualOperatorHandler>();
        BindOperator<IncludeOperatorHandler>();
        BindOperator<NotIncludeOperatorHandler>();
        BindOperator<ContainsOperatorHandler>();
        BindService<OperatorHandlersManager>();
        BindService<RequirementsHandlersManager>();
    }

    /// <summary>
    /// Binds the handler to the shared interface instead of its own type, so a new kind of
    /// requirement needs its own line in InstallBindings. The constraint makes the compiler refuse
    /// a type that isn't a requirement handler.
    /// </summary>
    private void BindHandler<T>() where T : IOfferRequirementHandler =>
        Container.Bind<IOfferRequirementHandler>().To<T>().AsObject().Single();

    /// <summary>
    /// Operators have their own interface, which keeps them apart from the requirement handlers.
    /// </summary>
    private void BindOperator<T>() where T : IOperatorHandler => Container.Bind<IOperatorHandler>().To<T>().AsObject().Single();
}
