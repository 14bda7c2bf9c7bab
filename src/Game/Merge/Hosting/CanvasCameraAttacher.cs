namespace BrindleCove.Game.Merge.Hosting;

/// <summary>Draws its canvas with the camera of a small game.</summary>
public sealed class CanvasCameraAttacher : Component
{
    public void SetCamera(Camera camera) => Object.Get<Canvas>()!.Camera = camera;
}
