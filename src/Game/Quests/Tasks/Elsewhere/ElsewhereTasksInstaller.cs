using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Merge;

namespace BrindleCove.Game.Quests.Tasks.Elsewhere;

/// <summary>What quests count that doesn't happen on an island: visits, the shop, games, the clan.</summary>
public sealed class ElsewhereTasksInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.DeclareSignal<ClanHelpedToClanmateSignal>().DeclareSignal<MergeOrderCompletedSignal>();
        Container.BindSelf<DeedCounter>().AsObject().Single();
        BindHandler<DailyLoginTaskHandler>();
        BindHandler<MakePurchaseTaskHandler>();
        BindHandler<WatchAdTaskHandler>();
        BindHandler<SpendExchangeTaskHandler>();
        BindHandler<PlaySlotTaskHandler>();
        BindHandler<CompleteMergeOrderTaskHandler>();
        BindHandler<HelpClanmateTaskHandler>();
    }

    private void BindHandler<T>() where T : ITaskHandler => Container.BindSelfAndInterfaces<T>().AsObject().Single();
}
