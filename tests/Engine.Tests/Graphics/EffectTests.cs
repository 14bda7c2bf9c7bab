/*
 * Checks what materials do to colours, by drawing squares on an Easel or, through DrawApart, by
 * wrapping a plain fill in a MaterialLayer on a surface of its own. Most tests set keys on a copy
 * of a named material and then read single pixels back as hex strings. Where time matters, each
 * ColorAt or Draw moves the loop on by one frame. The table of expected colours is compared with
 * Easel.IsNear, which allows a difference of up to 3 in each channel.
 */
using SkiaSharp;

namespace BrindleCove.Tests.Engine.Graphics;

public sealed class EffectTests : IDisposable
{
    private readonly Easel _easel = new();

    public static TheoryData<string, string> Colors => new()
    {
        { "Plain", "804020" },
        { "Gray", "4d4d4d" }, // no hue left
        { "Foggy", "a2a4b3" }, // nearly the colour of the clouds
        { "ClearQueue", "7e5c49" }, // paler, and the dark behind shines through
        { "Remove", "99643d" },
        { "Glow", "d8bf88" },
    };

    /// <summary>Each island brings materials of its own, and those of the last one are forgotten.</summary>
    [Fact]
    public void What_was_hidden_while_many_others_came_and_went_still_follows_its_material()
    {
        var square = _easel.Square("804020");
        square.Material = Material.Get("Plain").Copy();
        Assert.Equal("804020", _easel.ColorAt());
        square.Enabled = false;
        // Three rounds of fifty copies come and go while the square is hidden. Afterwards it must
        // show its own colour again and then follow a new MainTexture, which would fail if
        // something stale were still drawn for it.
        for (var island = 0; island < 3; island++)
        {
            var others = Enumerable.Range(0, 50).Select(_ => _easel.Square("0000ff", x: 3)).ToList();
            foreach (var other in others) other.Material = Material.Get("Plain").Copy();
            Assert.Equal("0000ff", _easel.ColorAt(3));
            foreach (var other in others) other.Object.Destroy();
        }

        square.Enabled = true;
        Assert.Equal("804020", _easel.ColorAt());
        square.Material.MainTexture = Easel.Paint("00ff00").Texture;
        Assert.Equal("00ff00", _easel.ColorAt());
    }

    [Theory]
    [MemberData(nameof(Colors))]
    public void Materials_change_colours_alike_in_the_world_and_on_a_canvas(string material, string expected)
    {
        _easel.Square("804020").Material = Material.Get(material);
        Assert.Equal(expected, _easel.ColorAt(), Easel.IsNear);

        using var surface = DrawApart(Material.Get(material), SKColor.Parse("804020"));
        Assert.Equal(expected, PixelOf(surface, 5, 5), Easel.IsNear);
    }

    [Fact]
    public void An_outline_runs_round_all_neighbours_that_share_it()
    {
        var material = Material.Get("Outline").Copy();
        material.Set(MaterialKeys.Size, 30); // a third of a unit
        material.Set(MaterialKeys.Color, new Color(0, 1, 0));
        // The squares reach from -1.5 to 0.5 and from -0.5 to 1.5, and the second covers the first
        // where they overlap. So red ends at -0.5, and the line lies beyond -1.5 and 1.5.
        _easel.Square("ff0000", x: -0.5f).Material = material;
        _easel.Square("0000ff", x: 0.5f).Material = material;

        // From left to right: outside, line, picture, picture, line, outside. No line where the two meet.
        Assert.Equal("000000 00ff00 ff0000 0000ff 00ff00 000000",
            string.Join(' ', new[] { -2.2f, -1.6f, -0.6f, -0.4f, 1.6f, 2.2f }.Select(x => _easel.ColorAt(x))));
    }

    [Fact]
    public void A_sun_behind_something_lights_its_edge_on_that_side_and_leaves_the_other_in_the_shade()
    {
        var material = Material.Get("Backlight").Copy();
        material.Set(MaterialKeys.Size, 18); // a fifth of a unit
        material.Set(MaterialKeys.Sun, new Vector4(1, 0, 0, 0));
        material.Set(MaterialKeys.Light, new Color(0, 1, 0));
        material.Set(MaterialKeys.Shade, new Color(0, 0, 1));
        _easel.Square("ff0000").Material = material;
        // The square ends at -1 and 1. The outer points lie 0.05 inside its edges, well within the
        // rim of 0.2, and 0.4 lies clear of both rims.
        var (shade, own, light) = (At(-0.95f), At(0.4f), At(0.95f));
        Assert.True(shade.Blue > 200 && own.Red > 200 && light.Green > 200, $"{shade} {own} {light}");

        SKColor At(float x) => SKColor.Parse(_easel.ColorAt(x));
    }

    [Fact]
    public void Wind_moves_the_crown_and_leaves_the_foot()
    {
        var tree = _easel.Square("ff0000");
        // Eight units are 80 pixels, so the tree fills rows 10 to 89 at rest, and rows 12 and 88
        // lie just inside its crown and foot.
        tree.Sprite = Easel.Paint("ff0000", units: 8);
        tree.Material = Material.Get("Wind");
        var (crowns, feet) = (new HashSet<int>(), new HashSet<int>());
        for (var i = 0; i < 8; i++)
        {
            _easel.Loop.Seconds(0.5f);
            using var picture = _easel.Draw();
            crowns.Add(FirstRed(picture, 12));
            feet.Add(FirstRed(picture, 88));
        }
        Assert.True(crowns.Count > 2);
        Assert.Single(feet);

        static int FirstRed(SKBitmap picture, int y) => Enumerable.Range(0, picture.Width).First(x => picture.GetPixel(x, y).Red > 128);
    }

    [Fact]
    public void A_shine_runs_over_the_picture_and_rests()
    {
        _easel.Square("804020").Material = Material.Get("Shine");
        var seen = new HashSet<string>();
        // Each look is one frame further on, and 240 of them must catch the middle both untouched
        // and under the shine.
        for (var i = 0; i < 240; i++) seen.Add(_easel.ColorAt());
        Assert.Contains("804020", seen);
        Assert.Contains(seen, IsBright);
    }

    [Fact]
    public void A_blurred_picture_fades_in_with_its_tint()
    {
        using var halves = new RenderTexture(80, 80);
        halves.Draw(null, canvas => canvas.DrawRect(40, 0, 40, 80, new SKPaint { Color = SKColors.White }));
        var blur = Material.Get("Blur").Copy();
        blur.Set(MaterialKeys.Size, 30);
        var square = _easel.Square("000000");
        square.Sprite = new("halves", halves, new Rect(0, 0, 80, 80), new Vector2(0.5f), pixelsPerUnit: 10);
        square.Material = blur;
        // The edge is at x = 0, so 3 pixels to its right a sharp picture would be full white. At
        // 3.5 it is still full white, and the tint's half alpha over black then gives about 0x80.
        Assert.InRange(Brightness(0.3f), 0x90, 0xe0); // no hard edge any more
        Assert.Equal(0xff, Brightness(3.5f));

        blur.Set(MaterialKeys.BlurTint, new Color(1, 1, 1, 0.5f));
        Assert.InRange(Brightness(3.5f), 0x7e, 0x82);

        int Brightness(float x) => Convert.ToInt32(_easel.ColorAt(x)[..2], 16);
    }

    /// <summary>
    /// The second value lists the points that stay white, in the order of the points array. For
    /// RectangleMask the cut runs from 0 to 0.7 across and from 0.3 to 1 up from the bottom: the
    /// right point at 0.98 and the bottom one at about 0.04 lie outside it and remain.
    /// </summary>
    [Theory]
    [InlineData("CircleMask", "l r b t")]
    [InlineData("RectangleMask", "r b")]
    [InlineData("ProgressBar", "m l b t")]
    [InlineData("FadeMask", "m b t")]
    public void Masks_cut_their_part_out(string name, string left)
    {
        var material = Material.Get(name).Copy();
        material.Set(MaterialKeys.Position, new Vector4(0.5f, 0.5f, 0, 0));
        material.Set(MaterialKeys.HorizontalEdge, new Vector4(0, 0.7f, 0, 0));
        material.Set(MaterialKeys.VerticalEdge, new Vector4(0.3f, 1, 0, 0));
        material.Set(MaterialKeys.FillPercentage, 0.7f);
        if (name != "FadeMask") material.Set(MaterialKeys.Size, 0.2f);

        using var surface = DrawApart(material, SKColors.White);
        (string Name, int X, int Y)[] points = [("m", 50, 25), ("l", 1, 25), ("r", 98, 25), ("b", 50, 48), ("t", 50, 1)];
        Assert.Equal(left,
            string.Join(' ', points.Where(point => PixelOf(surface, point.X, point.Y) == "ffffff").Select(point => point.Name)));
    }

    public void Dispose() => _easel.Dispose();

    private static bool IsBright(string color) => Convert.ToInt32(color[..2], 16) > 0xa0;

    /// <summary>
    /// The fill goes between Begin and End, which take the same material and area. Black underneath
    /// makes whatever the material cuts away read as 000000. The caller disposes the surface.
    /// </summary>
    private static SKSurface DrawApart(Material material, SKColor color)
    {
        var (surface, area) = (SKSurface.Create(new SKImageInfo(100, 50)), new SKRect(0, 0, 100, 50));
        surface.Canvas.Clear(SKColors.Black);
        MaterialLayer.Begin(surface.Canvas, material, area);
        surface.Canvas.DrawColor(color);
        MaterialLayer.End(surface.Canvas, material, area);
        return surface;
    }

    private static string PixelOf(SKSurface surface, int x, int y)
    {
        using var image = surface.Snapshot();
        using var pixels = SKBitmap.FromImage(image);
        var color = pixels.GetPixel(x, y);
        return $"{color.Red:x2}{color.Green:x2}{color.Blue:x2}";
    }
}
