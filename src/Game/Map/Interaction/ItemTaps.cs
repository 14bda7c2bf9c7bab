using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>For whatever hangs over an item or belongs to it, such as a bubble: a click there counts as a tap on the item.</summary>
public sealed class ItemTaps
{
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public void Tap(MapItem item)
    {
        if (_mapInteractionManager.IsMapItemLocked(item)) _signalBus.Fire(new LockedMapItemTouchedSignal(item));
        else _signalBus.Fire(new MapItemTouchSuccessSignal(item));
    }
}
