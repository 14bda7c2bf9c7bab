using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Quests.Tasks.Trade;

/// <summary>What quests count of markets, taverns, ports and wells.</summary>
public sealed class TradeTasksInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        BindHandler<CompleteOrderTaskHandler>();
        BindHandler<CompleteAnyTavernOrderXTimesTaskHandler>();
        BindHandler<CompleteTavernRewardTrackXTimesTaskHandler>();
        BindHandler<LoadBarrelTaskHandler>();
        BindHandler<SendShipTaskHandler>();
        BindHandler<BuyShipTaskHandler>();
        BindHandler<GainEnergyTaskHandler>();
        BindHandler<ClaimFromClaimableBuildingTaskHandler>();
    }

    private void BindHandler<T>() where T : ITaskHandler => Container.BindSelfAndInterfaces<T>().AsObject().Single();
}
