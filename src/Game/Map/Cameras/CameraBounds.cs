using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Cameras;

/// <summary>How far the camera may go on a map: along the map's own sides, or along those of the screen.</summary>
internal sealed class CameraBounds
{
    /// <summary>A strip of fog or sea may be that wide, as multiples of the reach, and one still gets across it to other land.</summary>
    private const int WidestStrip = 4;

    private MapDefinitions? _activeMapDefinition;
    private Rect _isometricBounds;

    /// <summary>The nearest place on the ground where the camera may be.</summary>
    public Vector3 GetClampedPosition(Vector3 target, MapDefinitions map)
    {
        if (_activeMapDefinition != map) Measure(map);
        if (!map.LimitCamera2D)
        {
            var (x, y) = (map.CameraRect.X, map.CameraRect.Y);
            var (otherX, otherY) = (map.CameraRect.XMax, map.CameraRect.YMax);
            return new(
                Math.Clamp(target.X, Math.Min(x, otherX), Math.Max(x, otherX)), 0,
                Math.Clamp(target.Z, Math.Min(y, otherY), Math.Max(y, otherY)));
        }

        var (low, high) = (_isometricBounds.Position, _isometricBounds.Position + _isometricBounds.Size);
        return IsometricHelper.IsometricToWorld(Vector2.Clamp(IsometricHelper.WorldToIsometric(target), low, high));
    }

    /// <summary>
    /// The nearest place from which one still sees more than fog, or more than the sea. Whoever is farther out already, because a scene led
    /// them there, only gets no farther.
    /// </summary>
    /// <param name="from">Where the camera looks now.</param>
    /// <param name="to">Where it shall look.</param>
    /// <param name="open">What one wants to see: where there is no fog, or no sea. None: all.</param>
    /// <param name="reach">So far may that be from the middle of the screen, in units.</param>
    public static Vector3 StayBeside(Vector3 from, Vector3 to, IReadOnlyList<RectI> open, float reach)
    {
        if (open.Count == 0) return to;
        var (nearest, distance) = FindNearest(to, open);
        if (distance <= reach || IsOpenAhead(from, to, open, reach)) return to;
        reach = Math.Max(reach, FindNearest(from, open).Distance);
        return distance <= reach ? to : nearest + ((to - nearest) * (reach / distance));
    }

    private static bool IsOpenAhead(Vector3 from, Vector3 to, IReadOnlyList<RectI> open, float reach)
    {
        if (from == to) return false;
        var step = Vector3.Normalize(to - from) * reach;
        for (var i = 1; i <= WidestStrip; i++)
            if (FindNearest(to + (step * i), open).Distance < reach / 2) return true;
        return false;
    }

    private static (Vector3 Place, float Distance) FindNearest(Vector3 place, IReadOnlyList<RectI> areas)
    {
        var (nearest, least) = (default(Vector3), float.PositiveInfinity);
        for (var i = 0; i < areas.Count; i++)
        {
            var area = areas[i];
            var open = new Vector3(Math.Clamp(place.X, area.X, area.XMax), 0, Math.Clamp(place.Z, area.Y, area.YMax));
            var distance = IsometricHelper.WorldToIsometric(place - open).LengthSquared() / 2; // in units of the world
            if (distance < least) (nearest, least) = (open, distance);
        }

        return (nearest, MathF.Sqrt(least));
    }

    /// <summary>The box round the map's rectangle as the screen sees it: to the right, and up.</summary>
    private void Measure(MapDefinitions map)
    {
        _activeMapDefinition = map;
        var rect = map.CameraRect;
        var (xMin, xMax) = (Math.Min(rect.X, rect.XMax), Math.Max(rect.X, rect.XMax));
        var (zMin, zMax) = (Math.Min(rect.Y, rect.YMax), Math.Max(rect.Y, rect.YMax));
        _isometricBounds = Rect.Between(new(xMin - zMax, (xMin + zMin) / 2f), new(xMax - zMin, (xMax + zMax) / 2f));
    }
}
