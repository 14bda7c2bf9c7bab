/*
 * Checks where layout groups put their children and how large they make them and themselves. Most
 * tests build a small tree on a Stage, call Layout.RebuildNow and read the rectangles at once,
 * either as a size or through Describe. The others let frames pass instead, to see that the loop
 * itself notices changes, does no needless work and survives a group that throws.
 */
namespace BrindleCove.Tests.Engine.UI;

public sealed class LayoutTests
{
    /// <summary>Places of three children of 40 x 20 in a group of 200 x 100, as "left,top widthxheight".</summary>
    public static TheoryData<string, Action<RectTransform>, string> Groups => new()
    {
        { "a row keeps sizes", g => g.Object.Add<Row>().Spacing = 10, "0,0 40x20 50,0 40x20 100,0 40x20" },
        { "a row in the middle", g =>
            Set(g.Object.Add<Row>(), r => r.ChildAlignment = Align.MiddleCenter), "40,40 40x20 80,40 40x20 120,40 40x20" },
        { "a column from below", g =>
            Set(g.Object.Add<Column>(), c => c.ChildAlignment = Align.LowerRight), "160,40 40x20 160,60 40x20 160,80 40x20" },
        {
            "a grid breaks into rows",
            g => Set(g.Object.Add<Grid>(), grid => (grid.CellSize, grid.Spacing) = (new(80, 30), new(10, 5))),
            "0,0 80x30 90,0 80x30 0,35 80x30"
        },
        {
            "a grid with its last row in the middle",
            g => Set(g.Object.Add<Grid>(), grid => (grid.CellSize, grid.Spacing, grid.CentersLastRow) = (new(80, 30), new(10, 5), true)),
            "0,0 80x30 90,0 80x30 45,35 80x30"
        },
    };

    [Theory]
    [MemberData(nameof(Groups))]
    public void Groups_place_their_children(string what, Action<RectTransform> make, string expected)
    {
        using var stage = new Stage();
        var group = new SceneObject("group").Add<RectTransform>().Sized(200, 100);
        make(group);
        // Destroyed before the others are made, so if it still counted, it would push all three
        // from their places.
        new SceneObject("gone", group).Add<RectTransform>().Sized(40, 20).Object.Destroy();
        for (var i = 0; i < 3; i++) new SceneObject("child", group).Add<RectTransform>().Sized(40, 20);
        // The ignored child and the hidden one must take no room either. In an aligned group an
        // extra place would shift the three, although Describe leaves these two out by their name.
        new SceneObject("free", group).Add<LayoutElement>().Ignore = true;
        new SceneObject("hidden", group).SetActive(false);
        Layout.RebuildNow(group);
        Assert.True(expected == Describe(group), $"{what}: {Describe(group)}");
    }

    /// <summary>
    /// Three children have two gaps: 3 x 40 + 2 x 10 = 140 for the row and 3 x 20 + 2 x 10 = 80 for
    /// the column. The grid has two columns and so two rows: 2 x 80 + 10 = 170 by 2 x 30 + 5 = 65.
    /// </summary>
    public static TheoryData<string, Action<RectTransform>, float, float> FittedGroups => new()
    {
        { "a row", g => g.Object.Add<Row>().Spacing = 10, 140, 20 },
        { "a column", g => g.Object.Add<Column>().Spacing = 10, 40, 80 },
        {
            "a grid",
            g => Set(g.Object.Add<Grid>(), grid => (grid.Columns, grid.CellSize, grid.Spacing) = (2, new(80, 30), new(10, 5))),
            170, 65
        },
    };

    [Theory]
    [MemberData(nameof(FittedGroups))]
    public void A_group_that_fits_its_children_is_as_large_as_they_and_what_lies_between(
        string what, Action<RectTransform> make, float width, float height)
    {
        using var stage = new Stage();
        // Starts at 1 x 1, so the expected size can only come from the fitter.
        var group = new SceneObject(what).Add<RectTransform>().Sized(1, 1);
        make(group);
        Set(group.Object.Add<ContentFitter>(), f => (f.Horizontal, f.Vertical) = (true, true));
        for (var i = 0; i < 3; i++) new SceneObject("child", group).Add<RectTransform>().Sized(40, 20);
        Layout.RebuildNow(group);
        Assert.Equal(new Vector2(width, height), group.Rect.Size);
    }

    /// <summary>
    /// Two children share 200. With 60 each they get what they prefer. With 120 each they start
    /// from their least, 2 x 80, and split the 40 that are left: 100 each. With a least of 110 they
    /// keep it and run over the edge by 20.
    /// </summary>
    [Theory]
    [InlineData(40, 60, "0,0 60x30 60,0 60x30")]
    [InlineData(80, 120, "0,0 100x30 100,0 100x30")]
    [InlineData(110, 150, "0,0 110x30 110,0 110x30")] // that is the least they need
    public void Children_who_want_more_room_than_there_is_share_it(float min, float preferred, string expected)
    {
        using var stage = new Stage();
        var group = new SceneObject("group").Add<RectTransform>().Sized(200, 100);
        Set(group.Object.Add<Row>(), row => (row.SizesWidth, row.SizesHeight) = (true, true));
        for (var i = 0; i < 2; i++)
        {
            Set(new SceneObject("child", group).Add<LayoutElement>(), child =>
                (child.MinWidth, child.PreferredWidth, child.PreferredHeight) = (min, preferred, 30));
        }

        Layout.RebuildNow(group);
        Assert.Equal(expected, Describe(group));
    }

    [Fact]
    public void Sizes_come_from_the_innermost_contents_and_are_right_when_the_call_returns()
    {
        using var stage = new Stage();
        var outer = new SceneObject("outer").Add<Column>();
        Set(outer.Object.Add<ContentFitter>(), f => (f.Horizontal, f.Vertical) = (true, true));
        outer.Padding = new(5);
        var inner = new SceneObject("inner", outer.Transform).Add<Row>();
        Set(inner.Object.Add<ContentFitter>(), f => (f.Horizontal, f.Vertical) = (true, true));
        new SceneObject("thing", inner.Transform).Add<RectTransform>().Sized(70, 30);
        // One call on the outer group has to do for both. The inner row must take 70 x 30 from its
        // child before the column adds 5 on each side: 80 x 40. No frame runs in between that
        // could hide a wrong order.
        Layout.RebuildNow(outer.RectTransform);
        Assert.Equal(new Vector2(80, 40), outer.RectTransform.Rect.Size);
    }

    [Fact]
    public void Only_what_changed_is_laid_out_again()
    {
        using var stage = new Stage();
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var rows = Enumerable.Range(0, 5).Select(_ => new SceneObject("row", canvas.Transform).Add<Row>()).ToList();
        foreach (var row in rows) Set(new SceneObject("text", row.Transform).Add<Label>(), label => label.Text = "Hello");
        rows[0].SizesWidth = true;
        // Lets the first layout of all five rows settle, so that the count taken next covers it.
        stage.Game.Frames(2);

        var queue = stage.Game.Loop.Get<LayoutQueue>();
        var before = queue.Count;
        stage.Game.Frames(10);
        // Count keeps what has been laid out so far. Ten frames without a change must add nothing
        // to it.
        Assert.Equal(before, queue.Count);

        var text = rows[0].Object.GetBelow<Label>()!;
        var width = text.RectTransform.Rect.Width;
        text.Text = "A longer text";
        stage.Game.Frames(2);
        // One more, although there are five rows: the new text concerns its own row and not its
        // neighbours.
        Assert.Equal(before + 1, queue.Count);
        Assert.True(text.RectTransform.Rect.Width > width);
    }

    [Fact]
    public void A_text_that_is_switched_off_wants_no_room_until_it_is_back()
    {
        using var stage = new Stage();
        var row = new SceneObject("Canvas").Add<Canvas>().Object.Add<Row>();
        row.SizesWidth = true;
        var text = new SceneObject("text", row.Transform).Add<Label>();
        text.Text = "Hello";
        // The calls run from left to right, so the text is switched on, off and on again, and the
        // last value shows that its room comes back.
        Assert.Equal((text.PreferredSize.X, 0, text.PreferredSize.X), (WidthWhile(true), WidthWhile(false), WidthWhile(true)));

        float WidthWhile(bool isOn)
        {
            text.Enabled = isOn;
            stage.Game.Frames(1);
            return text.RectTransform.Rect.Width;
        }
    }

    /// <summary>
    /// The broken group is there before either row. The first round shows that a row is laid out in
    /// spite of it, the second that later changes still get through.
    /// </summary>
    [Fact]
    public void A_group_that_fails_leaves_the_others_their_layout()
    {
        using var stage = new Stage();
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        new SceneObject("broken", canvas.Transform).Add<BrokenGroup>();
        for (var i = 0; i < 2; i++)
        {
            var row = new SceneObject("row", canvas.Transform).Add<Row>();
            row.SizesWidth = true;
            var text = new SceneObject("text", row.Transform).Add<Label>();
            text.Text = "Hello";
            stage.Game.Frames(2);
            Assert.Equal(text.PreferredSize.X, text.RectTransform.Rect.Width);
        }

        // Four frames have passed by now, yet the failure is reported once and not in each of
        // them.
        Assert.Single(stage.Game.Errors);
    }

    /// <summary>
    /// Turns settings into a single call, so that the lambdas of the tables can add a component and
    /// set it up in one expression.
    /// </summary>
    private static void Set<T>(T target, Action<T> set) => set(target);

    private static string Describe(RectTransform group) =>
        string.Join(' ', group.Children.Where(child => child.Object.Name == "child")
            .Select(child => Describe(child.LocalPosition, child.Rect().Rect)));

    /// <summary>
    /// Positions count from the middle of the group with Y up. Adding 100 and subtracting from 50,
    /// half of 200 x 100, gives distances from the upper left corner with Y down. Groups of another
    /// size would get wrong numbers.
    /// </summary>
    private static string Describe(Vector3 place, Rect rect) =>
        $"{place.X + rect.X + 100:0},{50 - place.Y - rect.YMax:0} {rect.Width:0}x{rect.Height:0}";

    private sealed class BrokenGroup : LayoutGroup
    {
        protected override void MeasureVertical() => throw new InvalidOperationException("broken");
    }
}
