/*
 * Hooks building upgrades into the game: it registers the window's templates and binds
 * BuildingUpgradeManager as a service.
 */
using BrindleCove.Game.Buildings.Upgrade.Popup;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Buildings.Upgrade;

public sealed class UpgradeInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => BuildingUpgradeTemplates.Register();
    public override void InstallBindings() => BindService<BuildingUpgradeManager>();
}
