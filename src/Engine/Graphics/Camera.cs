using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Graphics;

/// <summary>Looks at the world without perspective. Pixels count from the lower left corner of the window.</summary>
public sealed class Camera : Component
{
    /// <summary>The camera tagged "MainCamera", else the first that is on.</summary>
    public static Camera? Main => throw new NotImplementedException();

    /// <summary>Half the visible height in units.</summary>
    public float OrthographicSize { get; set; } = 5;

    public LayerMask Mask { get; set; } = LayerMask.Everything;

    /// <summary>What lies behind everything.</summary>
    public Color Background { get; set; } = Color.Black;

    /// <summary>Of several cameras, the higher one draws over the lower.</summary>
    public int Depth { get; set; }

    public Vector2 PixelSize => throw new NotImplementedException();
    public Vector3 Forward => throw new NotImplementedException();

    /// <summary>The point on the camera's own plane, not on the ground.</summary>
    public Vector3 ScreenToWorld(Vector2 pixels) => throw new NotImplementedException();
    public Vector2 WorldToScreen(Vector3 point) => throw new NotImplementedException();

    /// <summary>Where the line of sight through a pixel meets the ground of that height.</summary>
    public Vector3 OnGround(Vector2 pixels, float height = 0) => throw new NotImplementedException();

    /// <summary>A picture of what this camera shows now.</summary>
    public RenderTexture Capture(int width, int height) => throw new NotImplementedException();
}
