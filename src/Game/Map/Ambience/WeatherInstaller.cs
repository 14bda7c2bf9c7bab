/*
 * Binds the manager of rain, snow and earthquakes as a service.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Map.Ambience;

public sealed class WeatherInstaller : FeatureInstaller
{
    public override void InstallBindings() => BindService<NaturalElementsManager>();
}
