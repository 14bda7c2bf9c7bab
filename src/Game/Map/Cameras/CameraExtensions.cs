using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Cameras;

public static class CameraExtensions
{
    /// <summary>How many times as much is seen with that zoom as now.</summary>
    /// <param name="cameras">The camera of the map.</param>
    /// <param name="normalizedZoom">None: the one with which the view comes to rest.</param>
    public static float GrowthOfView(this ICameraController cameras, float? normalizedZoom = null)
    {
        var zoom = cameras.CameraZoomController;
        return zoom.FromNormalized(normalizedZoom ?? zoom.NormalizedDestination) / zoom.GetZoom();
    }

    /// <summary>
    /// All that is seen moves so far on the screen, as far as the island reaches. A view that is on its way comes to rest so far
    /// beside where it would have.
    /// </summary>
    /// <param name="cameras">The camera of the map.</param>
    /// <param name="way">In pixels.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <returns>False if nothing has to move.</returns>
    public static bool MovePicture(this ICameraController cameras, Vector2 way, float seconds)
    {
        if (way.Length() < 1) return false;
        var (position, middle) = (cameras.CameraPositionController, cameras.CameraPositionController.Cam.PixelSize / 2);
        var onGround = position.Cam.OnGround(middle) - position.Cam.OnGround(middle + way);
        position.MoveToPosition(position.Destination + (onGround * cameras.GrowthOfView()), seconds, null);
        return true;
    }

    /// <summary>The shortest way until it lies in there. What is too large for that comes to the middle.</summary>
    public static Vector2 WayInto(this Rect thing, Rect room)
    {
        return new(Way(thing.X, thing.XMax, room.X, room.XMax), Way(thing.Y, thing.YMax, room.Y, room.YMax));

        static float Way(float from, float to, float low, float high) =>
            to - from > high - low ? (low + high - from - to) / 2 : from < low ? low - from : to > high ? high - to : 0;
    }

    /// <summary>This place lies in the picture, whatever covers it there.</summary>
    public static bool Shows(this Camera camera, Vector3 place) =>
        new Rect(0, 0, camera.PixelSize.X, camera.PixelSize.Y).Contains(camera.WorldToScreen(place));

    /// <summary>What the player sees in front at a place on the screen.</summary>
    public static bool TryHit(this Camera camera, Vector2 pixels, out Hit hit) =>
        Picking.Ray(camera.ScreenToWorld(pixels), camera.Forward, out hit);

    /// <summary>What a finger there would touch, which need not be what lies in front.</summary>
    public static Hit? FindMeant(this Camera camera, Vector2 pixels)
    {
        if (!camera.TryHit(pixels, out var hit)) return null;
        return EventSystem.AimAid?.Aim(pixels, hit.Collider.Object).Get<Collider>() is { } meant ? hit with { Collider = meant } : hit;
    }

    /// <summary>All that lies there one behind the other, the front one first.</summary>
    /// <param name="camera">Sees it.</param>
    /// <param name="pixels">The place on the screen.</param>
    /// <param name="into">Emptied before.</param>
    public static void HitAll(this Camera camera, Vector2 pixels, List<Hit> into)
    {
        into.Clear();
        Picking.RayAll(camera.ScreenToWorld(pixels), camera.Forward, into);
    }

    /// <summary>The thing that one would touch there; none where only ground or somebody is in front.</summary>
    public static MapItem? ItemAt(this Camera camera, Vector2 pixels) =>
        camera.TryHit(pixels, out var hit) ? hit.Collider.Object.Get<MapItemCollider>()?.MapItem : null;

    /// <summary>What these cells take up on the screen, in pixels.</summary>
    public static Rect PlaceOf(this Camera camera, RectI cells)
    {
        var (left, right) = (camera.WorldToScreen(new(cells.X, 0, cells.YMax)).X, camera.WorldToScreen(new(cells.XMax, 0, cells.Y)).X);
        var (bottom, top) = (camera.WorldToScreen(CellPlaces.FootOf(cells)).Y, camera.WorldToScreen(CellPlaces.TopOf(cells)).Y);
        return new(left, bottom, right - left, top - bottom);
    }

    /// <summary>The point of its cells that is nearest to the player, in pixels.</summary>
    public static Rect FootOf(this Camera camera, MapItemDefinition item)
    {
        var foot = camera.WorldToScreen(CellPlaces.FootOf(item.Rect));
        return new(foot.X, foot.Y, 0, 0);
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

        return Rect.Between(low, high);
    }
}
