using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Clearing.Sequences;

/// <summary>The player lacks what it takes: everything is as it was before.</summary>
public sealed class NoActionMadeSequence
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ItemRemoval _removal = null!;
    [Inject] private readonly ClearingQueue _queue = null!;

    /// <summary>Ends inside the call.</summary>
    public void StartSequence(MapItem mapItem, CharacterController? character, Action onComplete)
    {
        _removal.LetGo(mapItem, character);
        _queue.MakeInteractableAllQueuedItems();
        _signalBus.Fire(new MapItemRemoveProcessEndedSignal(mapItem, character, IsCompletelyRemoved: false));
        onComplete();
    }
}
