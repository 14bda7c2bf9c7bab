/*
 * Binds SeaController as a service, which brings the waves into the game.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Map.Sea;

public sealed class SeaInstaller : FeatureInstaller
{
    public override void InstallBindings() => BindService<SeaController>();
}
