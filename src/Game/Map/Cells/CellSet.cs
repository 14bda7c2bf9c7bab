using System.Collections;
using System.Numerics;

namespace BrindleCove.Game.Map.Cells;

/// <summary>
/// A set of cells that lie close together, a bit for each. It grows when a cell beyond its area is added; within the area
/// nothing it does makes garbage. It gives its cells row by row from the lowest.
/// </summary>
public sealed class CellSet : IReadOnlySet<Vector2I>
{
    private const int BitsPerWord = 64;

    private RectI _area;
    private int _wordsPerRow;
    private ulong[] _words = [];

    public CellSet(RectI area) => SetArea(area);

    public int Count { get; private set; }

    public bool Contains(Vector2I cell)
    {
        var (x, y) = (cell.X - _area.X, cell.Y - _area.Y);
        return (uint)x < (uint)_area.Width && (uint)y < (uint)_area.Height && (_words[(y * _wordsPerRow) + (x >> 6)] >> x & 1) != 0;
    }

    public bool Overlaps(RectI rect)
    {
        foreach (var cell in rect)
        {
            if (Contains(cell)) return true;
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

    /// <summary>False if it was there.</summary>
    public bool Add(Vector2I cell)
    {
        if (!_area.Contains(cell)) GrowTo(cell);
        return AddInside(cell);
    }

    /// <summary>As <see cref="Add"/>, but cells beyond the area are refused.</summary>
    public bool AddInside(Vector2I cell)
    {
        var (x, y) = (cell.X - _area.X, cell.Y - _area.Y);
        if ((uint)x >= (uint)_area.Width || (uint)y >= (uint)_area.Height) return false;
        ref var word = ref _words[(y * _wordsPerRow) + (x >> 6)];
        var bit = 1UL << x;
        if ((word & bit) != 0) return false;
        word |= bit;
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
        var (x, y) = (cell.X - _area.X, cell.Y - _area.Y);
        _words[(y * _wordsPerRow) + (x >> 6)] &= ~(1UL << x);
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
        if (area == _area) Clear();
        else SetArea(area);
    }

    public void UnionWith(CellSet other)
    {
        if (other._area != _area)
        {
            foreach (var cell in other) Add(cell);
            return;
        }

        Count = 0;
        for (var i = 0; i < _words.Length; i++) Count += BitOperations.PopCount(_words[i] |= other._words[i]);
    }

    /// <summary>As <see cref="UnionWith"/>, but cells beyond the area are refused.</summary>
    public void AddInside(CellSet other)
    {
        if (other._area == _area) UnionWith(other);
        else foreach (var cell in other) AddInside(cell);
    }

    /// <summary>Becomes the cells inside the limits that are not in the other set but have a side neighbour there.</summary>
    public void BecomeEdgeOf(CellSet other, RectI limits)
    {
        if (!IsInside(limits, other._area)) throw new ArgumentException($"{limits} is more than {other._area}", nameof(limits));
        Clear(other._area);
        for (var row = limits.Y - _area.Y; row < limits.YMax - _area.Y; row++)
        {
            for (var column = 0; column < _wordsPerRow; column++)
            {
                var edge = other.NeighboursOf(row, column) & ~other.WordAt(row, column) & MaskOf(column, limits);
                _words[(row * _wordsPerRow) + column] = edge;
                Count += BitOperations.PopCount(edge);
            }
        }
    }

    public Enumerator GetEnumerator() => new(this);
    IEnumerator<Vector2I> IEnumerable<Vector2I>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public bool IsProperSubsetOf(IEnumerable<Vector2I> other) => ToHashSet().IsProperSubsetOf(other);
    public bool IsProperSupersetOf(IEnumerable<Vector2I> other) => ToHashSet().IsProperSupersetOf(other);
    public bool IsSubsetOf(IEnumerable<Vector2I> other) => ToHashSet().IsSubsetOf(other);
    public bool IsSupersetOf(IEnumerable<Vector2I> other) => other.All(Contains);
    public bool Overlaps(IEnumerable<Vector2I> other) => other.Any(Contains);
    public bool SetEquals(IEnumerable<Vector2I> other) => ToHashSet().SetEquals(other);

    private HashSet<Vector2I> ToHashSet() => [.. this];

    private void SetArea(RectI area)
    {
        (_area, Count) = (area, 0);
        _wordsPerRow = (area.Width + BitsPerWord - 1) / BitsPerWord;
        _words = new ulong[_wordsPerRow * Math.Max(0, area.Height)];
    }

    private void GrowTo(Vector2I cell)
    {
        var before = new List<Vector2I>(this);
        if (_area.Width <= 0 || _area.Height <= 0) SetArea(new(cell.X, cell.Y, 1, 1));
        else
        {
            var (x, y) = (Math.Min(_area.X, cell.X), Math.Min(_area.Y, cell.Y));
            SetArea(new(x, y, Math.Max(_area.XMax, cell.X + 1) - x, Math.Max(_area.YMax, cell.Y + 1) - y));
        }

        foreach (var known in before) AddInside(known);
    }

    private ulong WordAt(int row, int column) =>
        row >= 0 && row < _area.Height && column >= 0 && column < _wordsPerRow ? _words[(row * _wordsPerRow) + column] : 0;

    /// <summary>The cells of a word that have a neighbour in this set, below, above, to the left or to the right.</summary>
    private ulong NeighboursOf(int row, int column)
    {
        var word = WordAt(row, column);
        return WordAt(row - 1, column) | WordAt(row + 1, column)
            | word << 1 | WordAt(row, column - 1) >> (BitsPerWord - 1)
            | word >> 1 | WordAt(row, column + 1) << (BitsPerWord - 1);
    }

    private ulong MaskOf(int column, RectI limits)
    {
        var first = Math.Clamp(limits.X - _area.X - (column * BitsPerWord), 0, BitsPerWord);
        var end = Math.Clamp(limits.XMax - _area.X - (column * BitsPerWord), 0, BitsPerWord);
        return LowBits(end) & ~LowBits(first);
    }

    private static bool IsInside(RectI inner, RectI outer) =>
        inner.X >= outer.X && inner.Y >= outer.Y && inner.XMax <= outer.XMax && inner.YMax <= outer.YMax;

    private static ulong LowBits(int count) => count >= BitsPerWord ? ulong.MaxValue : (1UL << count) - 1;

    /// <summary>Changes to the set during a walk are seen or not, as they come.</summary>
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

            var bit = BitOperations.TrailingZeroCount(_rest);
            _rest &= _rest - 1;
            Current = new(set._area.X + (_index % set._wordsPerRow * BitsPerWord) + bit, set._area.Y + (_index / set._wordsPerRow));
            return true;
        }

        public void Reset() => (_index, _rest) = (-1, 0);
        public readonly void Dispose() { }
    }
}
