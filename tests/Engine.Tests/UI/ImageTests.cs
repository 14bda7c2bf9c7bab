/*
 * Checks how an image stretches, slices and fits its sprite by reading a column of pixels down its
 * middle. The constructor builds the canvas and the image, a test changes the image, and LookDown
 * runs a frame and gives one letter for each of seven heights. Dispose then fails the test if the
 * loop has gathered errors.
 */
using BrindleCove.Support;
using BrindleCove.Support.Headless;

namespace BrindleCove.Tests.Engine.UI;

/// <summary>An image of 40 x 40 on a black screen. Its picture is a red frame, 8 pixels wide, round a green square of 8.</summary>
public sealed class ImageTests : IDisposable
{
    private readonly TestLoop _game = TestLoop.Start(new HeadlessOptions { Picture = new(160, 90) });
    private readonly Image _image;

    public ImageTests()
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.ReferenceSize = new(160, 90);
        _image = new SceneObject("image", canvas.Transform).Add<Image>().Sized(40, 40);
    }

    /// <summary>
    /// The image is 40 high. Borders of 8 end at 8 and 32, so the heights 1, 6, 34 and 39 are red;
    /// doubled, they end at 16 and 24, and only 20 stays green. Sunk by 5, red begins at 5 and
    /// green lasts until 37.
    /// </summary>
    public static TheoryData<string, Action<Image>, string> Frames => new()
    {
        { "the borders keep their size", _ => { }, "RRGGGRR" },
        { "or are twice as thick", image => image.BorderScale = 2, "RRRGRRR" },
        { "without its middle", image => image.FillCenter = false, "RR...RR" },
        { "pressed into its lower border", image => image.Sunk = new(Bottom: 1, Top: 7, Depth: 5), ".RRGGGR" },
    };

    [Theory]
    [MemberData(nameof(Frames))]
    public void A_frame_fits_its_rectangle(string what, Action<Image> change, string expected)
    {
        (_image.Sprite, _image.Kind) = (PaintFrame(), ImageKind.NineSlice);
        change(_image);
        var seen = LookDown();
        Assert.True(expected == seen, $"{what}: {seen}");
    }

    /// <summary>
    /// In 20 x 40 the square picture shrinks to 20 x 20 and covers heights 10 to 30, so 12 and 28
    /// hit red and 20 hits green. Stretched to 40, each third is about 13 high.
    /// </summary>
    [Fact]
    public void A_picture_that_keeps_its_shape_shows_nothing_until_it_is_there()
    {
        _image.Sized(20, 40).KeepsAspect = true;
        Assert.Equal(".......", LookDown());
        _image.Sprite = PaintFrame();
        Assert.Equal("..RGR..", LookDown());
        _image.KeepsAspect = false;
        Assert.Equal("RRRGRRR", LookDown());
    }

    public void Dispose()
    {
        Assert.Empty(_game.Errors);
        _game.Dispose();
    }

    private static Sprite PaintFrame()
    {
        var texture = new RenderTexture(24, 24);
        texture.Draw(graphics: null, canvas =>
        {
            canvas.Clear(new(255, 0, 0));
            // The clip takes edges, not a size: 8 to 16 leaves a square of 8, and the second Clear
            // fills nothing outside it.
            canvas.ClipRect(new(8, 8, 16, 16));
            canvas.Clear(new(0, 255, 0));
        });
        return new("frame", texture, new Rect(0, 0, 24, 24), new Vector2(0.5f), new Insets(8), pixelsPerUnit: 1);
    }

    /// <summary>The colours in the middle of the image, from its upper edge to its lower one.</summary>
    private string LookDown()
    {
        _game.Frames(1);
        using var picture = ((RasterSurface)_game.Loop.Host.Surface!).ToPicture();
        // The image covers 25 to 65 in a picture 90 high, so 25 + y counts from its upper edge.
        return string.Concat(((int[])[1, 6, 12, 20, 28, 34, 39]).Select(y => picture.GetPixel(80, 25 + y) switch
        {
            { Red: > 128 } => 'R',
            { Green: > 128 } => 'G',
            _ => '.',
        }));
    }
}
