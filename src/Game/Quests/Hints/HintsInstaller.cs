/*
 * Registers the searchers, the helpers that lead the player and the state they share with the
 * container, each as a single instance. Classes that are also asked for by an interface are bound
 * to both.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>Whoever knows where things come from, and shows the way.</summary>
public sealed class HintsInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        // The only one marked eager, so it doesn't wait until somebody asks for it.
        Container.BindSelf<NextStep>().AsComponent().Single().Eager();
        Container.BindSelf<MapItemSearcher>().AsObject().Single();
        Container.BindSelfAndInterfaces<TaskHintHelper>().AsObject().Single();
        Container.BindSelfAndInterfaces<QuestRequirementSearcher>().AsObject().Single();
        Container.BindSelfAndInterfaces<RevealPathSearcher>().AsObject().Single();
        Container.BindSelf<QuestRestrictionsDisabledPathSearcher>().AsObject().Single();
        Container.BindSelf<QuestRestrictionsDisabledForTargetPathSearcher>().AsObject().Single();
        // GoalMarks and HintChain ask for the class itself, so a binding to its interfaces alone
        // wouldn't do.
        Container.BindSelfAndInterfaces<ResourceItemSearcher>().AsObject().Single();
        Container.BindSelf<DecorationItemSearcher>().AsObject().Single();
        Container.BindSelfAndInterfaces<TaskGoals>().AsObject().Single();
        Container.BindSelfAndInterfaces<TrailEnd>().AsObject().Single();
        Container.BindSelf<GoalMarks>().AsObject().Single();
        Container.BindSelf<GoodsSources>().AsObject().Single();
        Container.BindSelf<QuestsRewardsSearcher>().AsObject().Single();
        Container.BindSelf<QuestsTaskTypeSearcher>().AsObject().Single();
        Container.BindSelf<StoryAhead>().AsObject().Single();
        Container.BindSelf<QuietMoment>().AsObject().Single();
        // Must stay single: it remembers the goods being collected and their sources between
        // calls, and a second instance would start with an empty chain.
        Container.BindSelf<HintChain>().AsObject().Single();
        Container.BindSelf<ChainHintHelper>().AsComponent().Single();
    }
}
