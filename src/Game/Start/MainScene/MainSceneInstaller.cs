using BrindleCove.Game.Economy;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Features;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.StandIns;
using BrindleCove.Game.Story;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>
/// The services that live as long as the main scene. Each feature binds its own; nothing depends on the order. New ones derive
/// from <see cref="FeatureInstaller"/> and needn't be named here.
/// </summary>
public sealed class MainSceneInstaller : Installer
{
    public override void InstallBindings()
    {
        Install<EconomySceneInstaller>(Container);
        Install<HudInstaller>(Container);
        Install<CharactersInstaller>(Container);
        Install<MapSceneInstaller>(Container);
        Install<MapTouchInstaller>(Container);
        Install<NavigationInstaller>(Container);
        Install<CloudsInstaller>(Container);
        Install<TasksInstaller>(Container);
        Install<StoryQuestsInstaller>(Container);
        Install<ExpeditionsInstaller>(Container);
        Install<StoryInstaller>(Container);
        Install<TutorialInstaller>(Container);
        foreach (var feature in FeatureInstaller.All()) Install(Container, feature);
        Install<SceneStandInsInstaller>(Container);
        Container.BindSelfAndInterfaces<ScreenTimeoutManager>().AsComponent().Single().Eager();
        Container.BindSelf<VersionReminder>().AsObject().Single();
    }
}
