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

    /// <summary>Moves the map until the building isn't behind the window.</summary>
    public static void ShowBesideWindow(this ICameraController controller, MapItem building)
    {
        var camera = controller.GetCamera();
        var place = IsTall(camera) ? Above : Beside;
        var unit = controller.CameraZoomController.FromNormalized(Zoom) * 2 / Screen.Y;
        var turned = camera.Transform.Rotation;
        var aside = Vector3.Transform(Vector3.UnitX, turned) * ((Screen.X / 2) - place.X);
        var below = Vector3.Transform(Vector3.UnitY, turned) * (place.Y - (Screen.Y / 2));
        var middle =
            controller.GetProjectionOntoMapItemGrid(building.GetLocalCenterProjectionOntoMapItemGrid(camera) + ((aside + below) * unit));
        controller.MoveAndNormalizedZoom(middle, Seconds, Zoom, null);
    }

    internal static bool IsTall(Camera camera) => camera.PixelSize.X < camera.PixelSize.Y;
}
