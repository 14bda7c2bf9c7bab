using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.StandIns;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>The services that live as long as the main scene: those of each <see cref="FeatureInstaller"/>, and what stands in for the rest.</summary>
public sealed class MainSceneInstaller : Installer
{
    public override void InstallBindings()
    {
        foreach (var feature in FeatureInstaller.All()) Install(Container, feature);
        Install(Container, new StandInsInstaller(typeof(StandIn<>)));
        Container.BindSelfAndInterfaces<ScreenTimeoutManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<VersionReminder>().AsObject().Single();
    }
}
