/*
 * Takes an item off the map with no payment or reward step, letting it go first and removing its
 * data before the item itself.
 */
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Clearing.Sequences;

/// <summary>Its time is over: it goes, costs nothing and gives nothing.</summary>
public sealed class TimerRemoveSequence : BaseMapItemRemoveSequence
{
    [Inject] private readonly SignalBus _signalBus = null!;

    public override void StartSequence(MapItem mapItem, CharacterController? character, Action onComplete)
    {
        Removal.LetGo(mapItem, character);
        _signalBus.Fire(new MapItemRemoveProcessEndedSignal(mapItem, character, IsCompletelyRemoved: false));
        Removal.ShowEffect(mapItem);
        Removal.RemoveMapData(mapItem);
        // The refresh receives onComplete; it isn't called here directly.
        Removal.RefreshMapData(mapItem, character, onComplete);
        Removal.RemoveMapItem(mapItem, character);
    }
}
