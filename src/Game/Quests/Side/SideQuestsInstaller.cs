using BrindleCove.Game.Features;

namespace BrindleCove.Game.Quests.Side;

public sealed class SideQuestsInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => SideQuestTemplates.Register();

    public override void InstallBindings()
    {
        BindService<MapSideQuestManager>();
        Container.BindSelf<SideQuestTargets>().AsObject().Single();
    }
}
