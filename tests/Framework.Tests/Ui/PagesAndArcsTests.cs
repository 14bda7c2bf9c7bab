/*
 * Checks the page arithmetic of PaginationArea and the places that CircularPositionProvider hands
 * out along an arc. Each test starts a TestLoop before it makes scene objects and disposes of it
 * on return. NewPages and Point build the few objects the widgets need, and the tests then drive
 * the widgets directly, without any taps.
 */
using BrindleCove.Framework.Ui.Widgets;

namespace BrindleCove.Framework.Tests.Ui;

public sealed class PagesAndArcsTests
{
    [Theory]
    [InlineData(0, 0, 4)]
    [InlineData(1, 1, 4)]
    [InlineData(4, 1, 4)]
    [InlineData(5, 2, 4)]
    [InlineData(9, 3, 4)]
    public void Things_are_spread_over_pages(int count, int pages, int perPage)
    {
        using var game = TestLoop.Start(new());
        List<int> shown = [];
        var area = NewPages();
        area.Init(count, perPage, shown.Add);
        Assert.Equal(Math.Max(0, pages), area.MaxPageSize);
        // A single page has nowhere to turn to, so the rest is for two pages or more.
        if (count <= perPage) return;

        // Pages and places count from 0: of 5 things, 4 to a page, the last has index 4 and lands
        // on page 1 at place 0.
        area.SetPageToItemIndex(count - 1);
        Assert.Equal((pages - 1, (count - 1) % perPage), (area.PageNumber, area.GetItemIndexInPage(count - 1)));
        area.OnNextClicked(); // from the last page to the first
        Assert.Equal(0, area.PageNumber);
        area.OnPreviousClicked();
        Assert.Equal(pages - 1, area.PageNumber);
        // The callback given to Init receives the number of the page turned to.
        Assert.Equal(pages - 1, shown[^1]);
    }

    [Fact]
    public void Things_on_an_arc_are_as_far_from_its_middle()
    {
        using var game = TestLoop.Start(new());
        var arc = new SceneObject("Arc").Add<CircularPositionProvider>();
        (arc.TopLeftPoint, arc.TopRightPoint) = (Point(-2, 2), Point(-3, 3));
        (arc.BottomLeftPoint, arc.BottomRightPoint) = (Point(2, 2), Point(3, 3));
        // On both edges the points lie 2 and 3 times the root of 2 from the origin, so the mean is
        // 2.5 times that root, about 3.536.
        Assert.Equal(MathF.Sqrt(2) * 2.5f, arc.GetRaidusAvarage(), 3);
        // Quarters are exact in binary, so the loop does reach 1.
        for (var share = 0f; share <= 1; share += 0.25f)
            Assert.Equal(2.5f, arc.GetDistancedPosition(share, 2.5f).Length(), 3);
    }

    [Theory]
    [InlineData(0, -1, 1)]
    [InlineData(0.5f, 0, 1.414f)]
    [InlineData(1, 1, 1)]
    public void Things_on_an_arc_reach_from_one_edge_to_the_other(float share, float x, float y)
    {
        using var game = TestLoop.Start(new());
        var arc = new SceneObject("Arc").Add<CircularPositionProvider>();
        arc.Transform.LocalEulerAngles = new(0, 0, 90); // it opens upwards
        (arc.TopLeftPoint, arc.TopRightPoint) = (Point(-2, 2), Point(-3, 3));
        (arc.BottomLeftPoint, arc.BottomRightPoint) = (Point(2, 2), Point(3, 3));
        // The edges lie on the diagonals, so a radius of root 2 gives (-1, 1) and (1, 1), with (0,
        // 1.414) halfway.
        var place = arc.GetDistancedPosition(share, MathF.Sqrt(2));
        Assert.Equal((x, y), (MathF.Round(place.X, 3), MathF.Round(place.Y, 3)));
    }

    private static Transform Point(float x, float y)
    {
        var point = new SceneObject("Point").Transform;
        point.Position = new(x, y, 0);
        return point;
    }

    private static PaginationArea NewPages()
    {
        var area = new SceneObject("Pages").Add<PaginationArea>();
        // Root, content and marker template must be in place before the caller runs Init.
        area.Root = new("Root");
        area.ContentArea = area.Root.Transform;
        area.MarkerTemplate = new("Marker", b =>
        {
            var marker = b.New<PaginationMarker>("Marker");
            (marker.SelectedState, marker.UnSelectedState) = (b.New("Chosen", marker.Transform), b.New("Other", marker.Transform));
            return marker;
        });
        return area;
    }
}
