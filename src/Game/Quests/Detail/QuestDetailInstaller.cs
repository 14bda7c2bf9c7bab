/*
 * Binds the requirement finder and QuestGoods once each, so that everything injected with them
 * shares one instance.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Quests.Detail;

public sealed class QuestDetailInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelf<QuestRequirementFinder>().AsObject().Single();
        Container.BindSelf<QuestGoods>().AsObject().Single();
    }
}
