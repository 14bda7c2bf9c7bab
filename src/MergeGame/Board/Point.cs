using System.Globalization;

namespace BrindleCove.MergeGame.Board;

/// <summary>A cell of the board: column and row, from 0 at the lower left.</summary>
public record struct Point(int x, int y)
{
    public readonly override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{x}_{y}");

    /// <summary>One of the eight round it.</summary>
    public readonly bool IsNeighbourOf(Point other) => other != this && Math.Abs(x - other.x) <= 1 && Math.Abs(y - other.y) <= 1;
}
