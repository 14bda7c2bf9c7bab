/*
 * Installs the bindings of each feature first and then those of the scene itself, among them the
 * windows that come unasked and the greetings.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Moments;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>The services that live as long as the main scene: those of each <see cref="FeatureInstaller"/>.</summary>
public sealed class MainSceneInstaller(GameParts parts) : Installer
{
    public override void InstallBindings()
    {
        foreach (var feature in parts.Installers<FeatureInstaller>()) Install(Container, feature);
        Container.BindSelfAndInterfaces<ScreenTimeoutManager>().AsComponent().Single().Eager();
        Container.BindSelf<ArrivalEvening>().AsObject().Single();
        Container.BindSelf<UnaskedWindows>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<VersionReminder>().AsObject().Single();
        // Bound under its interfaces too, since MainSceneLoader collects its greetings as a list
        // of IGreeting.
        Container.BindSelfAndInterfaces<LossNotice>().AsObject().Single();
    }
}
