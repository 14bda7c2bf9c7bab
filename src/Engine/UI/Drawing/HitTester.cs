using System.Numerics;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI.Controls;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>Finds what lies under a point by walking the interface from front to back.</summary>
internal static class HitTester
{
    /// <param name="canvases">The whole interface.</param>
    /// <param name="pixels">The point.</param>
    /// <param name="into">Gets what is found, the foremost first. It must be empty if that one is enough.</param>
    /// <param name="isTopEnough">What lies below the foremost needn't be found.</param>
    public static void Find(CanvasSystem canvases, Vector2 pixels, List<SceneObject> into, bool isTopEnough)
    {
        var roots = canvases.BackToFront;
        for (var i = roots.Count - 1; i >= 0 && !(isTopEnough && into.Count > 0); i--)
        {
            var rect = roots[i].RectTransform;
            var matrix = CanvasSystem.WorldMatrixOf(rect);
            if (!Matrix3x2.Invert(matrix, out var inverse)) continue;
            var takes = CanvasGroup.AllAllow(rect.Parent, static group => group.BlocksTouches); // it may be an inner canvas, drawn apart
            Test(rect, Vector2.Transform(pixels, inverse), CanvasSystem.ScaleOf(matrix) / roots[i].ScaleFactor, takes, into, isTopEnough);
        }
    }

    private static void Test(RectTransform node, Vector2 point, float scale, bool takes, List<SceneObject> into, bool isTopEnough)
    {
        var (group, mask, graphic) = node.Parts;
        if (group is { Enabled: true }) takes &= group.BlocksTouches;
        if (mask is { Enabled: true } && !mask.AreaAt(scale).Contains(point)) return;
        var children = node.Below;
        for (var i = children.Count - 1; i >= 0; i--)
        {
            if (children[i] is not RectTransform { Object.ActiveSelf: true } child) continue;
            if (child.Canvas is { } canvas && (!canvas.Enabled || canvas.OverridesOrder)) continue;
            if (child.Below.Count == 0 && child.Parts.Graphic is not { Enabled: true, TakesTouches: true }) continue;
            var matrix = child.LocalMatrix;
            if (!Matrix3x2.Invert(matrix, out var inverse)) continue;
            Test(child, Vector2.Transform(point, inverse), scale * CanvasSystem.ScaleOf(matrix), takes, into, isTopEnough);
            if (isTopEnough && into.Count > 0) return;
        }

        if (takes && graphic is { Enabled: true, TakesTouches: true } && node.Rect.Contains(point) && graphic.Covers(point)
            && !IsUnnoticed(node))
            into.Add(node.Object);
    }

    /// <summary>
    /// It belongs to a control that nobody can have seen yet. A mouse lies there already and clicks at once; a finger still has
    /// to come, and whoever lifts it sees the control.
    /// </summary>
    private static bool IsUnnoticed(RectTransform part)
    {
        if (!Input.Input.HasMouse) return false;
        Selectable? control = null;
        for (Transform? place = part; place != null; place = place.Parent)
        {
            control ??= place.Object.Get<Selectable>();
            if (control != null && place.Object.Get<CanvasGroup>() is { Enabled: true, SecondsToNotice: > 0 and var seconds })
                return Time.UnscaledNow < control.CameAt + seconds;
        }

        return false;
    }
}
