using BrindleCove.Support;
using BrindleCove.Support.Headless;
using SkiaSharp;

namespace BrindleCove.Tests.Engine.Graphics;

/// <summary>A small picture of the world, 10 pixels to the unit. The camera looks along z, so x and y are those of the picture.</summary>
public sealed class Easel : IDisposable
{
    private const int Side = 100;
    private readonly TestLoop _loop;

    public Easel(Vector3 center = default, string? content = null)
    {
        _loop = TestLoop.Start(new HeadlessOptions { Picture = new(Side, Side), ContentFolder = content });
        Center = center;
        SortingLayers.Define("Back", "Front");
        Camera = new SceneObject("Camera").Add<Camera>();
        Camera.OrthographicSize = 5;
        Camera.Transform.Position = center;
    }

    public Vector3 Center { get; }
    public Camera Camera { get; }
    public TestLoop Loop => _loop;

    /// <summary>A square of one colour, two units wide, with its middle at a place from the middle of the picture.</summary>
    public SpriteRenderer Square(string color, float x = 0, float y = 0, float z = 0)
    {
        var renderer = new SceneObject(color).Add<SpriteRenderer>();
        renderer.Transform.Position = Center + new Vector3(x, y, z);
        renderer.Sprite = Paint(color);
        return renderer;
    }

    public static Sprite Paint(string color, float units = 2)
    {
        var texture = new RenderTexture(8, 8);
        texture.Draw(graphics: null, canvas => canvas.Clear(Color.FromHex(color).ToSkia()));
        return new(color, texture, new Rect(0, 0, 8, 8), new Vector2(0.5f), pixelsPerUnit: 8 / units);
    }

    /// <summary>Draws a frame and answers the colour at a place, in units from the middle.</summary>
    public string ColorAt(float x = 0, float y = 0)
    {
        using var picture = Draw();
        var color = picture.GetPixel((int)((Side / 2) + (x * 10)), (int)((Side / 2) - (y * 10)));
        return $"{color.Red:x2}{color.Green:x2}{color.Blue:x2}";
    }

    public SKBitmap Draw()
    {
        _loop.Frames(1);
        Assert.Empty(_loop.Errors);
        return ((RasterSurface)_loop.Loop.Host.Surface!).ToPicture();
    }

    /// <summary>Whether two colours are the same but for rounding.</summary>
    public static bool IsNear(string a, string b)
    {
        var (first, second) = (SKColor.Parse(a), SKColor.Parse(b));
        return Math.Abs(first.Red - second.Red) < 4 && Math.Abs(first.Green - second.Green) < 4 && Math.Abs(first.Blue - second.Blue) < 4;
    }

    public void Dispose() => _loop.Dispose();
}
