using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Quests.Tasks.Goods;

/// <summary>What quests ask of goods, beds and animals.</summary>
public sealed class GoodsTasksInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        BindHandler<CollectResourceItemTaskHandler>();
        BindHandler<HaveResourceItemTaskHandler>();
        BindHandler<CraftResourceItemTaskHandler>();
        BindHandler<CraftInBuildingTaskHandler>();
        BindHandler<StartProductionTaskHandler>();
        BindHandler<PlantTaskHandler>();
        BindHandler<BuyFarmTaskHandler>();
        BindHandler<BuyAnimalTaskHandler>();
        BindHandler<FeedAnimalTaskHandler>();
    }

    private void BindHandler<T>() where T : ITaskHandler => Container.BindSelfAndInterfaces<T>().AsObject().Single();
}
