using BrindleCove.Framework.Core.Signals;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.List;

namespace BrindleCove.Game.Quests.Story;

public sealed class StoryQuestsInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<StoryQuestAutoCompleteManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<StoryQuestManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<MapItemQuestVisibilityUpdater>().AsObject().Single().Eager();
        Container.BindSelf<PeaceAfterStory>().AsComponent().Single().Eager();
        Container.Bind<IDelayedSignal>().AsInstance(DelayedStoryQuestClaimedSignal.GetInstance());
        InstallList();
    }

    private void InstallList()
    {
        Container.BindSelf<QuestStage>().AsObject().Single();
        Container.BindSelf<GoalBesidePanel>().AsComponent().Single();
        Container.BindSelf<QuestRewardFlight>().AsObject().Single();
        Container.BindSelf<QuestRequirementFinder>().AsObject().Single();
        Container.BindSelf<QuestGoods>().AsObject().Single();
    }
}
