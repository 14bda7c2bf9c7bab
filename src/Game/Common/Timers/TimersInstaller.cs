/*
 * Binds the timer service and the counter helper for injection.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Common.Timers;

public sealed class TimersInstaller : LastingFeatureInstaller
{
    public override void InstallBindings()
    {
        BindService<TimerManager>();
        // Each holds one key, period and callback, so sharing it would let a second Initialize
        // overwrite the first.
        Container.BindSelf<TmpCounterHelper>().AsObject().PerUse();
    }
}
