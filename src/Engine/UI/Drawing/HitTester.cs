using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>Finds what lies under a point by walking the interface from front to back.</summary>
internal static class HitTester
{
    public static void FindAll(CanvasSystem canvases, Vector2 pixels, List<SceneObject> into)
    {
        var roots = canvases.BackToFront;
        for (var i = roots.Count - 1; i >= 0; i--)
        {
            var rect = roots[i].RectTransform;
            var matrix = CanvasSystem.WorldMatrixOf(rect);
            if (!Matrix3x2.Invert(matrix, out var inverse)) continue;
            Test(rect, Vector2.Transform(pixels, inverse), CanvasSystem.ScaleOf(matrix) / roots[i].ScaleFactor, TakesTouches(rect), into);
        }
    }

    private static void Test(RectTransform node, Vector2 point, float scale, bool takes, List<SceneObject> into)
    {
        if (node.Object.Get<CanvasGroup>() is { Enabled: true } group) takes = group.BlocksTouches && (takes || group.IgnoresParents);
        if (node.Object.Get<RectMask>() is { Enabled: true } mask && !mask.AreaAt(scale).Contains(point)) return;
        for (var i = node.Children.Count - 1; i >= 0; i--)
        {
            if (node.Children[i] is not RectTransform { Object.ActiveSelf: true } child) continue;
            if (child.Canvas is { } canvas && (!canvas.Enabled || canvas.OverridesOrder)) continue;
            var matrix = child.LocalMatrix;
            if (!Matrix3x2.Invert(matrix, out var inverse)) continue;
            Test(child, Vector2.Transform(point, inverse), scale * CanvasSystem.ScaleOf(matrix), takes, into);
        }

        if (takes && node.Object.Get<Graphic>() is { Enabled: true, TakesTouches: true } graphic && node.Rect.Contains(point) && graphic.Covers(point)) into.Add(node.Object);
    }

    /// <summary>What the groups above say of an inner canvas that is drawn apart from them.</summary>
    private static bool TakesTouches(RectTransform rect)
    {
        for (var above = rect.Parent; above != null; above = above.Parent)
        {
            if (above.Object.Get<CanvasGroup>() is not { Enabled: true } group) continue;
            if (!group.BlocksTouches) return false;
            if (group.IgnoresParents) return true;
        }

        return true;
    }
}
