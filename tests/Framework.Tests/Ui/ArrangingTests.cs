/*
 * Lays out real objects on a canvas in a running test loop and checks the places, sizes and
 * visibility that result. Layout happens as frames pass, so most tests change something, run two
 * frames and then measure. Box and Fill make the rectangles, and Places turns their corners into
 * short texts to compare. Dispose ends the loop after each case and fails it if errors were
 * logged.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Framework.Tests.Ui;

public sealed class ArrangingTests : IDisposable
{
    /// <summary>
    /// Field initialisers run in this order, so the loop is there before the canvas is made.
    /// </summary>
    private readonly TestLoop _game = TestLoop.Start();
    private readonly Canvas _canvas = new SceneObject("Canvas").Add<Canvas>();

    public void Dispose()
    {
        // The errors are copied before the loop is disposed and asserted after it, so a failing
        // check can't leave the loop running.
        string[] errors = [.. _game.Errors];
        _game.Dispose();
        Assert.Empty(errors);
    }

    /// <summary>
    /// The group is 300 by 100, and the number in brackets is the cell's height. Five items make
    /// rows of 3 and 2 with cells of 50, so the long row starts at (300 - 150) / 2 = 75 and the
    /// short one at 100. With at least 6 columns a cell is 300 / 6 = 50 wide, though there are only
    /// two items.
    /// </summary>
    [Theory]
    [InlineData(5, 1, GridSortType.Default, "75,0 125,0 175,0 100,50 150,50 (50)")]
    [InlineData(5, 1, GridSortType.ReversePyramid, "75,50 125,50 175,50 100,0 150,0 (50)")]
    [InlineData(3, 1, GridSortType.Default, "0,0 100,0 200,0 (100)")]
    [InlineData(2, 6, GridSortType.Default, "100,25 150,25 (50)")]
    public void Items_of_one_shape_fill_the_room_in_centred_rows(int count, int minColumns, GridSortType sortType, string places)
    {
        var grid = Box(_canvas, 300, 100).Object.Add<ItemAspectBoundGridLayout>();
        (grid.MinColumnCount, grid.SortType) = (minColumns, sortType);
        var items = Fill(grid, count);
        foreach (var item in items) item.Object.Add<GridElementPreferredFitter>();
        _game.Frames(2);
        Assert.Equal(places, $"{Places(grid, items)} ({grid.GetCellSize().Y:0})");
    }

    /// <summary>
    /// Five items in a uniform grid take 3 columns and 2 rows, and fitting by height swaps these. A
    /// fixed side keeps the value set below and the other is rounded up: 7 / 2 rows gives 4
    /// columns, and 7 / 3 columns gives 3 rows.
    /// </summary>
    [Theory]
    [InlineData(FitType.Uniform, 5, 3, 2)]
    [InlineData(FitType.Height, 5, 2, 3)]
    [InlineData(FitType.FixedRows, 7, 4, 2)]
    [InlineData(FitType.FixedColumns, 7, 3, 3)]
    public void A_grid_finds_its_rows_and_columns(FitType fit, int count, int columns, int rows)
    {
        var grid = Box(_canvas, 600, 300).Object.Add<SelfAdjustingGridLayout>();
        (grid.Fit, grid.Columns, grid.Rows, grid.FitX, grid.FitY, grid.NudgeLastItemsOver) = (fit, 3, 2, true, true, true);
        var items = Fill(grid, count);
        _game.Frames(2);
        Assert.Equal((columns, rows), (grid.Columns, grid.Rows));
        // The cells share the whole 600 by 300: with 4 columns and 2 rows each is 150 by 150.
        Assert.Equal(new Vector2(600f / columns, 300f / rows), items[0].Rect.Size);
    }

    /// <summary>
    /// The highest threshold not above width / height wins: 1.6 takes 1.5 and 2.1 takes 2, while
    /// 0.9 is below all three and shows nothing.
    /// </summary>
    [Theory]
    [InlineData(1600, 1000, "1.5")]
    [InlineData(2100, 1000, "2")]
    [InlineData(900, 1000, "")]
    public void The_shape_of_the_window_chooses_the_look(int width, int height, string look)
    {
        var selector = _canvas.Object.Add<AspectStateSelector>();
        // The thresholds aren't sorted, so the choice can't depend on their order in the list. The
        // invariant culture keeps the name "1.5" the same on every machine.
        foreach (var threshold in (float[])[1, 2, 1.5f])
            selector.StateInfos.Add(new(threshold, new SceneObject(threshold.ToString(CultureInfo.InvariantCulture), _canvas.Transform)));
        _game.Frames(2);
        _game.Window.Resize(new(width, height));
        _game.Frames(2);
        Assert.Equal(look, string.Join(' ', selector.StateInfos.Where(state => state.RootObject.ActiveInHierarchy)
            .Select(state => state.RootObject.Name)));
    }

    /// <summary>As on a journey, while the player leaves the full screen.</summary>
    [Theory]
    [InlineData(2000, 500)]
    [InlineData(900, 1000)]
    public void A_picture_behind_everything_covers_a_window_of_any_shape(int width, int height)
    {
        var picture = Box(_canvas, 1600, 900);
        var fitter = picture.Object.Add<BackgroundFitterUI>();
        (fitter.CanvasRectTransform, fitter.ImageRectTransform) = (_canvas.RectTransform, picture);
        var world = new SceneObject("World").Add<BackgroundFitterScene>();
        world.SceneCamera = new SceneObject("Camera").Add<Camera>();
        _game.Frames(2);
        _game.Window.Resize(new(width, height));
        _game.Frames(2);
        var seen = UIUtils.GetWorldRect(picture);
        // Half a pixel of rounding is allowed at each edge.
        Assert.True(seen is { X: < 0.5f, Y: < 0.5f } && seen.XMax > width - 0.5f && seen.YMax > height - 0.5f, $"{seen}");
        // The world grows with the window's shape but never shrinks below 1: 2000 by 500 gives 40
        // / 17.5, about 2.29, and 900 by 1000 gives 9 / 17.5, which is raised to 1.
        Assert.Equal(Math.Max(1, 10f * width / height / 17.5f), world.Transform.LocalScale.X, 0.001f);
    }

    [Fact]
    public void A_text_is_as_wide_as_it_wants_and_shrinks_only_beyond_its_limit()
    {
        var label = Box(_canvas, 200, 40).Object.Add<Label>();
        label.Text = "Sail";
        var fitter = label.Object.Add<HorizontalLayoutTextFitter>();
        (fitter.Text, fitter.TextLayoutElement, fitter.MaxWidth, fitter.MaxFontSize) = (label, label.Object.Add<LayoutElement>(), 150, 30);
        _game.Frames(2);
        Assert.Null(label.FitFontSize);
        Assert.Equal(label.PreferredSize.X, fitter.TextLayoutElement.PreferredWidth);

        // No frame runs between this change and the check, so the fitter must answer a new text at
        // once. The width stops at the limit of 150, and only then is a range of font sizes set.
        label.Text = "Small jobs bring kite tails";
        Assert.Equal(((15f, 30f), 150f), (label.FitFontSize, fitter.TextLayoutElement.PreferredWidth));
    }

    [Fact]
    public void Captions_that_belong_together_shrink_and_grow_together()
    {
        var labels = Enumerable.Range(0, 3).Select(_ =>
        {
            var label = Box(_canvas, 200, 40).Object.Add<Label>();
            (label.Style, label.Text, label.FitFontSize) = (label.Style with { Size = 30, Wraps = false }, "Sail", (10, 30));
            EvenLetters.Join(_canvas, label);
            return label;
        }).ToList();
        _game.Frames(2);
        Assert.All(labels, label => Assert.Equal(30, label.DrawnFontSize));

        labels[1].Text = "Small jobs bring kite tails";
        _game.Frames(2);
        // An upper bound of 25 proves that the long caption really shrank from 30, or the next
        // line would hold even if nothing had happened.
        Assert.InRange(labels[1].DrawnFontSize, 10, 25);
        Assert.All(labels, label => Assert.Equal(labels[1].DrawnFontSize, label.DrawnFontSize));

        // With the long text gone the others must grow back, so the common size may not stick at
        // the smallest one reached.
        labels[1].Text = "Jobs";
        _game.Frames(2);
        Assert.All(labels, label => Assert.Equal(30, label.DrawnFontSize));
    }

    private static RectTransform Box(Component parent, float width, float height) =>
        new SceneObject("Box", parent.Transform).Add<RectTransform>().Sized(width, height);

    /// <summary>
    /// The items start at 10 by 10, which no test expects, so a right size can only come from the
    /// layout.
    /// </summary>
    private static RectTransform[] Fill(LayoutGroup group, int count) =>
        [.. Enumerable.Range(0, count).Select(_ => Box(group, 10, 10))];

    // From the upper left corner of the group.
    private static string Places(LayoutGroup group, RectTransform[] items) => string.Join(' ', items.Select(item =>
    {
        // The upper left corner goes through world space into the group's own, so the pivots don't
        // matter. Y points up there and is turned round: in a group of 300 by 100 with its pivot
        // in the middle, a corner at (-75, 50) becomes "75,0".
        var room = group.RectTransform.Rect;
        var corner = group.Transform.ToLocal(item.ToWorld(new Vector3(item.Rect.X, item.Rect.YMax, 0)));
        return $"{corner.X - room.X:0},{room.YMax - corner.Y:0}";
    }));
}
