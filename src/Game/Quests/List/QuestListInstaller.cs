/*
 * Binds the services of the quest lists as single instances, so that lists added to QuestLists are
 * found by whoever injects it.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Quests.List;

public sealed class QuestListInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelf<QuestStage>().AsObject().Single();
        Container.BindSelf<QuestLists>().AsObject().Single();
        Container.BindSelf<GoalBesidePanel>().AsComponent().Single();
        Container.BindSelf<QuestRewardFlight>().AsObject().Single();
    }
}
