namespace BrindleCove.Game.Map.Cameras;

/// <summary>Remembers for a moment what was to be seen: a hand needs a third of a second from the eye to the screen.</summary>
internal sealed class ViewTrail
{
    private const double SecondsToReach = 0.3;
    private const int Length = 64;

    private readonly (double At, SeenView View)[] _views = new (double, SeenView)[Length];
    private int _count;

    public static SeenView See(Camera camera) => new(camera.Transform.Position, camera.OrthographicSize);

    public void Note(double now, Camera camera) => _views[_count++ % Length] = (now, See(camera));

    /// <summary>What the player saw when he reached out.</summary>
    public SeenView? Before(double now)
    {
        SeenView? found = null;
        for (var i = _count - 1; i >= Math.Max(0, _count - Length); i--)
        {
            var (at, view) = _views[i % Length];
            found = view;
            if (at <= now - SecondsToReach) break;
        }

        return found;
    }
}

/// <param name="Eye">Where the camera stood.</param>
/// <param name="OrthographicSize">How near it was.</param>
internal readonly record struct SeenView(Vector3 Eye, float OrthographicSize)
{
    /// <param name="camera">It looks in the same direction as then.</param>
    /// <param name="pixels">A place of the screen.</param>
    public Vector3 ToWorld(Camera camera, Vector2 pixels) =>
        Eye + ((camera.ScreenToWorld(pixels) - camera.Transform.Position) * (OrthographicSize / camera.OrthographicSize));

    public Vector2 ToScreen(Camera camera, Vector3 place)
    {
        var middle = camera.PixelSize / 2;
        return middle + ((camera.WorldToScreen(place - Eye + camera.Transform.Position) - middle) * (camera.OrthographicSize / OrthographicSize));
    }
}
