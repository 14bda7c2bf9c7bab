/*
 * Checks how the two handles of a Bezier point move each other, and which places and tangents a
 * spline of two such points gives for t from 0 to 1.
 */
using BrindleCove.Framework.Ui.Curves;

namespace BrindleCove.Framework.Tests.Ui;

public class SplineTests
{
    [Theory]
    [InlineData(HandleMode.Mirrored, 0, -5)]
    [InlineData(HandleMode.Aligned, 0, -2)]
    [InlineData(HandleMode.Free, -2, 0)]
    public void The_other_handle_follows_as_its_mode_says(HandleMode mode, float x, float y)
    {
        var point = new LightweightBezierPoint { position = new(10, 10, 0), handleMode = mode };
        point.precedingControlPointLocalPosition = new(-2, 0, 0);
        // Set last, so the preceding handle has to react: mirrored it becomes (0, -5), aligned it
        // turns but keeps its length of 2, free it stays at (-2, 0).
        point.followingControlPointLocalPosition = new(0, 5, 0);
        Assert.Equal((new(10, 15, 0), new Vector3(10 + x, 10 + y, 0)),
            (point.followingControlPointPosition, point.precedingControlPointPosition));
    }

    [Theory]
    [InlineData(false, 0, 0, 0)]
    [InlineData(false, 0.5f, 5, 7.5f)]
    [InlineData(false, 1, 10, 0)]
    [InlineData(true, 0.5f, 10, 0)]
    [InlineData(true, 0.75f, 5, -7.5f)]
    [InlineData(true, 1, 0, 0)]
    public void A_way_leads_through_its_points(bool loop, float t, float x, float y)
    {
        var spline = new LightweightBezierSpline { loop = loop };
        spline.AddPoint(new() { position = Vector3.Zero, followingControlPointLocalPosition = new(0, 10, 0) });
        spline.AddPoint(new() { position = new(10, 0, 0), followingControlPointLocalPosition = new(0, -10, 0) });
        Assert.Equal(new Vector3(x, y, 0), spline.GetPoint(t));

        // The tangent leads where the way goes.
        if (t is 0 or 1) return;
        // A loop has a second curve back to the start, so t runs through each one twice as fast;
        // halving brings the slope to the tangent's scale.
        var step = (spline.GetPoint(t + 0.001f) - spline.GetPoint(t - 0.001f)) / 0.002f / (loop ? 2 : 1);
        Assert.True(Vector3.Distance(step, spline.GetTangent(t)) < 0.2f);
    }
}
