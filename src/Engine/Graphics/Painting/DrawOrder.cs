using System.Runtime.InteropServices;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>
/// Slots sorted by their keys. Usually only a few change between two frames, so those are taken out and put back
/// instead of sorting all.
/// </summary>
internal sealed class DrawOrder
{
    private readonly List<int> _changed = [];
    private int[] _slots = new int[64];
    private SortKey[] _keysOfChanged = new SortKey[64];
    private bool[] _isOut = new bool[64];
    private int _count;

    /// <summary>Where in the order each slot is, or was when that was last worked out.</summary>
    private int[] _places = new int[64];
    private bool _arePlacesKnown;

    public ReadOnlySpan<int> Slots => _slots.AsSpan(0, _count);

    /// <summary>The slot's key is new or has changed, or its renderer is gone.</summary>
    public void Place(int slot)
    {
        if (slot >= _isOut.Length)
        {
            Array.Resize(ref _isOut, Math.Max(slot + 1, _isOut.Length * 2));
            Array.Resize(ref _places, _isOut.Length);
        }
        if (_isOut[slot]) return;
        _isOut[slot] = true;
        _changed.Add(slot);
    }

    /// <summary>Answers whether the order has changed.</summary>
    public bool Update(ReadOnlySpan<SortKey> keys, ReadOnlySpan<Renderer?> renderers)
    {
        if (_changed.Count == 0) return false;
        if (IsStillRight(keys, renderers))
        {
            foreach (var slot in _changed) _isOut[slot] = false;
            _changed.Clear();
            return false;
        }

        TakeOutChanged();
        PutBack(keys, renderers);
        _arePlacesKnown = false;
        return true;
    }

    /// <summary>Whoever walks rarely passes somebody else.</summary>
    private bool IsStillRight(ReadOnlySpan<SortKey> keys, ReadOnlySpan<Renderer?> renderers)
    {
        if (!_arePlacesKnown) NotePlaces();
        foreach (var slot in _changed)
        {
            var place = _places[slot];
            if (renderers[slot] == null || place >= _count || _slots[place] != slot) return false;
            if (place > 0 && keys[_slots[place - 1]].CompareTo(keys[slot]) > 0) return false;
            if (place + 1 < _count && keys[slot].CompareTo(keys[_slots[place + 1]]) > 0) return false;
        }

        return true;
    }

    private void NotePlaces()
    {
        for (var i = 0; i < _count; i++) _places[_slots[i]] = i;
        _arePlacesKnown = true;
    }

    private void TakeOutChanged()
    {
        var kept = 0;
        for (var i = 0; i < _count; i++)
        {
            var slot = _slots[i];
            _slots[kept] = slot;
            if (!_isOut[slot]) kept++;
        }
        _count = kept;
    }

    private void PutBack(ReadOnlySpan<SortKey> keys, ReadOnlySpan<Renderer?> renderers)
    {
        foreach (var slot in _changed) _isOut[slot] = false;
        KeepLiving(renderers);
        Sort(_changed, keys);
        Merge(keys);
        _changed.Clear();
    }

    private void KeepLiving(ReadOnlySpan<Renderer?> renderers)
    {
        var kept = 0;
        for (var i = 0; i < _changed.Count; i++)
        {
            if (renderers[_changed[i]] != null) _changed[kept++] = _changed[i];
        }
        _changed.RemoveRange(kept, _changed.Count - kept);
    }

    // From the end, so that nothing is overwritten before it is read.
    private void Merge(ReadOnlySpan<SortKey> keys)
    {
        var (old, total) = (_count - 1, _count + _changed.Count);
        if (total > _slots.Length) Array.Resize(ref _slots, Math.Max(total, _slots.Length * 2));
        var to = total - 1;
        for (var i = _changed.Count - 1; i >= 0; i--)
        {
            var key = keys[_changed[i]];
            while (old >= 0 && keys[_slots[old]].CompareTo(key) > 0) _slots[to--] = _slots[old--];
            _slots[to--] = _changed[i];
        }
        _count = total;
    }

    private void Sort(List<int> slots, ReadOnlySpan<SortKey> keys)
    {
        if (slots.Count > _keysOfChanged.Length) _keysOfChanged = new SortKey[slots.Count * 2];
        for (var i = 0; i < slots.Count; i++) _keysOfChanged[i] = keys[slots[i]];
        _keysOfChanged.AsSpan(0, slots.Count).Sort(CollectionsMarshal.AsSpan(slots));
    }
}
