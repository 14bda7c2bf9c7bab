/*
 * Binds the handlers for trade tasks under their interfaces, which puts them into the same list
 * that TaskHandlersManager indexes by task type. A type that is missing here gets no handler, and
 * its progress is then shown just as counted.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Quests.Tasks.Trade;

/// <summary>What quests count of markets, taverns, ports, fires and wells.</summary>
public sealed class TradeTasksInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindTaskHandler<CompleteOrderTaskHandler>();
        Container.BindTaskHandler<CompleteAnyTavernOrderXTimesTaskHandler>();
        Container.BindTaskHandler<CompleteTavernRewardTrackXTimesTaskHandler>();
        Container.BindTaskHandler<LoadBarrelTaskHandler>();
        Container.BindTaskHandler<SendShipTaskHandler>();
        Container.BindTaskHandler<BuyShipTaskHandler>();
        Container.BindTaskHandler<GainEnergyTaskHandler>();
        Container.BindTaskHandler<ClaimFromClaimableBuildingTaskHandler>();
    }
}
