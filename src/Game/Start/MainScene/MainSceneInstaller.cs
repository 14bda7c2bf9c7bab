using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.StandIns;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>The services that live as long as the main scene: those of each <see cref="FeatureInstaller"/>, and what stands in for the rest.</summary>
public sealed class MainSceneInstaller(GameParts parts) : Installer
{
    public override void InstallBindings()
    {
        foreach (var feature in parts.Installers<FeatureInstaller>()) Install(Container, feature);
        Install(Container, new StandInsInstaller(typeof(StandIn<>), parts));
        Container.BindSelfAndInterfaces<ScreenTimeoutManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<VersionReminder>().AsObject().Single();
    }
}
