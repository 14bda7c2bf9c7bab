using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Cameras;

/// <summary>How far the camera may go on a map: along the map's own sides, or along those of the screen.</summary>
internal sealed class CameraBounds
{
    private MapDefinitions? _map;
    private Vector2 _low;
    private Vector2 _high;

    /// <summary>The nearest place on the ground where the camera may be.</summary>
    public Vector3 Clamp(Vector3 target, MapDefinitions map)
    {
        if (_map != map) Measure(map);
        if (!map.LimitCamera2D)
        {
            var (x, y) = (map.CameraRect.X, map.CameraRect.Y);
            var (otherX, otherY) = (map.CameraRect.XMax, map.CameraRect.YMax);
            return new(
                Math.Clamp(target.X, Math.Min(x, otherX), Math.Max(x, otherX)), 0,
                Math.Clamp(target.Z, Math.Min(y, otherY), Math.Max(y, otherY)));
        }

        var (u, v) = (target.X - target.Z, (target.X + target.Z) / 2);
        (u, v) = (Math.Clamp(u, _low.X, _high.X), Math.Clamp(v, _low.Y, _high.Y));
        return new(v + (u / 2), 0, v - (u / 2));
    }

    /// <summary>The box round the map's rectangle as the screen sees it: to the right, and up.</summary>
    private void Measure(MapDefinitions map)
    {
        _map = map;
        var rect = map.CameraRect;
        var (xMin, xMax) = (Math.Min(rect.X, rect.XMax), Math.Max(rect.X, rect.XMax));
        var (zMin, zMax) = (Math.Min(rect.Y, rect.YMax), Math.Max(rect.Y, rect.YMax));
        _low = new(xMin - zMax, (xMin + zMin) / 2f);
        _high = new(xMax - zMin, (xMax + zMax) / 2f);
    }
}
