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

    public ReadOnlySpan<int> Slots => _slots.AsSpan(0, _count);

    /// <summary>The slot's key is new or has changed.</summary>
    public void Place(int slot)
    {
        if (slot >= _isOut.Length) Array.Resize(ref _isOut, Math.Max(slot + 1, _isOut.Length * 2));
        if (_isOut[slot]) return;
        _isOut[slot] = true;
        _changed.Add(slot);
    }

    public void Update(ReadOnlySpan<SortKey> keys, ReadOnlySpan<Renderer?> renderers)
    {
        if (_changed.Count == 0) return;
        TakeOutChanged();
        PutBack(keys, renderers);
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
