namespace BrindleCove.Game.Map.Clouds;

/// <summary>How the fog of one map lies: every cell is clear, on the fog's edge or deep inside it.</summary>
public sealed class CloudsModel
{
    public HashSet<Vector2I> ClearPositions { get; } = [];

    /// <summary>Under fog, but beside a clear cell.</summary>
    public HashSet<Vector2I> BoundaryPositions { get; } = [];

    /// <summary>Kept under fog by the designers until something else is cleared.</summary>
    public HashSet<Vector2I> ForceHidePositions { get; } = [];

    public bool IsClearPosition(Vector2I cell) => ClearPositions.Contains(cell);
    public bool IsBoundaryPosition(Vector2I cell) => BoundaryPositions.Contains(cell);
    public bool IsInnerPosition(Vector2I cell) => !IsBoundaryPosition(cell) && !IsClearPosition(cell);
}
