using BrindleCove.Framework.Core.Signals;

namespace BrindleCove.Game.Quests.Story;

public sealed class StoryQuestsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<StoryQuestManager>().AsComponent().Single().Eager();
        Container.Bind<IDelayedSignal>().AsInstance(DelayedStoryQuestClaimedSignal.GetInstance());
        Container.DeclareSignal<StoryQuestActivatedSignal>().DeclareSignal<StoryQuestTaskProgressSignal>()
            .DeclareSignal<StoryQuestTaskCompleteSignal>().DeclareSignal<StoryQuestFinishedSignal>().DeclareSignal<StoryQuestClaimedSignal>()
            .DeclareSignal<DelayedStoryQuestClaimedSignal>().DeclareSignal<TaskHintStartedSignal>();
    }
}
