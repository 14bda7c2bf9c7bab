/*
 * Steps an index through a list of offsets and adds each to the main cell, so a cell is worked out
 * only when asked for. The index starts before the first offset, so Current needs a successful
 * MoveNext first.
 */
using System.Collections;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Cells;

/// <summary>
/// The cells round one cell: below, left, right, above, then the corners. One value serves many cells through
/// <see cref="SetMainPosition"/>, without garbage.
/// </summary>
public struct PositionNeighbourIterator(Vector2I mainPosition, bool includeDiagonal) : IEnumerator<Vector2I>
{
    public static readonly IReadOnlyList<Vector2I> NeighbourOffsetsEight = MapConstants.NeighbourOffsetsEight;
    public static readonly IReadOnlyList<Vector2I> NeighbourOffsetstFour = MapConstants.NeighbourOffsetstFour;

    private readonly IReadOnlyList<Vector2I> _offsets = includeDiagonal ? NeighbourOffsetsEight : NeighbourOffsetstFour;
    private Vector2I _mainPosition = mainPosition;
    private int _currentIndex = -1;

    public readonly Vector2I Current => _mainPosition + _offsets[_currentIndex];
    readonly object IEnumerator.Current => Current;

    public bool MoveNext()
    {
        // At the last offset the index stays, so further calls return false, too, until a reset.
        if (_currentIndex >= _offsets.Count - 1) return false;
        _currentIndex++;
        return true;
    }

    public void Reset() => _currentIndex = -1;

    public void SetMainPosition(Vector2I mainPosition)
    {
        _mainPosition = mainPosition;
        Reset();
    }

    /// <summary>
    /// A foreach walks a copy, so this value keeps its own index and can be walked again.
    /// </summary>
    public readonly PositionNeighbourIterator GetEnumerator() => this;
    public readonly void Dispose() { }
}
