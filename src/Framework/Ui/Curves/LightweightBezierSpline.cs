namespace BrindleCove.Framework.Ui.Curves;

/// <summary>A smooth way through several points, cheap enough to make one for each flying icon.</summary>
public sealed class LightweightBezierSpline
{
    private readonly List<LightweightBezierPoint> endPoints = [];

    /// <summary>The last point leads back to the first.</summary>
    public bool loop;

    public int Count => endPoints.Count;

    /// <summary>None, with a line in the log, above the last one.</summary>
    public LightweightBezierPoint? this[int i]
    {
        get
        {
            if (i < endPoints.Count) return endPoints[i];
            App.Log(LogKind.Error, $"Bezier index {i} is out of range: {Count}");
            return null;
        }
    }

    public void AddPoint(LightweightBezierPoint point) => endPoints.Add(point);

    /// <param name="t">0 is the beginning, 1 the end.</param>
    public Vector3 GetPoint(float t)
    {
        if (t <= 0) return endPoints[0].position;
        if (t >= 1) return Last.position;
        var (a, b, u) = SegmentAt(t);
        var v = 1 - u;
        return (v * v * v * a.position)
            + (3 * v * v * u * a.followingControlPointPosition)
            + (3 * v * u * u * b.precedingControlPointPosition)
            + (u * u * u * b.position);
    }

    /// <summary>The direction there, longer where the way is faster.</summary>
    public Vector3 GetTangent(float t)
    {
        if (t <= 0) return 3 * (endPoints[0].followingControlPointPosition - endPoints[0].position);
        if (t >= 1) return 3 * (Last.position - Last.precedingControlPointPosition);
        var (a, b, u) = SegmentAt(t);
        var v = 1 - u;
        return (3 * v * v * (a.followingControlPointPosition - a.position))
            + (6 * v * u * (b.precedingControlPointPosition - a.followingControlPointPosition))
            + (3 * u * u * (b.position - b.precedingControlPointPosition));
    }

    private LightweightBezierPoint Last => loop ? endPoints[0] : endPoints[^1];

    private (LightweightBezierPoint From, LightweightBezierPoint To, float Share) SegmentAt(float t)
    {
        var place = t * (loop ? Count : Count - 1);
        var index = (int)place;
        return (endPoints[index], endPoints[index + 1 == Count ? 0 : index + 1], place - index);
    }
}
