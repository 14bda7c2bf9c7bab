using BrindleCove.Framework.Ui.Curves;

namespace BrindleCove.Game.Hud.Tweens;

/// <summary>The bow in which icons sail to their counters. Lengths are in units of the interface.</summary>
public sealed class RewardTweenSplineComponent
{
    public float startHandleAngle { get; set; } = 45;
    public float minMultiplier { get; set; } = 1;
    public float maxMultiplier { get; set; } = 260;
    public float endHandleAngle { get; set; }
    public float endHandleMultiplier { get; set; } = 1;
    public float minDiffX { get; set; }
    public float maxDiffX { get; set; } = 500;

    /// <summary>Seconds. Only for whoever tries the bow: each kind of icon has a time of its own.</summary>
    public float duration { get; set; } = 0.75f;
    public Curve speedCurve { get; set; } = new(new(0, 0), new(1, 1, Ease.InOutSine));

    /// <summary>The side of the icon.</summary>
    public Curve scaleCurve { get; set; } = new(new(0, 92), new(0.25f, 104, Ease.OutQuad), new(1, 62, Ease.InQuad));

    /// <summary>Degrees.</summary>
    public Curve rotationCurve { get; set; } = new(new(0, 0), new(0.4f, -14, Ease.OutSine), new(1, 0, Ease.InOutSine));

    public void Fly(BaseTween icon, float seconds, Action onComplete) => Fly(icon, icon.TargetPosition, seconds, onComplete);

    /// <param name="icon">From where it is.</param>
    /// <param name="target">In pixels.</param>
    /// <param name="seconds">For the whole way.</param>
    /// <param name="onComplete">It is there.</param>
    public void Fly(BaseTween icon, Vector3 target, float seconds, Action onComplete)
    {
        var rect = icon.RectTransform;
        (rect.LocalScale, rect.LocalEulerAngles) = (Vector3.One, Vector3.Zero);
        var spline = CreateSpline(rect.Position, target, PixelsPerUnit(rect));
        var side = rect.Rect.Width;
        Tween.Value(0f, 1f, seconds, Place).Eased(speedCurve).On(icon).OnComplete(onComplete);

        void Place(float share)
        {
            rect.Position = spline.GetPoint(share);
            rect.LocalScale = new(scaleCurve.Evaluate(share) / side); // another size would have the icon drawn anew in every frame
            rect.LocalEulerAngles = new(0, 0, rotationCurve.Evaluate(share));
        }
    }

    /// <param name="from">In pixels.</param>
    /// <param name="to">In pixels.</param>
    /// <param name="pixelsPerUnit">Handles grow with the interface.</param>
    private LightweightBezierSpline CreateSpline(Vector3 from, Vector3 to, float pixelsPerUnit)
    {
        var distance = Math.Clamp(MathF.Abs(from.X - to.X) / pixelsPerUnit, minDiffX, maxDiffX);
        var length = minMultiplier + ((maxMultiplier - minMultiplier) * (distance - minDiffX) / (maxDiffX - minDiffX));
        var end = from.X >= to.X ? endHandleMultiplier : -endHandleMultiplier;
        var spline = new LightweightBezierSpline();
        spline.AddPoint(
            new() { position = from, followingControlPointLocalPosition = length * pixelsPerUnit * Direction(startHandleAngle) });
        spline.AddPoint(new() { position = to, followingControlPointLocalPosition = end * pixelsPerUnit * Direction(endHandleAngle) });
        return spline;
    }

    private static float PixelsPerUnit(Transform rect) => new Vector2(rect.WorldMatrix.M11, rect.WorldMatrix.M12).Length();

    private static Vector3 Direction(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new(cos, sin, 0);
    }
}
