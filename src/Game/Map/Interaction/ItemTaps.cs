using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>For whatever hangs over an item or belongs to it, such as a bubble: a click there counts as a tap on the item.</summary>
public sealed class ItemTaps
{
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly IMapItemRequirementChecker _requirementChecker = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>It costs or asks for something, so whoever only repeats a click of the player leaves it out.</summary>
    public bool HasPrice(MapItem item) =>
        _requirementChecker.HasRequirement(item.Definition) || item.Behavivours.Exists(behaviour => behaviour.TakesPay);

    public void Tap(MapItem item)
    {
        if (_mapInteractionManager.IsMapItemLocked(item)) _signalBus.Fire(new LockedMapItemTouchedSignal(item));
        else _signalBus.Fire(new MapItemTouchSuccessSignal(item));
    }
}
