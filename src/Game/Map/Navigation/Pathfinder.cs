using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Navigation;

/// <summary>
/// Finds the way that somebody walks over a set of cells. Every step costs the same, diagonal ones too; what lies straight
/// ahead is tried first, and of equal cells the one that was found first. One object serves one search.
/// </summary>
public sealed class Pathfinder(IReadOnlySet<Vector2I> reachablePositions, bool allowDiagonalMove)
{
    private readonly IReadOnlyList<Vector2I> _offsets = allowDiagonalMove
        ? MapConstants.NeighbourOffsetsEight
        : MapConstants.NeighbourOffsetstFour;
    private readonly PriorityQueue<Node, (float F, int Order)> _openList = new();
    private readonly Dictionary<Vector2I, Node> _openListNodesByPosition = [];
    private readonly HashSet<Vector2I> _closedListPositions = [];
    private int _openCount;

    private sealed record Node(Node? Parent, Vector2I Position, float G);

    /// <summary>Ways with more steps aren't looked for.</summary>
    public int MostSteps { get; init; } = int.MaxValue;

    /// <summary>From start to end, both included; empty where there is no way.</summary>
    public NavigationPath Find(Vector2I start, Vector2I end)
    {
        var cells = new List<Vector2I>();
        if (!reachablePositions.Contains(start) || !reachablePositions.Contains(end)) return new(cells);
        for (var node = ConstructPath(start, end); node != null; node = node.Parent) cells.Add(node.Position);
        cells.Reverse();
        return new(cells);
    }

    private Node? ConstructPath(Vector2I start, Vector2I end)
    {
        Open(null, start, 0, end);
        while (_openList.TryDequeue(out var node, out _))
        {
            if (node.Position == end) return node;
            if (!_closedListPositions.Add(node.Position)) continue; // a shorter way led here before
            foreach (var offset in _offsets)
            {
                var next = node.Position + offset;
                if (reachablePositions.Contains(next) && !_closedListPositions.Contains(next)) Open(node, next, node.G + 1, end);
            }
        }

        return null;
    }

    private void Open(Node? parent, Vector2I position, float g, Vector2I end)
    {
        if (_openListNodesByPosition.TryGetValue(position, out var known) && known.G <= g) return;
        var node = _openListNodesByPosition[position] = new(parent, position, g);
        if (g + Math.Max(Math.Abs(position.X - end.X), Math.Abs(position.Y - end.Y)) > MostSteps) return;
        var distance = (float)Math.Sqrt(Square(position.X - end.X) + Square(position.Y - end.Y));
        _openList.Enqueue(node, (g + distance, _openCount++));
    }

    private static double Square(double value) => value * value;
}
