using BrindleCove.Framework.Ui.Pools;

namespace BrindleCove.Game.Map.Cameras;

/// <summary>Takes still pictures of all that a camera could see, also while it is frozen.</summary>
public sealed class CameraFrameCapturer
{
    [Inject] private readonly RenderTexturePool _renderTexturePool = null!;

    /// <summary>Whoever asks for one gives it back to the pool.</summary>
    public RenderTexturePoolable Capture(Camera camera, int width, int height)
    {
        var frame = _renderTexturePool.Get();
        Draw(camera, frame, width, height);
        return frame;
    }

    /// <summary>In the place of what the picture showed before.</summary>
    public static void Draw(Camera camera, RenderTexturePoolable frame, int width, int height)
    {
        frame.Resize(width, height);
        var mask = camera.Mask;
        camera.Mask = LayerMask.Everything;
        camera.Capture(frame);
        camera.Mask = mask;
    }
}
