using BrindleCove.Game.Features;

namespace BrindleCove.Game.Encounters;

public sealed class EncountersInstaller : FeatureInstaller
{
    public override void InstallBindings() => BindService<MainEncounterManager>();
}
