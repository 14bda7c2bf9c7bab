using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Map.Sky;

/// <summary>What the sky does to an island: the haze of a low sun, and the shadows of clouds.</summary>
public sealed class SkyInstaller : FeatureInstaller
{
    public override void InstallBindings() => BindService<SkyController>();
}
