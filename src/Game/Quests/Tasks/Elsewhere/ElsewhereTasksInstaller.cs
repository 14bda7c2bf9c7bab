using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Quests.Tasks.Elsewhere;

/// <summary>What quests count that doesn't happen on an island: visits, the shop, games, the clan.</summary>
public sealed class ElsewhereTasksInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelf<DeedCounter>().AsObject().Single();
        Container.BindTaskHandler<DailyLoginTaskHandler>();
        Container.BindTaskHandler<MakePurchaseTaskHandler>();
        Container.BindTaskHandler<WatchAdTaskHandler>();
        Container.BindTaskHandler<SpendExchangeTaskHandler>();
        Container.BindTaskHandler<PlaySlotTaskHandler>();
        Container.BindTaskHandler<CompleteMergeOrderTaskHandler>();
        Container.BindTaskHandler<HelpClanmateTaskHandler>();
    }
}
