using BrindleCove.Game.Features;

namespace BrindleCove.Game.Buildings.Mines;

public sealed class MinesInstaller : FeatureInstaller
{
    public override void InstallBindings() => BindService<MineManager>();
}
