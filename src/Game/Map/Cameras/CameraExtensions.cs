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
}
