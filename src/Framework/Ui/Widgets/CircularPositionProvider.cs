namespace BrindleCove.Framework.Ui.Widgets;

/// <summary>
/// Places things on an arc. Four points mark a part of a ring: its upper and its lower edge both run from the inner to the
/// outer rim and point at the centre. Angles are degrees, and shares run from 0 to 1 along the arc.
/// </summary>
public sealed class CircularPositionProvider : Component
{
    private const float NoLength = 1e-15f;

    private Vector2 _intersectionPoint;

    public Transform TopLeftPoint { get; set; } = null!; // all are set by the template
    public Transform TopRightPoint { get; set; } = null!;
    public Transform BottomLeftPoint { get; set; } = null!;
    public Transform BottomRightPoint { get; set; } = null!;

    /// <summary>Finds the centre. Every question does that by itself.</summary>
    public void UpdateIntersectionPoint() => _intersectionPoint = GetIntersectionPointCoordinates(
        Flat(TopLeftPoint), Flat(TopRightPoint), Flat(BottomLeftPoint), Flat(BottomRightPoint));

    /// <summary>Where the line through the first two points meets the one through the others; (0, 0) if they run side by side.</summary>
    public static Vector2 GetIntersectionPointCoordinates(Vector2 a1, Vector2 a2, Vector2 b1, Vector2 b2)
    {
        var (a, b) = (a2 - a1, b2 - b1);
        var divisor = (a.Y * b.X) - (a.X * b.Y);
        if (divisor == 0) return Vector2.Zero;
        return b1 + (b * (((a.Y * (a1.X - b1.X)) - (a.X * (a1.Y - b1.Y))) / divisor));
    }

    /// <summary>How far the arc reaches.</summary>
    public float GetTotalAngle() => MathF.Abs(GetAngle(Flat(TopLeftPoint), true));

    /// <param name="itemPosition">In the world.</param>
    /// <param name="normalized">From the lower edge, not from the right.</param>
    public float GetAngle(Vector2 itemPosition, bool normalized)
    {
        UpdateIntersectionPoint();
        var toEdge = _intersectionPoint - Flat(BottomRightPoint);
        var fromEdge = SignedAngle(_intersectionPoint - itemPosition, toEdge);
        return normalized ? -fromEdge : -fromEdge - SignedAngle(toEdge, -Vector2.UnitX);
    }

    public float GetRaidusMin() => DistanceTo(Flat(TopLeftPoint));
    public float GetRaidusAvarage() => DistanceTo((Flat(TopLeftPoint) + Flat(TopRightPoint)) / 2);
    public float GetRaidusMax() => DistanceTo(Flat(TopRightPoint));

    /// <summary>The point at a share of the arc, so far from its centre.</summary>
    public Vector2 GetDistancedPosition(float normalizedAngle, float distance)
    {
        var total = GetTotalAngle();
        var degrees = 90 - Transform.LocalEulerAngles.Z + ((Math.Clamp(normalizedAngle, 0, 1) - 0.5f) * total);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return _intersectionPoint + (distance * new Vector2(sin, cos));
    }

    private float DistanceTo(Vector2 point)
    {
        UpdateIntersectionPoint();
        return Vector2.Distance(_intersectionPoint, point);
    }

    private static float SignedAngle(Vector2 from, Vector2 to)
    {
        var lengths = MathF.Sqrt(from.LengthSquared() * to.LengthSquared());
        var angle = lengths < NoLength ? 0 : float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector2.Dot(from, to) / lengths, -1, 1)));
        return (from.X * to.Y) - (from.Y * to.X) < 0 ? -angle : angle;
    }

    private static Vector2 Flat(Transform point) => new(point.Position.X, point.Position.Y);
}
