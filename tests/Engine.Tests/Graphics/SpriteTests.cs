/*
 * Checks single sprites by the colours of drawn pictures: which one covers which, how they follow
 * their parents, how tints and materials mix, and how pivot, mirroring and turning place them.
 * Most tests put squares before the Easel's camera, change one property and look again with
 * ColorAt. Two go further: one sends a texture through resizing and encoding, the other fades a
 * whole Rig.
 */
using SkiaSharp;

namespace BrindleCove.Tests.Engine.Graphics;

public sealed class SpriteTests : IDisposable
{
    private readonly Easel _easel = new();

    /// <summary>
    /// Each entry brings the first renderer to the front by one rule while a weaker rule speaks
    /// against it, where there is one: the layer wins with order -5 against 0, the order wins
    /// though the other is nearer at z = -9. A smaller z is nearer.
    /// </summary>
    public static TheoryData<string, Action<SpriteRenderer, SpriteRenderer>> InFront => new()
    {
        { "the later layer, whatever the order", (a, b) => (a.SortingLayer, a.Order, b.SortingLayer) = ("Front", -5, "Back") },
        { "the higher order, whatever the distance", (a, b) => (a.Order, b.Transform.Position) = (1, new(0, 0, -9)) },
        { "the nearer one", (a, _) => a.Transform.Position = new(0, 0, -1) },
    };

    [Theory]
    [MemberData(nameof(InFront))]
    public void What_lies_in_front_is_drawn_over_the_rest(string rule, Action<SpriteRenderer, SpriteRenderer> arrange)
    {
        // The one that is to win is made first and so lies behind until it is arranged; otherwise
        // a rule without effect would pass.
        var front = _easel.Square("ff0000");
        var back = _easel.Square("0000ff");
        Assert.Equal("0000ff", _easel.ColorAt()); // all else being equal, the younger one is drawn over the older

        arrange(front, back);
        Assert.True(_easel.ColorAt() == "ff0000", rule);

        (front.SortingLayer, front.Order) = (back.SortingLayer, back.Order - 1);
        Assert.Equal("0000ff", _easel.ColorAt());
    }

    [Fact]
    public void Sprites_come_and_go_and_move_with_their_parents()
    {
        var parent = new SceneObject("Parent");
        var square = _easel.Square("ff0000");
        square.Transform.SetParent(parent.Transform);
        Assert.Equal("ff0000", _easel.ColorAt());

        // Only the parent is moved; the square keeps its place relative to it and is seen 3 units
        // further right.
        parent.Transform.Position = new Vector3(3, 0, 0);
        Assert.Equal("000000 ff0000", $"{_easel.ColorAt()} {_easel.ColorAt(3)}");

        parent.SetActive(false);
        Assert.Equal("000000", _easel.ColorAt(3));

        parent.SetActive(true);
        // The parent is active again, so that now the renderer's own switch alone hides the
        // square.
        square.Enabled = false;
        Assert.Equal("000000", _easel.ColorAt(3));

        square.Enabled = true;
        Assert.Equal("ff0000", _easel.ColorAt(3));

        parent.Destroy();
        // Destroy is given a frame to take effect before anybody looks; the child must have gone
        // with its parent.
        _easel.Loop.Frames(1);
        Assert.Equal("000000", _easel.ColorAt(3));
    }

    [Fact]
    public void Sprites_from_many_textures_keep_their_order()
    {
        string[] colors = ["ff0000", "00ff00", "0000ff", "ffff00", "ff00ff", "00ffff", "ffffff"];
        // Seven squares, each with a texture of its own, from x = -3.6 to 3.6. If one were drawn
        // with its neighbour's texture, its middle would have the wrong colour.
        for (var i = 0; i < colors.Length; i++) _easel.Square(colors[i], x: (i * 1.2f) - 3.6f);

        // Each one is covered by its right neighbour from 0.2 units right of its middle on.
        Assert.Equal(colors, colors.Select((_, i) => _easel.ColorAt((i * 1.2f) - 3.6f)));
    }

    [Fact]
    public void A_tint_belongs_to_one_renderer_and_a_copied_material_to_its_owner()
    {
        var shared = Material.Get("Gray");
        var (left, right) = (_easel.Square("ffffff", x: -2), _easel.Square("ffffff", x: 2));
        left.Material = right.Material = shared;
        left.Tint = new Color(1, 0, 0);
        Assert.Equal("ff0000 ffffff", $"{_easel.ColorAt(-2)} {_easel.ColorAt(2)}");

        // From here on left has a material of its own. Its tint still counts and multiplies with
        // the colour: red times (0.5, 0, 0) gives 800000.
        left.Material = shared.Copy();
        left.Material.Set(MaterialKeys.Color, new Color(0.5f, 0, 0));
        Assert.Equal("800000 ffffff", $"{_easel.ColorAt(-2)} {_easel.ColorAt(2)}");

        shared.Set(MaterialKeys.Color, new Color(0, 0, 1)); // everybody who shares it is drawn anew
        Assert.Equal("800000 0000ff", $"{_easel.ColorAt(-2)} {_easel.ColorAt(2)}");
    }

    [Fact]
    public void A_mirrored_or_turned_sprite_stays_on_its_foot()
    {
        var square = _easel.Square("ff0000");
        // 8 pixels at 4 a unit make a square of 2 units, and pivot (0, 0) lets it reach from its
        // position to (2, 2). Mirrored it reaches to (-2, 2). A quarter turn to the left takes (x,
        // y) to (-y, x), which brings the mirrored one to (-2, -2). The position itself stays a
        // corner throughout.
        square.Sprite = new("foot", square.Sprite!.Texture, new Rect(0, 0, 8, 8), new Vector2(0, 0), pixelsPerUnit: 4);
        Assert.Equal("ff0000 000000", $"{_easel.ColorAt(1, 1)} {_easel.ColorAt(-1, 1)}");
        square.FlipX = true;
        Assert.Equal("000000 ff0000", $"{_easel.ColorAt(1, 1)} {_easel.ColorAt(-1, 1)}");
        square.Transform.EulerAngles = new Vector3(0, 0, 90);
        Assert.Equal("ff0000 000000", $"{_easel.ColorAt(-1, -1)} {_easel.ColorAt(-1, 1)}");
    }

    [Fact]
    public void A_picture_that_was_let_go_shows_nothing()
    {
        var square = _easel.Square("ff0000");
        Assert.Equal("ff0000", _easel.ColorAt());
        // The renderer still holds the sprite, so the next drawing meets a texture that is gone
        // and has to pass it over.
        square.Sprite!.Texture.Dispose();
        Assert.Equal("000000", _easel.ColorAt());
    }

    [Fact]
    public void A_picture_that_is_made_smaller_and_sent_arrives_as_it_was()
    {
        using var red = new SKBitmap(40, 20);
        red.Erase(SKColors.Red);
        using var file = red.Encode(SKEncodedImageFormat.Png, 100);
        using var texture = Texture2D.Decode(file.ToArray())!;
        // The size is halved before encoding, and the decoded picture must have the new one. JPEG
        // loses a little, hence a range for red instead of 255.
        texture.ResizeTexture(20, 10);
        using var sent = Texture2D.Decode(texture.ToJpeg(90))!;
        using var seen = SKBitmap.FromImage(sent.Image);
        Assert.Equal((20, 10), (seen.Width, seen.Height));
        Assert.InRange(seen.GetPixel(10, 5).Red, 250, 255);
        // Bytes that are no picture give null and no exception.
        Assert.Null(Texture2D.Decode("no picture"u8.ToArray()));
    }

    [Fact]
    public void A_figure_fades_as_one_picture()
    {
        var figure = new SceneObject("Figure").Add<Rig>();
        Assert.Equal("000000", _easel.ColorAt()); // its pictures come later
        // Both sprites sit on the same joint, and the coat, listed later, covers the body
        // entirely.
        figure.Become(
            RigShape.Parse("""{"joints":[{"name":"torso","at":[0,0]}],"views":{"0":[{"joint":"torso","slot":"body","sprite":"body"},{"joint":"torso","slot":"coat","sprite":"coat"}]}}"""),
            new SpriteAtlas(new Dictionary<string, Sprite> { ["body"] = Easel.Paint("ff0000"), ["coat"] = Easel.Paint("0000ff") }, []),
            []);
        Assert.Equal("0000ff", _easel.ColorAt());
        // Faded one by one, the body would shine through the coat: red at a half, then blue at a
        // half over it, gives 400080. As one picture only the coat is seen, at half strength over
        // black: 000080.
        figure.Tint = Color.White.WithAlpha(0.5f);
        Assert.Equal("000080", _easel.ColorAt(), Easel.IsNear);
        figure.Tint = Color.Clear;
        Assert.Equal("000000", _easel.ColorAt());
    }

    public void Dispose() => _easel.Dispose();
}
