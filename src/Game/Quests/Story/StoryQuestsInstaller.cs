/*
 * Binds the services of the story quests to the container. StoryQuestManager is bound under its
 * interfaces too, so that those who ask for IStoryQuestManager needn't know the class.
 */
using BrindleCove.Framework.Core.Signals;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Quests.Story;

public sealed class StoryQuestsInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<StoryQuestAutoCompleteManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<StoryQuestManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<MapItemQuestVisibilityUpdater>().AsObject().Single().Eager();
        Container.BindSelf<AutoFinishChecker>().AsObject().Single();
        Container.BindSelf<Stories>().AsObject().Single();
        Container.BindSelf<PeaceAfterStory>().AsComponent().Single().Eager();
        Container.BindSelf<GuestInBay>().AsComponent().Single().Eager();
        // Comes from GetInstance and not from the container, and is bound under its interface
        // only.
        Container.Bind<IDelayedSignal>().AsInstance(DelayedStoryQuestClaimedSignal.GetInstance());
    }
}
