/*
 * Binds the handlers for tasks about goods, beds and animals into the container, where each needs
 * its own line to be found.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Quests.Tasks.Goods;

/// <summary>What quests ask of goods, beds and animals.</summary>
public sealed class GoodsTasksInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        // Not a handler but a single shared helper, which counts goods already put into the ship
        // or a ruin.
        Container.BindSelf<GoodsAhead>().AsObject().Single();
        Container.BindTaskHandler<CollectResourceItemTaskHandler>();
        Container.BindTaskHandler<HaveResourceItemTaskHandler>();
        Container.BindTaskHandler<CraftResourceItemTaskHandler>();
        Container.BindTaskHandler<CraftInBuildingTaskHandler>();
        Container.BindTaskHandler<StartProductionTaskHandler>();
        Container.BindTaskHandler<PlantTaskHandler>();
        Container.BindTaskHandler<BuyFarmTaskHandler>();
        Container.BindTaskHandler<BuyAnimalTaskHandler>();
        Container.BindTaskHandler<FeedAnimalTaskHandler>();
    }
}
