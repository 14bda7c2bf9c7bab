/*
 * Answers every search with a fresh result built from an empty collection, not with null,
 * whichever target is given.
 */
using BrindleCove.Game.Hints;

namespace BrindleCove.Game.StandIns;

/// <summary>No way through the fog.</summary>
public sealed class NoRevealPath : StandIn<IRevealPathSearcher>, IRevealPathSearcher
{
    public PathSearchResult FindPath(Vector2I targetPos) => new([]);
    public PathSearchResult FindPath(string mapIndex, IReadOnlySet<Vector2I> reachable, RectI mapRect, Vector2I targetPos) => new([]);
}
