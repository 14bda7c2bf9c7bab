namespace BrindleCove.Framework.Core.SceneObjects;

/// <summary>Measures rectangles in each other's space and scrolls to them.</summary>
public static class VelUIExtensions
{
    /// <summary>A box round the rectangle, in the space of the target. None gives an empty box.</summary>
    public static Bounds TransformBoundsTo(this RectTransform? source, Transform target)
    {
        if (source == null) return default;
        Span<Vector3> corners = stackalloc Vector3[4];
        source.WorldCorners(corners);
        var first = target.ToLocal(corners[0]);
        var bounds = new Bounds(first, first);
        foreach (var corner in corners[1..]) bounds = bounds.With(target.ToLocal(corner));
        return bounds;
    }

    /// <summary>
    /// The distance as a share of what can be scrolled along the axis (0 is x, 1 is y); 0 where the content is exactly as
    /// large as its view.
    /// </summary>
    public static float NormalizeScrollDistance(this ScrollView scrollView, int axis, float distance)
    {
        var viewport = ViewportOf(scrollView);
        var contentSize = scrollView.Content.Alive().TransformBoundsTo(viewport).Size;
        var scrollable = (contentSize - new Vector3(viewport.Rect.Size, 0))[axis];
        return scrollable == 0 ? 0 : distance / scrollable;
    }

    /// <summary>Scrolls up or down until the target stands in the middle, as far as the content allows.</summary>
    public static void SetScrollToBringChildIntoView(this ScrollView scrollView, RectTransform target)
    {
        var viewport = ViewportOf(scrollView);
        var offset = viewport.Rect.Center.Y - target.TransformBoundsTo(viewport).Center.Y;
        var position = scrollView.NormalizedPosition.Y - scrollView.NormalizeScrollDistance(1, offset);
        scrollView.NormalizedPosition = scrollView.NormalizedPosition with { Y = Math.Clamp(position, 0, 1) };
    }

    private static RectTransform ViewportOf(ScrollView scrollView) => scrollView.Viewport.Alive() ?? (RectTransform)scrollView.Transform;
}
