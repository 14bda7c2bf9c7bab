namespace BrindleCove.Game.Map.Cameras;

public static class CameraExtensions
{
    /// <summary>What these cells take up on the screen, in pixels.</summary>
    public static Rect PlaceOf(this Camera camera, RectI cells)
    {
        var (left, right) = (camera.WorldToScreen(new(cells.X, 0, cells.YMax)).X, camera.WorldToScreen(new(cells.XMax, 0, cells.Y)).X);
        var (bottom, top) = (camera.WorldToScreen(new(cells.X, 0, cells.Y)).Y, camera.WorldToScreen(new(cells.XMax, 0, cells.YMax)).Y);
        return new(Math.Min(left, right), Math.Min(bottom, top), Math.Abs(right - left), Math.Abs(top - bottom));
    }

    /// <summary>The box round an outline as the camera sees it, in pixels.</summary>
    public static Rect PlaceOf(this Camera camera, PolygonCollider outline)
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var vertex in outline.Vertices)
        {
            var place = camera.WorldToScreen(outline.Transform.ToWorld(new(vertex, 0)));
            (low, high) = (Vector2.Min(low, place), Vector2.Max(high, place));
        }

        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }
}
