/*
 * Lets something throw in the middle of its drawing, next to something whole, and checks that the
 * whole one still reaches the picture. A canvas graphic and a renderer in the camera's world fail
 * through the same method, and the middle pixel then tells whether the damage spread.
 */
using BrindleCove.Support;
using BrindleCove.Support.Headless;
using BrindleCove.Tests.Engine.Graphics;
using SkiaSharp;

namespace BrindleCove.Tests.Engine.UI;

public sealed class BrokenPictureTests
{
    [Fact]
    public void A_picture_that_fails_leaves_the_others_on_the_screen()
    {
        using var game = TestLoop.Start(new HeadlessOptions { Picture = new(160, 90) });
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        new SceneObject("broken", canvas.Transform).Add<BrokenPicture>();
        new SceneObject("whole", canvas.Transform).Add<Image>().Color = new(0, 1, 0);
        Assert.Equal(SKColors.Lime, MiddleOf(game));
        // Two frames have been run by now, yet the failure may be told only once.
        Assert.Contains("no paint", Assert.Single(game.Errors));
    }

    [Fact]
    public void A_thing_that_fails_leaves_the_rest_of_the_world_on_the_screen()
    {
        using var game = TestLoop.Start(new HeadlessOptions { Picture = new(160, 90) });
        new SceneObject("Camera").Add<Camera>();
        new SceneObject("broken").Add<BrokenThing>();
        new SceneObject("whole").Add<SpriteRenderer>().Sprite = Easel.Paint("00ff00");
        Assert.Equal(SKColors.Lime, MiddleOf(game));
        Assert.All(game.Errors, error => Assert.Contains("no paint", error));
    }

    private static SKColor MiddleOf(TestLoop game)
    {
        game.Frames(2);
        using var picture = ((RasterSurface)game.Loop.Host.Surface!).ToPicture();
        return picture.GetPixel(80, 45);
    }

    private static void Fail(SKCanvas canvas)
    {
        // The saved state and the shift stay behind when it throws. Unless the engine takes both
        // back, whatever is drawn next lands 1000 to the right, outside a picture 160 wide.
        canvas.Save();
        canvas.Translate(1000, 0);
        throw new InvalidOperationException("no paint");
    }

    private sealed class BrokenPicture : Graphic
    {
        protected override void Draw(SKCanvas canvas, in GraphicInfo info) => Fail(canvas);
    }

    private sealed class BrokenThing : CustomRenderer
    {
        protected override void Draw(SKCanvas canvas, in DrawInfo info) => Fail(canvas);
    }
}
