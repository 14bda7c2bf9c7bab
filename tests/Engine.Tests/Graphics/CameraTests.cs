/*
 * Checks the camera's arithmetic, the choice of the main camera, steadiness far from the origin,
 * and the layer mask. The first two tests use a bare TestLoop and compare numbers or references;
 * the others draw squares on an Easel and compare pixels. Each loop or Easel is released by its
 * using declaration when the test or scene ends.
 */
using BrindleCove.Support;
using SkiaSharp;

namespace BrindleCove.Tests.Engine.Graphics;

public sealed class CameraTests
{
    [Fact]
    public void Pixels_and_the_world_lead_to_each_other()
    {
        using var loop = TestLoop.Start();
        loop.Window.Resize(new(1600, 900));
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.OrthographicSize = 6;
        camera.Transform.EulerAngles = new Vector3(30, 45, 0);
        AssertNear(new(0.612f, -0.5f, 0.612f), camera.Forward);

        // 900 pixels for 12 units: 75 pixels up are one unit up on the camera's own plane, not on the ground.
        AssertNear(new(0.354f, 0.866f, 0.354f), camera.ScreenToWorld(new(800, 525)) - camera.ScreenToWorld(new(800, 450)));

        var onGround = camera.OnGround(new(1000, 600));
        Assert.Equal(0, onGround.Y, 4);
        AssertNear(new(1000, 600, 0), new(camera.WorldToScreen(onGround), 0));

        // The expected values are rounded to three places, so vectors count as equal when they are
        // less than 0.005 apart.
        static void AssertNear(Vector3 expected, Vector3 actual) =>
            Assert.Equal(expected, actual, (a, b) => Vector3.Distance(a, b) < 0.005f);
    }

    [Fact]
    public void The_main_camera_bears_the_tag_or_is_the_first()
    {
        using var loop = TestLoop.Start();
        var (first, second) = (new SceneObject("First").Add<Camera>(), new SceneObject("Second").Add<Camera>());
        Assert.Same(first, Camera.Main);
        second.Object.Tag = Camera.MainTag;
        Assert.Same(second, Camera.Main);
    }

    /// <summary>
    /// Near 10000 a float moves in steps of about 0.001, and the centre shifts by an eighth of a
    /// unit, 1.25 pixels, each round. Camera and squares shift together, so every pixel must match
    /// the scene at the origin.
    /// </summary>
    [Fact]
    public void Far_from_the_origin_nothing_trembles()
    {
        using var near = Scene(default);
        for (var step = 0; step < 5; step++)
        {
            using var far = Scene(new(10000 + (step / 8f), 10000, 0));
            Assert.Equal(near.Pixels, far.Pixels);
        }

        static SKBitmap Scene(Vector3 center)
        {
            using var easel = new Easel(center);
            easel.Square("ff0000", x: 0.5f);
            easel.Square("00ff00", x: -1.25f, y: 2.5f).Transform.EulerAngles = new Vector3(0, 0, 30);
            return easel.Draw();
        }
    }

    [Fact]
    public void A_camera_shows_only_the_layers_of_its_mask_and_can_be_captured()
    {
        using var easel = new Easel();
        var (button, tree) = (easel.Square("ff0000", x: -2), easel.Square("0000ff", x: 2));
        button.Object.Layer = "UI";
        easel.Camera.Background = Color.White;
        easel.Camera.Mask = LayerMask.Only("UI");
        Assert.Equal("ff0000 ffffff", $"{easel.ColorAt(-2)} {easel.ColorAt(2)}");

        button.Material = tree.Material = Material.Get("Blur").Copy(); // neighbours go through it together
        Assert.Equal("ff0000 ffffff", $"{easel.ColorAt(-2)} {easel.ColorAt(2)}");

        easel.Camera.Mask = LayerMask.Everything;
        // The capture has 50 pixels for the camera's 10 units, so 5 to the unit: the tree at x = 2
        // lies at 25 + 10 = 35 across and 25 down.
        using var still = easel.Camera.Capture(50, 50);
        using var copy = new SKBitmap(50, 50);
        still.Image!.ReadPixels(copy.Info, copy.GetPixels(), copy.RowBytes, 0, 0);
        Assert.Equal(new SKColor(0, 0, 255), copy.GetPixel(35, 25));
    }
}
