namespace BrindleCove.Framework.Ui.Arranging;

/// <summary>Turns places of the world and rectangles into each other's terms.</summary>
public static class UIUtils
{
    /// <summary>Where a place of the world lies on a canvas, from its middle.</summary>
    public static Vector2 WorldToCanvasPointAnchoredCenter(Vector3 worldPosition, Camera camera, Vector2 canvasSize) =>
        canvasSize * ((camera.WorldToScreen(worldPosition) / Screen.Size) - new Vector2(0.5f));

    /// <summary>The same from its lower left corner.</summary>
    public static Vector2 WorldToCanvasPointAnchoredBottomLeft(Vector3 worldPosition, Camera camera, Vector2 canvasSize) =>
        canvasSize * (camera.WorldToScreen(worldPosition) / Screen.Size);

    /// <summary>The same part of the screen in pixels.</summary>
    /// <param name="area">From the middle of its canvas.</param>
    public static Rect CanvasToScreen(Rect area, Vector2 canvasSize)
    {
        var scale = Screen.Size / canvasSize;
        var (place, size) = ((area.Position + (canvasSize / 2)) * scale, area.Size * scale);
        return new(place.X, place.Y, size.X, size.Y);
    }

    public static Rect GetWorldRect(RectTransform rectTransform)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rectTransform.WorldCorners(corners);
        var (one, opposite) = (corners[0].AsVector2(), corners[2].AsVector2());
        return Rect.Between(Vector2.Min(one, opposite), Vector2.Max(one, opposite)); // it may be mirrored
    }

    public static Vector2 GetWorldRectCenter(RectTransform rectTransform) => GetWorldRect(rectTransform).Center;
}
