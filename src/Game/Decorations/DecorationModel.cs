/*
 * Holds the player's slots and items by id, builds them from the saved record and writes them back
 * into it. DecorationManager changes the objects directly and calls Write when saving. An id can
 * be entered once: a second entry is logged and dropped.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Decorations;

/// <summary>Everything that is known of the player's decorations while the game runs.</summary>
public sealed class DecorationModel
{
    /// <summary>
    /// Keeps the order of entry, so saving writes slots in the order they were loaded or added.
    /// </summary>
    private readonly OrderedDictionary<string, DecorationItemSlotModel> _slots = new(StringComparer.Ordinal);
    private readonly OrderedDictionary<string, DecorationItemModel> _items = new(StringComparer.Ordinal);

    /// <summary>Of those that give gifts: all others have the number 0.</summary>
    private int _lastId;

    public DecorationModel(WispDecorationData? saved = null)
    {
        _lastId = saved?.DecorationItemIdCount ?? 0;
        // Items come before slots, because a slot may need its item's mirroring below.
        foreach (var item in saved?.DecorationItems ?? []) AddItem(new(item));
        foreach (var slot in saved?.DecorationItemSlots ?? [])
        {
            // A slot record with its own value decides, 1 meaning mirrored. Without one the item's
            // value counts, and an unknown item means not mirrored.
            var isFlipped = slot.Flipped is { } own ? own == 1 : FindItem(slot.DecorationItemDefinitionId ?? "") is { Flipped: true };
            AddSlot(new(slot) { Flipped = isFlipped });
        }
    }

    public IReadOnlyList<DecorationItemModel> Items => _items.Values;
    public IReadOnlyList<DecorationItemSlotModel> Slots => _slots.Values;

    public DecorationItemSlotModel? FindSlot(string mapItemDefinitionId) => _slots.GetValueOrDefault(mapItemDefinitionId);
    public DecorationItemModel? FindItem(string decorationItemDefinitionId) => _items.GetValueOrDefault(decorationItemDefinitionId);
    /// <summary>
    /// The first in order of entry, if several share the type.
    /// </summary>
    public DecorationItemModel? FindItem(int type) => _items.Values.FirstOrDefault(item => item.Type == type);

    /// <summary>Copies of a type that are objects of their own.</summary>
    public int CountOf(int type) => _items.Values.Where(item => item.Type == type).Sum(item => item.TotalCount);

    /// <summary>
    /// Counts up before returning, so from 0 the first number is 1, and 0 stays with types that
    /// give nothing.
    /// </summary>
    public int TakeNextId() => ++_lastId;

    public void AddSlot(DecorationItemSlotModel slot)
    {
        if (!_slots.TryAdd(slot.MapItemDefinitionId, slot)) Refuse("slot", slot.MapItemDefinitionId);
    }

    public void AddItem(DecorationItemModel item)
    {
        if (!_items.TryAdd(item.DecorationItemDefinitionId, item)) Refuse("decoration item", item.DecorationItemDefinitionId);
    }

    public void Write(WispDecorationData record)
    {
        // Saved along with the items, so that numbers already handed out aren't used again after
        // loading.
        record.DecorationItemIdCount = _lastId;
        record.DecorationItems = [.. _items.Values.Select(item => item.ToWispData())];
        record.DecorationItemSlots = [.. _slots.Values.Select(slot => slot.ToWispData())];
    }

    private static void Refuse(string kind, string id) => LogManager.sendLogErrorEvent($"Trying to add {kind} {id} multiple times!");
}
