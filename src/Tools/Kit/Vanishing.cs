using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Tools.Kit;

internal static class Vanishing
{
    /// <summary>
    /// Out of sight, as if it had never been there: neither letters nor sleepers come of it. Where several things stand one after the
    /// other, the next one appears.
    /// </summary>
    public static void Vanish(this MapItemsController items, MapItem item, SignalBus signalBus)
    {
        item.DisposeBehaviours();
        item.Object.SetActive(false);
        if (items.ProcessedMapItemDictionary.ContainsKey(item.Definition.Id!))
            signalBus.Fire(new MapItemRemoveProcessEndedSignal(item, null, IsCompletelyRemoved: true));
    }
}
