using System.Numerics;
using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI.Drawing;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics;

/// <summary>Looks at the world without perspective. Pixels count from the lower left corner of the window.</summary>
public sealed class Camera : Component
{
    public const string MainTag = "MainCamera";

    /// <summary>The camera with the <see cref="MainTag"/>, else the first that is on.</summary>
    public static Camera? Main
    {
        get
        {
            var cameras = Painter.Cameras;
            for (var i = 0; i < cameras.Count; i++)
            {
                if (cameras[i].Object.Tag == MainTag) return cameras[i];
            }

            return cameras.Count > 0 ? cameras[0] : null;
        }
    }

    /// <summary>Half the visible height in units.</summary>
    public float OrthographicSize { get; set; } = 5;

    public LayerMask Mask { get; set; } = LayerMask.Everything;

    /// <summary>What lies behind everything.</summary>
    public Color Background { get; set; } = Color.Black;

    /// <summary>The size of its picture.</summary>
    public Vector2 PixelSize => GameLoop.Current.Get<ScreenCanvas>().Size.ToVector2();

    /// <summary>How much of the world it shows, in units.</summary>
    public Vector2 ViewSize => PixelSize * UnitsPerPixel;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Transform.Rotation);

    private static WorldPainter Painter => GameLoop.Current.Get<WorldPainter>();
    private float UnitsPerPixel => 2 * OrthographicSize / PixelSize.Y;

    /// <summary>The point on the camera's own plane, not on the ground.</summary>
    public Vector3 ScreenToWorld(Vector2 pixels)
    {
        var away = (pixels - (PixelSize / 2)) * UnitsPerPixel;
        return Transform.Position + Vector3.Transform(new Vector3(away, 0), Transform.Rotation);
    }

    public Vector2 WorldToScreen(Vector3 point)
    {
        var away = Vector3.Transform(point - Transform.Position, Quaternion.Conjugate(Transform.Rotation));
        return (new Vector2(away.X, away.Y) / UnitsPerPixel) + (PixelSize / 2);
    }

    /// <summary>Where the line of sight through a pixel meets the ground of that height.</summary>
    public Vector3 OnGround(Vector2 pixels, float height = 0)
    {
        var (from, forward) = (ScreenToWorld(pixels), Forward);
        return from + (forward * ((height - from.Y) / forward.Y));
    }

    /// <summary>A picture of what this camera shows now.</summary>
    public RenderTexture Capture(int width, int height)
    {
        var texture = new RenderTexture(width, height);
        Capture(texture);
        return texture;
    }

    /// <summary>The same into a texture that is there already. In a game that draws nothing, the texture stays empty.</summary>
    public void Capture(RenderTexture into)
    {
        if (GameLoop.Current.Host.Surface is not { } surface) return;
        into.Draw(surface.Graphics, canvas => Draw(canvas, into.Size));
    }

    /// <summary>Asks for the pictures of all that this camera sees now. A graphics card gets ready to draw them on the way.</summary>
    public void LookAhead(int width, int height)
    {
        if (GameLoop.Current.Host.Surface is not { } surface) return;
        if (surface.Graphics != null)
        {
            Capture(width, height).Dispose();
            return;
        }

        using var nowhere = new SKNoDrawCanvas(width, height);
        Draw(nowhere, new(width, height));
    }

    protected override void OnEnable() => Painter.Add(this);
    protected override void OnDisable() => Painter.Remove(this);

    private void Draw(SKCanvas canvas, Vector2I size)
    {
        Painter.DrawNow(this, canvas, size);
        GameLoop.Current.Get<CanvasSystem>().DrawNow(this, canvas, size);
    }
}
