/*
 * Checks what canvases show by reading single pixels of a headless picture of 160 by 90, and how
 * often they are recorded or copied instead of drawn. A test builds squares under the shared
 * canvas, changes something and asks for a colour; asking runs a frame first, so looking also
 * moves the game on. Colours are rounded to tenths so that they can be compared exactly. After
 * each test, an error logged by the engine fails it too.
 */
using BrindleCove.Engine.UI.Drawing;
using BrindleCove.Support;
using BrindleCove.Support.Headless;

namespace BrindleCove.Tests.Engine.UI;

public sealed class CanvasTests : IDisposable
{
    private static readonly Color Red = new(1, 0, 0);
    private static readonly Color Green = new(0, 1, 0);
    private static readonly Color Blue = new(0, 0, 1);

    private readonly TestLoop _game = TestLoop.Start(new HeadlessOptions { Picture = new(160, 90) });
    private readonly Canvas _canvas = new SceneObject("Canvas").Add<Canvas>();

    /// <summary>
    /// With the reference size equal to the picture, one canvas unit is one pixel and local (0, 0)
    /// is pixel (80, 45). A square of 40 at local x -40 thus covers 20 to 60.
    /// </summary>
    public CanvasTests() => _canvas.ReferenceSize = new(160, 90);

    [Fact]
    public void Children_are_drawn_in_their_order_whatever_their_depth()
    {
        // Both squares cover the middle, so the later child is the one seen there, until the other
        // is moved behind it in the order of children.
        var (a, b) = (Square("a", Red), Square("b", Green));
        b.Transform.LocalPosition = new(0, 0, -500);
        a.Transform.LocalPosition = new(0, 0, 900);
        Assert.Equal(Green, Middle());
        a.Transform.MoveToFront();
        Assert.Equal(Red, Middle());
    }

    [Fact]
    public void A_canvas_is_recorded_again_only_when_something_in_it_changes()
    {
        Square("a", Red);
        var inner = new SceneObject("inner", _canvas.Transform).Add<Canvas>();
        var moving = Square("b", Green, inner);
        _game.Frames(3);
        // The first frames let both canvases settle; from here on a count may rise only through a
        // change.
        var before = (_canvas.RecordCount, inner.RecordCount);
        _game.Frames(5);
        Assert.Equal(before, (_canvas.RecordCount, inner.RecordCount));

        moving.Color = Blue;
        Assert.Equal(Blue, Middle());
        Assert.Equal((before.Item1, before.Item2 + 1), (_canvas.RecordCount, inner.RecordCount));

        // This puts the green square at 240 to 320, outside the picture. Moving the inner canvas
        // costs the outer one a recording, while the inner one keeps its own, with its count still
        // one above the start.
        inner.Transform.LocalPosition = new(200, 0, 0);
        Assert.Equal(Red, Middle());
        Assert.Equal((before.Item1 + 1, before.Item2 + 1), (_canvas.RecordCount, inner.RecordCount));
    }

    /// <summary>As arrows do that point at nothing for a while.</summary>
    [Fact]
    public void A_canvas_that_has_shrunk_to_nothing_costs_nothing_until_it_grows()
    {
        var inner = new SceneObject("inner", _canvas.Transform).Add<Canvas>();
        var square = Square("a", Red, inner);
        inner.Transform.LocalScale = default;
        _game.Frames(3);
        var before = inner.RecordCount;
        _game.Frames(5);
        Assert.Equal(before, inner.RecordCount);
        // The colour changes while the scale is zero, and a frame passes before the canvas grows.
        // The change must be remembered over that frame, or the old red would come back.
        square.Color = Green;
        _game.Frames(1);
        inner.Transform.LocalScale = Vector3.One;
        Assert.Equal(Green, Middle());
    }

    /// <summary>Such a picture lies behind a window that opens: nothing may vanish or jump.</summary>
    [Fact]
    public void A_picture_that_a_camera_takes_shows_the_canvases_that_belong_to_it()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        _canvas.Camera = camera;
        Square("a", Red).Sized(40, 40).Transform.LocalPosition = new(-40, 0, 0);
        var other = new SceneObject("other").Add<Canvas>();
        other.ReferenceSize = _canvas.ReferenceSize;
        Square("b", Green, other).Sized(40, 40).Transform.LocalPosition = new(40, 0, 0);
        Assert.Equal((Red, Green), (At(40, 45), At(120, 45)));

        // The capture has half the size, so the red square of 20 to 60 is expected at 10 to 30: 12
        // and 28 lie just inside, 8 just outside. Pixel 60 is where the green square would be, but
        // its canvas was not given to this camera, so the background shows there.
        using var taken = camera.Capture(80, 45);
        using var picture = SkiaSharp.SKBitmap.FromImage(taken.Image!);
        Assert.Equal((Red, camera.Background, Red, camera.Background),
            (ColorOf(picture, 12, 22), ColorOf(picture, 8, 22), ColorOf(picture, 28, 22), ColorOf(picture, 60, 22)));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.3f, 1)]
    [InlineData(0.8f, 3)]
    [InlineData(1, 4)]
    public void A_filled_image_grows_clockwise_from_the_top(float amount, int quarters)
    {
        Square("ground", Red);
        var ring = Square("ring", Green);
        (ring.Kind, ring.FillAmount) = (ImageKind.Filled, amount);
        // One point in each quarter, clockwise from the upper right, at 45, 135, 225 and 315
        // degrees. An amount of 0.3 reaches 108 degrees and so only the first point; 0.8 reaches
        // 288 and misses the last.
        Color[] seen = [At(100, 25), At(100, 65), At(60, 65), At(60, 25)];
        Assert.Equal([.. Enumerable.Repeat(Green, quarters), .. Enumerable.Repeat(Red, 4 - quarters)], seen);
    }

    [Fact]
    public void A_canvas_that_was_empty_shows_what_comes_into_it()
    {
        Square("a", Red);
        var inner = new SceneObject("inner", _canvas.Transform).Add<Canvas>();
        // The inner canvas goes through these frames with nothing to draw, and must still notice
        // its first child afterwards.
        _game.Frames(3);
        Assert.Equal(Red, Middle());
        var square = Square("b", Green, inner);
        Assert.Equal(Green, Middle());
        square.Enabled = false;
        Assert.Equal(Red, Middle());
        square.Enabled = true;
        Assert.Equal(Green, Middle());
    }

    [Fact]
    public void What_changed_while_it_was_hidden_is_shown_afterwards()
    {
        Square("ground", Red);
        var group = new SceneObject("group", _canvas.Transform).Add<CanvasGroup>();
        var square = Square("a", Green, group);
        group.Alpha = 0;
        Assert.Equal(Red, Middle());
        // No frame runs between the new colour and the return of the group, so both changes have
        // to arrive in the same frame.
        square.Color = Blue;
        group.Alpha = 1;
        Assert.Equal(Blue, Middle());

        group.Object.SetActive(false);
        Assert.Equal(Red, Middle());
        // The same with a group that is switched off instead of faded out.
        square.Color = Green;
        group.Object.SetActive(true);
        Assert.Equal(Green, Middle());
        square.Enabled = false;
        Assert.Equal(Red, Middle());
    }

    [Fact]
    public void Groups_fade_as_a_whole_and_masks_cut()
    {
        var group = new SceneObject("group", _canvas.Transform).Add<CanvasGroup>();
        Square("a", Red, group);
        Square("b", Green, group);
        group.Alpha = 0.5f;
        // Green first covers red completely, and the result is then halved over black. Fading each
        // square by itself would leave a quarter of the red.
        Assert.Equal(new Color(0, 0.5f, 0), Middle()); // nothing of the red one shines through

        var mask = new SceneObject("mask", _canvas.Transform).Add<RectMask>().Sized(40, 40);
        Square("c", Blue, mask).Sized(160, 90);
        // The mask covers 60 to 100, and the padding takes 20 from its left side. So 85 shows the
        // blue square, while 75 shows the faded group behind it.
        mask.Padding = new(20, 0, 0, 0);
        Assert.Equal((Blue, new Color(0, 0.5f, 0)), (At(85, 45), At(75, 45)));
    }

    [Fact]
    public void A_changed_material_is_drawn_anew()
    {
        var square = Square("a", Red);
        square.Material = Material.Get("Gray");
        var gray = Middle();
        // Black has equal channels too, hence the check that something is left of the brightness.
        Assert.True(gray.R == gray.G && gray.G == gray.B && gray.R > 0, $"{gray} is no grey");

        square.Material = Material.Get("Plain").Copy();
        Assert.Equal(Red, Middle());
        // The material is changed in place and not assigned again, so the canvas has to notice a
        // change inside an object it already uses.
        square.Material.Set(MaterialKeys.Color, Color.Black);
        Assert.Equal(Color.Black, Middle());
    }

    [Fact]
    public void Canvases_follow_their_order_and_inner_ones_can_leave_their_place()
    {
        var front = new SceneObject("front").Add<Canvas>();
        (front.ReferenceSize, front.Order) = (new(160, 90), 5);
        Square("a", Red, front);
        var inner = new SceneObject("inner", _canvas.Transform).Add<Canvas>();
        Square("b", Green, inner);
        // Until it overrides its order, the inner canvas is drawn with the outer one, and so
        // behind the front canvas with its order of 5.
        Assert.Equal(Red, Middle());
        (inner.OverridesOrder, inner.Order) = (true, 6);
        Assert.Equal(Green, Middle());
        _canvas.Enabled = false;
        inner.Enabled = false;
        Assert.Equal(Red, Middle());
    }

    [Fact]
    public void What_stands_still_looks_the_same_from_the_common_texture()
    {
        var painter = _game.Loop.Get<CanvasSystem>();
        Square("ground", new Color(0.2f, 0.4f, 0.6f)).Sized(90, 80); // beside it is room for what lies over it
        var area = new SceneObject("area", _canvas.Transform).Add<Canvas>();
        Square("plate", new Color(1, 0.5f, 0, 0.5f), area).Transform.LocalEulerAngles = new(0, 0, 20);
        new SceneObject("text", area.Transform).Add<Label>().Text = "40";
        var over = Square("over", Green, new SceneObject("front", _canvas.Transform).Add<Canvas>()).Sized(20, 20);

        Check("at first");
        // Time without changes lets the canvases come to rest, so that the next check can meet
        // them in the common texture.
        _game.Seconds(2);
        Check("after a while");
        over.Transform.LocalPosition = new(30, 10, 0);
        Check("with something that moved");
        area.Object.SetActive(false);
        Check("with something hidden");
        // The area stays hidden while the others come to rest, and then has to appear among them.
        _game.Seconds(2);
        area.Object.SetActive(true);
        Check("shown again");
        _game.Seconds(2);
        over.Color = Red;
        Check("with something that changed");
        _canvas.Object.Add<CanvasGroup>().Alpha = 0.5f;
        Check("faded");

        void Check(string when)
        {
            // Takes the same scene twice, one frame apart, with and without the common texture,
            // and looks for the largest difference in any colour channel. Two steps of 255 are
            // allowed for rounding. Keeping is switched on again at the end, so that the time
            // until the next check passes with it.
            painter.KeepsStill = true;
            using var kept = Picture();
            painter.KeepsStill = false;
            using var drawn = Picture();
            painter.KeepsStill = true;
            var worst = kept.Pixels.Zip(drawn.Pixels).Max(pair => Math.Max(
                Math.Max(Math.Abs(pair.First.Red - pair.Second.Red), Math.Abs(pair.First.Green - pair.Second.Green)),
                Math.Abs(pair.First.Blue - pair.Second.Blue)));
            Assert.True(worst <= 2, $"{when}: {worst}");
        }
    }

    /// <summary>As long as nothing changes, none of its canvases is asked.</summary>
    [Fact]
    public void An_interface_at_rest_shows_at_once_whatever_changes()
    {
        _game.Loop.Get<CanvasSystem>().KeepsStill = true;
        var inner = new SceneObject("inner", _canvas.Transform).Add<Canvas>();
        var square = Square("square", Red, inner);
        square.Material = Material.Get("Plain").Copy();
        var empty = new SceneObject("empty", _canvas.Transform).Add<Canvas>();
        var beside = new SceneObject("beside").Add<Canvas>();
        beside.ReferenceSize = _canvas.ReferenceSize;
        Square("behind", Green, beside);
        _game.Frames(1); // it has been fitted to the window
        // The position of this outermost canvas counts in pixels of the picture: at 500 its square
        // is out of sight, at (80, 45) it covers the middle.
        beside.Transform.LocalPosition = new(500, 45, 0);

        Follow(Red, () => { });
        Follow(Green, () => square.Color = Green);
        Follow(new(0, 0, 0), () => square.Material.Set(MaterialKeys.Color, Color.Black));
        Follow(Blue, () => Square("late", Blue, empty));
        // The black square has been there all along, under the blue one, and must come back
        // without a change of its own.
        Follow(new(0, 0, 0), () => empty.Object.SetActive(false));
        Follow(Green, () => beside.Transform.LocalPosition = new(80, 45, 0));
        // The canvas beside it was in front until now; the higher order brings the black square
        // over it.
        Follow(new(0, 0, 0), () => _canvas.Order = 1);

        void Follow(Color seen, Action change)
        {
            // A second of rest comes before the change. Each look runs one frame, so the very
            // first frame must show the new colour, and the seven after it must not fall back to
            // an older one.
            _game.Seconds(1);
            change();
            for (var frame = 0; frame < 8; frame++) Assert.Equal(seen, Middle());
        }
    }

    /// <summary>The texture is painted anew for the other one just then.</summary>
    [Fact]
    public void What_moves_when_something_else_has_come_to_rest_is_seen_whole()
    {
        _game.Loop.Get<CanvasSystem>().KeepsStill = true;
        var (moved, rested) = (OnItsOwn("moved", Red), OnItsOwn("rested", Green));
        // Each round waits one frame longer between the last move of one square and the move of
        // the other, from 1 to 34. In this way the move also meets the frame in which the texture
        // is painted.
        for (var frames = 1; frames < 35; frames++)
        {
            moved.LocalPosition = default;
            _game.Seconds(1);
            // The height differs in each round, from -29 to 4, so that this square really moves.
            // At x 0 to 20 it stays away from the pixels that are read.
            rested.LocalPosition = new(-70, frames - 30, 0);
            _game.Frames(frames);
            moved.LocalPosition = new(15, 0, 0);
            _game.Frames(3);
            // The square has gone from 70 to 90 over to 85 to 105. Pixel 88 lies in both places
            // and 102 only in the new one, so a part cut off at the old edge would show.
            Assert.Equal((Red, Red), (At(88, 45), At(102, 45)));
        }

        // Returns the canvas around the square, not the square itself, so that whole canvases are
        // moved.
        Transform OnItsOwn(string name, Color color) =>
            Square(name, color, new SceneObject(name, _canvas.Transform).Add<Canvas>()).Sized(20, 20).Transform.Parent!;
    }

    /// <summary>Then it is drawn from a picture of itself.</summary>
    [Fact]
    public void A_window_that_grows_and_fades_shows_what_happens_in_it()
    {
        _game.Loop.Get<CanvasSystem>().KeepsStill = true;
        Square("ground", Blue);
        var popup = new SceneObject("popup", _canvas.Transform).Add<CanvasGroup>();
        var window = new SceneObject("window", popup.Transform).Add<Canvas>();
        window.IsOnePiece = true;
        var paper = Square("paper", Red, window).Sized(40, 40);
        var row = Square("row", Green, new SceneObject("rows", window.Transform).Add<Canvas>()).Sized(20, 20);
        var text = new SceneObject("text", window.Transform).Add<Label>();
        text.RectTransform.LocalPosition = new(0, 36, 0);
        (text.Text, text.Sprites, popup.Alpha) = ("A<sprite=0>", [Sprite.Of(new Texture2D(4, 4))], 0);
        Assert.Equal(Blue, Middle()); // its letters are made meanwhile
        foreach (var (scale, alpha) in ((float, float)[])[(0.5f, 0.4f), (0.8f, 1), (1.2f, 1), (1, 1), (1, 0.6f), (0.7f, 0.2f)])
        {
            (popup.Transform.LocalScale, popup.Alpha) = (new(scale), alpha);
            // From one pair to the next only the row changes, then only the paper. The row has a
            // canvas of its own inside the window, so both ways into the window's picture are
            // tried at each size.
            foreach (var (first, second) in ((Color, Color)[])[(Red, Green), (Red, Red), (Green, Red)])
            {
                (paper.Color, row.Color) = (first, second);
                // Paper and row reach 20 and 10 from the middle, times the scale. The factors 22,
                // 15 and 5 therefore hit the ground, the paper alone and the row. At scale 0.5
                // these are the pixels 91, 87 and 82.
                Assert.Equal(Blue, At(80 + (int)(22 * scale), 45));
                AssertShown(first, alpha, At(80 + (int)(15 * scale), 45));
                AssertShown(second, alpha, At(80 + (int)(5 * scale), 45));
            }
        }

        static void AssertShown(Color color, float alpha, Color seen)
        {
            // Holds for colours without blue over the blue ground: red at 0.4 gives 0.4 red and
            // 0.6 blue. A row faded apart from its paper would let less blue through.
            Assert.Equal(color.R * alpha, seen.R, 0.01f);
            Assert.Equal(color.G * alpha, seen.G, 0.01f);
            Assert.Equal(1 - alpha, seen.B, 0.01f);
        }
    }

    /// <summary>Such a mask is left out, so that what stands still there can be copied as well.</summary>
    [Fact]
    public void A_mask_cuts_its_rows_as_soon_as_they_need_more_room_than_it_has()
    {
        _game.Loop.Get<CanvasSystem>().KeepsStill = true;
        var mask = new SceneObject("mask", _canvas.Transform).Add<RectMask>().Sized(40, 40);
        var rows = new SceneObject("rows", mask.Transform).Add<Canvas>();
        Square("row", Red, rows).Sized(20, 20);
        // The mask covers 60 to 100. The row fits at 0 with 70 to 90, but sticks out at 15 with 85
        // to 105 and at 25 with 95 to 115. Going back to 0 in between makes the mask needless once
        // more before it has to cut again.
        foreach (var left in (int[])[0, 15, 0, 25])
        {
            rows.Transform.LocalPosition = new(left, 0, 0);
            // Three pixels are read in each round and each takes a frame, so a place is watched
            // for 24 frames. Pixel 103 belongs to the row at 15 and 25, but must never show it.
            for (var frame = 0; frame < 8; frame++)
                // The mask ends at 100
                Assert.Equal((left == 0, left > 0, false), (At(75, 45) == Red, At(97, 45) == Red, At(103, 45) == Red));
        }
    }

    [Fact]
    public void A_backdrop_looks_the_same_as_a_copy_and_follows_changes()
    {
        _game.Loop.Get<CanvasSystem>().KeepsStill = false; // as without a graphics card
        var backdrop = new SceneObject("backdrop", _canvas.Transform).Add<Canvas>();
        backdrop.IsBackdrop = true;
        var sky = Square("sky", Green, backdrop);
        var bar = Square("bar", Red).Sized(20, 20);
        for (var frame = 0; frame < 4; frame++) Check(Green);
        sky.Color = Blue;
        for (var frame = 0; frame < 4; frame++) Check(Blue);

        // Moves the bar onto the middle and away again. The ground has to return there without a
        // trace of the bar, and in the new colour from the first round on.
        void Check(Color ground)
        {
            bar.Transform.LocalPosition = new(0, 0, 0);
            Assert.Equal(Red, Middle());
            bar.Transform.LocalPosition = new(30, 0, 0);
            Assert.Equal(ground, Middle());
        }
    }

    [Fact]
    public void An_idle_interface_makes_no_garbage()
    {
        for (var i = 0; i < 50; i++) new SceneObject("text", _canvas.Transform).Add<Label>().Text = $"Text {i}";
        // The first frames make the letters and whatever else is made once; only what comes after
        // them is counted.
        _game.Frames(100);
        var before = GC.GetAllocatedBytesForCurrentThread();
        _game.Frames(100);
        // Allows about one kilobyte for each frame, counted on this thread alone.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100 * 1024);
    }

    /// <summary>
    /// The test framework calls this after each test, so a test whose colours are right still fails
    /// if the engine has logged an error.
    /// </summary>
    public void Dispose()
    {
        Assert.Empty(_game.Errors);
        _game.Dispose();
    }

    /// <summary>
    /// Covers 40 to 120 across and 5 to 85 down unless it is resized or moved, and so includes the
    /// middle. Without a parent it goes straight into the shared canvas.
    /// </summary>
    private Image Square(string name, Color color, Component? parent = null)
    {
        var image = new SceneObject(name, (parent ?? _canvas).Transform).Add<Image>().Sized(80, 80);
        image.Color = color;
        return image;
    }

    /// <summary>
    /// Runs a frame first, so that changes made just before are in the picture. The caller disposes
    /// of the picture.
    /// </summary>
    private SkiaSharp.SKBitmap Picture()
    {
        _game.Frames(1);
        return ((RasterSurface)_game.Loop.Host.Surface!).ToPicture();
    }

    private Color Middle() => At(80, 45);

    private Color At(int x, int y)
    {
        using var picture = Picture();
        return ColorOf(picture, x, y);
    }

    private static Color ColorOf(SkiaSharp.SKBitmap picture, int x, int y)
    {
        var pixel = picture.GetPixel(x, y);
        return new(Round(pixel.Red), Round(pixel.Green), Round(pixel.Blue));

        // Brings a channel to the nearest tenth: 127 and 128 both become 0.5, and 255 becomes 1.
        static float Round(byte channel) => MathF.Round(channel / 25.5f) / 10;
    }
}
