using BrindleCove.Game.Features;

namespace BrindleCove.Game.Buildings.Sail;

public sealed class SailInstaller : FeatureInstaller
{
    public override void InstallBindings() => BindService<MainSailManager>();
}
