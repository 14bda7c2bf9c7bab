/*
 * Hooks the side quests into the game: their popup templates, their counter in the HUD, and the
 * bindings of their manager and of one shared SideQuestTargets.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Quests.Side;

public sealed class SideQuestsInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => SideQuestTemplates.Register();

    public override void AddToHud(SceneBuilder b, HudController hud) => SideQuestScene.AddTo(b, hud);

    public override void InstallBindings()
    {
        BindService<MapSideQuestManager>();
        Container.BindSelf<SideQuestTargets>().AsObject().Single();
    }
}
