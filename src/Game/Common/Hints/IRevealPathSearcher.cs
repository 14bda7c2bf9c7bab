namespace BrindleCove.Game.Common.Hints;

/// <summary>Finds the way through the fog to a cell that nobody can reach yet.</summary>
public interface IRevealPathSearcher
{
    PathSearchResult FindPath(Vector2I targetPos);

    /// <summary>On any map, from the cells that can be reached there.</summary>
    PathSearchResult FindPath(string mapIndex, IReadOnlySet<Vector2I> reachable, RectI mapRect, Vector2I targetPos);
}
