using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Map.Ambience;

/// <summary>What moves and sounds on an island though nobody does anything. Most motion is told by the pictures themselves.</summary>
public sealed class AmbienceInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        BindService<MotionLimit>();
        BindService<NaturalElementsManager>();
        BindService<BackgroundMusicComponent>();
    }
}
