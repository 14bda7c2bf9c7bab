using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Tutorial.Lessons;

internal static class RoundWay
{
    /// <summary>From one to the nearest that is left, so that the hand doesn't run to and fro.</summary>
    public static IReadOnlyList<Spot> Through(MapItem first, IEnumerable<MapItem> items)
    {
        var (left, way, place) = (items.ToList(), new List<Spot>(), first.GetRectCenterWorldPosition());
        while (left.MinBy(item => Vector3.DistanceSquared(item.GetRectCenterWorldPosition(), place)) is { } next)
        {
            left.Remove(next);
            way.Add(Spot.On(next));
            place = next.GetRectCenterWorldPosition();
        }

        return way;
    }
}
