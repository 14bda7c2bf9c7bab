/*
 * Binds the helpers that timed buildings share, four of them as single objects and WorkReminder
 * per use.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Buildings.Timed;

/// <summary>What all buildings share that take their time.</summary>
public sealed class TimedInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        // Single matters here: closings gathered through Add must be in the same object when
        // PayOut is called.
        Container.BindSelf<LevelClosePayout>().AsObject().Single();
        Container.BindSelf<GoodsFlights>().AsObject().Single();
        Container.BindSelf<Harvests>().AsObject().Single();
        Container.BindSelf<TouchSounds>().AsObject().Single();
        Container.BindSelf<WorkReminder>().AsObject().PerUse();
    }
}
