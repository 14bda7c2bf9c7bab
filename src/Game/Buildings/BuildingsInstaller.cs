using BrindleCove.Game.Features;

namespace BrindleCove.Game.Buildings;

/// <summary>What all buildings share. Each kind has an installer in its own folder.</summary>
public sealed class BuildingsInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        BindService<BuildingInfoManager>();
        BindService<ConfigurationWrapper>();
    }
}
