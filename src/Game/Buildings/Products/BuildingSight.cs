using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Products;

/// <summary>Lets a building stand beside the window that is about it.</summary>
public static class BuildingSight
{
    private const float Seconds = 0.5f;
    private const float Zoom = 0.1f;

    /// <summary>Of the canvas, where it isn't narrower.</summary>
    private static readonly Vector2 Screen = new(1920, 1080);

    /// <summary>Where the building is to stand, from the upper left.</summary>
    private static readonly Vector2 Beside = new(600, 400);

    /// <summary>The same on a tall screen, which has no room beside the window.</summary>
    private static readonly Vector2 Above = new(960, 290);

    /// <summary>
    /// For <see cref="ReturnTo"/>, before a window brings its building into sight. Whoever goes from one window to the next comes back to
    /// where they were before the first.
    /// </summary>
    public static (Vector3 Place, float Zoom) NoteView(this ICameraController controller) =>
        (controller.CameraPositionController.Destination, controller.CameraZoomController.NormalizedDestination);

    /// <param name="controller">Moves the view.</param>
    /// <param name="view">From <see cref="NoteView"/>.</param>
    /// <param name="isMended">Who has mended the building stays with it, and sees what becomes of it.</param>
    public static void ReturnTo(this ICameraController controller, (Vector3 Place, float Zoom) view, bool isMended = false)
    {
        if (isMended) controller.CameraZoomController.NormalizedZoom(view.Zoom, () => { }, ease: Ease.OutSine);
        else controller.MoveAndNormalizedZoom(view.Place, Seconds, Math.Clamp(view.Zoom, 0, 1), null);
    }

    /// <summary>Moves the map until the building isn't behind the window.</summary>
    public static void ShowBesideWindow(this ICameraController controller, MapItem building)
    {
        var camera = controller.GetCamera();
        var place = IsTall(camera) ? Above : Beside;
        var limits = controller.CameraZoomController.zoomHardLimits;
        var unit = float.Lerp(limits.X, limits.Y, Zoom) * 2 / Screen.Y;
        var turned = camera.Transform.Rotation;
        var aside = Vector3.Transform(Vector3.UnitX, turned) * ((Screen.X / 2) - place.X);
        var below = Vector3.Transform(Vector3.UnitY, turned) * (place.Y - (Screen.Y / 2));
        var middle =
            controller.GetProjectionOntoMapItemGrid(building.GetLocalCenterProjectionOntoMapItemGrid(camera) + ((aside + below) * unit));
        controller.MoveAndNormalizedZoom(middle, Seconds, Zoom, null);
    }

    internal static bool IsTall(Camera camera) => camera.PixelSize.X < camera.PixelSize.Y;
}
