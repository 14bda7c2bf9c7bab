using BrindleCove.Game.Features;

namespace BrindleCove.Game.Map.Ambience;

public sealed class WeatherInstaller : FeatureInstaller
{
    public override void InstallBindings() => BindService<NaturalElementsManager>();
}
