/*
 * Checks how rectangles on a canvas get their size and place: the scale of the canvas for a
 * window, anchors and offsets to a parent, layout groups, a change of parent, and the overlap of
 * areas of whole cells. Where the window changes, a single frame has to be enough to carry the new
 * size down to the children. Corners turns the world corners of a component into text, and
 * SizeWatch records the size notices that it gets.
 */
namespace BrindleCove.Tests.Engine.UI;

public sealed class RectangleTests
{
    [Fact]
    public void Corners_on_a_screen_canvas_are_pixels_and_follow_the_window()
    {
        using var stage = new Stage();
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var watch = new SceneObject("watch", canvas.Transform).Add<SizeWatch>().Filling();
        var corner = new SceneObject("corner", canvas.Transform).Add<Image>().Sized(192, 108).At(Align.UpperRight, -192, -108);
        stage.Game.Frames(1);
        // The window is 1280 x 720 here: 1152 + 192 * 2/3 = 1280. Corners run clockwise from the
        // lower left.
        Assert.Equal((2 / 3f, "(1024, 576) (1024, 648) (1152, 648) (1152, 576)"), (canvas.ScaleFactor, Corners(corner)));

        // Notices from the first layout don't count. After the resize there must be exactly one,
        // and the scale must be the new one by then.
        watch.Heard = "";
        stage.Game.Window.Resize(new(2560, 1080));
        stage.Game.Frames(1);
        Assert.Equal("(2176, 864) (2176, 972) (2368, 972) (2368, 864)", Corners(corner));
        Assert.Equal("(2560, 1080) at 1", watch.Heard);
    }

    [Fact]
    public void Groups_follow_the_window_before_it_is_drawn_again()
    {
        using var stage = new Stage();
        var row = new SceneObject("row", new SceneObject("Canvas").Add<Canvas>().Transform).Add<Row>().Filling();
        row.ChildAlignment = Align.MiddleRight;
        var child = new SceneObject("child", row.Transform).Add<RectTransform>().Sized(40, 20);
        stage.Game.Frames(1);
        stage.Game.Window.Resize(new(2560, 1080));
        stage.Game.Frames(1);
        // The child is 40 wide and its pivot is in the middle: 2560 - 20.
        Assert.Equal(2540, child.Position.X);
    }

    /// <summary>What was made for the width of a usual one would be cut off.</summary>
    [Fact]
    public void In_a_tall_window_the_interface_keeps_its_width()
    {
        using var stage = new Stage();
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        // Down to 4:3 the height stays 1080 units and the width shrinks to 1440. A narrower window
        // keeps 1440 and gains height: 1600 * 1440 / 1024 = 2250.
        foreach (var (window, size) in new (Vector2I,
            Vector2)[] { (new(1920, 1080), new(1920, 1080)), (new(1024, 768), new(1440, 1080)), (new(1024, 1600), new(1440, 2250)) })
        {
            stage.Game.Window.Resize(window);
            stage.Game.Frames(1);
            Assert.Equal(size, canvas.RectTransform.Rect.Size);
        }
    }

    [Fact]
    public void Anchors_tie_to_the_parent_and_places_can_be_set_from_any_side()
    {
        using var stage = new Stage();
        var parent = new SceneObject("parent").Add<RectTransform>();
        parent.SizeDelta = new(400, 200);
        var child = new SceneObject("child", parent).Add<RectTransform>();
        (child.AnchorMin, child.AnchorMax) = (new(0, 0.5f), new(1, 0.5f));
        (child.OffsetMin, child.OffsetMax) = (new(10, -20), new(-30, 20));
        // The child reaches from -200 + 10 to 200 - 30, so it is 360 wide with its middle at -10.
        Assert.Equal((new Rect(-180, -20, 360, 40), new Vector2(-10, 0)), (child.Rect, child.AnchoredPosition));

        parent.SizeDelta = new(500, 200);
        Assert.Equal((460f, new Vector3(-10, 0, 0)), (child.Rect.Width, child.LocalPosition));
        child.Position = new(50, 60, 0);
        Assert.Equal(new Vector2(50, 60), child.AnchoredPosition);
        child.Pivot = new(0, 0);
        // The pivot also picks the point between the anchors from which AnchoredPosition counts.
        // Now it is the parent's left edge: -250 + 50 = -200.
        Assert.Equal(new Vector3(-200, 60, 0), child.LocalPosition);
    }

    [Fact]
    public void A_new_parent_keeps_the_place_on_the_screen_or_the_place_between_the_anchors()
    {
        using var stage = new Stage();
        var (one, two) = (new SceneObject("one").Add<RectTransform>(), new SceneObject("two").Add<RectTransform>());
        (one.SizeDelta, two.SizeDelta, two.Position) = (new(100, 100), new(300, 300), new(1000, 0, 0));
        var child = new SceneObject("child", one).Add<Image>().At(Align.LowerLeft, 5, 5).RectTransform;
        Assert.Equal(new Vector3(-45, -45, 0), child.Position);
        child.SetParent(two);
        Assert.Equal(new Vector3(-45, -45, 0), child.Position);
        child.SetParent(one);
        child.SetParent(two, keepWorld: false);
        // Still 5 from the lower left corner, but from that of the other parent: 1000 - 150 + 5
        // and -150 + 5.
        Assert.Equal(new Vector3(855, -145, 0), child.Position);
    }

    /// <summary>Whatever lies on an island takes whole cells, and may stand side by side.</summary>
    [Theory]
    [InlineData(3, 4, 2, 2, true)]
    [InlineData(1, 2, 9, 9, true)] // all round it
    [InlineData(1, 4, 2, 2, false)] // each of its sides
    [InlineData(5, 4, 2, 2, false)]
    [InlineData(3, 2, 2, 2, false)]
    [InlineData(3, 7, 2, 2, false)]
    public void Areas_that_only_touch_have_nothing_in_common(int x, int y, int width, int height, bool isCommon)
    {
        var (field, other) = (new RectI(3, 4, 2, 3), new RectI(x, y, width, height));
        Assert.Equal(isCommon, field.Overlaps(other));
        Assert.Equal(isCommon, new Rect(3, 4, 2, 3).Overlaps(new(x, y, width, height)));
        // Counting cell by cell must agree with both kinds of Overlaps. The field covers x 3 to 4
        // and y 4 to 6, so an area that starts at x 5 or y 7 shares no cell with it.
        Assert.Equal(isCommon, field.ToIEnumerable().Any(other.Contains));
        Assert.Equal(6, field.ToIEnumerable().Count(field.Contains));
        Assert.Empty(new RectI(3, 4, 0, 3).ToIEnumerable());
    }

    private static string Corners(Component component)
    {
        var corners = new Vector3[4];
        component.Rect().WorldCorners(corners);
        return string.Join(' ', corners.Select(corner => $"({corner.X:0}, {corner.Y:0})"));
    }

    private sealed class SizeWatch : Component
    {
        public string Heard { get; set; } = "";

        protected override void OnSizeChanged() =>
            Heard += $"({this.Rect().Rect.Width}, {this.Rect().Rect.Height}) at {Object.GetAbove<Canvas>()!.ScaleFactor}";
    }
}
