using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Map.Moving;

/// <summary>What moves on an island though nobody does anything. Most of it is told by the pictures themselves.</summary>
public sealed class MovingInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        BindService<MotionLimit>();
        BindService<SeaController>();
    }
}
