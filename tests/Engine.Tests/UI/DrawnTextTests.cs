/*
 * Checks the pixels that labels and world texts leave on a picture. The label tests start a
 * headless loop with a picture of 400 x 200, let WriteLarge put a text in its middle in a font of
 * coarse squares, and let Draw run a frame and copy the surface. Where the shape matters, Read
 * turns the copy back into rows of '#' and '.'; elsewhere a single pixel is enough. A change to a
 * label shows in the next Draw, not in a picture taken before.
 */
using BrindleCove.Support;
using BrindleCove.Support.Headless;
using BrindleCove.Tests.Engine.Graphics;
using SkiaSharp;

namespace BrindleCove.Tests.Engine.UI;

public sealed class DrawnTextTests
{
    /// <summary>
    /// Letters stand on their lowest row, so the empty last row of へ keeps its ink one square above
    /// the foot of 山.
    /// </summary>
    private static readonly PixelFont Mountains = new PixelFont()
        .With('山', "...#...", "...#...", "#..#..#", "#..#..#", "#..#..#", "#######")
        .With('へ', ".##....", "#..#...", "....#..", ".....#.", ".......");

    /// <summary>
    /// A full block has ink in its middle, so a test can look at one pixel there without meeting a
    /// gap.
    /// </summary>
    private static readonly PixelFont Solid = new PixelFont().With('山', [.. Enumerable.Repeat("########", PixelFont.Em)]);

    [Fact]
    public void Japanese_is_drawn_sign_by_sign_and_upright()
    {
        using var game = TestLoop.Start(new HeadlessOptions { Picture = new(400, 200) });
        var label = WriteLarge(Mountains, "山へ");

        // "To the mountains", each of their pixels ten of ours.
        string[] both =
        [
            "...#...........",
            "...#.....##....",
            "#..#..#.#..#...",
            "#..#..#.....#..",
            "#..#..#......#.",
            "#######........",
        ];
        Assert.Equal(both, Read(Draw(game), 15, 6));
        label.VisibleCharacters = 1;
        // The base of 山 begins in column 0, so Read starts from the same corner when へ is gone,
        // and the columns from 7 on turn to dots.
        Assert.Equal(both.Select(row => row[..7].PadRight(15, '.')), Read(Draw(game), 15, 6));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Letters_are_drawn_where_their_pose_puts_them()
    {
        using var game = TestLoop.Start(new HeadlessOptions { Picture = new(400, 200) });
        var label = WriteLarge(Mountains, "山へ");
        // Positive Y goes up. Letter 1 moves by 10 pixels, which is one square, so the ink of へ
        // goes from rows 1-4 to rows 0-3; letter 0 moves by 0.
        label.Pose = letter => new(Matrix3x2.CreateTranslation(0, letter * 10), 1);
        string[] secondIsHigher =
        [
            "...#.....##....",
            "...#....#..#...",
            "#..#..#.....#..",
            "#..#..#......#.",
            "#..#..#........",
            "#######........",
        ];
        Assert.Equal(secondIsHigher, Read(Draw(game), 15, 6));
        // The index serves as alpha: 山 vanishes at 0 and へ is full at 1. Read then starts at the
        // ink of へ, so 7 columns and 4 rows hold it all.
        label.Pose = letter => new(Matrix3x2.Identity, Alpha: letter);
        Assert.Equal([".##....", "#..#...", "....#..", ".....#."], Read(Draw(game), 7, 4));
    }

    /// <summary>Such as the number that the player lacks. What follows has the colour of the label again.</summary>
    [Fact]
    public void Letters_have_the_colour_of_their_tag()
    {
        using var game = TestLoop.Start(new HeadlessOptions { Picture = new(400, 200) });
        var label = WriteLarge(Solid, "<color=#ff0000>山</color>山");
        var picture = Draw(game);
        // Two boxes are expected for two signs, so the tags must not count as characters. The
        // boxes are measured from the middle of the label, hence the 200.
        Assert.Equal(
            [SKColors.Red, SKColors.White],
            label.MeasureCharacters().Select(box => picture.GetPixel(200 + (int)((box.Left + box.Right) / 2), 100)));
    }

    [Fact]
    public void A_sprite_stands_among_the_letters_and_appears_in_its_turn()
    {
        using var game = TestLoop.Start(new HeadlessOptions { Picture = new(400, 200) });
        var label = WriteLarge(Mountains, "山<sprite=0>");
        label.Sprites = [Easel.Paint("#ff0000")];
        // The sprite counts as a character, so its box has index 1. It is measured while both are
        // visible and used again after the sprite has gone.
        var box = label.MeasureCharacters()[1];
        Assert.Equal((255, 0), Seen());
        label.VisibleCharacters = 1;
        Assert.Equal((0, 0), Seen());

        (int Red, int Green) Seen()
        {
            // Baseline counts upwards from the middle and pixels count downwards, so the baseline
            // is at 100 - Baseline, and 80 looks 20 pixels above it.
            var pixel = Draw(game).GetPixel(200 + (int)((box.Left + box.Right) / 2), 80 - (int)box.Baseline);
            return (pixel.Red, pixel.Green);
        }
    }

    [Fact]
    public void Letters_fade_together_with_their_outline()
    {
        using var game = TestLoop.Start(new HeadlessOptions { Picture = new(400, 200) });
        var label = WriteLarge(Solid, "山");
        label.Outline = new Outline(new Color(1, 0, 0), 0.2f);
        label.Color = Color.White.WithAlpha(0.5f);
        var middle = Draw(game).GetPixel(200, 100);
        // Half of 255 is 127.5. If line and letter were blended one after the other, red would
        // come to about 191 and green would stay near 127.
        Assert.InRange(middle.Red, 126, 129); // and nothing of the red line that lies under it
        Assert.Equal(middle.Green, middle.Red);
    }

    /// <summary>Such as the seconds that a chest still needs.</summary>
    [Fact]
    public void A_text_in_the_world_stands_round_its_place()
    {
        using var easel = new Easel();
        var text = new SceneObject("text").Add<WorldText>();
        (text.Text, text.Size) = ("I", 4);
        Assert.Equal(("ffffff", "000000"), (easel.ColorAt(), easel.ColorAt(0.8f)));
        text.Outline = new Outline(new Color(1, 0, 0), 0.3f);
        Assert.Equal(("ffffff", "ff0000"), (easel.ColorAt(), easel.ColorAt(0.8f)));
        (text.Text, text.Outline) = ("II", default);
        // Two strokes leave a gap in the middle, so black and white change places; the default
        // outline takes the red line away again.
        Assert.Equal(("000000", "ffffff"), (easel.ColorAt(), easel.ColorAt(0.6f)));
    }

    /// <summary>In the middle of a picture of 400 x 200.</summary>
    private static Label WriteLarge(PixelFont font, string text)
    {
        // This replaces the fallbacks of the font, so each call puts its own pixel font in the
        // place of the one before.
        Font.Get(Fonts.ExtraBold).Fallbacks = [font.ToFont()];
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        // As large as the picture, so one unit is one pixel, and at a size of 10 * Em a square of
        // the font covers 10 x 10 pixels.
        canvas.ReferenceSize = new(400, 200);
        var label = new SceneObject("text", canvas.Transform).Add<Label>().Sized(400, 200);
        label.Style = new TextStyle { Size = 10 * PixelFont.Em };
        label.Text = text;
        return label;
    }

    private static SKBitmap Draw(TestLoop game)
    {
        game.Frames(1);
        return ((RasterSurface)game.Loop.Host.Surface!).ToPicture();
    }

    /// <summary>Looks at the middle of each square of ten pixels, from where the drawing begins.</summary>
    private static string[] Read(SKBitmap picture, int columns, int rows)
    {
        bool IsInk(int x, int y) => picture.GetPixel(x, y).Red > 128;
        // First throws when there is no ink at all, so an empty picture fails here instead of
        // giving rows of dots.
        var left = Enumerable.Range(0, picture.Width).First(x => Enumerable.Range(0, picture.Height).Any(y => IsInk(x, y)));
        var top = Enumerable.Range(0, picture.Height).First(y => Enumerable.Range(0, picture.Width).Any(x => IsInk(x, y)));
        return [.. Enumerable.Range(0, rows)
            .Select(row => string.Concat(Enumerable.Range(0, columns)
            .Select(column => IsInk(left + (column * 10) + 5, top + (row * 10) + 5) ? '#' : '.')))];
    }
}
