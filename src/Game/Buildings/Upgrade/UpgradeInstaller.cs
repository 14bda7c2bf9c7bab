using BrindleCove.Game.Features;

namespace BrindleCove.Game.Buildings.Upgrade;

public sealed class UpgradeInstaller : FeatureInstaller
{
    public override void InstallBindings() => BindService<BuildingUpgradeManager>();
}
