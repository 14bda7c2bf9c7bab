using System.Collections;

namespace BrindleCove.Game.Map.Cells;

/// <summary>
/// A set of cells that lie close together, a bit for each. It grows when a cell beyond its area is added; within the area adding, removing
/// and looking up make no garbage. It gives its cells row by row from the lowest.
/// </summary>
public sealed class CellSet : IReadOnlySet<Vector2I>
{
    private const int BitsPerWord = 64;

    private CellLayout _layout;
    private ulong[] _words = [];

    public CellSet(RectI area) => SetArea(area);

    public int Count { get; private set; }

    /// <summary>The bits, where <see cref="Layout"/> puts them.</summary>
    internal ulong[] Words => _words;
    internal CellLayout Layout => _layout;

    public bool Contains(Vector2I cell) => _layout.Area.Contains(cell) && Has(_layout.IndexOf(cell));

    /// <summary>False if it was there.</summary>
    public bool Add(Vector2I cell)
    {
        if (!_layout.Area.Contains(cell)) GrowTo(cell);
        return AddInside(cell);
    }

    /// <summary>As <see cref="Add(Vector2I)"/>, but cells beyond the area are refused.</summary>
    public bool AddInside(Vector2I cell)
    {
        if (!_layout.Area.Contains(cell)) return false;
        var index = _layout.IndexOf(cell);
        if (Has(index)) return false;
        _words[index >> 6] |= 1UL << index;
        Count++;
        return true;
    }

    public void Add(RectI rect)
    {
        foreach (var cell in rect) Add(cell);
    }

    public void Remove(Vector2I cell)
    {
        if (!Contains(cell)) return;
        var index = _layout.IndexOf(cell);
        _words[index >> 6] &= ~(1UL << index);
        Count--;
    }

    public void Clear()
    {
        Array.Clear(_words);
        Count = 0;
    }

    /// <summary>Empties it for the use in another area.</summary>
    public void Clear(RectI area)
    {
        if (area == _layout.Area) Clear();
        else SetArea(area);
    }

    public void UnionWith(CellSet other)
    {
        if (other._layout == _layout) Merge(other);
        else foreach (var cell in other) Add(cell);
    }

    /// <summary>As <see cref="UnionWith"/>, but cells beyond the area are refused.</summary>
    public void AddInside(CellSet other)
    {
        if (other._layout == _layout) Merge(other);
        else foreach (var cell in other) AddInside(cell);
    }

    /// <summary>
    /// Becomes the cells that are not in the other set but have a side neighbour there, inside the limits and the other set's own area.
    /// </summary>
    public void BecomeEdgeOf(CellSet other, RectI limits)
    {
        Clear(other._layout.Area);
        for (var i = 0; i < _words.Length; i++)
        {
            var first = i * BitsPerWord;
            _words[i] = ~other._words[i]
                & (other.BitsFrom(first - 1) | other.BitsFrom(first + 1)
                    | other.BitsFrom(first - _layout.Stride) | other.BitsFrom(first + _layout.Stride));
        }

        KeepInside(limits);
    }

    /// <summary>It holds a cell of the rectangle.</summary>
    public bool Overlaps(RectI rect) => Overlaps(rect, this);

    /// <summary>It holds a cell of the rectangle that the other set has, too.</summary>
    public bool Overlaps(RectI rect, CellSet other)
    {
        if (other._layout != _layout) return OverlapsElsewhere(rect, other);
        var area = _layout.Area;
        var (start, end) = (Math.Max(rect.X, area.X), Math.Min(rect.XMax, area.XMax));
        for (var y = Math.Max(rect.Y, area.Y); y < Math.Min(rect.YMax, area.YMax); y++)
        {
            for (var x = start; x < end; x += BitsPerWord)
            {
                var first = _layout.IndexOf(new(x, y));
                if ((BitsFrom(first) & other.BitsFrom(first) & FirstBits(Math.Min(end - x, BitsPerWord))) != 0) return true;
            }
        }

        return false;
    }

    /// <summary>It holds a cell that touches a side of the rectangle; corners don't count.</summary>
    public bool Touches(RectI rect)
    {
        for (var y = rect.Y; y < rect.YMax; y++)
        {
            if (Contains(new(rect.X - 1, y)) || Contains(new(rect.XMax, y))) return true;
        }

        for (var x = rect.X; x < rect.XMax; x++)
        {
            if (Contains(new(x, rect.YMax)) || Contains(new(x, rect.Y - 1))) return true;
        }

        return false;
    }

    /// <summary>Whoever is in these cells gets to what covers the rectangle: they hold its lowest corner, or touch a side.</summary>
    public bool Reaches(RectI rect) => Contains(rect.Position) || Touches(rect);

    public Enumerator GetEnumerator() => new(this);
    IEnumerator<Vector2I> IEnumerable<Vector2I>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public bool IsProperSubsetOf(IEnumerable<Vector2I> other) => ToHashSet().IsProperSubsetOf(other);
    public bool IsProperSupersetOf(IEnumerable<Vector2I> other) => ToHashSet().IsProperSupersetOf(other);
    public bool IsSubsetOf(IEnumerable<Vector2I> other) => ToHashSet().IsSubsetOf(other);
    public bool IsSupersetOf(IEnumerable<Vector2I> other) => other.All(Contains);
    public bool Overlaps(IEnumerable<Vector2I> other) => other.Any(Contains);
    public bool SetEquals(IEnumerable<Vector2I> other) => ToHashSet().SetEquals(other);

    /// <summary>For those who have written to <see cref="Words"/>.</summary>
    internal void CountAnew()
    {
        Count = 0;
        foreach (var word in _words) Count += BitOperations.PopCount(word);
    }

    private static ulong FirstBits(int count) => count == BitsPerWord ? ulong.MaxValue : (1UL << count) - 1;

    private bool OverlapsElsewhere(RectI rect, CellSet other)
    {
        foreach (var cell in rect)
        {
            if (Contains(cell) && other.Contains(cell)) return true;
        }

        return false;
    }

    private HashSet<Vector2I> ToHashSet() => [.. this];

    private bool Has(int index) => (_words[index >> 6] >> index & 1) != 0;

    private void SetArea(RectI area)
    {
        (_layout, Count) = (new(area), 0);
        _words = new ulong[(_layout.Length + BitsPerWord - 1) / BitsPerWord];
    }

    private void Merge(CellSet other)
    {
        for (var i = 0; i < _words.Length; i++) _words[i] |= other._words[i];
        CountAnew();
    }

    /// <summary>The bits that begin anywhere, also before the first one.</summary>
    private ulong BitsFrom(int first)
    {
        var (word, shift) = (first >> 6, first & (BitsPerWord - 1));
        return shift == 0 ? WordAt(word) : WordAt(word) >> shift | WordAt(word + 1) << (BitsPerWord - shift);
    }

    private ulong WordAt(int index) => (uint)index < (uint)_words.Length ? _words[index] : 0;

    /// <summary>Between the rows there are places that belong to no cell; they may have got something, too.</summary>
    private void KeepInside(RectI limits)
    {
        var area = _layout.Area;
        Span<ulong> allowed = stackalloc ulong[_words.Length];
        for (var y = Math.Max(limits.Y, area.Y); y < Math.Min(limits.YMax, area.YMax); y++)
        {
            var end = _layout.IndexOf(new(Math.Min(limits.XMax, area.XMax), y));
            for (var index = _layout.IndexOf(new(Math.Max(limits.X, area.X), y)); index < end; index = (index | (BitsPerWord - 1)) + 1)
            {
                var bits = Math.Min(end - index, BitsPerWord - (index & (BitsPerWord - 1)));
                allowed[index >> 6] |= FirstBits(bits) << index;
            }
        }

        for (var i = 0; i < _words.Length; i++) _words[i] &= allowed[i];
        CountAnew();
    }

    private void GrowTo(Vector2I cell)
    {
        var (before, area) = (new List<Vector2I>(this), _layout.Area);
        if (area.Width <= 0 || area.Height <= 0) SetArea(new(cell.X, cell.Y, 1, 1));
        else
        {
            var (x, y) = (Math.Min(area.X, cell.X), Math.Min(area.Y, cell.Y));
            SetArea(new(x, y, Math.Max(area.XMax, cell.X + 1) - x, Math.Max(area.YMax, cell.Y + 1) - y));
        }

        foreach (var known in before) AddInside(known);
    }

    /// <summary>
    /// Changes within the area are seen or not, as they come. The set must not grow beyond it during a walk, which would then give wrong
    /// cells.
    /// </summary>
    public struct Enumerator(CellSet set) : IEnumerator<Vector2I>
    {
        private int _index = -1;
        private ulong _rest;

        public Vector2I Current { get; private set; }
        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            while (_rest == 0)
            {
                if (++_index >= set._words.Length) return false;
                _rest = set._words[_index];
            }

            Current = set._layout.CellAt((_index * BitsPerWord) + BitOperations.TrailingZeroCount(_rest));
            _rest &= _rest - 1;
            return true;
        }

        public void Reset() => (_index, _rest) = (-1, 0);
        public readonly void Dispose() { }
    }
}
